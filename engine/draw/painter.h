#pragma once
#include <initializer_list>
#include <span>
#include <string_view>

#include "engine/core/math.h"
#include "engine/draw/paint.h"
#include "engine/draw/path.h"
#include "engine/draw/picture.h"
#include "engine/draw/text_style.h"

namespace engine {

struct Corners {
    float topLeft = 0, topRight = 0, bottomRight = 0, bottomLeft = 0;
    constexpr Corners(float all = 0) : topLeft(all), topRight(all), bottomRight(all), bottomLeft(all) {}
    constexpr Corners(float tl, float tr, float br, float bl)
        : topLeft(tl), topRight(tr), bottomRight(br), bottomLeft(bl) {}
};

/// Draws flat things in the order of the calls, with smooth edges, all batched into few draw calls.
/// Coordinates are those of the current transform, y up. Nothing here allocates in a steady frame.
class Painter {
public:
    // --- place ---
    void push(const Affine& local);  ///< everything until pop() lies inside `local`
    void push(Vec2 position, float degrees = 0, Vec2 scale = {1, 1});
    void pop();
    void setWorld(const Affine& world);  ///< replaces the whole stack: the place of the object being drawn
    void pushAlpha(float alpha);
    void popAlpha();
    void pushTint(Color multiply);
    void popTint();
    /// Nothing is drawn outside the box until popClip(). Clips nest.
    void pushClip(Rect box, Corners corners = 0);
    void popClip();
    /// Size of one screen pixel in current units.
    float pixel() const;

    // --- shapes ---
    void rect(Rect box, const Paint& paint);
    void roundBox(Rect box, Corners corners, const Paint& paint);
    void circle(Vec2 centre, float radius, const Paint& paint);
    void ellipse(Vec2 centre, Vec2 radii, const Paint& paint);
    void ring(Vec2 centre, float radius, float width, const Paint& paint);  ///< radius to the middle of the band
    void arc(Vec2 centre, float radius, float width, float fromDegrees, float toDegrees, const Paint& paint,
             bool roundEnds = true);
    void pie(Vec2 centre, float radius, float fromDegrees, float toDegrees, const Paint& paint);
    void polygon(std::span<const Vec2> outline, const Paint& paint);
    void polygon(std::initializer_list<Vec2> outline, const Paint& paint) {
        polygon(std::span<const Vec2>(outline.begin(), outline.size()), paint);
    }
    void fill(const Path& path, const Paint& paint);
    void stroke(const Path& path, float width, const Paint& paint);
    /// Round joins and ends.
    void line(std::span<const Vec2> points, float width, const Paint& paint, bool closed = false);
    void line(Vec2 from, Vec2 to, float width, const Paint& paint) {
        Vec2 both[2]{from, to};
        line(both, width, paint);
    }
    void dashedBox(Rect box, float corner, float width, float dash, const Paint& paint);
    /// A blurred rounded box, to lie under what it belongs to.
    void shadow(Rect box, float corner, float blur, Color color);
    /// A soft round light or contact shadow, fading to nothing at the radius.
    void glow(Vec2 centre, Vec2 radii, Color color);
    /// The four-pointed sparkle.
    void sparkle(Vec2 centre, float radius, Color color);

    // --- pictures ---
    /// Fits the picture into the box, keeping its proportion.
    void picture(const Picture& picture, Rect box, Color tint = white);
    void picture(const Picture& picture, Vec2 centre, float height, Color tint = white, float degrees = 0);
    /// Part of a picture (uv 0 to 1, y up) stretched over the box: puzzles, fill amounts, tiling.
    void pictureRegion(const Picture& picture, Rect uv, Rect box, Color tint = white);
    /// A live texture (web page, camera, photo) registered with the device.
    void texture(uint32_t textureId, Rect box, Corners corners = 0, Color tint = white);

    // --- text ---
    /// Left/centre/right of `at` by the style; vertically centred on digits and capitals.
    /// Understands line breaks, and tags where the style asks for them.
    void text(std::string_view text, Vec2 at, const TextStyle& style);

    /// Implementation of drawing, see painter.cpp.
    struct State;
    explicit Painter(State& state) : s(state) {}
    State& s;
};

/// Width and height a text will take; no display needed.
Vec2 measureText(std::string_view text, const TextStyle& style);

}  // namespace engine
