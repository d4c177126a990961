/*
 * Checks the skate rules by themselves and then the whole game through a simulated player. The
 * rule tests drive a GameController in steps of a sixtieth of a second, mostly with steer()
 * keeping it to the free lane; the play tests tap the screen and look at texts, the run and stored
 * values. Both put coins or an obstacle straight into the first tile to bring about a touch at a
 * known moment.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/racing/skate/play.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Racing::SS {

namespace {

constexpr float frame = 1.0f / 60;

/// To keep to the free lane for the next tenth of a second.
bool shouldHold(const Slope& slope, const PlayerManager& skater) {
    // Looks half a second ahead, 15 units at speed 30, and holds, which turns left, when the
    // heading is to the right of that point.
    const float ahead = skater.movingSpeed * 0.5f;
    const float aside = slope.laneAt(skater.position.y + ahead) - skater.position.x;
    return skater.heading > engine::toDegrees(std::atan2(aside, ahead));
}

void steer(GameController& run, int seconds) {
    for (int tenth = 0; tenth < seconds * 10; ++tenth) {
        const bool hold = shouldHold(run.slope, run.player);
        for (int i = 0; i < 6; ++i) run.advance(hold, frame);
    }
}

void blockTheWay(GameController& run) {
    GroundController& tile = run.slope.listGround.begin()->piece;
    // Touching starts below 2.1 + 1.1 = 3.2, so at speed 30, half a unit a frame, the crash comes
    // in the second frame. The tile needn't be the one under the skater, since touchThings() goes
    // through them all.
    tile.obstacles.push_back({run.player.position + run.player.movingDirection() * 4, 1, 0});
}

}  // namespace

TEST(SkateRules, SpeedAndObstaclesGrowWithTheSecondsAndASecondStartAddsNothing) {
    GameController run{engine::Random(1)};
    run.PlayingGame();
    run.PlayingGame();
    // Starting counts the first point, hence 31 after 30 seconds and 701 after 700.
    EXPECT_EQ(run.score, 1);
    steer(run, 30);
    EXPECT_EQ(run.score, 31);
    EXPECT_EQ(run.slope.obstacleIndex, 1);
    EXPECT_EQ(run.player.movingSpeed, 30);
    for (const auto& tile : run.slope.listGround) EXPECT_LE(tile.piece.obstacles.size(), 1u);
    EXPECT_EQ(std::ranges::distance(run.slope.listGround), Slope::firstGroundNumber);
    steer(run, 30);
    EXPECT_EQ(run.player.movingSpeed, 32);
    EXPECT_EQ(run.slope.maxObstacleOnOnePath, 3);
    steer(run, 640);
    EXPECT_EQ(run.score, 701);
    // 15 steps of 2 lead from 30 to 60 at score 600; later multiples of 40 add nothing.
    EXPECT_EQ(run.player.movingSpeed, 60);
}

TEST(SkateRules, AFullSlopeCanBeRiddenAtAnySpeed) {
    for (int seed = 0; seed < 20; ++seed) {
        GameController run{engine::Random(seed)};
        // Asks on many tiles for more than the eleven spots, which then fill up except for the
        // lane.
        run.slope.maxObstacleOnOnePath = 100;
        run.player.movingSpeed = seed % 2 ? 60 : 30;
        run.PlayingGame();
        steer(run, 60);
        EXPECT_TRUE(run.player.living()) << seed;
    }
}

TEST(SkateRules, TheEdgeEndsARunAtOnceAndACrashAfterItsTumble) {
    GameController idle{engine::Random(1)}, run{engine::Random(1)};
    idle.PlayingGame();
    while (idle.player.living()) idle.advance(false, frame);
    EXPECT_EQ(idle.gameState, GameState::GameOver);
    EXPECT_EQ(idle.player.heading, 45);

    run.PlayingGame();
    blockTheWay(run);
    steer(run, 1);
    EXPECT_FALSE(run.player.living());
    // The crash falls in the first frames and the tumble takes 1.5 seconds, so after one second
    // the run still plays and after two it is over.
    EXPECT_EQ(run.gameState, GameState::Playing);
    steer(run, 1);
    EXPECT_EQ(run.gameState, GameState::GameOver);

    run.SetContinueGame();
    run.slope.listGround.begin()->piece.coins.push_back({run.player.position});
    // The obstacle and the new coin are within reach, but a revived skater touches nothing for 2
    // seconds.
    const auto events = run.advance(false, frame);
    EXPECT_FALSE(events.crashed);
    EXPECT_TRUE(events.coins.empty());
}

TEST(SkateRules, WhoFellBesideTheFenceStandsUpInTheMiddle) {
    // The trial run starts with a left turn, so -23 at heading -10 gets beyond -25, while -10 at
    // heading -20 comes to about -20.8 and may stay where it is.
    for (auto [x, heading, standsAt] : {std::tuple{10.0f, 45.0f, 10.0f}, {-10, -20, -10}, {22, 45, 0}, {-23, -10, 0}}) {
        PlayerManager skater{.position = {x, 100}, .heading = heading};
        skater.standUp();
        EXPECT_EQ(skater.position, Vec2(standsAt, 100)) << x;
        EXPECT_EQ(skater.heading, standsAt == 0 ? 0 : heading) << x;
    }
}

using SkatePlayTest = Tovani::test::PlayTest;

TEST_F(SkatePlayTest, CoinsBuyARiderAndACrashIsForgivenOnce) {
    openAndStart("ZozodIveda");
    player.wait(2);
    auto& game = the<Play>();
    game.run.slope.listGround.begin()->piece.coins.assign(10, {{0, 1}});
    blockTheWay(game.run);
    player.tapAt({800, 1400});
    player.wait(3);
    EXPECT_TRUE(player.sees("撞到石头了"));
    const Vec2 fell = game.run.player.position;
    player.wait(0.5);
    ASSERT_TRUE(player.tap("复活"));
    player.wait(2);
    EXPECT_EQ(game.run.gameState, GameState::Revive);
    EXPECT_EQ(game.run.player.position, fell) << "it stands up where it fell";
    player.tapAt({800, 1400});
    EXPECT_TRUE(game.run.player.living());
    // Ends the time without touches, so that the second crash can happen at once.
    game.run.player.flashing = 0;
    blockTheWay(game.run);
    player.wait(3);
    EXPECT_FALSE(player.sees("复活"));

    player.wait(2);
    ASSERT_TRUE(player.tap("角色"));
    player.wait(1);
    player.tapAt({1000, 900});
    player.wait(1);
    player.tapAt({540, 1520});
    player.wait(1);
    EXPECT_EQ(user().number("gold_coins"), 0);
    EXPECT_EQ(engine::settings().getInt("QUILLET_CURRENT_CHARACTER"), 0);
    ASSERT_TRUE(player.tap("使用"));
    player.wait(1);
    EXPECT_EQ(engine::settings().getInt("QUILLET_CURRENT_CHARACTER"), 1);
    EXPECT_EQ(the<Play>().run.gameState, GameState::Prepare);
}

TEST_F(SkatePlayTest, ACallDuringTheTumbleLosesNoRun) {
    openAndStart("ZozodIveda");
    player.wait(2);
    blockTheWay(the<Play>().run);
    player.tapAt({800, 1400});
    // The skater is down but the run is still at Playing; a pause at this moment has to count it
    // as a play.
    ASSERT_TRUE(player.waitFor([&] { return !the<Play>().run.player.living(); }));
    const int plays = user().play;
    the<Shell>().onAppPause(true);
    EXPECT_EQ(user().play, plays + 1);
}

TEST_F(SkatePlayTest, TheCoinsOfARunThatIsLeftAreStored) {
    openAndStart("ZozodIveda");
    player.wait(2);
    the<Play>().run.slope.listGround.begin()->piece.coins.assign(3, {{0, 1}});
    player.tapAt({800, 1400});
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    EXPECT_NE(engine::settings().getText("ZozodIvedaUser").find("\"gold_coins\":3"), std::string::npos);
}

}  // namespace Tovani::Game::Racing::SS
