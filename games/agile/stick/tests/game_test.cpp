/*
 * Tests the rules alone and then the whole game through touches. The rule tests use cross() to
 * grow a branch to an exact length and step the game until it is decided. The play test goes
 * through a refused press, a pause, three crossings and a fall, and compares the score that is
 * sent.
 */
#include <gtest/gtest.h>

#include "games/agile/stick/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::SH;

namespace {

constexpr float frame = 1 / 60.0f;

/// Lets a branch grow to this length, and says how it ends.
GameManager::Event cross(GameManager& bridge, float length) {
    EXPECT_TRUE(bridge.ToScale());
    // A stick grows 3 units a second, so one long step gives the length asked for.
    bridge.advance(length / 3);
    EXPECT_TRUE(bridge.StopScale());
    // 200 frames are 3.3 seconds, well over the 1.3 that tipping and walking take; None means that
    // no decision came.
    for (int i = 0; i < 200; ++i) {
        const auto event = bridge.advance(frame);
        if (event == GameManager::Event::Crossed || event == GameManager::Event::Missed) return event;
        // No new branch may start while this one tips or is walked on.
        EXPECT_FALSE(bridge.ToScale());
    }
    return GameManager::Event::None;
}

}  // namespace

TEST(BridgeRules, OnlyAnEndBetweenTheEdgesOfTheNextPillarCounts) {
    engine::Random random(7);
    const struct {
        float part;  // of half the pillar's width, from its middle
        // The pairs lie 2 percent to either side of the pillar's edges, so rounding can't decide a
        // case.
        GameManager::Event event;
    } cases[]{{-1.02f, GameManager::Event::Missed},
              {-0.98f, GameManager::Event::Crossed},
              {0.98f, GameManager::Event::Crossed},
              {1.02f, GameManager::Event::Missed}};
    for (auto& [part, event] : cases) {
        // A new game for each case, but the dice go on, so the pillars differ.
        GameManager bridge(random);
        const auto& next = bridge.stands().nextStand;
        EXPECT_EQ(cross(bridge, next.x + part * next.width / 2 - StandSpawner::edge), event) << part;
    }
}

TEST(BridgeRules, EveryPillarStandsClearOfTheLastOneAndWhollyInView) {
    engine::Random random(1);
    GameManager bridge(random);
    for (int i = 0; i < 300; ++i) {
        // A copy, because the crossing below overwrites nextStand.
        const auto next = bridge.stands().nextStand;
        ASSERT_GT(next.x - next.width / 2, StandSpawner::edge);
        ASSERT_LT(next.x + next.width / 2, screenWidth / 2);
        ASSERT_EQ(cross(bridge, next.x - StandSpawner::edge), GameManager::Event::Crossed);
        // After the scroll the reached pillar must end where the next stick stands, whatever its
        // width.
        ASSERT_FLOAT_EQ(bridge.stands().currentStand.x + bridge.stands().currentStand.width / 2, StandSpawner::edge);
    }
}

using BridgePlayTest = Tovani::test::PlayTest;

TEST_F(BridgePlayTest, CrossesThreePillarsFallsAndReportsThem) {
    openAndStart("StickBridgeMain");
    auto& field = the<Field>();
    auto& user = the<Tovani::Game::Shell>().user();
    player.hold({540, 1800}, 0.5);  // too low: nothing grows
    EXPECT_EQ(field.bridge().length(), 0);
    player.touch({540, 1300});  // a pause takes the growing branch back
    player.wait(0.1);
    ASSERT_TRUE(player.key("escape"));
    player.lift();
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.3);
    ASSERT_TRUE(field.bridge().isGrowable());
    for (int crossed = 0; crossed < 3; ++crossed) {
        // The distance to the middle of the next pillar, divided by the speed of 3 units a second,
        // is the time to hold.
        player.hold({540, 1300}, (field.bridge().stands().nextStand.x - StandSpawner::edge) / 3);
        ASSERT_TRUE(player.waitFor([&] { return user.score == crossed + 1; }));
    }
    // Too short a touch to reach the next pillar, so the run ends here.
    player.tapAt({540, 1300});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    player.wait(1);
    EXPECT_EQ(sent("StickBridgeGameOver")["body"]["score"].toInt(), 3);
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
}
