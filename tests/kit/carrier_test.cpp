/*
 * Plays fingers on a carrier that holds a single piece and records where it is dropped. A short
 * drag must count as a tap, a second finger must move nothing, and a refused piece must be back
 * home within 20 frames.
 */
#include "platform/kit/carrier.h"

#include <gtest/gtest.h>

#include "engine/ui/canvas.h"
#include "tests/engine/finger.h"

namespace Tovani::Game::test {

using engine::Vec2;

struct OnePiece : Carrier {
    static constexpr Pose home{{0, -500}, 0.5f};
    OnePiece() : Carrier(100) {}
    std::optional<Taken> pieceAt(Vec2) override { return Taken{0, home, {200, 200}}; }
    void hover(int, Vec2) override {}
    bool drop(int, Vec2 middle) override { return drops.push_back(middle), false; }
    void tapped(int) override { ++taps; }
    std::vector<Vec2> drops;
    int taps = 0;
};

TEST(Carrier, OnlyADragOfTheFingerThatTookItDropsAPiece) {
    FingerStage screen;
    auto& field = engine::Canvas::onto().child().stretched().add<OnePiece>();
    screen.frame();
    screen.drag({540, 460}, {550, 475});
    EXPECT_EQ(field.taps, 1);

    screen.down({560, 460}), screen.frame();
    screen.down({100, 100}, 1), screen.frame();
    screen.move({100, 900}, 1), screen.frame();
    screen.up({100, 900}, 1), screen.frame();
    EXPECT_TRUE(field.drops.empty());
    screen.move({540, 960}), screen.frame();
    screen.up({540, 960}), screen.frame();
    // The first finger takes the piece 20 right of its middle at half size, which is 40 at full
    // size; it lets go at the canvas middle, hence -40.
    EXPECT_EQ(field.drops, (std::vector<Vec2>{{-40, 200}}));

    screen.frame(20);
    EXPECT_EQ(field.pose(0, OnePiece::home).middle, OnePiece::home.middle);
}

}  // namespace Tovani::Game::test
