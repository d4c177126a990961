#include "games/brain/cf/difficulties.h"

#include "games/brain/cf/progress.h"
#include "games/brain/cf/rules.h"
#include "games/brain/cf/wool.h"
#include "platform/gameframework/levels/pack_list.h"

namespace Tovani::Game::Brain::CF {

void addDifficulties(look::Panel& panel, Shell& shell, std::function<void()> chosen) {
    std::vector<LevelPack> packs;
    for (int difficulty = 0; difficulty < 5; ++difficulty) {
        const int passed = GetBestLevel(shell.user(), difficulty), total = totalLevel[difficulty];
        const auto choose = [&shell, difficulty, chosen] {
            shell.user().set("difficulty", difficulty);
            chosen();
        };
        const auto button = [=](engine::Painter& p) { drawSewnButton(p, {}, 100, difficulty + 1, passed >= total); };
        packs.push_back({.title = difficultyName(difficulty),
                         .passed = passed,
                         .total = total,
                         .choose = choose,
                         .picture = button});
    }
    addPackRows(panel, packs);
}

}  // namespace Tovani::Game::Brain::CF
