/*
 * Plays through the interface and checks what is then stored, sent and shown: a miss with a
 * continue, a level on trial, endless runs that end or are left, and the fruits' task. The tests
 * tap the button or a text and wait for the frames in between, but reach into the controller, the
 * record or the environment where play alone would not bring about the state they need. shoot(),
 * hit() and miss() are the moves they share.
 */
#include "tests/games/play_test.h"
#include "games/brain/sc/gameplay_ui.h"
#include "games/brain/sc/generator/marksman.h"
#include "platform/gameframework/fruit/farm_tree_user.h"

namespace Tovani::Game::test {

class ScPlay : public Tovani::test::PlayTest {
protected:
    Brain::SC::GameController& game() { return *the<Brain::SC::GameplayUI>().game; }
    void shoot() {
        const auto& ui = the<Brain::SC::GameplayUI>();
        player.tapAt(player.at(ui, ui.shootButton()));
    }
    void hit() {
        // Longer than the 0.3 s in which a new run takes no shot.
        player.wait(0.5);
        // A failed assertion leaves only this helper, not the test. A loop around it has to ask
        // HasFatalFailure(), or it could go on without end.
        ASSERT_TRUE(player.waitFor([&] { return aimsWell(game()); }, 10));
        shoot();
        player.wait(0.6);
    }
    void miss() {
        // In the default viewport a bullet is lost below y -4, so one that flies down from -3.9
        // misses without any aiming.
        game().bullet = {{0, -3.9f}, {0, -1}};
        player.wait(1.5);
    }
};

TEST_F(ScPlay, AMissIsAPlayAndThePassAfterAContinueRaisesTheLevel) {
    open("VozaveZidoviMain");
    player.wait(1.2);
    player.tapAt(player.middle());
    EXPECT_FALSE(game().bullet) << "only the button shoots";
    // Shot without aiming, so the test relies on the hand of level 1 pointing past the other
    // clocks at this moment.
    shoot();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("接着打"); }));
    EXPECT_EQ(user().best_level, 0);
    // The miss is booked as a play at once, but the game's end isn't sent while the continue is
    // still on offer.
    EXPECT_EQ(user().play, 1);
    EXPECT_TRUE(sent("VozaveZidoviGameOver").isNull());
    ASSERT_TRUE(player.tap("接着打"));
    hit();
    ASSERT_TRUE(player.tap("重玩"));
    // The record names the level reached, one above the level passed, while the settings list the
    // passed level itself.
    EXPECT_EQ(sent("VozaveZidoviGameOver")["body"]["best_level"].toInt(), 2);
    EXPECT_EQ(engine::settings().getText("VozaveZidovi_LevelSolved"), "1;");
    player.wait(0.5);
    EXPECT_EQ(user().level, 1);
}

TEST_F(ScPlay, ALevelOnTrialIsNotBooked) {
    // The variable holds for the whole process and would reach later tests. Up to unsetenv() the
    // body uses only checks that don't leave the test.
    setenv("ORCHARD_TESTING_LEVEL", "3", 1);
    open("VozaveZidoviMain");
    player.wait(0.5);
    while (game().state == Brain::SC::GameState::Playing && !HasFatalFailure()) hit();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("PASSED WITH"); }));
    unsetenv("ORCHARD_TESTING_LEVEL");
    EXPECT_EQ(user().number("current_level"), 3);
    EXPECT_EQ(user().best_level, 0);
    EXPECT_FALSE(engine::settings().has("VozaveZidovi_LevelSolved"));
}

TEST_F(ScPlay, AnEndlessRunRaisesTheBestScoreAndNoLevel) {
    open("VozaveZidoviHome");
    ASSERT_TRUE(player.tap("无尽模式"));
    const std::string registered = sent("VozaveZidovi")["body"].toText();
    // The best score goes along when the game is registered, the chosen mode doesn't.
    EXPECT_TRUE(registered.find("best_score") != registered.npos && registered.find("game_mode") == registered.npos)
        << registered;
    player.wait(0.5);
    hit();
    // Ends the run after a single hit, which makes the best score 1.
    miss();
    EXPECT_TRUE(player.sees("GameOver!"));
    EXPECT_EQ(user().best_score, 1);

    // An endless run counts as a play but leaves the levels alone.
    EXPECT_EQ(user().best_level, 0);
    EXPECT_EQ(sent("VozaveZidoviGameOver")["body"]["play"].toInt(), 1);
    EXPECT_FALSE(player.sees("活力值"));
}

TEST_F(ScPlay, WhoLeavesAnEndlessRunKeepsItsBestScore) {
    open("VozaveZidoviHome");
    answers();
    wait(0.1);
    ASSERT_TRUE(player.tap("无尽模式"));
    player.wait(0.5);
    hit();
    // Leaves in the middle of a run, with no miss, so the score has to be booked by leaving.
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    answers();
    EXPECT_EQ(user().best_score, 1);
    EXPECT_FALSE(sent("VozaveZidoviGameOver").isNull());
    EXPECT_FALSE(player.sees("活力值"));
    // Opened once more to see that the registration now carries the score.
    open("VozaveZidoviHome");
    answers();
    EXPECT_EQ(sent("/VozaveZidovi")["body"]["best_score"].toInt(), 1) << "a new phone gets it";
}

TEST_F(ScPlay, OnlyTheLevelsAskForTheFruitsTask) {
    const GameSpec& game = *findByDappid("VozaveZidovi");
    control("account", server::Json().set("fruits", game.farm.order));
    FarmTreeUser::Register([](const FarmTreeUser*) {});
    answers();
    FarmTreeUser::Challenge(game);
    // The record starts out in endless mode, and the home page must show the task all the same.
    GameRecord::of(game).user().set("_game_mode", 1);
    open("VozaveZidoviHome");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("果子目标 第6关"); })) << player.texts();
    ASSERT_TRUE(player.tap("无尽模式"));
    player.wait(1);
    // The endless run starts straight away, while the levels below ask for the task to be accepted
    // first.
    EXPECT_TRUE(the<Shell>().playing()) << player.texts();
    open("VozaveZidoviHome");
    ASSERT_TRUE(player.tap("开始"));
    EXPECT_TRUE(player.tap("接旨")) << player.texts();
}

}  // namespace Tovani::Game::test
