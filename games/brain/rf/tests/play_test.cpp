/*
 * Drives the whole game through its screens with a virtual player: it taps captions, draws throws
 * on the field and reads the results from the screen, the user record and the sent messages. Both
 * tests throw from the level's own from to its to, scaled by unit.
 */
#include "tests/games/play_test.h"
#include "games/brain/rf/bay.h"
#include "games/brain/rf/field.h"

namespace Tovani::Game::test {

using RfPlay = Tovani::test::PlayTest;

TEST_F(RfPlay, ALevelChosenInTheMenuIsRecordedItsHintPaidOnceAndAPauseHoldsTheBall) {
    // Opens index 2, the tile that reads 3, which a new player has not reached.
    engine::settings().setInt("IsAvailable2", 1);
    open("DurizavMain");
    for (const char* text : {"菜单", "选关", "3"}) {
        player.wait(0.6);
        ASSERT_TRUE(player.tap(text)) << text;
    }
    player.wait(0.6);
    ASSERT_TRUE(player.tap("提示 5"));
    // The first tap has taken one hint, 5 to 4; this one asks again on the same level and must
    // cost nothing.
    ASSERT_TRUE(player.tap("提示 4"));
    EXPECT_EQ(user().number("hint"), 4);
    player.key("escape");
    ASSERT_TRUE(player.tap("重来"));
    player.wait(1);
    ASSERT_TRUE(player.tap("提示 4"));
    EXPECT_EQ(user().number("hint"), 4);

    const auto& field = the<Brain::RF::Field>();
    const auto& level = field.game.obstacles.currentLevel;
    draw(field.object(), {level.from * Brain::RF::unit, level.to * Brain::RF::unit});
    player.key("escape");
    player.frame();
    const engine::Vec2 held = field.game.ball.position;
    player.wait(1);
    EXPECT_EQ(field.game.ball.position, held);
    ASSERT_TRUE(player.tap("继续"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("LEVEL:3"); }, 10));
    EXPECT_EQ(sent("DurizavGameOver")["body"]["total_completed"].toInt(), 3);
}

TEST_F(RfPlay, APauseInTheFrameOfTheLastHitLeavesThePass) {
    open("DurizavMain");
    player.wait(0.6);
    const auto& field = the<Brain::RF::Field>();
    const auto& level = field.game.obstacles.currentLevel;
    draw(field.object(), {level.from * Brain::RF::unit, level.to * Brain::RF::unit});
    // Ticks a copy one frame ahead, so the wait ends just before the winning hit and the pause
    // falls into that very frame.
    ASSERT_TRUE(player.waitFor([&] {
        auto next = field.game;
        next.tick();
        return next.obstacles.isCurrentLevelPassed;
    }));
    player.key("escape");
    ASSERT_TRUE(player.tap("继续"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("LEVEL:1"); }));
}

}  // namespace Tovani::Game::test
