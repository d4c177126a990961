/*
 * Tests the rules without a screen and then the game in play. The solver judges whether pieces can
 * be climbed, and the pilot decides when to tap, so the long climb tests both against the real
 * movement. The last test goes through the shell and covers the first flower, the fading of the
 * second and a replay.
 */
#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "games/casual/circleleap/game_manager.h"
#include "games/casual/circleleap/tests/pilot.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::CircleLeap {

namespace {

constexpr float frameTime = 1 / 60.0f;
std::vector<LevelPieceModel> shipped() { return LoadLevelJSON(engine::readTextAsset("level").value()); }

}  // namespace

TEST(CircleLeapRules, EveryPieceCanBeClimbedIntoEveryOther) {
    const auto pieces = shipped();
    ASSERT_GE(pieces.size(), 20u);
    // The loader shuffles, so any piece may follow any other. The limit of 0.12 seconds means at
    // least 29 degrees in a row out of 360, in the worse direction.
    for (const auto& upper : pieces) {
        EXPECT_GE(narrowestWindow(startPiece(), upper), 0.12f);
        for (const auto& lower : pieces) EXPECT_GE(narrowestWindow(lower, upper), 0.12f);
    }
}

TEST(CircleLeapRules, GoodLeapsClimbThroughTheWholeCourseWithFewPiecesAlive) {
    engine::Random random(2);
    Climb run(shipped(), random);
    // The limit is 1000 seconds of play; a pilot that finds no leap ends there and fails on the
    // score.
    for (int frame = 0; frame < 60000 && run.score < 900; ++frame) {
        run.advance(frameTime, safeToLeap(run));
        ASSERT_NE(run.arrow.arrowState, ArrowController::DEAD) << run.score;
        ASSERT_LE(run.level.loadedLevelPieces.size(), 6u);
    }
    EXPECT_GE(run.score, 900);
}

TEST(CircleLeapRules, FallingBringsThePiecesBackWhereTheyWere) {
    engine::Random random(1);
    LevelLoader level(shipped(), random);
    // A copy, since follow changes the pieces themselves.
    const auto before = level.loadedLevelPieces;
    // One call loads or drops at most one piece, so the camera has to move in small steps.
    for (float y = 0; y < 120; y += 0.2f) level.follow(y, false);
    ASSERT_GT(level.loadedLevelPieces.front().y, before.back().y);
    for (float y = 120; y > 0; y -= 0.2f) level.follow(y, true);
    for (size_t i = 0; i < before.size(); ++i) {
        EXPECT_EQ(level.loadedLevelPieces[i].levelPieceIndex, before[i].levelPieceIndex);
        // Exact equality holds because the height is stored with the recycled piece and not worked
        // out again.
        EXPECT_EQ(level.loadedLevelPieces[i].y, before[i].y);
    }
}

TEST(CircleLeapRules, CaughtFromAboveTheArrowStaysAboveAndKeepsItsWay) {
    CircleController circle;
    ArrowController arrow;
    arrow.position = {0.5f, 1.5f};
    arrow.velocity = {0, -10};
    // The arrow sits at about 72 degrees, up and to the right, so moving down there is clockwise.
    // One frame takes it 4 degrees on, to a height near 1.26.
    arrow.HitCircle(circle);
    arrow.orbit(frameTime);
    EXPECT_GT(arrow.position.y, 1);
    EXPECT_TRUE(arrow.movingClockwise);
}

TEST(CircleLeapRules, ABrokenCourseLeavesAPlayableOne) {
    // The second text lacks its bottom border, so its one piece is refused and the plain one steps
    // in.
    for (auto text : {"", R"({"LevelPieces":[{"TopBorder":1}]})"}) {
        const auto pieces = LoadLevelJSON(text);
        ASSERT_EQ(pieces.size(), 1u);
        EXPECT_GE(narrowestWindow(pieces[0], pieces[0]), 0.12f);
    }
}

using CircleLeapPlayTest = Tovani::test::PlayTest;

TEST_F(CircleLeapPlayTest, OnlyTheFirstFlowerLastsAndASecondRunBeginsAfresh) {
    openAndStart("CircleLeapMain");
    player.wait(0.5);
    GameManager& game = the<GameManager>();
    player.tapAt(player.middle());
    // Far longer than the 4.2 seconds in which any other flower fades.
    player.wait(8);
    EXPECT_EQ(game.shell.user().score, 2);
    ASSERT_TRUE(player.waitFor([&] { return safeToLeap(game.run()); }));
    player.tapAt(player.middle());
    // Flight and fading together outlast these 4 seconds, but not the one after.
    player.wait(4);
    EXPECT_TRUE(game.shell.playing());
    player.wait(1);
    EXPECT_FALSE(game.shell.playing());
    game.shell.replay();
    EXPECT_EQ(game.run().cameraY, 0);
    EXPECT_EQ(game.run().level.loadedLevelPieces.size(), 3u);
}

}  // namespace Tovani::Game::Casual::CircleLeap
