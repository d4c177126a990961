/*
 * Puts level lists, pack pages and the hint shop on the canvas of a running game and works them by
 * taps. A shell from the 2048 home scene serves as the ground for each, and callbacks that write
 * to locals show what was chosen. What a player is told comes from the screen or from toasts.
 */
#include "engine/core/concat.h"
#include "platform/gameframework/levels/hint_shop.h"
#include "platform/gameframework/levels/level_list.h"
#include "platform/gameframework/levels/pack_list.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::test {

class LevelPieces : public Tovani::test::PlayTest {
protected:
    // The half second lets the home scene settle before a piece is laid over it.
    Shell& anyShell() {
        open("2048Home");
        player.wait(0.5);
        return the<Shell>();
    }
};

TEST_F(LevelPieces, TheArrowsLeadThroughPagesIntoTheNextWorldWhichMayBeShut) {
    std::vector<int> played;
    LevelList::ofWorlds(anyShell(), 2, 0, [&](int world) {
        return LevelListing{.title = engine::concat("World ", world),
                            .count = 30,
                            .next = 3,
                            .open = [](int) { return true; },
                            .play = [&](int level) { played.push_back(level); },
                            .locked = world == 1 ? "Collect 30" : ""};
    });
    const auto tapAndWait = [&](engine::Vec2 at) { player.tapAt(at), player.wait(1); };
    const engine::Vec2 arrow{976, 1800}, firstTile{186, 468};
    player.frame();
    // The first arrow leads to the second page, whose first tile plays level 20. With 30 levels
    // that page is the world's last, so the next arrow enters World 1, where the same tile plays
    // nothing because the world is locked.
    tapAndWait(arrow);
    tapAndWait(firstTile);
    tapAndWait(arrow);
    tapAndWait(firstTile);
    EXPECT_TRUE(player.sees("World 1"));
    EXPECT_TRUE(player.sees("Collect 30"));
    EXPECT_EQ(played, std::vector{20});
}

TEST_F(LevelPieces, ALockedPackSaysWhatOpensIt) {
    Shell& shell = anyShell();
    int chosen = 0;
    // Adding 1 or 10 makes the sum tell which pack was chosen: 1 is the open one alone, 11 would
    // be both.
    addPackPage(
        shell.canvas(), shell.palette,
        {{.title = "草原", .total = 60, .choose = [&] { chosen += 1; }},
         {.title = "雪山", .total = 60, .open = false, .choose = [&] { chosen += 10; }, .lockedText = "先过草原"}});
    ASSERT_TRUE(player.tap("雪山"));
    ASSERT_TRUE(player.tap("草原"));
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(toasts, std::vector<std::string>{"先过草原"});
}

TEST_F(LevelPieces, APackOnAStartPanelOpensWhenTheServersAnswerComes) {
    Shell& shell = anyShell();
    bool answered = false, chosen = false;
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    addPackRows(panel, 1, [&](int) -> LevelPack {
        return {.title = "雪山", .total = 60, .open = answered, .choose = [&] { chosen = true; }};
    });
    panel.open();
    player.wait(1);
    // The row was built while the pack was shut, so the listing has to be asked for again for this
    // change to reach the tap.
    answered = true;
    ASSERT_TRUE(player.tap("雪山"));
    EXPECT_TRUE(chosen);
}

TEST_F(LevelPieces, TheShopSellsAProductIntoItsFieldUnderItsName) {
    Shell& shell = anyShell();
    // The pack is tapped by its 7 and raises the field by 45.
    HintShop::open(shell, {{.field = "score", .name = "bombs", .icon = "bomb", .noun = "炸弹", .packs = {{7, 45}}}});
    const int before = shell.user().score;
    player.wait(0.5);
    newRequests();
    ASSERT_TRUE(player.tap("7"));
    ASSERT_TRUE(player.waitFor([&] { return shell.user().score == before + 45; }));
    answers();
    const auto requests = newRequests();
    // The sale comes first and carries the product's name; the last request carries the new
    // amount.
    EXPECT_EQ(requests.at(0)["body"]["name"].text(), "bombs");
    EXPECT_EQ(requests.back()["body"]["score"].toInt(), before + 45) << "a new phone gets what the account has";
}

}  // namespace Tovani::Game::test
