/*
 * Checks the rules without an interface. Small columns of clocks show what the special ones do, a
 * long endless run shows the score and the number of clocks, and a countdown in steps of one
 * second shows the stars. The last test plays through every shipped level and so checks the data
 * too.
 */
#include <gtest/gtest.h>

#include "games/brain/sc/generator/marksman.h"

namespace Tovani::Game::Brain::SC {

namespace {

/// Clocks one above the other, whose hands stand still and point up.
LevelData column(int count, ClockType second) {
    // The lowest clock shoots and the second has the type to be tested. They stand 0.8 apart with
    // a radius of 0.255, so each shot goes straight to the next one up.
    LevelData level;
    for (int i = 0; i < count; ++i)
        level.listClockData.push_back(
            {i == 0, i == 1 ? second : ClockType::NORMAL, {}, 0, {0, -3.0f + 0.8f * i}, {0.3f, 0.3f}});
    return level;
}

float shoot(GameController& game) {
    // Gets past the delay at the start, during which the button does nothing.
    game.advance(clockScaleUpTime);
    game.HandleShootButton();
    // Read now, as the bullet is gone after the hit; value() throws if no shot was made.
    const float radius = game.bullet.value().radius;
    while (game.bullet) game.advance(1.0f / 60);
    return radius;
}

}  // namespace

TEST(ScRules, SpecialClocks) {
    engine::Random random;
    GameController big(random, column(8, ClockType::BIG_BULLET));
    big.HandleShootButton();
    EXPECT_FALSE(big.bullet) << "not at once";
    // The first shot hits the special clock, five large ones follow, and the seventh is normal and
    // hits the last of the 8 clocks.
    for (int size : {1, 3, 3, 3, 3, 3, 1}) EXPECT_FLOAT_EQ(shoot(big), size * BulletController::normalRadius);
    EXPECT_EQ(big.state, GameState::LevelCompleted);

    GameController filled(random, column(3, ClockType::FILL_GRID)), last(random, column(2, ClockType::FILL_GRID));
    shoot(filled), shoot(last);
    EXPECT_EQ(std::ssize(filled.clocks), gridPoints);
    EXPECT_EQ(last.state, GameState::LevelCompleted) << "the last one has no effect";

    LevelData level = column(3, ClockType::WALL);
    // The third clock now lies below the shooter. The second shot goes up from the WALL clock and
    // reaches it only by bouncing off the top.
    level.listClockData[2].position.y = -3.5f;
    GameController walled(random, level);
    shoot(walled), shoot(walled);
    EXPECT_EQ(walled.state, GameState::LevelCompleted) << "by way of the upper wall";
}

TEST(ScRules, AnEndlessRunKeepsItsClocksAndScoresEachHit) {
    engine::Random random;
    GameController game(random);
    for (int frame = 0; frame < 20'000 && game.score < 40; ++frame, game.advance(1.0f / 60))
        if (aimsWell(game)) game.HandleShootButton();
    EXPECT_EQ(game.score, 40);
    // Each shot takes one clock away and adds one, so 14 remain from the first shot on.
    EXPECT_GE(std::ssize(game.clocks), maxClockNumber - 1);
}

TEST(ScRules, StarsFallWithTimeAndAContinueAfterItGivesThemBack) {
    StarTime time(10);
    EXPECT_EQ(time.text(), "19.99");
    for (int second = 1; second <= 20; ++second) {
        time.advance(1);
        // After 5 s the count is at 14, above the 13.2 for three stars; after 6 s it is at 13. Two
        // stars end in the same way at 6.6, after 13 s.
        EXPECT_EQ(time.level_star(), second < 6 ? 3 : second < 13 ? 2 : second < 20 ? 1 : 0) << second;
    }
    time.RetryLastShoot();
    EXPECT_EQ(time.level_star(), 3);
}

TEST(ScLevels, AllArePassedInTimeForThreeStars) {
    ASSERT_EQ(std::ssize(LevelManager::shipped()), levelCount);
    for (int number = 1; number <= levelCount; ++number) {
        const auto level = LevelManager::LoadLevelData(number, {LevelManager::shipped()[number - 1]}).value();
        // Three stars last for 0.34 of the doubled time, hence 0.68. The 1 allows for counting in
        // whole seconds: a time of 10 gives a limit of 5.8 s, and the stars fall at 6.
        EXPECT_LT(playThrough(level).value_or(999), 0.68f * level.getStarTime - 1) << number;
    }
    EXPECT_FALSE(LevelManager::LoadLevelData(1, {"broken", R"({"levelNumber":1})"}));
}

}  // namespace Tovani::Game::Brain::SC
