/*
 * Puts the game's scenes together: the home screen, the choice of a world, the list of its levels
 * and the board. What the player picks travels in shared statics: choose() sets the mode and level
 * in MapLoader, and WorldData::world tells the level list which world to show. They have to be set
 * before shell.leave() is called for the scene that needs them. Progress is read anew from the
 * user whenever a selection scene is built.
 */
#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "games/puzzles/diamondclassic/garden.h"
#include "games/puzzles/diamondclassic/ui_manager.h"
#include "platform/account/notices.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/kit/splash.h"

namespace Tovani::Game::DiamondClassic {

using namespace engine;

namespace {

constexpr const char* worldNames[]{"粉晶花园", "碧泉花园", "琥珀花园"};

// Without a level it sets 0, which also wipes a level picked earlier from the list.
void choose(PlayMode mode, int level = 0) { MapLoader::Mode = mode, MapLoader::level = level; }

struct Home : GameScene {
    void awake() override {
        object().add<SharedSwitches>(shell, switchKeys);
        UIButtonRank::playMode = shell.user().number("play_mode");
    }
    // Start is not refused here; the comma only slips the choice of arcade play in before the
    // `true`.
    bool mayStart() override { return choose(PlayMode::arcade), true; }
    void fillStart(look::Panel& panel) override {
        GameScene::fillStart(panel);
        std::vector<Picture> jewels;
        for (int type = 0; type < 7; ++type) jewels.push_back(jewelPicture(type));
        SplashScreen::onto(panel, {.seconds = 3.6f + 0.5f, .fade = 0.5f, .pieces = jewels});
        panel.pair({"ui/grid", "闯关模式", [this] { shell.leave(GlobalConsts::SCENE_WORLD_SELECT); }},
                   {"ui/diamond", "经典模式", [this] {
                        choose(PlayMode::classic);
                        shell.leave(GlobalConsts::SCENE_PLAY);
                    }});
    }
};

// `unlocked` of its levels are open; with none the world is shut. Its first level, when it's the `next` one to play,
// opens it.
void addWorld(Shell& shell, Object& page, int world, int unlocked, int next) {
    // Say the player has finished world 0 and no level of world 1 is open yet: `next` is then
    // world 1's first level, so its card goes straight to play instead of to the level list.
    const bool opensNow = unlocked == 0 && worldOf(next) == world;
    // The card and its button keep this after addWorld() has returned, so the numbers are held by
    // value. Only the shell is held by reference and must outlive the page.
    const auto enter = [&shell, world, unlocked, opensNow] {
        if (opensNow) return choose(PlayMode::arcade), shell.leave(GlobalConsts::SCENE_PLAY);
        if (unlocked == 0) return toast("通过上一个世界后解锁");
        WorldData::world = world;
        shell.leave(GlobalConsts::SCENE_MAP_SELECT);
    };
    Object& card = page.child(concat("World", world + 1)).sized(900, 1240);
    // The garden is lit to 0.9 in an open world and stays dark otherwise, even when the world
    // opens with the next level; that card shows the lock as well.
    card.add<look::Drawing>([&shell, world, unlocked](Painter& p, Rect box) {
        look::lipBox(p, box, 72, look::paper, look::paper, look::sand, 16);
        const Rect window{box.x + 28, box.y + 470, box.w - 56, box.h - 498};
        p.pushClip(window, 52);
        drawGarden(p, window, shell.palette, world, unlocked ? 0.9f : 0);
        p.popClip();
        p.picture(unlocked ? jewelPicture(std::array{5, 4, 1}[world]) : Picture("locked"), window.centre(), 300);
    });
    card.add<engine::Button>().onTapped = enter;
    look::label(card, {450, 850}, concat("WORLD ", world + 1), look::round(look::panelTitleSize));
    look::label(card, {450, 950},
                concat(worldNames[world], unlocked   ? concat("  ", unlocked, "/99")
                                          : opensNow ? "  过第 1 关就解锁"
                                                     : ""),
                look::round(look::rowTitleSize, look::ink2));
    if (unlocked || opensNow)
        look::button(card, {450, 1100}, 788,
                     {.kind = look::Kind::Go,
                      .size = look::Size::Large,
                      .text = opensNow ? concat("第 ", shownNumber(next), " 关") : "进入",
                      .icon = "ui/play"},
                     enter);
    else look::label(card, {450, 1100}, "通过上一个世界后解锁", look::body(look::bodySize, look::ink2));
}

void selectWorld(Shell& shell) {
    const auto list = DataLoader::DataPlayer(shell.user());
    const int next = DataLoader::nextToPlay(shell.user()).Level;
    auto& pages = shell.canvas().child("Worlds").sized(1080, 1340).at(0, -40).add<PageView>();
    for (int world = 0; world < worldCount; ++world)
        addWorld(shell, pages.addPage(), world, DataLoader::UnlockCount(list, world), next);
    // The stored page is restored before the handler is set, so that restoring it can't write the
    // setting again.
    pages.goTo(settings().getInt("WORLD"), false);
    pages.onPageChanged = [](int page) { settings().setInt("WORLD", page); };
    auto& dots = shell.canvas().child("Dots").at(0, -730).add<PageDots>(pages);
    dots.dot = shell.palette.deep.alpha(0.25f), dots.marked = shell.palette.deep, dots.radius = 14;
}

// Levels count from 1 through all the worlds, while `list` and the level list's indices count from
// 0. Index 4 of world 1 is therefore `list[levelsInWorld + 4]` and is played as level
// `levelsInWorld + 5`.
void selectMap(Shell& shell) {
    const int world = WorldData::world, first = world * levelsInWorld;
    const auto list = DataLoader::DataPlayer(shell.user());
    // Once the world's last level is reached by `best_level`, `next` below becomes an index past
    // the end, so no level of the list is the next one.
    const bool done = shell.user().best_level >= first + levelsInWorld;
    // Level 5 in world 0 gives 5 - 1 - 0 = 4. A next level in another world is pulled to this
    // world's first or last one, which keeps the index within the list.
    const int next = std::clamp(DataLoader::nextToPlay(shell.user()).Level - 1 - first, 0, levelsInWorld - 1);
    LevelList::onto(shell, {.title = concat("WORLD ", world + 1),
                            .chapter = worldNames[world],
                            .count = levelsInWorld,
                            .next = done ? levelsInWorld : next,
                            .open = [=](int index) { return list[first + index].UnLocked; },
                            .stars = [=](int index) { return list[first + index].Stars; },
                            .play =
                                [&shell, first](int index) {
                                    choose(PlayMode::arcade, first + index + 1);
                                    shell.leave(GlobalConsts::SCENE_PLAY);
                                },
                            .goOn = done ? "" : "继续闯关",
                            .pageKey = concat("WORLD", world + 1, "GROUPMAP")});
}

// Built as the program starts, with no call from elsewhere in these lines. The level list goes
// back to the choice of a world, the scene it is entered from.
const auto game = GamePlay("DiamondClassic", "gate")
                      .home<Home>()
                      .side(GlobalConsts::SCENE_WORLD_SELECT, selectWorld, {.title = "选择世界"})
                      .side(GlobalConsts::SCENE_MAP_SELECT, selectMap, {.back = GlobalConsts::SCENE_WORLD_SELECT})
                      .board<UIManager>()
                      .painted(UIManager::paintWorld);

}  // namespace

}  // namespace Tovani::Game::DiamondClassic
