/*
 * Paints, once, a strip of texels with a white block, a square corner and quarter ellipses in
 * steps of size and shape, and finds the one that suits given radii. Strip packs them into columns
 * from large to small; find() computes the index of size and shape from the same constants, so
 * both must change together.
 */
#include "engine/draw/soft_corners.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/draw/atlas.h"

namespace engine::softCorners {

namespace {

constexpr int sizes = 26, shapes = 5, whiteSide = 4;
// Four sizes halve the radius, so the 26 go from 80 down to about 1 texel.
constexpr float largest = 80, sizesInAnOctave = 4;
constexpr float longer = 1.5f;  ///< each shape than the one before
constexpr float finer = 1.15f;  ///< least texels to a screen pixel: with fewer, edges look blurred

/// How far outside the edge a point lies, nearly; negative inside.
float beyond(Vec2 p, Vec2 radii) {
    // Exact for a circle: with radius 10, a point 12 away gives 1.2 * 0.2 / 0.12 = 2. The very
    // middle would divide by zero, but add() asks half a texel off the axes at the nearest.
    const Vec2 share{p.x / radii.x, p.y / radii.y}, slope{share.x / radii.x, share.y / radii.y};
    const float far = share.length();
    return far * (far - 1) / slope.length();
}

class Strip {
public:
    std::array<std::array<SoftCorner, shapes>, sizes> ellipses;  // the largest first
    SoftCorner square;
    std::vector<uint8_t> pixels = std::vector<uint8_t>(size_t(width) * height * 4);

    Strip() {
        for (int y = 0; y < whiteSide; ++y) std::fill_n(at(0, y), whiteSide * 4, uint8_t(255));
        // Takes 1 + 80 + 3 = 84 rows, the full height of the strip.
        square = add({largest, largest}, [](Vec2 p) { return std::max(p.x, p.y) - largest; });
        for (int size = 0; size < sizes; ++size)
            for (int shape = 0; shape < shapes; ++shape) {
                const float radius = largest * std::exp2(-float(size) / sizesInAnOctave);
                // Always at least as wide as high; find() reports `turned` for the upright ones.
                const Vec2 radii{radius, radius / std::pow(longer, float(shape))};
                ellipses[size_t(size)][size_t(shape)] = add(radii, [radii](Vec2 p) { return beyond(p, radii); });
            }
    }

private:
    struct Column {
        int left, width, top;
    };
    std::vector<Column> columns{{0, whiteSide, whiteSide}};
    int used = whiteSide;

    uint8_t* at(int x, int y) { return &pixels[(size_t(y) * width + size_t(x)) * 4]; }

    template <class Beyond>
    SoftCorner add(Vec2 radii, Beyond beyondEdge) {
        constexpr int before = 1, after = 3;  // what is drawn at the borders looks one texel further
        const int wide = before + int(radii.x) + after, high = before + int(radii.y) + after;
        // The first column that is wide enough and has rows left; failing that, a new one to the
        // right. Together the columns must fit into `width`, which has to be refitted when the
        // constants change.
        auto column =
            std::ranges::find_if(columns, [&](const Column& c) { return c.width >= wide && c.top + high <= height; });
        if (column == columns.end()) {
            column = columns.insert(column, {used, wide, 0});
            used += wide;
        }
        const int left = column->left, top = std::exchange(column->top, column->top + high);
        for (int y = 0; y < high; ++y)
            for (int x = 0; x < wide; ++x) {
                // Taken at the texel's centre. The texel before the middle mirrors the first one
                // after it, so filtering there meets the same value.
                const Vec2 fromMiddle{std::fabs(float(x - before) + 0.5f), std::fabs(float(y - before) + 0.5f)};
                // On the edge itself coverage is half, 128. Equal values in the four channels are
                // premultiplied white.
                std::fill_n(at(left + x, top + y), 4, uint8_t(clamp01(0.5f - beyondEdge(fromMiddle)) * 255 + 0.5f));
            }
        return {radii, Atlas::along(float(left + before)), Atlas::along(float(top + before))};
    }
};

const Strip& strip() {
    static const Strip made;
    return made;
}

}  // namespace

const std::vector<uint8_t>& pixels() { return strip().pixels; }
const SoftCorner& square() { return strip().square; }

Found find(Vec2 radii) {
    const float most = std::max(radii.x, radii.y), least = std::min(radii.x, radii.y);
    if (least < 0.7f) return {};
    // The nearest shape by ratio: 30 x 20 is 1.5 times longer, which gives shape 1.
    const int shape = int(std::log(most / least) / std::log(longer) + 0.5f);
    if (shape >= shapes) return {};
    // For 30 x 20 the long side asks for 34.5 texels and the short one for 30. The larger counts,
    // and rounding the index down gives size 4, with a radius of 40.
    const float wanted = std::max(most * finer, least * std::pow(longer, float(shape)));
    const float size = std::floor(std::log2(largest / wanted) * sizesInAnOctave);
    if (size < 0) return {};
    // Anything smaller than the last size uses that one.
    return {strip().ellipses[size_t(std::min(size, sizes - 1.0f))][size_t(shape)], radii.y > radii.x};
}

}  // namespace engine::softCorners
