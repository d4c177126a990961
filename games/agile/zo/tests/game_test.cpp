/*
 * Checks the wheel's rules frame by frame on a Picker, then plays a whole run through touches, a
 * key and the pause panel. The rule tests use fixed seeds, and the play test reads the Picker
 * through the board to know when to tap.
 */
#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "games/agile/zo/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::ZO;

TEST(PrizeWheelRules, TheWantedColourMayComeLateButNotGoBy) {
    for (uint64_t seed = 0; seed < 20; ++seed) {
        engine::Random random(seed);
        Picker picker(random);
        EXPECT_NE(picker.choosenID, 0);  // what the needle points at when it begins
        int frames = 0, under = 0;
        while (picker.advance(1 / 60.0f)) {
            ++frames;
            under += picker.currentID == picker.choosenID;
        }
        // A colour counts for a full quarter turn, pegs included, because the last colour holds
        // while a peg passes: 90 degrees at 251 a second is about 0.36 seconds, give or take two
        // frames.
        EXPECT_NEAR(under / 60.0f, 90 / 251.0f, 0.03f);
        EXPECT_GE(frames, under);
        // The wanted colour has just been replaced under the needle, so a late tap is wrong.
        EXPECT_FALSE(picker.tap());
    }
}

TEST(PrizeWheelRules, ARightTapTurnsTheWheelBackAndAsksForAnotherColour) {
    engine::Random random(3);
    Picker picker(random);
    for (int i = 0; i < 50; ++i) {
        while (picker.currentID != picker.choosenID) ASSERT_TRUE(picker.advance(1 / 60.0f));
        const float way = picker.spin.direction, angle = picker.spin.angle;
        ASSERT_TRUE(picker.tap());
        EXPECT_EQ(picker.spin.direction, -way);
        // A hit reverses the wheel but must not move it.
        EXPECT_EQ(picker.spin.angle, angle);
        EXPECT_NE(picker.choosenID, picker.currentID);
    }
}

using PrizeWheelPlayTest = Tovani::test::PlayTest;

TEST_F(PrizeWheelPlayTest, WinsFivePrizesWithAPauseBetweenAndReportsThem) {
    openAndStart("ZeroMain");
    player.wait(2);
    auto& field = the<Field>();
    const float still = field.picker().spin.angle;
    player.wait(1);
    // The run is open, but the wheel has to wait for the first press.
    EXPECT_EQ(field.picker().spin.angle, still);
    // Two thumbs at once start the wheel, and aren't a wrong tap.
    using engine::TouchEvent;
    for (auto kind : {TouchEvent::Down, TouchEvent::Up}) {
        // Both fingers are fed before the frame runs, so their presses fall into the same one.
        for (int finger : {0, 1}) engine::Input::feed({kind, finger, {540, 900}});
        player.frame();
    }
    for (int i = 0; i < 5; ++i) {
        ASSERT_TRUE(player.waitFor([&] { return field.picker().currentID == field.picker().choosenID; }));
        // One hit goes through the keyboard, which must be judged like a touch.
        if (i == 1) player.key("space");
        else player.tapAt({540, 1000});
        // After the third hit another colour is wanted, so a pause press taken for a tap would end
        // the run here.
        if (i != 2) continue;
        // Neither the pause button nor the panel's is a tap on the wheel.
        player.tapAt(pauseButton);
        ASSERT_TRUE(player.tap("继续"));
    }
    // No more taps follow, so the sixth colour goes by and ends the run with five hits.
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    player.wait(1);
    EXPECT_EQ(sent("ZeroGameOver")["body"]["score"].toInt(), 5);
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
}
