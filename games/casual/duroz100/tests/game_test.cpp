/*
 * Plays the rules through ten levels in steps of 0.01 s, then plays the opened game with a right,
 * a wrong and a late tap, a replay and a way out.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/casual/duroz100/lawn.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::Duroz100 {

TEST(NutRules, LevelsGrowAndEachNutScoresOnce) {
    engine::Random random(3);
    Duroz100::Run run(random);
    const Level levels[]{{3, 3}, {3, 4}, {4, 4}, {4, 5}, {4, 6}, {5, 5}, {5, 6}, {5, 7}, {5, 8}, {6, 6}};
    int points = 0;
    for (const Level& level : levels) {
        float waited = 0;
        do {
            run.advance(0.01f), waited += 0.01f;
            if (!run.canClick()) {
                ASSERT_EQ(run.tap(0), Duroz100::Run::Tap::ignored);
            }
        } while (!run.canClick());
        // The first wait is 0.8 + 0.8 + 0.1 = 1.7 s. Later ones also hold the 0.4 s of completed
        // and the 0.8 s of leaving, 2.9 s in all. The margin takes up the rounding of each phase
        // to whole steps.
        EXPECT_NEAR(waited, points ? 2.9f : 1.7f, 0.08f);
        // The wait is longer than popTime, so every nut of the level before has scored by now.
        EXPECT_EQ(run.score, points);
        ASSERT_EQ(std::ssize(run.pics), level.side * level.side);
        ASSERT_EQ(std::ranges::count(run.pics, true, &Tile::inPattern), level.numberOfHit);
        for (int tile = 0; tile < level.side * level.side; ++tile) {
            if (!run.pics[static_cast<size_t>(tile)].inPattern) continue;
            EXPECT_EQ(run.tap(tile), Duroz100::Run::Tap::correct);
            // A second tap on a found nut must neither count nor fail the run.
            EXPECT_EQ(run.tap(tile), Duroz100::Run::Tap::ignored);
        }
        points += level.numberOfHit;
    }
}

using NutPlayTest = test::PlayTest;

TEST_F(NutPlayTest, APointJustBeforeTheWrongTapCountsAndHomeAfterAReplayWaits) {
    engine::settings().setInt("MutePreference", 1);
    open("Duroz100Main");
    EXPECT_EQ(user().sound, 0);
    ASSERT_TRUE(player.tap("开始"));
    const Lawn& lawn = the<Lawn>();
    const auto& pics = lawn.current().pics;
    ASSERT_TRUE(player.waitFor([&] { return lawn.current().canClick(); }));
    // The third tap falls after the failure and must be ignored, which leaves a score of 1.
    for (bool nut : {true, false, true}) {
        const auto tile = std::ranges::find_if(pics, [nut](Tile t) { return t.inPattern == nut && !t.isHit; });
        player.tapAt(player.at(lawn, lawn.boxOf(static_cast<int>(tile - pics.begin())).centre()));
    }
    // Outlasts the 1.1 s from the wrong tap to the end of the run.
    player.wait(3);
    EXPECT_EQ(sent("Duroz100GameOver")["body"]["score"].toInt(), 1);

    ASSERT_TRUE(player.tap("再来一次"));
    ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    player.wait(1);
    EXPECT_FALSE(the<Shell>().playing());
}

}  // namespace Tovani::Game::Casual::Duroz100
