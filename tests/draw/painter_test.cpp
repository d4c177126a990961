/*
 * Draws through the real renderer on an offscreen device and judges the result by single pixels.
 * The simple tests pass their shapes to draw, which lays a white ground, runs them in one frame
 * and captures the bitmap that at and painted read. Tests of views, of skipped frames and of the
 * stage run their frames themselves and capture afterwards. The coordinates of the canvas and of
 * at both start at the lower left, so a shape's numbers can be compared with the pixels asked for.
 */
#include <gtest/gtest.h>

#include "engine/draw/mesh_builder.h"
#include "engine/draw/picture_store.h"
#include "engine/draw/renderer.h"
#include "engine/ui/canvas.h"
#include "tests/engine/finger.h"

namespace engine {
namespace {

/// Draws on 100 x 100 pixels and reads them back; (0, 0) is the lower left.
class Drawing : public testing::Test {
protected:
    template <class Draw>
    void draw(Draw drawIt) {
        // A failed assertion here leaves draw alone, not the test that called it, whose checks
        // then run on the old bitmap.
        ASSERT_TRUE(renderer.beginFrame({100, 100}));
        renderer.beginCanvas();
        painter.rect({0, 0, 100, 100}, white);
        drawIt();
        renderer.endFrame();
        bitmap = device.capture();
    }
    uint32_t at(int x, int y) const {
        // Rows are stored from the top, so y is turned over: at(0, 0) reads row 99, the last one.
        const uint8_t* p = &bitmap.rgba[(size_t(99 - y) * 100 + size_t(x)) * 4];
        return uint32_t(p[0]) << 16 | uint32_t(p[1]) << 8 | p[2];
    }
    // White is the ground, so a shape drawn in white would count as unpainted.
    bool painted(int x, int y) const { return at(x, y) != 0xFFFFFF; }

    // The order of these members matters: the renderer is built on the device and the painter is
    // taken from the renderer, and they are destroyed the other way round.
    Device device{{.width = 100, .height = 100, .offscreen = true}};
    Renderer renderer{device};
    Painter& painter = renderer.painter();
    Bitmap bitmap;
};

TEST_F(Drawing, ShapesFillTheirPixelsAndNoOthers) {
    draw([&] {
        painter.rect({10, 10, 20, 10}, rgb(0xFF0000));
        painter.circle({70, 20}, 10, rgb(0x0000FF));
        painter.ring({30, 70}, 15, 6, rgb(0x00FF00));
        painter.pie({70, 70}, 20, 0, 90, black);
    });
    EXPECT_EQ(at(10, 10), 0xFF0000u);
    EXPECT_EQ(at(29, 19), 0xFF0000u);
    // The rectangle covers x from 10 up to 30 and y from 10 up to 20, so pixel 29 is its last
    // column and 30 is already outside.
    EXPECT_FALSE(painted(30, 15) || painted(9, 15) || painted(20, 20));
    EXPECT_EQ(at(70, 20), 0x0000FFu);
    // The middle of this pixel is 8.5 from the centre both ways, about 12 in all, which is beyond
    // the radius of 10 though inside the circle's square.
    EXPECT_FALSE(painted(78, 28));
    EXPECT_FALSE(painted(30, 70)) << "the middle of a ring";
    // The radius runs along the middle of the band: 15 with a width of 6 covers 12 to 18, and this
    // pixel's middle is about 15.5 out.
    EXPECT_EQ(at(45, 70), 0x00FF00u);
    EXPECT_TRUE(painted(75, 75));
    // Angles from 0 to 90 give the upper right quarter, so the points to the upper left and the
    // lower right stay white.
    EXPECT_FALSE(painted(65, 75) || painted(75, 65));
}

// Draws the same shapes twice, before and after the call of texts changes how the renderer makes
// them, and compares the two bitmaps byte by byte. Both ways may be used for one shape, so a
// player must not see it change.
TEST_F(Drawing, SmallRoundShapesLookLikeTheirOutlines) {
    const auto shapes = [&] {
        const Paint slope = Paint::linear({0, 0}, rgb(0x3030FF), {0, 40}, rgb(0xFF3030));
        painter.ellipse({20, 20}, {17, 8}, slope);
        painter.ellipse({48, 20}, {5, 18}, black);
        painter.roundBox({60.5f, 4.3f, 34, 30}, {10, 0, 10, 0}, slope);
        painter.roundBox({10, 50, 40, 12}, 6, Paint::linear({20, 50}, black, {30, 50}, rgb(0x30FF30)));
        painter.line({12, 75}, {40, 92}, 7, rgb(0xFF00FF));
        painter.push({75, 70}, 30, {1, 0.8f});
        painter.roundBox({-14, -14, 28, 28}, 8, black);
        painter.pop();
    };
    draw(shapes);
    // A copy is needed, because the second draw overwrites bitmap.
    const Bitmap fromCorners = bitmap;
    renderer.texts();  // from now on outlines are drawn, as texts are told what covers them
    draw(shapes);
    int unlike = 0;
    double sum = 0;
    for (size_t i = 0; i < bitmap.rgba.size(); ++i) {
        const int off = std::abs(bitmap.rgba[i] - fromCorners.rgba[i]);
        unlike = std::max(unlike, off), sum += off;
    }
    // The first limit catches one spot that is far off, 80 of 255; the second catches a slight
    // shift over a large area, which would pass the first.
    EXPECT_LT(unlike, 80) << "a soft edge may differ by a third";
    EXPECT_LT(sum / double(bitmap.rgba.size()), 1);
}

// Puts infinite, undefined, huge and zero numbers into sizes, positions, radii, angles, paints and
// transforms. What such a shape looks like is left open; the frame must end and what is drawn
// after it must come out right.
TEST_F(Drawing, WhatHasNoSensibleSizeDoesNoHarm) {
    Path path;
    // The second part is left open on purpose, so that fill also gets a path without close.
    path.moveTo({10, 10}).lineTo({60, 10}).lineTo({60, 60}).close().moveTo({30, 20}).lineTo({50, 20}).lineTo({50, 40});
    const Picture star("star");
    const auto shapes = [&](float size) {
        // The bad number is a width in one box and a position in the other, as the two reach the
        // arithmetic by different ways.
        const Rect box{10, 10, size, 20}, aside{size, 10, 20, 20};
        for (const Paint& paint : {Paint(black), Paint::linear({0, 0}, black, {size, 9}, white),
                                   Paint::radial({20, 20}, size, black, white)}) {
            for (const Rect& each : {box, aside}) {
                painter.rect(each, paint);
                painter.roundBox(each, 5, paint);
                painter.dashedBox(each, 5, 2, 4, paint);
            }
            painter.roundBox({10, 10, 20, 20}, size, paint);
            for (Vec2 radii : {Vec2{size, 9}, Vec2{size, size}}) painter.ellipse({20, 20}, radii, paint);
            painter.ring({20, 20}, size, 3, paint);
            painter.arc({20, 20}, 9, size, 0, size, paint);
            painter.pie({20, 20}, size, 0, 90, paint);
            painter.polygon({{0, 0}, {size, 0}, {20, 20}, {5, 9}}, paint);
            painter.line({0, 0}, {size, 20}, 3, paint);
            painter.line({0, 0}, {20, 20}, size, paint);
            painter.fill(path, paint);
        }
        painter.shadow(box, 5, 4, black);
        painter.shadow({10, 10, 20, 20}, 5, size, black);
        painter.glow({20, 20}, {size, 9}, black);
        painter.sparkle({20, 20}, size, black);
        painter.picture(star, Vec2{20, 20}, size);
        painter.pictureRegion(star, {0, 0, 1, 1}, box);
        painter.text("果园 1", {20, 20}, {.size = size, .outline = 2});
        painter.pushClip(box, 5);
        painter.popClip();
    };
    // 1e30 is itself a valid float, but its square is beyond the range of float, so lengths worked
    // out from it overflow to infinity. Zero gives shapes without area and gradients without
    // length.
    for (const float size : {INFINITY, -INFINITY, NAN, 1e30f, 0.0f}) {
        draw([&] {
            shapes(size);
            // Here the shapes are ordinary and the transform is the bad part, first along both
            // axes and then along one.
            for (const Vec2 scale : {Vec2{size, size}, Vec2{1, size}}) {
                painter.push({20, 20}, 0, scale);
                shapes(10);
                painter.pop();
            }
            painter.push({size, 0});
            shapes(10);
            painter.pop();
            // White over everything hides whatever the odd shapes left, and the small square then
            // shows that transform and clip are back as they were. A clip or push left open would
            // spoil one of the two checks.
            painter.rect({0, 0, 100, 100}, white);
            painter.rect({90, 90, 5, 5}, black);
        });
        EXPECT_TRUE(painted(92, 92)) << size;
        EXPECT_FALSE(painted(50, 50)) << size;
    }
}

// The three outlines run the same way round, so what is a hole follows from how deep a point lies,
// not from direction. (15, 35) is within one outline and filled, (25, 35) within two and open,
// (35, 35) within three and filled again.
TEST_F(Drawing, HolesAndBaysStayOpen) {
    Path frame;
    frame.moveTo({10, 10}).lineTo({60, 10}).lineTo({60, 60}).lineTo({10, 60}).close();
    frame.moveTo({20, 20}).lineTo({50, 20}).lineTo({50, 50}).lineTo({20, 50}).close();
    frame.moveTo({30, 30}).lineTo({40, 30}).lineTo({40, 40}).lineTo({30, 40}).close();
    draw([&] {
        painter.fill(frame, black);
        // The last corner, (90, 50), is pushed in towards the right side and leaves a strip 5 wide
        // there; filling the outline as if it bulged would close the bay.
        painter.polygon({{70, 10}, {95, 10}, {95, 90}, {70, 90}, {90, 50}}, black);
    });
    EXPECT_TRUE(painted(15, 35) && painted(55, 35) && painted(35, 55));
    EXPECT_FALSE(painted(25, 35) || painted(45, 45));
    EXPECT_TRUE(painted(35, 35)) << "an island in the hole";
    EXPECT_TRUE(painted(92, 50));
    EXPECT_FALSE(painted(75, 50)) << "the bay of a hollow outline";
}

// The rectangle is wider than the gradient, which runs from x = 40 to 60, so the colours at its
// ends must carry on unchanged to both sides.
TEST_F(Drawing, GradientsEndWhereTheyShould) {
    draw([&] { painter.rect({0, 40, 100, 20}, Paint::linear({40, 0}, rgb(0xFF0000), {60, 0}, rgb(0x0000FF))); });
    EXPECT_EQ(at(20, 50), 0xFF0000u);
    EXPECT_EQ(at(80, 50), 0x0000FFu);
    // The middle of pixel 50 lies at 50.5, which is 0.525 of the way, so blue is about 134 of 255;
    // the tolerance admits 127 to 135.
    EXPECT_NEAR(double(at(50, 50) & 255), 131, 4);
}

TEST_F(Drawing, ShadowsAreEvenInsideAndFadeOutside) {
    draw([&] { painter.shadow({20, 20, 60, 60}, 10, 8, black); });
    // Exactly black, not nearly: these points are 14 or more inside the edge, beyond the reach of
    // a blur of 8.
    for (int x : {35, 50, 65}) EXPECT_EQ(at(x, 50), 0u) << x;
    EXPECT_NEAR(double(at(50, 20) & 255), 128, 25) << "half dark on the edge";
    // About 11.5 below the edge the shadow must have ended completely, or a faint square would
    // show round it.
    EXPECT_EQ(at(50, 8), 0xFFFFFFu);
}

TEST_F(Drawing, ClipsNestAndEnd) {
    draw([&] {
        // A radius of 30 on a side of 60 makes this clip a circle about (50, 50). The middle of
        // pixel (23, 23) is about 37 away from there, so it is cut off though it lies in the
        // square.
        painter.pushClip({20, 20, 60, 60}, 30);
        painter.pushClip({0, 0, 50, 100});
        painter.rect({0, 0, 100, 100}, black);
        painter.popClip();
        painter.popClip();
        // Drawn after both pops and outside both clips, so it appears only if the clips have
        // really ended.
        painter.rect({90, 90, 5, 5}, black);
    });
    EXPECT_TRUE(painted(40, 50));
    EXPECT_FALSE(painted(60, 50)) << "outside the inner clip";
    EXPECT_FALSE(painted(23, 23)) << "in the outer clip's round corner";
    // This point is inside the inner clip but outside the outer one, so the inner must narrow the
    // outer and not replace it.
    EXPECT_FALSE(painted(10, 50));
    EXPECT_TRUE(painted(92, 92));
}

// Gives the quarters of a picture four different colours, so a picture that is mirrored or upside
// down fails at some corner.
TEST_F(Drawing, APictureFillsItsBoxTheRightWayRound) {
    constexpr uint32_t corners[2][2] = {{0xFF0000, 0x00FF00}, {0x0000FF, 0x000000}};  // from above
    // Filling with 255 sets the alpha, which the loop below leaves alone. The picture is twice as
    // wide as high, like the box it is drawn in, so it can fill the box without distortion.
    Bitmap flag{64, 32, std::vector<uint8_t>(64 * 32 * 4, 255)};
    for (size_t y = 0; y < 32; ++y)
        for (size_t x = 0; x < 64; ++x)
            for (size_t part = 0; part < 3; ++part)
                flag.rgba[(y * 64 + x) * 4 + part] = uint8_t(corners[y / 16][x / 32] >> (16 - 8 * part));
    // The bitmap is moved into the store, so flag is not to be read after this.
    Picture picture;
    picture.id = PictureStore::shared().add(std::move(flag));
    draw([&] { painter.picture(picture, Rect{10, 30, 80, 40}); });
    // The bitmap's rows start at the top while the canvas counts from below, so its first row
    // belongs at y = 68. The points lie a pixel or so inside the edge, away from blending.
    EXPECT_EQ(at(11, 68), corners[0][0]);
    EXPECT_EQ(at(88, 68), corners[0][1]);
    EXPECT_EQ(at(11, 31), corners[1][0]);
    EXPECT_EQ(at(88, 31), corners[1][1]);
    EXPECT_FALSE(painted(8, 50) || painted(91, 50) || painted(50, 28) || painted(50, 71));
}

TEST_F(Drawing, LiveTexturesShowTheirLastUpdate) {
    std::vector<uint8_t> pixels(4 * 4 * 4, 0);
    for (size_t i = 0; i < pixels.size(); i += 4) pixels[i] = 255, pixels[i + 3] = 255;  // blue, when blue comes first
    uint32_t texture = device.createTexture(4, 4, true);
    device.updateTexture(texture, pixels.data(), 16, 0, 0, 4, 4);
    std::fill(pixels.begin(), pixels.end(), 0);
    // The update covers rows 2 and 3 and leaves the upper two blue. The step of 16 bytes is one
    // row of four pixels.
    device.updateTexture(texture, pixels.data(), 16, 0, 2, 4, 2);
    draw([&] { painter.texture(texture, {20, 20, 60, 60}); });
    EXPECT_EQ(at(50, 75), 0x0000FFu);
    EXPECT_EQ(at(50, 25), 0xFFFFFFu) << "the lower half became transparent";
    // The frame has ended and been captured within draw, so nothing still uses the texture.
    device.destroyTexture(texture);
}

// Draws near things before far ones, so that depth and not the order of the calls must decide what
// is seen.
TEST_F(Drawing, NearerMeshesHideFartherOnesAndFlatThings) {
    Mesh box = build::box({2, 2, 2}, 0.1f);
    Material red{rgb(0xFF0000)}, blue{rgb(0x0000FF)};
    // Without light the pixels have the exact material colours and can be compared for equality.
    red.unlit = blue.unlit = true;
    View view;
    view.perspective = true;
    view.screen = {100, 100};
    view.background = View::Background::Colour;
    view.top = white;
    ASSERT_TRUE(renderer.beginFrame({100, 100}));
    renderer.beginView(view);
    renderer.mesh(box, Affine::of({0, 0, 8}, {}, {1, 1, 1}), red);
    // The front of the red box is 7 away and 1 to each side, that of the blue one 10 away and 2 to
    // each side. With 1/7 against 2/10, a blue rim shows round the red.
    renderer.mesh(box, Affine::of({0, 0, 12}, {}, {2, 2, 2}), blue);
    painter.setWorld(Affine::of({0, 0, 20}, {}, {1, 1, 1}));
    // The bar comes after the two boxes yet stands behind them, so flat drawing has to heed their
    // depth as well.
    painter.rect({-9, -1, 18, 2}, black);
    // Stretched ninefold, this box runs from x = -21 to -3. Its right end is in view, so leaving
    // it out by its middle alone would be wrong.
    renderer.mesh(box, Affine::of({-12, 3.5f, 10}, {}, {9, 1, 1}), blue);
    renderer.endView();
    renderer.endFrame();
    bitmap = device.capture();
    EXPECT_EQ(at(5, 80), 0x0000FFu) << "a box whose middle is out of sight";
    EXPECT_EQ(at(50, 50), 0xFF0000u);
    EXPECT_EQ(at(66, 66), 0x0000FFu);
    EXPECT_EQ(at(10, 50), 0u) << "beside the boxes the bar behind them shows";
}

// Checks that the renderer skips a frame equal to the last one, draws again at the first change,
// and draws less often when it may rest. The steps build on each other through place and the
// renderer's state, so their order matters.
TEST_F(Drawing, AFrameLikeTheLastIsLeftOutAndAChangeIsDrawnAtOnce) {
    Mesh box = build::box({2, 2, 2}, 0.1f);
    Material material{rgb(0xFF0000)};
    View view;
    view.perspective = true;
    float place = 0;
    const auto frame = [&] {
        // When endFrame returns false the whole frame is given again, as the renderer needs its
        // contents anew.
        do {
            ASSERT_TRUE(renderer.beginFrame({100, 100}));
            renderer.beginView(view);
            renderer.mesh(box, Affine::of({0, 0, 8}, {}, {1, 1, 1}), material);
            renderer.endView();
            renderer.beginCanvas();
            painter.rect({place, 0, 10, 10}, white);
        } while (!renderer.endFrame());
    };
    const auto becomesStill = [&] {
        // A few more frames may be drawn before it settles, so up to ten are allowed.
        for (int i = 0; i < 10 && renderer.hasDrawn(); ++i) frame();
        return !renderer.hasDrawn();
    };
    renderer.onlyChanges = true;
    frame();
    EXPECT_TRUE(becomesStill());
    // One change each to the canvas, a material, the camera and the renderer itself. They are
    // kept, not undone, so the square is still at 50 when its pixel is read below.
    const std::function<void()> changes[] = {[&] { place = 50; }, [&] { material.color = white; },
                                             [&] { view.pose.origin.x = 1; }, [&] { renderer.wake(); }};
    for (const auto& change : changes) {
        change();
        frame();
        // Checked after one frame, because a change that came a frame late would be seen as lag.
        EXPECT_TRUE(renderer.hasDrawn()) << &change - changes;
        EXPECT_TRUE(becomesStill());
    }
    // Taken after frames that were left out, so it also shows that leaving them out keeps the last
    // picture.
    bitmap = device.capture();
    EXPECT_EQ(at(55, 5), 0xFFFFFFu);
    EXPECT_FALSE(renderer.isDue(false));
    EXPECT_TRUE(renderer.isDue(true));
    renderer.wake();
    while (renderer.isDue(false)) frame();
    EXPECT_FALSE(renderer.hasDrawn()) << "where nothing was due, there is nothing to show";

    const auto drawnInASecond = [&](bool rest) {
        int drawn = 0;
        for (int i = 0; i < 60; ++i) {
            // The square moves in each round, so no frame can be skipped for being like the last.
            place = static_cast<float>(i);
            if (renderer.isDue(true, rest)) frame();
            // Counted in rounds that were not due as well, so hasDrawn has to be false once isDue
            // has said no.
            drawn += renderer.hasDrawn();
        }
        return drawn;
    };
    EXPECT_EQ(drawnInASecond(false), 60);
    EXPECT_GT(drawnInASecond(true), 30) << "what comes up by itself slides in smoothly";
    // The same call gives fewer frames the second time, because the renderer has come to rest by
    // then: 10 of 60 is one round in six.
    EXPECT_EQ(drawnInASecond(true), 10);
}

// The red sheet is added first and would lie under the blue one by age; its higher order must lift
// it to the top.
TEST_F(Drawing, SiblingsOnACanvasGoByTheirOrders) {
    struct Sheet : Behaviour {
        Color color;
        explicit Sheet(Color color) : color(color) {}
        void draw(Painter& p) override { p.rect(object().rect(), color); }
    };
    FingerStage scene;
    Object& canvas = Canvas::onto();
    canvas.child().stretched().ordered(1).add<Sheet>(rgb(0xFF0000));
    canvas.child().stretched().add<Sheet>(rgb(0x0000FF));
    // The stage draws a complete frame itself, so the draw helper with its white ground isn't used
    // here.
    stage().draw(renderer);
    bitmap = device.capture();
    EXPECT_EQ(at(50, 50), 0xFF0000u);
}

// Goes to the screen and back with a turned camera in half a viewport. The depth in screen.z has
// to go back too, since a point on the screen alone stands for a whole line in the world.
TEST(View, ScreenAndWorldPointsMatch) {
    for (bool perspective : {false, true}) {
        View view;
        view.perspective = perspective;
        view.viewport = {0.5f, 0, 0.5f, 1};
        view.pose = Affine::of({1, 2, -10}, Quat::euler({10, 20, 0}), {1, 1, 1});
        Vec3 world{0.5f, 1, 3}, screen = view.worldToScreen(world), back = view.screenToWorld(screen.xy(), screen.z);
        EXPECT_LT(distance(world, back), 1e-3f);
    }
}

// The cameras stand 3 to the right and 3 to the left of the cube, so it would be seen near x = 20
// by the first and near x = 80 by the second.
TEST_F(Drawing, EachCameraDrawsItsOwnMeshes) {
    const Mesh cube = build::box({2, 2, 2});
    const Material red{.color = black, .unlit = true, .glow = rgb(0xFF0000)};
    View first, second;
    first.screen = second.screen = {100, 100};
    first.pose.origin = {3, 0, -10};
    second.pose.origin = {-3, 0, -10};
    ASSERT_TRUE(renderer.beginFrame({100, 100}));
    renderer.beginView(first);
    renderer.mesh(cube, {}, red);
    renderer.endView();
    // The second view gets no mesh. Red at 80 would mean it had taken over the first one's, and no
    // red at 20 that it had wiped them.
    renderer.beginView(second);
    renderer.endView();
    renderer.endFrame();
    bitmap = device.capture();
    EXPECT_EQ(at(20, 50), 0xFF0000u);
    EXPECT_EQ(at(80, 50), 0u);
}

}  // namespace
}  // namespace engine
