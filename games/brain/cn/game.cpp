/*
 * Joins the number-path game together: a home panel with a row for each board size, a list of
 * levels and the board. The chosen size travels in the user's "map" value and the level in
 * user.level, which the list or the start button sets before the board opens.
 */
#include "games/brain/cn/play.h"
#include "games/brain/cn/progress.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/levels/pack_list.h"

namespace Tovani::Game::Brain::CN {

namespace {

struct HomeController : GameScene {
    void awake() override { Settings::keepSound(shell); }
    // Chooses what the start button plays. A finished size gives way to the next, 2 larger, up to
    // the largest.
    bool mayStart() override {
        GameUser& user = shell.user();
        int size = GetMap(user);
        while (size < sizes[2] && GetBestLevel(user, size) == levelsOfASize) size += 2;
        user.set("map", size);
        // Levels count from 1: a best of 3 starts level 4. The cap matters when the largest size
        // is finished too.
        user.level = std::min(GetBestLevel(user, size) + 1, levelsOfASize);
        return true;
    }
    void fillStart(look::Panel& panel) override {
        panel.scene(400, shell.spec.friendIcon, 400).title(std::string(shell.spec.title), look::gameTitleSize);
        addPackRows(panel, std::ssize(sizes), [this](int index) -> LevelPack {
            const int size = sizes[index];
            // Size is copied into these callbacks because they outlive the call that makes the
            // row.
            const auto station = [this, size](Painter& p) { drawStation(p, 92, size, shell.palette.pop, look::white); };
            return {.title = sizeName(size),
                    .passed = GetBestLevel(shell.user(), size),
                    .total = levelsOfASize,
                    .choose = [this, size] { OnSelect(size); },
                    .picture = station};
        });
    }
    void OnSelect(int size) {
        shell.user().set("map", size);
        shell.leave(MENU);
    }
};

void FillGrid(Shell& shell) {
    const int size = GetMap(shell.user()), best = GetBestLevel(shell.user(), size);
    const auto LoadLevel = [&shell](int index) {
        // The list counts from 0, the user's level from 1.
        shell.user().level = index + 1;
        shell.leave(MAIN);
    };
    LevelList::onto(shell, {.title = sizeName(size),
                            .count = levelsOfASize,
                            .next = best,
                            .open = [best](int index) { return index <= best; },
                            .play = LoadLevel});
}

const auto game =
    GamePlay("CN", "chuffing").home<HomeController>().side(MENU, FillGrid).board<Play>().painted(drawPlayroom);

}  // namespace

}  // namespace Tovani::Game::Brain::CN
