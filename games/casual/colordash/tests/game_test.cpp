/*
 * Checks the scoring, steering hint, speed bands and ring spacing on a bare Course, then steering
 * and the sound switch in the opened game. The rule tests mostly use leap, which flies the course
 * frame by frame to its next contact.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "games/casual/colordash/game_manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::ColorDash {

// Aims anew before each step because the ring keeps turning. One step turns it by less than 1
// degree, so off is nearly exact at the contact. The course must not be over, as its queue would
// be empty.
static Course::Contact leap(Course& course, int part, float off = 0) {
    for (course.gameStarted = true;;) {
        course.degrees = course.hurdlesGenerated.front().middleOf(part) + off;
        if (auto contact = course.advance(1 / 60.0f)) return *contact;
    }
}

TEST(ColorDashRules, PerfectsInARowGrowAndAnotherColourEndsTheRun) {
    Course course(1);
    // A Perfect scores 1 plus its bonus: 1 + 9 = 10, then 10 + 1 + 13 = 24. At 20 degrees off it
    // is a plain pass, worth 1, which resets the bonus, and 360 degrees off is the middle again.
    for (auto [off, shown, score] : {std::tuple{0.0f, 9, 10}, {-8.0f, 13, 24}, {20.0f, 1, 25}, {360.0f, 9, 35}}) {
        EXPECT_EQ(leap(course, 0, off).shown, shown);
        EXPECT_EQ(course.score, score);
    }
    EXPECT_EQ(course.star_score, 3);
    EXPECT_EQ(leap(course, 1).kind, Course::Contact::Crash);
    for (int i = 0; i < 300; ++i) EXPECT_FALSE(course.advance(1 / 60.0f));
    EXPECT_FALSE(course.gameStarted);
}

TEST(ColorDashRules, WhoGoesAtOnceWhereTheHandPointsLeapsThroughTheMarker) {
    for (uint64_t seed = 1; seed <= 20; ++seed) {
        Course course(seed);
        course.gameStarted = true;
        course.degrees = course.ownColorAhead();
        std::optional<Course::Contact> contact;
        while (!contact) contact = course.advance(1 / 60.0f);
        EXPECT_EQ(contact->kind, Course::Contact::Perfect) << seed;
    }
}

TEST(ColorDashRules, SpeedGrowsByTheScore) {
    for (auto [score, speed, gain] : {std::tuple{0, 20.0f, 0.17f},
                                      {999, 25.1f, 0.0f},
                                      {1000, 20.0f, 0.0f},
                                      {1001, 26.0f, 0.1f},
                                      {2000, 26.0f, 0.0f},
                                      {3000, 26.0f, 0.0f},
                                      {3001, 26.0f, 0.05f}}) {
        Course course(2);
        course.gameStarted = true, course.score = score, course.speed = speed;
        // One second covers at most 26 units, short of the first ring at 70, so no contact changes
        // the score under test.
        course.advance(1);
        EXPECT_NEAR(course.speed - speed, gain, 1e-4) << score;
    }
}

TEST(ColorDashRules, NoHoopOfALongRunIsSkipped) {
    Course course(3);
    // Perfects alone lift the score past 3000 by the 37th ring, so the run goes through every
    // speed band.
    for (int i = 0; i < 120; ++i) {
        const float next = course.hurdlesGenerated.front().z;
        ASSERT_EQ(leap(course, 0).hurdle.z, next);
    }
}

using ColorDashPlay = test::PlayTest;

TEST_F(ColorDashPlay, OnlyTheControlRingSteersAndItsSoundSwitchHolds) {
    // Has to be stored before the game opens, since SettingsController reads its switches on
    // construction.
    engine::settings().setInt("SOUND", 0);
    openAndStart("ColorDash");
    player.wait(0.5);
    EXPECT_EQ(engine::settings().getInt("VIB"), 1);
    const Course& course = the<GameManager>().run();
    player.tapAt({900, 700});
    EXPECT_EQ(course.degrees, -90);
    player.tapAt(player.middle() + the<GameManager>().onJoystick(30) * engine::Vec2{1, -1});
    EXPECT_NEAR(course.degrees, 30, 1);
    ASSERT_TRUE(player.waitFor([&] { return course.gameover; }, 60));
    for (auto& played : engine::sounds().lastPlayed()) EXPECT_TRUE(played.name != "impact" && played.name != "fail");
}

}  // namespace Tovani::Game::Casual::ColorDash
