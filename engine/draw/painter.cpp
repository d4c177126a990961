/*
 * Keeps the state that the drawing calls read: stacks for transform, alpha, tint and clips, each
 * with a bottom entry that pops leave in place. beginSurface() refills them and must run before
 * the first push or shape. A change is worked out at once into what a vertex needs (x, y, origin,
 * pixel, tint), so placing a vertex needs no look at a stack. A clip narrows the scissor box; one
 * that is turned or rounded is also drawn as a mark, counted by clipDepth.
 */
#include "engine/draw/painter.h"

#include <cstring>
#include <utility>

#include "engine/draw/painter_state.h"

namespace engine {

// --- what the renderer sets ---

Painter::State::State() {
    atlas.onReuse = [this] { batch.flush(); };
}

void Painter::State::beginFrame(int pixelWidth, int pixelHeight) {
    halfWidth = float(pixelWidth) / 2;
    halfHeight = float(pixelHeight) / 2;
    atlas.beginFrame();
    batch.drawCalls = 0;
    if (fillings.size() > 1000) fillings.clear();
    if (letters.size() > 20000) letters.clear();
}

// The bound texture is carried over from before. toClip has to be set ahead of place(), which
// reads it; restPixel then keeps the pixel size from before any push.
void Painter::State::beginSurface(const Matrix& to, PixelBox box, bool depthTest) {
    toClip = to;
    stack.assign(1, Affine{});
    tints.assign(1, white);
    alphas.assign(1, 1.0f);
    tint = white;
    clips.assign(1, {box, false});
    batch.state = {batch.state.texture, box, 0, Batch::Mode::Blend, depthTest};
    place({});
    restPixel = pixel.y;
}

// --- place ---

void Painter::State::place(const Affine& world) {
    x = toClip.direction(world.x);
    y = toClip.direction(world.y);
    origin = toClip * world.origin;
    const Vec4 sum = x + y + origin;
    // One bad number in any axis makes the sum bad, so a single test covers all twelve. With x and
    // y zero, every vertex falls onto (2, 2), outside the visible -1 to 1.
    if (!finite(sum.x, sum.y, sum.z, sum.w)) x = y = {}, origin = {2, 2, 0, 1};  // a point out of sight
    float near = 1 / std::max(origin.w, 1e-6f), centreX = origin.x * near, centreY = origin.y * near;
    float wide = halfWidth * near, high = halfHeight * near;
    // Measures how far the projected point moves per unit along an axis, in screen pixels, and
    // turns that over. With w 1, halfWidth 400 and axis.x 0.005 it moves 2 pixels, so a pixel is
    // 0.5 units. The limits keep the result between 1e-9 and 1e6, even for an axis seen end on.
    // Under perspective it is exact only at the origin.
    auto pixelAlong = [&](const Vec4& axis) {
        float across = (axis.x - centreX * axis.w) * wide, up = (axis.y - centreY * axis.w) * high;
        return 1 / std::sqrt(std::max(1e-12f, std::min(1e18f, across * across + up * up)));
    };
    pixel = {pixelAlong(x), pixelAlong(y)};
}

void Painter::push(const Affine& local) {
    s.stack.push_back(s.stack.back() * local);
    s.place(s.stack.back());
}

void Painter::push(Vec2 position, float degrees, Vec2 scale) {
    float c = 1, n = 0;
    if (degrees != 0) c = std::cos(toRadians(degrees)), n = std::sin(toRadians(degrees));
    push(Affine{{c * scale.x, n * scale.x}, {-n * scale.y, c * scale.y}, {0, 0, 1}, position});
}

void Painter::pop() {
    if (s.stack.size() > 1) s.stack.pop_back();
    s.place(s.stack.back());
}

void Painter::setWorld(const Affine& world) {
    s.stack.resize(1);
    s.stack[0] = world;
    s.place(world);
}

float Painter::pixel() const { return s.pixel.y; }

// --- colour ---

static void mixTint(Painter::State& s) { s.tint = s.tints.back().alpha(s.alphas.back()); }

// Each entry is already the product of those below it: 0.5 inside 0.5 stores 0.25. Popping thus
// needs no division and recovers even from 0.
void Painter::pushAlpha(float alpha) {
    s.alphas.push_back(s.alphas.back() * alpha);
    mixTint(s);
}
void Painter::popAlpha() {
    if (s.alphas.size() > 1) s.alphas.pop_back();
    mixTint(s);
}
void Painter::pushTint(Color multiply) {
    s.tints.push_back(s.tints.back() * multiply);
    mixTint(s);
}
void Painter::popTint() {
    if (s.tints.size() > 1) s.tints.pop_back();
    mixTint(s);
}

// Premultiplied, red in the lowest byte and alpha in the highest: pure red at alpha 0.5 gives k
// 127.5 and packs as 0x80000080.
uint32_t Painter::State::packed(Color color) const {
    float a = clamp01(color.a * tint.a), k = a * 255;
    auto byte = [](float v) { return uint32_t(std::clamp(v, 0.0f, 255.0f) + 0.5f); };
    return byte(color.r * tint.r * k) | byte(color.g * tint.g * k) << 8 | byte(color.b * tint.b * k) << 16 |
           byte(k) << 24;
}

// --- clips ---

void Painter::pushClip(Rect box, Corners corners) {
    // An empty clip is pushed all the same, to keep the popClip() calls in step.
    if (!drawable(box)) box = {};  // shows nothing
    const Vec2 points[4]{{box.x, box.y}, {box.right(), box.y}, {box.right(), box.top()}, {box.x, box.top()}};
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 p : points) {
        Vec4 at = s.vertex(p, 0).position;
        float w = std::max(at.w, 1e-6f);
        Vec2 screen{(at.x / w + 1) * s.halfWidth, (at.y / w + 1) * s.halfHeight};
        low = {std::min(low.x, screen.x), std::min(low.y, screen.y)};
        high = {std::max(high.x, screen.x), std::max(high.y, screen.y)};
    }
    auto limit = [](float v) { return int(std::lround(std::clamp(v, -30000.0f, 30000.0f))); };
    PixelBox outer = s.clips.back().box;
    // Nesting can only shrink a clip: 100 to 300 outside and 250 to 400 here leave 250 to 300.
    int left = std::max(outer.x, limit(low.x)), bottom = std::max(outer.y, limit(low.y));
    int right = std::min(outer.x + outer.w, limit(high.x)), top = std::min(outer.y + outer.h, limit(high.y));
    PixelBox inner{left, bottom, std::max(0, right - left), std::max(0, top - bottom)};

    // The scissor alone is exact only when the sides run along the screen's. Corners count as
    // rounded once their radii average more than half a pixel.
    bool straight = (std::fabs(s.x.y) < 1e-6f && std::fabs(s.y.x) < 1e-6f) && s.x.w == 0 && s.y.w == 0;
    bool rounded = corners.topLeft + corners.topRight + corners.bottomLeft + corners.bottomRight > 2 * s.pixel.x;
    s.clips.push_back({inner, !straight || rounded});
    s.batch.state.scissor = inner;
    if (!s.clips.back().marked) return;

    s.useWhite();
    s.boxOutline(box, corners);
    s.batch.state.mode = Batch::Mode::MarkClip;
    uint32_t count = uint32_t(s.outline.size());
    Batch::Room room = s.batch.add(count, (count - 2) * 3);
    for (uint32_t i = 0; i < count; ++i) room.vertices[i] = s.vertex(s.outline[i], 0);
    for (uint32_t i = 2; i < count; ++i) {
        *room.indices++ = room.base;
        *room.indices++ = room.base + i - 1;
        *room.indices++ = room.base + i;
    }
    s.batch.state.mode = Batch::Mode::Blend;
    ++s.batch.state.clipDepth;
}

void Painter::popClip() {
    if (s.clips.size() < 2) return;
    if (s.clips.back().marked) {
        s.useWhite();
        s.batch.state.mode = Batch::Mode::UnmarkClip;
        // The quad is given straight in clip space and spans the whole screen, while the scissor
        // is still the inner box; that is why the clip is popped only afterwards. Depth testing is
        // off so that the scene's depth can't leave part of the mark behind.
        bool depthTest = std::exchange(s.batch.state.depthTest, false);
        FlatVertex* v = s.batch.addQuad();
        v[0].position = {-1, -1, 0, 1}, v[1].position = {1, -1, 0, 1};
        v[2].position = {1, 1, 0, 1}, v[3].position = {-1, 1, 0, 1};
        s.batch.state.mode = Batch::Mode::Blend;
        s.batch.state.depthTest = depthTest;
        --s.batch.state.clipDepth;
    }
    s.clips.pop_back();
    s.batch.state.scissor = s.clips.back().box;
}

}  // namespace engine
