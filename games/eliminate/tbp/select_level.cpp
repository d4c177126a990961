#include "games/eliminate/tbp/select_level.h"

#include "engine/core/concat.h"
#include "games/eliminate/tbp/progress.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/levels/level_list.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::concat;

namespace {

constexpr int UNLOCK_STARS[NUM_WORLD] = {0, 30, 60, 90};
constexpr const char* WORLD_NAMES[NUM_WORLD] = {"初级", "高级", "大师", "专家"};

void loadLevel(int level) {
    setGameMode(GameMode::CHALLENGE_MODE);
    setCurrentLevel(level);
    Sences::LoadScene("TetrominoLevelMain");
}

int bestLevel() { return record().user().best_level; }

LevelListing worldPage(int index) {
    const int world = index + 1, first = numberOf(world, 1);
    return {.title = WORLD_NAMES[index],
            .chapter = concat(totalStars(), "/", 3 * numberOf(NUM_WORLD, getNumLevels(NUM_WORLD))),
            .count = getNumLevels(world),
            .next = bestLevel() + 1 - first,
            .open = [first](int i) { return first + i <= bestLevel() + 1; },
            .stars = [world](int i) { return getNumStar(world, i + 1); },
            .play = [first](int i) { loadLevel(first + i); },
            .locked = totalStars() < UNLOCK_STARS[index] ? concat("Collect ", UNLOCK_STARS[index]) : ""};
}

}  // namespace

void buildLevelHome(Shell& shell) {
    const int next = std::min(bestLevel() + 1, levelCount);
    look::Panel::onto(shell.canvas(), shell.palette, 0.3f)
        .scene(470, shell.spec.friendIcon, 440)
        .title("闯关模式", look::gameTitleSize)
        .chips({{"trophy", "已过", concat(bestLevel(), " 关")}, {"star", "星星", concat(totalStars())}})
        .go("ui/play", concat("第 ", next, " 关"), [next] { loadLevel(next); })
        .small({{"ui/home", "经典", [&shell] { shell.goHome(); }},
                {"ui/grid", "关卡", [] { Sences::LoadScene("TetrominoSelectLevel"); }},
                {"ui/star", "世界", [] { Sences::LoadScene("VivaveVavidOdadidSelectLevel"); }}})
        .onBackKey([&shell] { shell.goHome(); })
        .open();
}

void fillGrid(Shell& shell) {
    LevelList::onto(shell, {
                               .title = "闯关模式",
                               .count = levelCount,
                               .next = std::min(bestLevel(), levelCount - 1),
                               .open = [](int i) { return i <= bestLevel(); },
                               .stars = [](int i) { return getNumStar(i + 1); },
                               .play = [](int i) { loadLevel(i + 1); },
                           });
}

void buildWorlds(Shell& shell) {
    int world = 1;
    while (world < NUM_WORLD && bestLevel() >= numberOf(world, getNumLevels(world))) ++world;
    LevelList::ofWorlds(shell, NUM_WORLD, world - 1, worldPage);
}

}  // namespace Tovani::Game::Eliminate::TBP
