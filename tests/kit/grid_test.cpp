/*
 * Pins down the order in which searches over a small grid visit its cells, and lets a strip of
 * reusable pieces follow a jumping view. The grid is a 3 by 3 ring with a hole in the middle, so
 * there are two ways round between opposite corners and the neighbour order decides which is
 * taken. The strip hands its stretches to a callback that makes a piece only if the stretch brings
 * none.
 */
#include "platform/kit/grid.h"

#include <gtest/gtest.h>

#include "platform/kit/strip.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::test {

using Cells = std::vector<Index>;

TEST(CellGrid, SearchesFollowTheirNeighbourOrder) {
    using namespace WaveAlgorithm;
    CellGrid<bool> ring(3, 3, true);
    ring[{1, 1}] = false;
    const auto solid = [](bool item) { return item; };
    const Index rightFirst[]{{1, 0}, {0, 1}, {-1, 0}, {0, -1}};

    EXPECT_EQ(GetAdjacentOnes(ring, {0, 0}), (Cells{{0, 1}, {1, 0}}));
    EXPECT_EQ(GetArea(ring, {0, 0}, solid), (Cells{{0, 0}, {0, 1}, {1, 0}, {0, 2}, {2, 0}, {1, 2}, {2, 1}, {2, 2}}));
    EXPECT_EQ(GetAreaDepthFirst(ring, {0, 0}, solid, rightFirst),
              (Cells{{0, 0}, {1, 0}, {2, 0}, {2, 1}, {2, 2}, {1, 2}, {0, 2}, {0, 1}}));
    EXPECT_EQ(GetArea(ring, {1, 1}, solid).size(), 9u) << "the start is never asked";

    EXPECT_EQ(GetPath(ring, {0, 0}, {2, 2}, solid), (Cells{{0, 0}, {0, 1}, {0, 2}, {1, 2}, {2, 2}}));
    EXPECT_EQ(GetPath(ring, {0, 0}, {2, 2}, solid, rightFirst), (Cells{{0, 0}, {1, 0}, {2, 0}, {2, 1}, {2, 2}}));
    EXPECT_EQ(GetPath(ring, {1, 1}, {1, 1}, solid), (Cells{{1, 1}}));
    // The hole is the target and solid refuses it, so there is no path.
    EXPECT_EQ(GetPath(ring, {0, 0}, {1, 1}, solid), Cells{});

    const Cells bar{{0, 0}, {1, 0}};
    EXPECT_TRUE(ring.fits({1, 0}, bar, solid));
    EXPECT_FALSE(ring.fits({2, 0}, bar, solid)) << "no wrapping into the next row";
    EXPECT_FALSE(ring.fits({0, 1}, bar, solid));
}

TEST(Strip, CoversTheViewWithoutGapsAndReusesItsPieces) {
    int made = 0;
    Strip<int> road{-10, 20, [&](auto& stretch) {
                        if (!stretch.piece) stretch.piece = ++made;
                        if (stretch.number % 3 == 2) stretch.length = 35;
                    }};
    for (float at : {0.0f, 7.0f, 31.0f, 90.0f, 5000.0f, 5013.0f}) {
        road.cover(at - 10, at + 60);
        for (float place = at - 10; place < at + 60; ++place) ASSERT_TRUE(road.at(place)) << place;
    }
    road.restart();
    road.cover(-10, 60);
    EXPECT_EQ(road.at(-10)->number, 0);
    // Stretches 0 and 1 take -10 to 10 and 10 to 30; number 2 is 35 long, so 64 is still inside 30
    // to 65.
    EXPECT_EQ(road.at(64)->from, 30);
    EXPECT_LE(made, 5);
}

}  // namespace Tovani::Game::test
