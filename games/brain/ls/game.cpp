/*
 * Ties the game's scenes together and hands them to the framework. The home scene settles the pack
 * and level before play or leads to the level grid, and the grid starts the level that is picked
 * there. The choice travels between scenes through the user's values, so it has to be stored
 * before the shell leaves for the next scene.
 */
#include "games/brain/ls/play.h"
#include "games/brain/ls/progress.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/levels/pack_list.h"

namespace Tovani::Game::Brain::LS {

namespace {

struct Home : GameScene {
    void start() override { LoadDataSave(); }
    bool mayStart() override {
        GameUser& user = shell.user();
        // Full packs are skipped from the current one onwards, but the last pack is kept even when
        // it is full. Packs before the current one are not looked at.
        int pack = currentPack(user);
        while (pack + 1 < std::ssize(packNames) && levelsPassed(user, pack) == levelsOfAPack) ++pack;
        user.set("current_pack_name", packNames[pack]);
        chooseLevel(user, levelsPassed(user, pack) + 1);
        return true;
    }
    std::vector<look::Panel::Choice> ways() override { return {HintShop::way(shell)}; }
    void fillStart(look::Panel& panel) override {
        panel.scene(360, shell.spec.friendIcon, 360).title(std::string(shell.spec.title), look::gameTitleSize);
        addPackRows(panel, std::ssize(packNames), [this](int pack) -> LevelPack {
            const auto emblem = [pack](Painter& p) {
                // Both tables are indexed by pack, so a further pack needs an entry in each.
                constexpr LoopBlockType types[] = {Point_1, Point_2_Dir_4, Point_3, Point_4};
                constexpr GameElementColorType colors[] = {BEGINNER_COLOR, MEDIUM_COLOR, MASTER_COLOR, EXPERT_COLOR};
                drawPiece(p, types[pack], 0, GameColorManager::GetColor(colors[pack]), 200);
            };
            return {.title = std::string(packTitles[pack]),
                    .passed = levelsPassed(shell.user(), pack),
                    .total = levelsOfAPack,
                    .choose = [this, pack] { OnMenu(pack); },
                    .picture = emblem};
        });
    }
    void OnMenu(int pack) {
        shell.user().set("current_pack_name", packNames[pack]);
        shell.leave(MENU);
    }
};

void FillGrid(Shell& shell) {
    const int pack = currentPack(shell.user()), passed = levelsPassed(shell.user(), pack);
    // Indices count from 0 and levels from 1. With 3 levels passed, next is index 3, which is
    // level 4, and open accepts 0 to 2; with none passed, index 0 is still open.
    LevelListing listing{
        .title = std::string(packTitles[pack]), .count = levelsOfAPack, .next = passed, .open = [passed](int index) {
            return index < std::max(passed, 1);
        }};
    listing.play = [&shell](int index) {
        chooseLevel(shell.user(), index + 1);
        shell.leave(MAIN);
    };
    if (passed < levelsOfAPack) listing.goOn = "继续闯关";
    // The callback is set only if some passed level has stars; otherwise it stays unset.
    for (int level = 1; level <= passed; ++level)
        if (starsOf(level) > 0) listing.stars = [](int index) { return starsOf(index + 1); };
    LevelList::onto(shell, listing);
}

void reportNextLevel(GameOver& report) { ++report.level; }

const auto game = GamePlay("LS", "floating")
                      .home<Home>()
                      .side(MENU, FillGrid)
                      .board<Play>()
                      .painted(drawGarden)
                      .record({.fillGameOver = reportNextLevel});

}  // namespace

}  // namespace Tovani::Game::Brain::LS
