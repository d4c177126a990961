#include "games/brain/cf/difficulty_row.h"
#include "games/brain/cf/play.h"
#include "games/brain/cf/progress.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Brain::CF {

namespace {

void chooseLevel(Shell& shell, int level) {
    shell.user().level = level;
    shell.user().set("currentLevel", level);
}

void home(Shell& shell) {
    // Again and again: on a new phone the server's answer brings the levels passed.
    shell.every(0, 0.2f, [&shell] {
        const int last = std::clamp(shell.user().number("difficulty"), 0, 4);
        chooseLevel(shell, std::min(GetBestLevel(shell.user(), last), totalLevel[last] - 1));
    });
    shell.ways = {{"ui/bulb", "提示", [&shell] { HintShop::open(shell); }}};
    shell.fillStart = [&shell](look::Panel& panel) {
        panel.scene(310, shell.spec.friendIcon, 330).title(texts().getString("mainTitle"), 92);
        for (int difficulty = 0; difficulty < 5; ++difficulty) {
            auto& row = panel.space(108, difficulty == 0 ? 16 : 22).add<DifficultyRow>(shell, difficulty);
            row.onTapped = [&shell, difficulty] {
                shell.user().set("difficulty", difficulty);
                Sences::LoadScene(MENU);
            };
        }
    };
}

void selectLevel(Shell& shell) {
    const int difficulty = std::clamp(shell.user().number("difficulty"), 0, 4),
              best = GetBestLevel(shell.user(), difficulty);
    LevelList::onto(shell, {.title = difficultyName(difficulty),
                            .chapter = texts().getString("levelTitle"),
                            .count = totalLevel[difficulty],
                            .next = best,
                            .open = [best](int level) { return level <= best; },
                            .stars = [best](int level) { return level < best ? 3 : 0; },
                            .play =
                                [&shell](int level) {
                                    chooseLevel(shell, level);
                                    Sences::LoadScene(MAIN);
                                }});
}

const GamePlay game{"CF",
                    "calm",
                    {
                        {std::string(HOME), home},
                        {std::string(MENU), selectLevel},
                        {std::string(MAIN), [](Shell& shell) { shell.field().add<Play>(shell); }},
                    }};

}  // namespace

}  // namespace Tovani::Game::Brain::CF
