/*
 * Checks the rules alone in each lane with each colour and eleven turn counts, then plays the real
 * scene by key and touch. Only the colour on top may be caught, and a finished run must ignore
 * further turns.
 */
#include <gtest/gtest.h>

#include "games/casual/colorcatch/field.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::ColorCatch {

TEST(ColorCatchRules, InEveryLaneOnlyTheColourOnTopIsCaught) {
    engine::Random random(1);
    for (float lane : GameController::XPosition)
        for (int turns = -5; turns <= 5; ++turns)
            for (int color = 0; color < colors; ++color) {
                GameController game(random);
                for (int i = 0; i < std::abs(turns); ++i)
                    turns > 0 ? game.player.LeftButton() : game.player.RightButton();
                // At speed 12 a middle sock falls 4.95 units to the basket's edge in about 0.41 s,
                // after the 0.2 s turn has ended.
                game.enemies.push_back({{lane, 6.5f}, color, 12});
                advanceFrames(game, 40);
                EXPECT_TRUE(game.enemies.empty());
                // Adding 8 keeps the index positive: five right turns give (-5 + 8) % 4 = 3.
                EXPECT_EQ(game.over, color != (turns + 8) % 4) << lane << " " << turns;
            }
}

using ColorCatchPlayTest = Tovani::test::PlayTest;

TEST_F(ColorCatchPlayTest, KeysAndBothHalvesOfTheScreenTurnItUntilTheEnd) {
    openAndStart("ColorCatchMain");
    player.wait(9);  // a first run waits for its first turn
    const auto rotation = [&] { return the<Field>().run().player.rotation; };
    player.tapAt({200, 900});
    player.key("left");
    player.wait(0.1);
    EXPECT_EQ(rotation(), 180);
    player.tapAt({900, 900});
    EXPECT_EQ(rotation(), 90);
    ASSERT_TRUE(player.waitFor([&] { return the<Field>().run().over; }, 60));
    player.tapAt({900, 900});
    EXPECT_EQ(rotation(), 90);
}

}  // namespace Tovani::Game::Casual::ColorCatch
