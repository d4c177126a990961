/*
 * Plays whole levels through the real scenes with taps, keys and waits, and reads the angles from
 * the live board to know what to tap. One test pauses after every tap, each round at a different
 * moment of the turn; the other wins the last level of pack 1 and checks the report, the settings
 * and the way into pack 2.
 */
#include "tests/games/play_test.h"
#include "engine/data/settings.h"
#include "games/brain/cp/tiles.h"

namespace Tovani::Game::test {

using CpPlay = Tovani::test::PlayTest;

TEST_F(CpPlay, APauseAtAnyMomentOfTheWinningTurnLosesNoWin) {
    for (int frames = 0; frames < 7; ++frames) {
        open("C_P_Main");
        player.wait(0.3);
        if (player.sees("接旨")) player.tap("接旨"), player.wait(0.5);
        const auto& tiles = the<Brain::CP::Tiles>();
        for (Index cell : tiles.game.graph.cells())
            while (tiles.game.graph[cell].angle != 0 && !tiles.game.levelCompleted) {
                // The angle is read again after each pause, so a tap that the pause swallowed is
                // simply made once more.
                player.tapAt(player.at(tiles, tiles.layout.centre(cell)));
                for (int i = 0; i < frames; ++i) player.frame();
                player.key("escape");
                player.wait(0.5);
                if (player.sees("继续")) player.tap("继续"), player.wait(0.4);
            }
        EXPECT_TRUE(player.waitFor([&] { return player.sees("下一关"); })) << frames;
    }
}

TEST_F(CpPlay, APacksLastLevelIsBookedOneAheadAndOpensTheNextPack) {
    open("C_P_Home");
    player.tap("Level Pack 2");
    player.wait(0.5);
    ASSERT_EQ(scene(), "C_P_Home");
    user().set("best_pack1_level", 40);
    ASSERT_TRUE(player.tap("开始"));
    player.wait(1);
    ASSERT_TRUE(player.tap("接旨") || the<Shell>().playing());
    ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    player.wait(0.5);
    const auto& tiles = the<Brain::CP::Tiles>();
    // An angle of 270 takes three taps. The wait of 0.12 s outlasts a quarter turn, which takes 90
    // / 900 = 0.1 s, since a tap on a moving board is lost.
    for (Index cell : tiles.game.graph.cells())
        for (int turns = tiles.game.graph[cell].angle / 90; turns > 0 && !tiles.game.levelCompleted; --turns) {
            player.tapAt(player.at(tiles, tiles.layout.centre(cell)));
            player.wait(0.12);
        }
    ASSERT_TRUE(player.waitFor([&] { return player.sees("LEVEL:40"); }));
    const auto report = sent("RizavuvUdireGameOver")["body"];
    EXPECT_EQ(report["current_level"].toInt(), 40);
    EXPECT_EQ(report["best_pack1_level"].toInt(), 41);
    EXPECT_EQ(engine::settings().getInt("RizavuvUdire_LP_level_pack_1completed"), 1);
    answers();
    player.wait(3);  // until the chest has opened
    ASSERT_TRUE(player.tap("完成"));
    ASSERT_TRUE(player.tap("Level Pack 2"));
    EXPECT_TRUE(player.waitFor([&] { return scene() == "C_P_SelectLevel"; }));
}

}  // namespace Tovani::Game::test
