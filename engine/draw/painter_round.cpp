/*
 * Builds small rounded boxes, ellipses and straight lines as a grid of at most nine quads with
 * corner textures. GridLines works out positions and texture coordinates for one axis, and
 * softBox() crosses two of them into soft and triangles. After true the caller still has to call
 * paint(), and may move the vertices first; after false the buffers are untouched and an outline
 * is needed.
 */
#include "engine/draw/painter_state.h"

// Small round shapes: a few quads, stretched over the soft corners that each atlas page holds.
namespace engine {

namespace {

/// Where quads meet, with the texture of round corners and of square ones.
struct GridLine {
    float at, round, square;
};
struct GridLines {
    std::array<GridLine, 4> all;
    uint32_t count;  ///< three where two corners meet

    GridLines(float from, float to, float radius, float texels, float middle, float squareMiddle) {
        // `soft` is the size of one texel in drawing units. The outer lines lie that far outside
        // the box, where the edge fades: a box from 0 to 20 with radius 4 over 8 texels has lines
        // at -0.5, 4, 16 and 20.5.
        const float soft = radius / texels, largest = softCorners::square().radii.x;
        const float outer = middle + Atlas::along(texels + 1), squareOuter = squareMiddle + Atlas::along(largest + 1);
        // Square corners come from one large texture. Starting texels short of its edge makes the
        // step to the outer line texels + 1, just as for the round ones.
        const float squareInner = squareMiddle + Atlas::along(largest - texels);
        const GridLine first{from - soft, outer, squareOuter}, last{to + soft, outer, squareOuter};
        const GridLine second{from + radius, middle, squareInner}, third{to - radius, middle, squareInner};
        // In a circle the two inner lines coincide, so one is dropped rather than making quads
        // without width.
        const bool meet = third.at - second.at < soft / 8;
        all = {first, second, meet ? last : third, last};
        count = meet ? 3 : 4;
    }
};

}  // namespace

bool Painter::State::softBox(Rect box, Vec2 radii, const Paint& paint, std::array<bool, 4> round) {
    constexpr float mostArea = 30000;  // pixels; over larger ones a texture costs more than an outline's triangles
    // A radial paint can't be had by blending colours between so few vertices; a linear one can.
    if (drawnTexts || paint.kind == Paint::Kind::Radial || box.w * box.h > mostArea * pixel.x * pixel.y) return false;
    const auto [corner, turned] = softCorners::find({radii.x / pixel.x, radii.y / pixel.y});
    if (corner.radii.x == 0) return false;

    const SoftCorner& square = softCorners::square();
    // A turned corner serves with its axes swapped: radii and coordinates are exchanged here, and
    // u and v once more for each vertex.
    const GridLines across(box.x, box.right(), radii.x, turned ? corner.radii.y : corner.radii.x,
                           turned ? corner.v : corner.u, turned ? square.v : square.u);
    const GridLines up(box.y, box.top(), radii.y, turned ? corner.radii.x : corner.radii.y,
                       turned ? corner.u : corner.v, turned ? square.u : square.v);
    soft.clear();
    triangles.clear();
    textured = true;
    const auto add = [&](uint32_t x, uint32_t y, bool isRound) {
        const GridLine &column = across.all[x], &row = up.all[y];
        const float u = isRound ? column.round : column.square, v = isRound ? row.round : row.square;
        soft.push_back({{column.at, row.at}, 1, turned ? v : u, turned ? u : v});
    };
    const auto addQuad = [&](uint32_t first, uint32_t nextRow) {
        triangle(first, first + 1, nextRow + 1);
        triangle(first, nextRow + 1, nextRow);
    };
    // With four round corners the quads can share vertices: 16 for a box, 9 for a circle.
    if (round == std::array{true, true, true, true}) {
        for (uint32_t y = 0; y < up.count; ++y)
            for (uint32_t x = 0; x < across.count; ++x) {
                add(x, y, true);
                if (x + 1 < across.count && y + 1 < up.count) addQuad(y * across.count + x, (y + 1) * across.count + x);
            }
        return true;
    }
    for (uint32_t y = 0; y + 1 < up.count; ++y)
        for (uint32_t x = 0; x + 1 < across.count; ++x) {
            const bool right = x + 2 == across.count, top = y + 2 == up.count;
            // The index into `round` goes bottom left, bottom right, top left, top right. Where a
            // square corner meets a rounded part, the same point needs two texture coordinates, so
            // here each quad has four vertices of its own.
            const bool isSquare = (x == 0 || right) && (y == 0 || top) && !round[size_t(2 * top + right)];
            const auto first = uint32_t(soft.size());
            for (uint32_t i = 0; i < 4; ++i) add(x + i % 2, y + i / 2, !isSquare);
            addQuad(first, first + 2);
        }
    return true;
}

}  // namespace engine
