#include <gtest/gtest.h>

#include "games/agile/stick/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::Stick;

namespace {

constexpr float frame = 1 / 60.0f;

/// Lets a branch grow to this length, and says how it ends.
Bridge::Event cross(Bridge& bridge, float length) {
    EXPECT_TRUE(bridge.hold());
    bridge.advance(length / 3);
    EXPECT_TRUE(bridge.release());
    for (int i = 0; i < 200; ++i) {
        const auto event = bridge.advance(frame);
        if (event == Bridge::Event::Crossed || event == Bridge::Event::Missed) return event;
        EXPECT_FALSE(bridge.hold());
    }
    return Bridge::Event::None;
}

}  // namespace

TEST(BridgeRules, OnlyAnEndBetweenTheEdgesOfTheNextPillarCounts) {
    engine::Random random(7);
    const struct {
        float part;  // of half the pillar's width, from its middle
        Bridge::Event event;
    } cases[]{{-1.02f, Bridge::Event::Missed},
              {-0.98f, Bridge::Event::Crossed},
              {0.98f, Bridge::Event::Crossed},
              {1.02f, Bridge::Event::Missed}};
    for (auto& [part, event] : cases) {
        Bridge bridge(random);
        const auto& next = bridge.target();
        EXPECT_EQ(cross(bridge, next.x + part * next.width / 2 - Bridge::edge), event) << part;
    }
}

TEST(BridgeRules, EveryPillarStandsClearOfTheLastOneAndWhollyInView) {
    engine::Random random(1);
    Bridge bridge(random);
    for (int i = 0; i < 300; ++i) {
        const auto next = bridge.target();
        ASSERT_GT(next.x - next.width / 2, Bridge::edge);
        ASSERT_LT(next.x + next.width / 2, Bridge::view / 2);
        ASSERT_EQ(cross(bridge, next.x - Bridge::edge), Bridge::Event::Crossed);
        ASSERT_FLOAT_EQ(bridge.here().x + bridge.here().width / 2, Bridge::edge);
    }
}

using BridgePlayTest = Tovani::test::PlayTest;

TEST_F(BridgePlayTest, CrossesThreePillarsFallsAndReportsThem) {
    open("StickBridgeMain");
    ASSERT_TRUE(player.tap("开始"));
    auto& field = the<Field>();
    auto& user = the<Tovani::Game::Shell>().user();
    player.hold({540, 1800}, 0.5);  // too low: nothing grows
    EXPECT_EQ(field.bridge().length(), 0);
    for (int crossed = 0; crossed < 3; ++crossed) {
        player.hold({540, 1300}, (field.bridge().target().x - Bridge::edge) / 3);
        ASSERT_TRUE(player.waitFor([&] { return user.score == crossed + 1; }));
    }
    player.tapAt({540, 1300});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    player.wait(1);
    EXPECT_EQ(sent("StickBridgeGameOver")["body"]["score"].toInt(), 3);
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
}
