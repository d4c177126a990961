/*
 * Checks the rules on bare courts advanced by hand, then the whole game through a virtual player
 * who taps and drags. The rule tests sweep aims, start points and waiting times and measure how
 * much of a sweep scores. The play tests follow what is stored, what is sent and what the screen
 * shows after the user's choices.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/boring/bb/game_manager.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::BB {

using namespace engine;

namespace {

// Puts its own ball in place without waiting for the next one, and pulls 2 units at the given
// angle, 90 being straight up. The 4 seconds let the throw finish.
void shootFrom(Court& court, float x, float degrees) {
    court.waiting = Ball{{x, spawner.y}};
    court.Fire(court.waiting->at + Vec2{2, 0}.rotated(degrees));
    advanceFor(court, 4);
}

}  // namespace

TEST(BbRules, WideThrowsAreBentBack) {
    for (auto [aimed, leaves] : {std::pair{45.0f, 80.0f}, {150, 100}, {109, 109}, {81, 81}, {-90, 80}})
        EXPECT_NEAR(angleOf(throwDirection(Vec2{1, 0}.rotated(aimed))), leaves, 0.01) << aimed;
}

TEST(BbRules, EverySpawnPointHasAFairWindowAndNoBallStays) {
    Random chance;
    for (float x : SpawnPoint) {
        float window = 0;
        for (float degrees = 80; degrees <= 110; degrees += 0.25f) {
            Court court(chance);
            shootFrom(court, x, degrees);
            // Exactly one must hold: a basket or the end of the run. A ball that never finished,
            // or did both, fails.
            EXPECT_NE(court.over, court.score == 1) << x << " " << degrees;
            window += 0.25f * court.score;
        }
        // 5 degrees means 20 of the 121 throws.
        EXPECT_GE(window, 5) << x;
    }
}

TEST(BbRules, TheSlidingBasketCanBeMetFromEverySpawnPoint) {
    Random chance;
    for (float x : SpawnPoint) {
        float window = 0;  // seconds of one slide in which a straight throw goes in
        // 3.8 seconds take the basket through one whole slide, from the centre round to the
        // centre.
        for (float wait = 0; wait < 3.8f; wait += 0.05f) {
            Court court(chance, PlayMode::Sliding);
            advanceFor(court, wait);
            shootFrom(court, x, 90);
            window += 0.05f * court.score;
        }
        EXPECT_GE(window, 0.5f) << x;
    }
}

TEST(BbRules, CleanShotsCountUpAndOnlyTouchedOnesEarn) {
    Random chance;
    Court court(chance);
    // Three clean shots add 1, 2 and 3 to reach 19, so the first touched one makes 20 and earns
    // 0.05 and the next 0.001. From x 0.35 the ball passes 0.39 from the rim point, within its
    // reach of 0.47.
    court.score = 13;
    for (float x : {0.0f, 0.0f, 0.0f, 0.35f, 0.35f, 0.0f}) shootFrom(court, x, 90);
    std::vector<std::pair<int, float>> gains;
    for (const Event& event : court.takeEvents())
        if (event.points > 0) gains.emplace_back(event.points, event.earning);
    EXPECT_EQ(gains, (decltype(gains){{1, 0}, {2, 0}, {3, 0}, {1, 0.05f}, {1, 0.001f}, {1, 0}}));
}

TEST(BbRules, TheClockStartsWithAThrowAndEndsTheRunOnce) {
    Random chance;
    Court court(chance, PlayMode::TimeChallenge);
    advanceFor(court, 30);
    EXPECT_EQ(clockText(court.timeLeft), "20,00");
    shootFrom(court, 0, 90);
    EXPECT_EQ(court.basket.at, Basket::centerDes);
    // 4 seconds went with the first throw; this leaves half a second, less than the last ball
    // needs to come down.
    advanceFor(court, 15.5f);
    EXPECT_NE(court.basket.at, Basket::centerDes);
    court.takeEvents();
    shootFrom(court, 1.35f, 80);
    const auto events = court.takeEvents();
    ASSERT_EQ(events.size(), 1u);
    EXPECT_EQ(events[0].kind, Event::timeUp);
}

class BbPlay : public test::PlayTest {
protected:
    void pull(float length) {
        const Vec2 from = the<GameManager>().court.waiting->at;
        player.drag({player.inWorld(from), player.inWorld(from + Vec2{0, length})});
    }
};

TEST_F(BbPlay, AModeKeepsItsOwnBestAndReportsNothing) {
    open("BasketBallMain");
    answers();
    wait(0.1);
    ASSERT_TRUE(player.tap("模式"));
    player.wait(0.6);
    for (auto* button : stage().all<look::Button>())
        if (button->look.text == "开始" && button->look.size == look::Size::Small &&
            player.at(*button).y > player.middle().y + 150) {
            player.tapAt(player.at(*button));
            break;
        }
    player.wait(0.5);
    ASSERT_EQ(the<GameManager>().court.Mode, PlayMode::TimeChallenge);
    // 1 * 1.5 stays under 2.9, so no throw; 2.5 * 1.5 = 3.75 throws.
    pull(1);
    EXPECT_TRUE(the<GameManager>().court.flying.empty());
    pull(2.5f);
    player.key("escape");  // with the ball in the air and the clock running
    // Longer than the whole clock, which would run out if the pause did not hold it.
    player.wait(25);
    ASSERT_TRUE(player.tap("继续"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("时间到了"); }, 25));
    EXPECT_EQ(user().number("best_score_time"), 1);
    EXPECT_TRUE(stage().findByTag("GameoverCrown")) << player.texts();
    EXPECT_EQ(user().best_score, 0);
    EXPECT_TRUE(sent("BasketBallGameOver").isNull());
    open("BasketBallMain");
    answers();
    EXPECT_EQ(sent("/BasketBall")["body"]["best_score_time"].toInt(), 1) << "a new phone gets it";
}

TEST_F(BbPlay, TheModeStaysOnThePhone) {
    open("BasketBallMain");
    player.wait(1);
    const std::string request = sent("BasketBall").toText();
    EXPECT_NE(request.find("best_score_sliding"), std::string::npos);
    EXPECT_EQ(request.find("_mode"), std::string::npos);
}

TEST_F(BbPlay, ABallIsPaidAtOnceAndWornByASecondTap) {
    open("BasketBallMain");
    ASSERT_TRUE(player.tap("商店"));
    ASSERT_TRUE(player.tap("排球"));
    // The price of 30 is gone although the ball is not yet worn.
    EXPECT_NE(settings().getText("basketBallUser").find("\"stars\":70"), std::string::npos);
    EXPECT_EQ(settings().getInt("2"), 1);
    EXPECT_EQ(settings().getInt("ChoosenBall"), 0);
    ASSERT_TRUE(player.tap("排球"));
    player.wait(0.5);
    EXPECT_EQ(settings().getInt("ChoosenBall"), 2);
    EXPECT_EQ(user().number("stars"), 70);
    EXPECT_FALSE(player.sees("排球"));
}

}  // namespace Tovani::Game::Boring::BB
