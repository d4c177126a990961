/*
 * Fills a panel with one row per difficulty, each showing the wins booked and storing its own
 * number when tapped.
 */
#include "games/brain/cf/difficulties.h"

#include "games/brain/cf/progress.h"
#include "games/brain/cf/rules.h"
#include "games/brain/cf/wool.h"
#include "platform/gameframework/levels/pack_list.h"

namespace Tovani::Game::Brain::CF {

void addDifficulties(look::Panel& panel, Shell& shell, std::function<void()> chosen) {
    addPackRows(panel, 5, [&shell, chosen](int difficulty) -> LevelPack {
        const int passed = GetBestLevel(shell.user(), difficulty), total = totalLevel[difficulty];
        // The choice is stored before chosen() runs, so the callback can go by the new one. It is
        // copied into each row, as rows are tapped after this function has returned.
        const auto choose = [&shell, difficulty, chosen] {
            shell.user().set("difficulty", difficulty);
            chosen();
        };
        const auto button = [=](engine::Painter& p) { drawSewnButton(p, {}, 100, difficulty + 1, passed >= total); };
        return {
            .title = difficultyName(difficulty), .passed = passed, .total = total, .choose = choose, .picture = button};
    });
}

}  // namespace Tovani::Game::Brain::CF
