/*
 * Checks weighted choice by counting seeded draws, and the line, plane and angle helpers on
 * hand-sized examples.
 */
#include <gtest/gtest.h>

#include <array>

#include "platform/kit/geometry.h"
#include "platform/kit/weighted_pick.h"

TEST(KitHelpers, WeightsDecideHowOftenAndZeroIsNever) {
    engine::Random random(1);
    int counts[4]{};
    for (int i = 0; i < 4000; ++i)
        ++counts[Tovani::Game::chooseRandomWithProbs(random, std::array{0.f, 1.f, 3.f, 0.f})];
    EXPECT_EQ(counts[0] + counts[3], 0);
    // Weight 1 out of 4 in all gives 4000 / 4 = 1000.
    EXPECT_NEAR(counts[1], 1000, 100);
}

TEST(KitHelpers, LinesMeetWhereTheyShould) {
    using namespace Tovani::Game::Math3D;
    EXPECT_EQ(segmentsCrossing({0, 0}, {4, 4}, {0, 2}, {2, 0}), Vec2(1, 1));
    // The lines would meet at (4, 4), but the second segment ends at x = 2.
    EXPECT_FALSE(segmentsCrossing({0, 0}, {4, 4}, {0, 8}, {2, 6}));
    EXPECT_EQ(linePlaneIntersection({0, 5, 0}, {1, -2, 0}, {9, 1, 9}, {0, 1, 0}), Vec3(2, 1, 0));
    EXPECT_NEAR(signedAngle({0, 1, 0}, {1, 0, 0}, {0, 0, 1}), -90, 0.01);
}
