/*
 * Tests the rules of a GameController on its own, and the whole game as played by touch. BsRules
 * builds the controller directly, sets its jellies and score by hand and moves time with
 * advanceFor. BsPlay opens scenes, taps and drags, then reads the running UIController or the
 * user's stars and gems.
 */
#include <gtest/gtest.h>

#include "games/defence/bs/ui_controller.h"
#include "platform/account/base_user.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Defence::BS {

using namespace engine;

namespace {

class BsRules : public testing::Test {
protected:
    BsRules() {
        // A level stored by an earlier test would change the fire rate, so the settings are
        // emptied before the run starts.
        settings().removeAll();
        game.PlayingGame();
    }
    Random chance;
    GameController game{chance, {-seaWidth / 2, -26, seaWidth, 400}};
};

class BsPlay : public test::PlayTest {
protected:
    void exchange() {
        ASSERT_TRUE(player.tap("全部兑换"));
        answers();
        player.wait(0.7);
    }
};

}  // namespace

TEST_F(BsRules, TheDestroyingHitAndWeaponsScoreNothing) {
    game.listBallControl = {{.at = {0, -8}, .number = 5}, {.at = {6, -8}, .number = 90}};
    // The fifth hit destroys the first jelly and scores nothing, which leaves 4.
    advanceFor(game, 1);
    EXPECT_EQ(game.score, 4);
    ASSERT_TRUE(game.launch(LASER));
    // With one more in stock, the second launch is refused because a laser is still out, not for
    // want of one.
    ItemsManager::add(LASER, 1);
    EXPECT_FALSE(game.launch(LASER));
    advanceFor(game, 1);
    EXPECT_EQ(ItemsManager::stock(LASER), 1);
    EXPECT_EQ(game.score, 4);
    EXPECT_GT(game.listBallControl.front().at.y, 100);
}

TEST_F(BsRules, TheSpeedRisesOnceForEachMultipleReached) {
    // One game runs through all rows, so the scores must climb. Each 500 adds 1 to 1.5: 1002 has
    // passed two multiples and gives 3.5, while 90000 stops at the limit of 15.
    for (auto [score, speed] : {std::pair{499, 1.5f}, {500, 2.5f}, {1002, 3.5f}, {90000, 15.0f}}) {
        game.score = score;
        advanceFor(game, 0.5f);
        EXPECT_EQ(game.currentBallFallingSpeed, speed) << score;
    }
}

TEST_F(BsRules, EveryLevelOfFireRateFiresMore) {
    size_t before = 0;
    for (int level : {1, 2, 3}) {
        settings().setInt(DataController::SS_Level_KEY, level);
        game.score = 0;
        for (int second = 0; second < 20; ++second)
            game.listBallControl = {{.at = {0, -8}, .number = 99}}, advanceFor(game, 1);
        // The exchange yields the previous level's score and keeps this one for the next
        // comparison.
        EXPECT_GT(game.score, std::exchange(before, game.score));
    }
}

TEST_F(BsPlay, APauseInTheFrameOfTheLossLeavesARunThatEnds) {
    openAndStart("ZaziziDarezozaMain");
    player.wait(0.5);
    player.touch(pauseButton);
    player.frame();
    // The pause button is already pressed; placing the jelly before the lift puts the pause and
    // the loss in one frame.
    the<UIController>().game.listBallControl = {{.at = {9, -24.999f}}};
    player.lift();
    player.frame();
    ASSERT_TRUE(player.tap("继续"));
    player.wait(1.5);
    EXPECT_TRUE(player.sees("再来一次"));
}

TEST_F(BsPlay, ARunThatIsGivenUpIsOverAtOnceAsNoFrameMayFollow) {
    openAndStart("ZaziziDarezozaMain");
    player.wait(0.5);
    the<UIController>().giveUp(Leaving::forReplay);
    EXPECT_FALSE(the<Shell>().playing());
}

TEST_F(BsPlay, ADragCrossesTheMiddleAndALaterVisitWaitsForItsButton) {
    openAndStart("ZaziziDarezozaMain");
    player.wait(0.5);
    player.drag({{440, 1300}, {640, 1300}});
    EXPECT_NEAR(the<UIController>().game.player.at.x, 200 * seaWidth / 1080, 0.3);
    player.key("escape");
    ASSERT_TRUE(player.tap("结算"));
    player.wait(1);
    EXPECT_EQ(user().play, 2);
    open("ZaziziDarezozaMain");
    player.wait(1);
    EXPECT_EQ(the<UIController>().game.gameState, GameState::Prepare);
}

TEST_F(BsPlay, StarsBecomeGemsAndGemsALevelOnlyWhenTheServerAgrees) {
    open("ZaziziDarezozaUpgrade");
    answers();
    player.wait(0.5);
    user().set("stars", 235);
    const Decimal gems = BaseUser::GetLuckyGems();
    ASSERT_TRUE(player.tap("星星换宝石"));
    player.wait(0.5);
    fault("error");
    exchange();
    EXPECT_EQ(user().number("stars"), 235);
    exchange();
    EXPECT_EQ(user().number("stars"), 0);
    EXPECT_TRUE(sent("Gems")["body"]["name"].isNull());
    EXPECT_EQ(BaseUser::GetLuckyGems(), gems + 2.35_dec);

    // While answers are held, the second tap comes before the first is settled: one level and one
    // gem must go, not two.
    http().holdAnswers = true;
    const Vec2 button = player.at(*stage().all<look::Button>().front());
    player.tapAt(button);
    player.tapAt(button);
    http().holdAnswers = false;
    answers();
    player.wait(0.2);
    EXPECT_TRUE(player.sees("LEVEL: 2"));
    EXPECT_EQ(BaseUser::GetLuckyGems(), gems + 1.35_dec);
}

}  // namespace Tovani::Game::Defence::BS
