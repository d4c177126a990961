/*
 * Tests the colour wheel on two levels. The first test steps a GameController by hand with a fixed
 * seed and no screen; the others open the app through PlayTest, touch it like a player and read
 * the wheel's angle, the texts on screen or the report that was sent. Screen positions are written
 * as numbers, so a change of layout can break these tests.
 */
#include <gtest/gtest.h>

#include "games/agile/cr/field.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/look/slide_switch.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::CR;

constexpr float frame = 1 / 60.0f;

TEST(ColourWheelRules, EveryColourCanBeCaughtAndTapsWhileItTurnsAreLost) {
    for (Level level : {Level::MEDIUM, Level::HARD}) {
        engine::Random random(5);
        GameController controller(level);
        int caught = 0;
        float thinking = 0;
        // 90 simulated seconds at 60 steps a second; the seed makes each level's run repeatable.
        for (int i = 0; i < 60 * 90; ++i) {
            if (auto landing = controller.advance(frame, random)) {
                ASSERT_TRUE(landing->matches());
                ++caught;
            }
            // Counts how long the present gumdrop has been falling, and starts again from 0 when
            // none is. The player below reacts after 0.3 s.
            thinking = controller.falling() ? thinking + frame : 0;
            const int turns = controller.falling() ? controller.wheel.turnsTo(controller.falling()->colour) : 0;
            if (thinking < 0.3f || turns == 0) continue;
            controller.wheel.ToRotate(turns > 0 ? -1 : 1);
            // The call before has either started a turn or met one under way, so this one must be
            // refused in both cases.
            EXPECT_FALSE(controller.wheel.ToRotate(1));
        }
        EXPECT_EQ(caught, 60);
    }
}

// Adds a player that makes a chosen score and then loses on purpose. The run has to end in a new
// record, because play() waits for that notice.
class ColourWheelPlayTest : public Tovani::test::PlayTest {
protected:
    /// Plays until the panel, right for so many gumdrops and then never again.
    void play(int catches) {
        ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
        // The limit of 3000 frames keeps a run that never ends from hanging the test; the wait
        // after the loop then fails instead.
        for (int i = 0; i < 3000 && the<Tovani::Game::Shell>().playing(); ++i) {
            player.frame();
            auto& controller = the<Field>().controller();
            if (!controller.falling()) continue;
            const int colour = controller.falling()->colour;
            // Once the score is reached it aims at the next colour, so the gumdrop lands wrong:
            // with four sides, colour 3 is answered with side 0.
            const int turns =
                controller.wheel.turnsTo(user().score < catches ? colour : (colour + 1) % controller.wheel.sides);
            if (turns) player.tapAt({turns > 0 ? 200.0f : 900.0f, 1500});
        }
        ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
        player.wait(1);
    }
};

TEST_F(ColourWheelPlayTest, WithSwipesTheWayOfTheFingerCountsAndNotItsSide) {
    setenv("ORCHARD_WHEEL_SWIPE", "1", 1);
    open("RevarAridavMain");
    // The variable belongs to the whole process, so it is removed at once and later tests don't
    // inherit it.
    unsetenv("ORCHARD_WHEEL_SWIPE");
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.3);
    // The drag starts on the left, where a tap turns the wheel by +90, but moves right. The -90
    // below can come just from its direction.
    player.drag({{100, 1500}, {400, 1500}}, 0.1);
    player.wait(0.2);
    EXPECT_EQ(the<Field>().controller().wheel.angle(), -90);
}

TEST_F(ColourWheelPlayTest, ASecondFingerTurnsNothingWhileTheFirstIsDown) {
    openAndStart("RevarAridavMain");
    player.touch({300, 400}, 0);  // so high it turns nothing itself
    player.touch({200, 1500}, 1);
    player.wait(0.3);
    EXPECT_EQ(the<Field>().controller().wheel.angle(), 0);
    player.letGo();
    // The same spot turns the wheel once the first finger is gone, which shows that the earlier
    // touch was ignored for being second and not for its place.
    player.tapAt({200, 1500});
    player.wait(0.3);
    EXPECT_EQ(the<Field>().controller().wheel.angle(), 90);
}

TEST_F(ColourWheelPlayTest, TheStartPanelSaysWhichModeRipensTheFruit) {
    const auto& game = *Tovani::Game::findByDappid("revarAridav");
    // The server's record of an earlier phone, with a hard run, comes while the panel is open.
    control("account",
            server::Json::parse(R"({"records": {"revarAridav": {"level": 1, "play": 7, "best_score_hard": 6}}})")
                ->set("fruits", game.farm.order));
    using Tovani::FarmTreeUser;
    FarmTreeUser::Register([](const FarmTreeUser*) {});
    answers();
    FarmTreeUser::Challenge(game);
    open("RevarAridavMain");
    ASSERT_TRUE(player.tap("接旨"));
    answers();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("果子目标 15 还差 15"); })) << player.texts();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("困难 · 最佳 6"); })) << player.texts();
    // Finds the switch anew on each call and taps its middle. Starting from hard, the first change
    // leads to the mode that doesn't count and the second leads back.
    const auto change = [&] { player.tapAt(player.at(the<look::SlideSwitch>().object(), {})); };
    player.wait(0.5);
    change();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("这个模式不算果子"); })) << player.texts();
    change();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("果子目标 15"); })) << player.texts();
}

TEST_F(ColourWheelPlayTest, EachModeHasItsOwnBest) {
    openAndStart("RevarAridavMain");
    play(4);
    EXPECT_EQ(sent("RevarAridavGameOver")["body"]["best_score"].toInt(), 4);

    player.tapAt({165, 1770});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("困难"); }));
    player.wait(1);
    player.tapAt({830, 1126});
    ASSERT_TRUE(player.tap("开始"));
    play(2);
    auto report = sent("RevarAridavGameOver")["body"];
    EXPECT_EQ(report["level"].toInt(), 1);
    EXPECT_EQ(report["best_score"].toInt(), 4);
    EXPECT_EQ(report["best_score_hard"].toInt(), 2);
    ASSERT_TRUE(player.tap("再来一次"));
    // 3 beats the hard best of 2 but not the other mode's 4, so the record notice that play()
    // waits for proves that the two are compared apart.
    play(3);
    EXPECT_EQ(sent("RevarAridavGameOver")["body"]["best_score_hard"].toInt(), 3);
}
