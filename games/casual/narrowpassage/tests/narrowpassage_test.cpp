/*
 * Checks the rules of the climb directly, frame by frame, and then two messages in the running
 * game. The rule tests set up a Shaft, WallScript or Bat by hand, while the NarrowPlay tests open
 * the scene and tap like a player. Two tests guard the difficulty from both sides: each row must
 * be passable, and blind tapping must not get far.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/casual/narrowpassage/game_manager.h"
#include "games/casual/narrowpassage/tests/climb.h"
#include "platform/catalogue/catalogue.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::NarrowPassage {

TEST(NarrowRules, ATapAtTheNewestRowScoresAndMakesTheNext) {
    engine::Random random;
    // Height is cut to a whole number: 11.9 stays under nextCreate and changes nothing, 12.9
    // counts as 12 and 13.0 as 13.
    for (auto [y, score, next] : {std::tuple{11.9f, 0, 12}, {12.9f, 1, 24}, {13.0f, 2, 24}}) {
        Shaft shaft;
        shaft.MakeWalls(random);
        shaft.player.y = y;
        // Both points lie in the right wall half, whose tip is at 2.5. Only the first is nearer
        // the middle than rockAt, so only it is swallowed.
        EXPECT_FALSE(shaft.press({2.9f, 12 + WallScript::wallsAbove}, random));
        EXPECT_EQ(shaft.player.velocity, 0);
        EXPECT_TRUE(shaft.press({3.5f, 12 + WallScript::wallsAbove}, random)) << "a thumb rests on the rock";
        EXPECT_EQ(shaft.score, score);
        EXPECT_EQ(shaft.nextCreate, next);
    }
}

TEST(NarrowRules, WallsCloseHalfInNineteenSecondsOnceThePlayerIsNear) {
    WallScript near{&shapeObj()[0], 24, 1}, far = near;
    // The threshold is 24 - 12 = 12, so 11.9 leaves the walls of far alone. 1140 frames at 0.9994
    // each leave about 0.504.
    for (int frame = 0; frame < 19 * 60; ++frame) near.advance(12), far.advance(11.9f);
    EXPECT_NEAR(near.walls / far.walls, 0.5f, 0.01f);
    EXPECT_EQ(far.angle, 19 * 60);
}

TEST(NarrowRules, TheBatGrowsHeavierFromTheReleaseUntilTheNextTap) {
    Bat bat;
    const auto weightAfter = [&](int frames) {
        while (frames-- > 0) bat.advance();
        return bat.gravityScale;
    };
    // Before the first flap the bat is not flying, so this release starts no count.
    bat.release();
    EXPECT_EQ(weightAfter(60), 0);
    bat.flap();
    bat.release();
    EXPECT_FLOAT_EQ(weightAfter(29), 1.8f);
    // The count goes on from the 29 frames above: 60 in all, hence two steps of weight, from 1.8
    // to 3.8.
    EXPECT_FLOAT_EQ(weightAfter(31), 3.8f);
    bat.flap();
    EXPECT_FLOAT_EQ(weightAfter(60), 1.8f);
}

TEST(NarrowRules, EveryRowCanBePassedInEveryPhaseWithRoomToSpare) {
    for (const Shape& shape : shapeObj())
        for (float speed : {GameSpeed(0), -GameSpeed(0), GameSpeed(20), -GameSpeed(20)})
            for (float angle = 0; angle < 360; angle += 40) {
                WallScript row{&shape, 12, speed, angle};
                // At row height 12 a playerY of 0 is already near enough, so the walls close from
                // 5 to about 4.2 meanwhile.
                for (int frame = 0; frame < 5 * 60; ++frame) row.advance(0);  // spent in the row before
                EXPECT_TRUE(app::findTaps(Climb{{{6, 0, gravityScale}}, row, 0.2f}))
                    << &shape - shapeObj().data() << " at " << speed << " from " << angle;
            }
}

TEST(NarrowRules, BlindTappingHardlyEverScoresSix) {
    int lucky = 0;
    for (int run = 0; run < 300; ++run) {
        engine::Random random(run + 1);
        Shaft shaft;
        shaft.MakeWalls(random);
        // advance() has just found all stones at least 0.28 from the bat, so a press at the bat's
        // own place is not swallowed. The rhythm runs from 8 to 22 frames between taps, by run.
        for (int frame = 0; shaft.advance() == Hit::none && shaft.score < 6; ++frame)
            if (frame % (8 + run % 15) == 0) shaft.press({0, shaft.player.y}, random);
        lucky += shaft.score >= 6;
    }
    EXPECT_LE(lucky, 6);
}

using NarrowPlay = Tovani::test::PlayTest;

TEST_F(NarrowPlay, WhoFallsAfterATapOnStoneReadsThatItDidNotCount) {
    openAndStart("NarrowPassageMain");
    const Shaft& shaft = the<GameManager>().shaft();
    while (shaft.player.y < 6) player.tapAt({970, 1380}), player.wait(0.15);
    const WallScript& row = shaft.rows.front();
    Vec2 stone{-2.9f, row.y - 3};
    // Scans columns from left to right for a point at least 0.15 inside the shape, which leaves
    // some margin while the row keeps turning. Staying within 3 of the row's height avoids the
    // wall halves.
    while (stone.x < 2.9f && row.touches(stone, -0.15f) == Hit::none)
        if ((stone.y += 0.1f) > row.y + 3) stone = {stone.x + 0.1f, row.y - 3};
    player.tapAt(player.inWorld(stone));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("点在石头上不算，要点岩壁"); })) << player.texts();
}

TEST_F(NarrowPlay, ABrokenRecordIsToldOnce) {
    const GameSpec& spec = *findByScene("NarrowPassageMain");
    engine::settings().setText(spec.settingsKey(), "{broken");
    // The second visit meets the same setting, yet must add no second toast.
    for (int visit = 0; visit < 2; ++visit) open("NarrowPassageMain");
    EXPECT_EQ(toasts, std::vector<std::string>{" GameUserCache get ex=存档无法读取"});
}

}  // namespace Tovani::Game::Casual::NarrowPassage
