/*
 * Paints the dragon, the cook and the falling items out of shapes and pictures. Nothing here
 * changes the game: the motion comes from the clock, from the pose and from the age of an item.
 * `drawDragon` paints round the origin, so its caller sets the place first, while `drawItem` finds
 * its own place from the item. Later shapes cover earlier ones, so the order of the calls is part
 * of the picture.
 */
#include "games/crackpot/fd/figures.h"

#include "games/crackpot/fd/castle.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Crackpot::FD {

using namespace engine;

namespace {

// As on the sprite of its head.
constexpr Color scales = rgb(0x47B595), belly = rgb(0xE3D15A), mane = rgb(0xE23A8E);

void drawWing(Painter& p, float side, Color skin) {
    static const Path wing = Path()
                                 .moveTo({0, 0})
                                 .quadTo({40, 110}, {170, 96})
                                 .quadTo({136, 66}, {146, 22})
                                 .quadTo({106, 30}, {96, -14})
                                 .quadTo({60, 0}, {30, -40})
                                 .close();
    // One path serves both wings: an x scale of -1 mirrors it, and the angle changes sign too, so
    // that they beat together. The roots lie at x -18 and 70, 44 either side of the body's middle
    // at 26.
    p.push({26 + side * 44, -128}, side * 22 * look::sway(13), {side, 1});
    p.fill(wing, Paint::linear({}, look::shaded(skin), {140, 90}, skin));
    p.pop();
}

void drawBody(Painter& p, bool king) {
    for (float side : {-1.0f, 1.0f}) drawWing(p, side, king ? look::sun : mane);
    const float wag = 12 * look::sway(4);
    // The tip takes the whole wag and the point before it half, while the first two stay still, so
    // the tail bends without leaving the body.
    const Vec2 tail[]{{60, -216}, {116, -236}, {160, -222 + wag / 2}, {182, -190 + wag}};
    p.line(tail, 32, mix(scales, look::leafLip, 0.4f));
    p.sparkle(tail[3] + Vec2{4, 10}, 38, mane);
    if (king) p.roundBox({-72, -262, 204, 170}, {70, 70, 24, 24}, look::berry);
    for (float x : {-18.0f, 64.0f}) p.ellipse({x, -258}, {32, 22}, mix(scales, look::leafLip, 0.5f));
    p.ellipse({26, -168}, {86, 92}, Paint::radial({60, -120}, 170, scales, mix(scales, look::leafLip, 0.7f)));
    p.ellipse({8, -176}, {52, 68}, belly);
    for (float y : {-150.0f, -178.0f, -206.0f}) p.line({-26, y}, {42, y}, 5, look::sunLip.alpha(0.4f));
    for (int i = 0; king && i < 5; ++i) p.circle({-38 + 32.0f * i, -108 + 3.0f * std::abs(i - 2)}, 22, look::paper);
}

void drawSmoke(Painter& p) {
    for (int i = 0; i < 9; ++i) {
        // Each puff has its own offset in the cycle, so the nine don't rise as one. The sine in
        // its alpha is 0 at both ends, which hides the jump from the top back to the bottom.
        const float risen = look::wrapped(0.9f * static_cast<float>(Time::now) + look::scatter(i, 1, 1), 1);
        p.circle({look::scatter(i, 240) - 120, 190 * risen - 10}, 26 + 34 * risen,
                 mix(look::ink, look::ink2, risen).alpha(0.8f * std::sin(risen * pi)));
    }
}

}  // namespace

void drawDragon(Painter& p, const DragonPose& pose) {
    // The jolt of a hiccup is over after a third of its course, while the sparks below last for
    // all of it. Both sines are 0 at 0 and at 1, so a finished hiccup or bite leaves the head at
    // rest.
    const float hic = std::sin(clamp01(pose.hiccup * 3) * pi), bite = std::sin(pose.chomp * pi);
    p.push({0, 6 * look::sway(5) + 40 * hic});
    p.pushTint(pose.sooty ? mix(white, look::ink, 0.3f) : white);
    drawBody(p, pose.king);
    p.popTint();
    // The head turns about a point at its neck, and the picture's offset brings it back to about
    // the origin. The crown is drawn inside the same push, so that it follows every nod.
    p.push({24, -80}, -32 * pose.gape - 20 * hic, {1 + 0.16f * bite, 1 - 0.16f * bite});
    p.picture("dragon-face", Vec2{-24, 88}, 250);
    if (pose.king) p.picture("crown", Vec2{4, 200 + 36 * bite}, 120, white, -8);
    p.pop();
    p.pop();
    if (pose.sooty) drawSmoke(p);
    for (int i = 0; pose.hiccup < 1 && i < 22; ++i) {
        const Vec2 way = Vec2{0, 220 + look::scatter(i, 420)}.rotated(look::scatter(i, 80, 1) - 36);
        p.sparkle(Vec2{-50, 60} + way * ease::outCubic(pose.hiccup), (30 + look::scatter(i, 36, 2)) * (1 - pose.hiccup),
                  i % 3 ? look::sun : white);
    }
}

void drawCook(Painter& p, Vec2 at, float throwing) {
    // The small bob depends on x and not on time: the cook bobs while walking, about once in 88
    // units, and stops when standing.
    const float lift = 24 * std::sin(throwing * pi) + 4 * std::sin(at.x / 14);
    p.picture("guard", at + Vec2{0, 56 + lift}, 200, white, 3 * look::sway(3));
}

void drawItem(Painter& p, const Item& item, bool wanted) {
    // The width that sets the size here is also the one `radius()` halves, so the picture and the
    // touching distance change together.
    const float size = item.sprite->width * unit;
    p.push(seen(item.at), 0, Vec2{1, 1} * ease::outBack(clamp01(item.age / 0.2f)));
    float angle = item.spin * item.age;
    if (item.tag == Tag::Bomb) {
        p.glow({}, Vec2{0.95f, 0.95f} * size, look::berry.alpha(0.65f + 0.25f * look::sway(14)));
        p.sparkle(Vec2{0.36f, 0.36f} * size, 34 + 12 * look::sway(30), look::sunLight);
    } else if (item.tag == Tag::Girl) {  // she floats down on a parasol
        angle = 9 * std::sin(item.age * 3);
        p.push({}, angle);
        p.line({52, -40}, {20, 110}, 7, look::ink2);
        for (int i = 0; i < 4; ++i) p.pie({14, 76}, 98, 12 + 45.0f * i, 57 + 45.0f * i, i % 2 ? white : mane);
        p.pop();
    } else if (wanted) {
        p.circle({}, 0.66f * size, white.alpha(0.75f));
        p.ring({}, (0.68f + 0.03f * look::sway(9)) * size, 9, look::sun);
    } else {
        p.glow({-8, -16}, Vec2{0.7f, 0.7f} * size, look::ink.alpha(0.4f));
    }
    // Only the picture gets the angle, so the glow, the ring and the signs stay upright while the
    // item spins.
    p.picture(item.sprite->picture, Vec2{}, size, white, angle);
    if (item.tag == Tag::Time) p.text("+3", Vec2{0.45f, -0.36f} * size, look::round(50, look::ink));
    if (item.tag == Tag::Girl) p.text("-3", Vec2{0.62f, -0.3f} * size, look::round(50, look::berry));
    p.pop();
}

}  // namespace Tovani::Game::Crackpot::FD
