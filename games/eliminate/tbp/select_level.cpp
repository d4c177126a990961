/*
 * Builds the three screens where a challenge level is picked: a home panel, a flat grid and a list
 * of worlds. They read the player's progress when they are built or asked, and a chosen level goes
 * through loadLevel, which stores the game mode and the level before it changes the scene. The
 * home panel and the grid lead to one board scene, the worlds to another.
 */
#include "games/eliminate/tbp/select_level.h"

#include "engine/core/concat.h"
#include "games/eliminate/tbp/progress.h"
#include "platform/farm/help_invite.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/kit/coin_store.h"
#include "platform/kit/dialogs.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::concat;

namespace {

// Stars needed in total, not per world. It is indexed from 0, while numberOf and getNumLevels
// count worlds from 1. With 45 stars the first two worlds are open and the third still asks for
// 60.
constexpr int UNLOCK_STARS[NUM_WORLD] = {0, 30, 60, 90};
constexpr const char* WORLD_NAMES[NUM_WORLD] = {"初级", "高级", "大师", "专家"};

void loadLevel(int level, std::string_view scene = "TetrominoLevelMain") {
    // LoadScene is given only a scene name, so the mode and the level have to be stored before it
    // is called.
    setGameMode(GameMode::CHALLENGE_MODE);
    setCurrentLevel(level);
    Sences::LoadScene(scene);
}

void playInWorld(int level) { loadLevel(level, "VivaveVavidOdadidMain"); }

void onShopClick(DialogController& dialogs) {
    const CurrencyController coins{.balance = {"coins", 10}};
    dialogs.showOkDialog("金币商店", concat("你有 ", coins.getBalance(), " 枚金币，金币暂不出售"));
}

int bestLevel() { return record().user().best_level; }

LevelListing updateInfo(int index) {
    // `next` is an index inside this world. If the world starts at level 16 and the best level is
    // 17, it is 17 + 1 - 16 = 2, the third entry; with a best level of 0 it is -15, before the
    // world begins.
    const int world = index + 1, first = numberOf(world, 1);
    return {.title = WORLD_NAMES[index],
            .chapter = concat(totalStars(), "/", 3 * getTotalLevels()),
            .count = getNumLevels(world),
            .next = bestLevel() + 1 - first,
            .open = [first](int i) { return first + i <= bestLevel() + 1; },
            .stars = [world](int i) { return getNumStar(world, i + 1); },
            .play = [first](int i) { playInWorld(first + i); },
            .locked = totalStars() < UNLOCK_STARS[index] ? concat("Collect ", UNLOCK_STARS[index]) : ""};
}

}  // namespace

void buildLevelHome(Shell& shell) {
    // Once the last level is passed, the best level plus one would name a level that doesn't
    // exist, so the button offers the last one again.
    const int next = std::min(bestLevel() + 1, levelCount);
    // The taps come after this function has returned: `next` is therefore captured by value, and
    // the shell, held by reference, has to outlive the panel.
    look::Panel::onto(shell.canvas(), shell.palette)
        .scene(470, shell.spec.friendIcon, 440)
        .title("闯关模式", look::gameTitleSize)
        .chips({{"trophy", "已过", concat(bestLevel(), " 关")}, {"star", "星星", concat(totalStars())}})
        .go("ui/play", concat("第 ", next, " 关"), [next] { loadLevel(next); })
        .small({{"ui/home", "经典", [&shell] { shell.goHome(); }},
                {"ui/grid", "关卡", [] { Sences::LoadScene("TetrominoSelectLevel"); }},
                {"ui/star", "世界", [] { Sences::LoadScene("VivaveVavidOdadidSelectLevel"); }},
                {"ui/share", "邀请", HelpInviteController::Show}})
        .onBackKey([&shell] { shell.goHome(); })
        .open();
}

void fillGrid(Shell& shell) {
    // Cells count from 0 and levels from 1. With a best level of 3, cells 0 to 3 are open, which
    // are levels 1 to 4: those passed and the one after.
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
    // Goes past each world whose last level is passed and stays on the last world when all are
    // done. Stars play no part here, so the world shown may still be locked.
    int world = 1;
    while (world < NUM_WORLD && bestLevel() >= numberOf(world, getNumLevels(world))) ++world;
    LevelList::ofWorlds(shell, NUM_WORLD, world - 1, updateInfo);

    auto& dialogs = shell.canvas().add<DialogController>(shell.palette);
    const auto button = [&](float x, float width, look::ButtonLook face) -> look::Button& {
        return shell.canvas()
            .child("Way")
            .sized(width, 106)
            .anchored({0.5f, 0})
            .at(x, LevelList::buttonLine())
            .add<look::Button>(face);
    };
    button(-205, 270, {.text = "商店", .icon = "ui/store"}).onTapped = [&dialogs] { onShopClick(dialogs); };
    // The label is fixed when the screen is built, while the tap reads the current level again.
    // This is the level chosen last, not the first one still unpassed.
    button(147, 386, {.kind = look::Kind::Go, .text = concat("第 ", currentLevel(), " 关"), .icon = "ui/play"})
        .onTapped = [] { playInWorld(currentLevel()); };
}

}  // namespace Tovani::Game::Eliminate::TBP
