/*
 * Ties the scenes together: home lists the packs, a pack leads to the grid of its levels, and a
 * level leads to the board. The choice travels in the user record, as the current pack and level,
 * so it has to be written before shell.leave. The best level of a pack decides which of its levels
 * are open.
 */
#include "games/brain/cp/play.h"
#include "games/brain/cp/progress.h"
#include "platform/gameframework/levels/current_level.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/levels/pack_list.h"

namespace Tovani::Game::Brain::CP {

namespace {

struct SelectLevelPack : GameScene {
    bool mayStart() override {
        GameUser& user = shell.user();
        // Passes over completed packs but stops at the last one, even when that is completed too.
        // With pack 1 done and pack 2 not, play goes on in pack 2.
        int pack = GetPack(user);
        while (pack < StandartMode_maxPacks && packState(user, pack).completed) ++pack;
        user.set("current_pack", pack);
        setCurrentLevel(user, std::min(GetBestLevel(user, pack), StandartMode_maxLevels));
        return true;
    }
    void fillStart(look::Panel& panel) override {
        panel.scene(400, shell.spec.friendIcon, 400).title(std::string(shell.spec.title), look::gameTitleSize);
        addPackRows(panel, StandartMode_maxPacks, [this](int index) -> LevelPack {
            const int pack = index + 1;
            const auto [open, completed] = packState(shell.user(), pack);
            const auto emblem = [pack, completed](Painter& p) {
                // Indexed by pack - 1: a straight pipe, a tee and a cross, so every pack needs its
                // entry.
                constexpr Openings shapes[] = {0b0101, 0b0111, 0b1111};
                drawPipe(p, shapes[pack - 1], 200, 1);
                if (completed) p.picture("star", Vec2{}, 150);
            };
            return {.title = packName(pack),
                    .passed = GetBestLevel(shell.user(), pack) - 1,
                    .total = StandartMode_maxLevels,
                    .open = open,
                    .choose = [this, pack] { LoadLevel(pack); },
                    .picture = emblem};
        });
    }
    void LoadLevel(int pack) {
        shell.user().set("current_pack", pack);
        shell.leave(SELECTLEVEL);
    }
};

void FillGrid(Shell& shell) {
    const int pack = GetPack(shell.user()), best = GetBestLevel(shell.user(), pack);
    const auto play = [&shell](int index) {
        setCurrentLevel(shell.user(), index + 1);
        shell.leave(MAIN);
    };
    // Indices count from 0 and levels from 1: a best level of 4 opens indices 0 to 3 and makes 3
    // the next.
    LevelList::onto(shell, {.title = packName(pack),
                            .count = StandartMode_maxLevels,
                            .next = best - 1,
                            .open = [best](int index) { return index < best; },
                            .play = play});
}

// Counted anew from the merged best levels, so that the total fits them.
void countPassed(GameUser& merged, const GameUser&, const GameUser&) { merged.set("_passed", levelsPassed(merged)); }

void drawBehindBoard(Painter& p, Rect screen, const look::Palette& palette) {
    const auto tiles = engine::stage().find<Tiles>();
    // Play centres the tiles on the wall too, so this box covers them. With no tiles it has no
    // size and hides no stone.
    drawHarbour(p, screen, palette, Rect::centred(harbourWall().centre(), tiles ? tiles->layout.box().size() : Vec2{}));
}

const auto game = GamePlay("CP", "dripping")
                      .home<SelectLevelPack>()
                      .side(SELECTLEVEL, FillGrid)
                      .board<Play>()
                      .painted(drawBehindBoard)
                      .record({.mergeAnswer = countPassed});

}  // namespace

}  // namespace Tovani::Game::Brain::CP
