/*
 * Plays whole runs through the scenes, with taps and waiting as a player would, then checks the
 * scene, the user's record and what was sent.
 */
#include "tests/games/play_test.h"
#include "engine/data/settings.h"
#include "games/brain/cn/path_search.h"
#include "games/brain/cn/table.h"

namespace Tovani::Game::test {

using CnPlay = Tovani::test::PlayTest;

TEST_F(CnPlay, TheClockWaitsForTheTutorialAndALostLevelIsNeitherBookedNorReported) {
    open("C_N_Main");
    // Longer than the 20 seconds of this size, so a clock running behind the help would have lost
    // the level.
    player.wait(25);
    ASSERT_TRUE(player.tap("知道了"));
    // 19 seconds are still within the time, and 3 more are past it.
    player.wait(19);
    EXPECT_TRUE(the<Shell>().playing());
    player.wait(3);
    EXPECT_EQ(user().play, 1);
    EXPECT_EQ(user().number("best_easy_level"), 0);
    EXPECT_TRUE(sent("RizererIderozoGameOver").isNull());
    ASSERT_TRUE(player.tap("再来一次"));
    player.wait(1);
    EXPECT_FALSE(player.sees("知道了"));
    player.key("escape");
    EXPECT_TRUE(player.waitFor([&] { return scene() == "C_N_SelectLevel"; }));
}

TEST_F(CnPlay, TheLastLevelIsWonTapByTapAndLeadsHome) {
    // Marks the help as seen, so it does not cover the board.
    engine::settings().setInt("RizererIderozoTutorial", 1);
    open("RizererIderozoMain");
    user().set("map", 6);
    user().set("best_medium_level", 199);
    ASSERT_TRUE(player.tap("开始"));
    player.wait(1);
    const auto& table = the<Brain::CN::Table>();
    for (Index cell : Brain::CN::PathSearch(table.map).solve())
        player.tapAt(player.at(table, table.layout.centre(cell)));
    player.wait(2);
    ASSERT_TRUE(player.tap("完成"));
    EXPECT_EQ(sent("RizererIderozoGameOver")["body"]["best_medium_level"].toInt(), 200);
    // Level 200 plus one, as nothing was stored before.
    EXPECT_EQ(engine::settings().getInt("RizererIderozoMaxlevel6"), 201);
    EXPECT_TRUE(player.waitFor([&] { return scene() == "RizererIderozoMain"; }));
}

}  // namespace Tovani::Game::test
