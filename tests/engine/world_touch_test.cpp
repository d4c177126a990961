/*
 * Checks that touches reach things in the 3D world, through both a flat and a perspective camera.
 * Solids turns a screen point into a hit on a tagged object, and Held records the touches that
 * arrive with their world position. Screen points come from camera.toScreen(), so the same test
 * body fits both views.
 */
#include <gtest/gtest.h>

#include "engine/scene/camera.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "tests/engine/finger.h"

using namespace engine;

namespace {

/// Takes every object tagged "solid" for a box of one unit.
struct Solids : System {
    Pick pick(Vec2 screen, const Accepts& accepts) override {
        auto solids = stage().allByTag("solid");
        // Counts down, so where boxes overlap the later entry wins, whatever its depth, unless
        // accepts turns it down.
        for (size_t i = solids.size(); i-- > 0;) {
            Vec3 p = Camera::main()->toWorldAtZ(screen, solids[i]->worldPosition().z);
            if (Rect::centred(solids[i]->worldPosition().xy(), {1, 1}).contains(p.xy()) && accepts(*solids[i]))
                return {solids[i], p, 1};
        }
        return {};
    }
};

struct Held : Behaviour {
    Vec3 at;
    int presses = 0, clicks = 0;
    void onPress(const Touch& t) override { ++presses, at = t.world; }
    void onDrag(const Touch& t) override { at = t.world; }
    void onClick(const Touch&) override { ++clicks; }
};

class WorldTouchTest : public testing::TestWithParam<bool> {
protected:
    WorldTouchTest() {
        static Solids solids;
        // The initializer of a static runs once per process, so the system isn't added again for
        // each test and view. Solids is static too, so it outlives the fixtures.
        static bool once = (stage().addSystem(solids), true);
        (void)once;
        camera.perspective = GetParam();
        camera.object().at(0, 0, -10);
    }
    FingerStage s;
    Camera& camera = stage().create().add<Camera>();
};

}  // namespace

TEST_P(WorldTouchTest, FingerHoldsAThingAtItsDepth) {
    auto& thing = stage().create().at(1, 2, 3).with<Held>();
    thing.child().tagged("solid");  // only a part of it is solid
    auto& held = *thing.find<Held>();
    Vec2 from = camera.toScreen({1, 2, 3}), to = camera.toScreen({-1, -2, 3});
    s.drag(from, to);
    EXPECT_LT(distance(held.at, {-1, -2, 3}), 0.01f);
    EXPECT_EQ(held.clicks, 0);
    s.tap(from);
    EXPECT_EQ(held.clicks, 1);

    // In perspective the line of sight to {1, 2, 3} crosses z = 0 at about {0.77, 1.54}, within
    // half a unit of this box's centre, so both boxes are hit.
    stage().create().at(1, 2, 0).tagged("solid");  // nearer, but deaf to touches
    s.tap(from);
    EXPECT_EQ(held.clicks, 2);

    Canvas::onto().child().at(from.x - 540, from.y - 960).sized(100, 100).add<Button>();
    // The drag and two taps made three presses; the canvas button takes this one, so the count
    // stays at 3.
    s.tap(from);
    EXPECT_EQ(held.presses, 3);
}

TEST_P(WorldTouchTest, CanvasesInTheWorldTakeTouchesWhereTheCameraShowsThem) {
    int taps = 0;
    auto& board = Canvas::inWorld(stage().create().at(2, 0, 5), {400, 400});
    // The board shows 100 canvas units as one world unit: {50, 100} on a board at {2, 0, 5} is
    // {2.5, 1, 5}. The button reaches 0.3 from there, so the tap at 1.4 misses.
    auto& button = board.child().at(50, 100).sized(60, 60).add<Button>();
    button.minimumTouch = 0;
    button.onTapped = [&] { ++taps; };
    s.tap(camera.toScreen({2.5f, 1, 5}));
    EXPECT_EQ(taps, 1);
    s.tap(camera.toScreen({2.5f, 1.4f, 5}));
    EXPECT_EQ(taps, 1);
}

INSTANTIATE_TEST_SUITE_P(Views, WorldTouchTest, testing::Values(false, true),
                         [](auto& view) { return view.param ? "Perspective" : "Flat"; });
