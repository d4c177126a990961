/*
 * Turns a laid-out string into textured quads, one for each letter that has a picture. The layout
 * gives glyphs with pen positions, a cache hands out an atlas picture for each mix of glyph, face,
 * size and outline thickness, and the quad is stretched from picture pixels to local units.
 * Outlines go into the batch before the letters. The layout in the state is shared scratch, so
 * recording the text for `drawnTexts` has to come before another string is laid out.
 */
#include <cmath>

#include "engine/draw/emoji.h"
#include "engine/draw/font.h"
#include "engine/draw/painter_state.h"

namespace engine {
namespace {

constexpr float finest = 8;     // letter sizes are kept in eighths of a pixel
constexpr float largest = 480;  // pixels an em; beyond it letters are stretched
constexpr float outlineSteps = 256;

/// Moving through all sizes must not fill the atlas: about one step in sixteen.
float stepped(float pixels) {
    // The step is a sixteenth of the power of two below the size: 101 pixels give a step of 4 and
    // become 104. Under 8 pixels the step stays at 0.5.
    float step = std::exp2(std::floor(std::log2(std::max(pixels, 8.0f))) - 4);
    return std::ceil(pixels / step) * step;
}

}  // namespace

const Painter::State::Letter& Painter::State::letter(const TextGlyph& glyph, float pixels, float outline) {
    // The size is cut down to eighths, so 20.3 pixels become 162 and are drawn at 20.25;
    // drawLetter must cut it the same way. In the key the glyph has 24 bits, the font 4 and the
    // size 16, so no face may be numbered 15, which stands for emoji.
    const uint64_t size = uint64_t(pixels * finest), thickness = uint64_t(outline * outlineSteps + 0.5f);
    const uint64_t font = glyph.isEmoji ? 15 : uint64_t(glyph.face);
    Letter& letter = letters[uint64_t(glyph.glyph) | font << 24 | size << 28 | thickness << 44];
    // A negative width marks a letter that has no usable picture, so it isn't tried again at every
    // draw.
    if (letter.w < 0 || atlas.use(letter.spot)) return letter;

    if (glyph.isEmoji) {
        const Bitmap picture = emoji::picture(glyph.glyph, float(size) / finest, letter.w, letter.h);
        if (!picture) {
            letter.w = -1;
            return letter;
        }
        letter.spot = atlas.add(picture.w, picture.h, picture.rgba.data());
        // Puts the picture's middle at half the height of a capital: capitals of 14 pixels and a
        // picture of 20 give a top of 17, reaching 3 below the baseline.
        letter.top = std::round((font::capHeight(glyph.face) * pixels + letter.h) / 2);
        return letter;
    }
    GlyphBitmap drawn = font::rasterise(glyph.face, glyph.glyph, float(size) / finest, float(thickness) / outlineSteps);
    if (drawn.w == 0 || drawn.h == 0 || drawn.w > Atlas::side - 2 || drawn.h > Atlas::side - 2) {
        letter.w = -1;
        return letter;
    }
    // The coverage goes into all four channels, making premultiplied white that the vertex colour
    // can tint. The buffer is kept between calls, so two threads must not be in here together.
    static std::vector<uint8_t> rgba;
    rgba.resize(drawn.coverage.size() * 4);
    for (size_t i = 0; i < drawn.coverage.size(); ++i) std::fill_n(&rgba[i * 4], 4, drawn.coverage[i]);
    letter = {atlas.add(drawn.w, drawn.h, rgba.data()), float(drawn.left), float(drawn.top), float(drawn.w),
              float(drawn.h)};
    return letter;
}

void Painter::State::drawLetter(const TextGlyph& glyph, Vec2 at, float outline, uint32_t color) {
    if (glyph.isEmoji && outline > 0) return;
    // An object that pops or is squashed keeps the letters made for its rest.
    float rest = glyph.size / restPixel, now = glyph.size / pixel.y;
    bool still = std::fabs(now / rest - 1) < 0.002f;
    // With a rest size of 20 pixels, anything between 10 and 28 stretches the picture made for 20;
    // at 33 a picture of 34 is asked for.
    float pixels = std::min(now > rest * 0.5f && now < rest * 1.4f ? rest : stepped(now), largest);
    const Letter& l = letter(glyph, pixels, outline / glyph.size);
    if (l.w < 0 || l.spot.page < 0) return;
    usePage(l.spot.page);

    // Local units per picture pixel, from the size the picture was really made at, not the one
    // asked for.
    float unit = glyph.size / (std::floor(pixels * finest) / finest);
    Vec2 low = at + glyph.pen + Vec2{l.left, l.top - l.h} * unit, high = low + Vec2{l.w, l.h} * unit;
    FlatVertex* v = batch.addQuad();
    v[0] = vertex(low, color, l.spot.u0, l.spot.v1);
    v[1] = vertex({high.x, low.y}, color, l.spot.u1, l.spot.v1);
    v[2] = vertex(high, color, l.spot.u1, l.spot.v0);
    v[3] = vertex({low.x, high.y}, color, l.spot.u0, l.spot.v0);
    if (!still || x.y != 0 || y.x != 0 || v[0].position.w != 1) return;

    // Upright and at rest: onto whole pixels, for sharp letters. The text's place and the letters' distances from it
    // are rounded apart, so that letters keep their distances while the text moves.
    Vec4 anchor = vertex(at, 0).position;
    // With the text at pixel 10.4 and a letter at 15.8, the parts round to 10 and 5, so the letter
    // moves to 15. The added 1/64 keeps distances close to a half from flickering between two
    // pixels.
    auto shift = [](float clip, float anchorClip, float half) {
        float place = (clip + 1) * half, fixed = (anchorClip + 1) * half;
        return (std::round(fixed) + std::round(place - fixed + 1 / 64.0f) - place) / half;
    };
    float aside = shift(v[0].position.x, anchor.x, halfWidth), up = shift(v[0].position.y, anchor.y, halfHeight);
    for (int i = 0; i < 4; ++i) v[i].position.x += aside, v[i].position.y += up;
}

void Painter::text(std::string_view text, Vec2 at, const TextStyle& style) {
    if (!finite(at.x, at.y, style.size, style.width)) return;
    layOut(text, style, s.layout);
    float outline = style.outline * s.layout.scale, lift = style.lift * s.layout.scale;
    if (outline > 0) {
        uint32_t color = s.packed(style.outlineColor);
        if (lift > 0)
            for (const TextGlyph& glyph : s.layout.glyphs) s.drawLetter(glyph, at - Vec2{0, lift}, outline, color);
        // All outlines come before the first letter, or an outline would cover the letter beside
        // it.
        for (const TextGlyph& glyph : s.layout.glyphs) s.drawLetter(glyph, at, outline, color);
    }
    for (const TextGlyph& glyph : s.layout.glyphs)
        s.drawLetter(glyph, at, 0, s.packed(glyph.isEmoji ? white.alpha(glyph.color.a) : glyph.color));
    if (s.drawnTexts && !s.layout.glyphs.empty()) s.keepText(text, at, style);
}

void Painter::State::keepText(std::string_view text, Vec2 at, const TextStyle& style) {
    // The last line's extra spacing isn't part of the visible box: a line height of 1.2 at size 10
    // takes off 2 units, times the scale.
    const Vec2 size = layout.size - Vec2{0, (style.lineHeight - 1) * style.size * layout.scale};
    const float left = style.align == Align::Left ? 0 : style.align == Align::Centre ? size.x / 2 : size.x;
    const Rect box{at.x - left, at.y - size.y / 2, size.x, size.y};
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vec2 corner : {Vec2{box.x, box.y}, {box.right(), box.y}, {box.x, box.top()}, {box.right(), box.top()}}) {
        const Vec4 place = vertex(corner, 0).position;
        // A corner with no positive w has no place on the screen, so the text isn't recorded.
        if (place.w <= 0) return;
        const Vec2 p = drawnTexts->onScreen(place);
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    // Starting far away makes the first glyph count as a line; after that a pen height differing
    // by more than 1 does.
    float smallest = 1e9f, baseline = 1e9f;
    int lines = 0;
    for (const TextGlyph& glyph : layout.glyphs) {
        smallest = std::min(smallest, glyph.size);
        lines += std::fabs(glyph.pen.y - baseline) > 1;
        baseline = glyph.pen.y;
    }
    const float unit = distance(drawnTexts->onScreen(vertex(at, 0).position),
                                drawnTexts->onScreen(vertex(at + Vec2{0, 1}, 0).position));
    const PixelBox& open = clips.back().box;
    const Vec2 from = drawnTexts->onScreen({float(open.x) / halfWidth - 1, float(open.y) / halfHeight - 1, 0, 1});
    const Vec2 to =
        drawnTexts->onScreen({float(open.x + open.w) / halfWidth - 1, float(open.y + open.h) / halfHeight - 1, 0, 1});
    drawnTexts->add({.text = std::string(text),
                     .box = {low.x, low.y, high.x - low.x, high.y - low.y},
                     .clip = {from.x, from.y, to.x - from.x, to.y - from.y},
                     .size = smallest * unit,
                     .broken = lines > 1 + std::ranges::count(text, '\n'),
                     .alpha = style.color.a * tint.a},
                    batch);
}

}  // namespace engine
