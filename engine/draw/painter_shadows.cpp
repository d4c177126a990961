/*
 * Draws glows and box shadows by stretching small blurred pieces kept in the atlas. disc() and
 * shadowCorner() return the stored spot while the atlas still has it, and otherwise compute the
 * pixels and add them again. The pixels hold the same value in all four channels, so the packed
 * vertex colour gives the shade. The page is bound before vertices are added.
 */
#include "engine/draw/painter_state.h"

// Glows and shadows: blurred pieces that are made once and kept in the atlas.
namespace engine {

const AtlasSpot& Painter::State::disc() {
    if (atlas.use(discSpot)) return discSpot;
    constexpr int size = 128;
    std::vector<uint8_t> pixels(size * size * 4);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // The fade ends 63 pixels from the middle, so the outermost pixels of the 128 are
            // empty and the quad shows no edge.
            float far = Vec2(float(x) + 0.5f - size / 2, float(y) + 0.5f - size / 2).length() / (size / 2 - 1);
            std::fill_n(&pixels[size_t(y * size + x) * 4], 4, uint8_t(255 * (1 - smoothstep(0, 1, far)) + 0.5f));
        }
    return discSpot = atlas.add(size, size, pixels.data());
}

/// The blurred corner of a box: from `blur` outside of it to corner + blur inside. v runs like u, inwards.
/// All in units of the blur; boxes too small for their middle to be dark have textures of their own.
const AtlasSpot& Painter::State::shadowCorner(float cornerShare, Vec2 halfSize) {
    // Sizes are rounded to eighths of the blur, so that similar boxes share a texture. Half sizes
    // stop at cornerShare + 1.5: for corner 1, half sizes of 5 and 100 both become 20.
    auto steps = [&](float v) { return int(std::min(v, cornerShare + 1.5f) * 8 + 0.5f); };
    int corners = int(cornerShare * 8 + 0.5f), halfX = steps(halfSize.x), halfY = steps(halfSize.y);
    // Each part of the key has 10 bits. shadow() limits the corner share to 32, so the largest
    // part is 33.5 * 8 = 268.
    AtlasSpot& spot = shadows[corners | halfX << 10 | halfY << 20];
    if (atlas.use(spot)) return spot;

    // The mask is built with 24 extra texels on each side, so that the blur finds real values
    // beyond the part that is kept. One blur is perUnit texels, as the 32 span the corner and a
    // blur either way.
    constexpr int size = 32, margin = 24, wide = size + 2 * margin;
    float corner = float(corners) / 8, perUnit = size / (corner + 2), sigma = perUnit / 2;
    Vec2 half{float(halfX) / 8, float(halfY) / 8};
    // At the upper limit the far side counts as infinitely distant.
    if (halfX == steps(1e9f)) half.x = 1e9f;
    if (halfY == steps(1e9f)) half.y = 1e9f;
    std::vector<float> mask(wide * wide), blurred(wide * wide);
    for (int y = 0; y < wide; ++y)
        for (int x = 0; x < wide; ++x) {
            Vec2 p{(float(x - margin) + 0.5f) / perUnit - 1, (float(y - margin) + 0.5f) / perUnit - 1};
            // Folds the point at the middle of the box, so the opposite edge of a small box
            // lightens the shadow too.
            p = {std::min(p.x, 2 * half.x - p.x), std::min(p.y, 2 * half.y - p.y)};
            Vec2 toCentre{std::max(0.0f, corner - p.x), std::max(0.0f, corner - p.y)};
            float inside = corner > 0 ? corner - toCentre.length() : std::min(p.x, p.y);
            mask[size_t(y * wide + x)] = clamp01(inside * perUnit + 0.5f);
        }
    // Never beyond the margin: with corner 0, sigma is 8 and 25 would be wanted, but 24 is used.
    // The weights are divided by their sum, so the blur keeps the overall darkness.
    int reach = std::min(int(sigma * 3) + 1, margin);
    std::vector<float> weight(size_t(reach) + 1);
    float sum = 0;
    for (int i = -reach; i <= reach; ++i) sum += std::exp(-float(i * i) / (2 * sigma * sigma));
    for (int i = 0; i <= reach; ++i) weight[size_t(i)] = std::exp(-float(i * i) / (2 * sigma * sigma)) / sum;
    // Blurring along rows and then along columns equals the full round blur at far fewer reads.
    // After two swaps the result is back in mask.
    for (int pass = 0; pass < 2; ++pass) {
        int step = pass ? wide : 1;
        for (int y = 0; y < wide; ++y)
            for (int x = 0; x < wide; ++x) {
                int along = pass ? y : x;
                float value = 0;
                for (int i = -reach; i <= reach; ++i)
                    value += weight[size_t(std::abs(i))] *
                             mask[size_t(y * wide + x + (std::clamp(along + i, 0, wide - 1) - along) * step)];
                blurred[size_t(y * wide + x)] = value;
            }
        mask.swap(blurred);
    }
    std::vector<uint8_t> pixels(size * size * 4);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            std::fill_n(&pixels[size_t(y * size + x) * 4], 4,
                        uint8_t(mask[size_t((y + margin) * wide + x + margin)] * 255 + 0.5f));
    return spot = atlas.add(size, size, pixels.data());
}

void Painter::shadow(Rect box, float corner, float blur, Color color) {
    if (!drawable(box) || !finite(corner, blur)) return;
    // At least one pixel, which also keeps the divisions by blur below from meeting zero.
    blur = std::max(blur, s.pixel.x);
    corner = std::min(corner, std::min(box.w, box.h) / 2);
    const AtlasSpot& spot = s.shadowCorner(std::min(corner / blur, 32.0f), Vec2{box.w, box.h} / (2 * blur));
    s.usePage(spot.page);

    float reach = corner + 2 * blur;
    // Half a texel inside, where neighbours don't shine in.
    auto along = [&](float inwards, uint16_t from, uint16_t to) {
        return uint16_t(mix(float(from) + Atlas::halfTexel, float(to) - Atlas::halfTexel, clamp01(inwards / reach)));
    };
    // The corner pieces take corner + blur, or half of a smaller box. With width 10, corner 2 and
    // blur 1, x runs -1, 3, 7, 11 and the texture is used fully; with width 4 the inner lines meet
    // at 2, three quarters into it.
    float stepX = std::min(corner + blur, box.w / 2), stepY = std::min(corner + blur, box.h / 2);
    float xs[4]{box.x - blur, box.x + stepX, box.right() - stepX, box.right() + blur};
    float ys[4]{box.y - blur, box.y + stepY, box.top() - stepY, box.top() + blur};
    uint16_t us[4], vs[4];
    // One texture serves all four corners, mirrored by running the coordinates up and down again.
    // The middle strips stretch a single line of it.
    us[0] = us[3] = along(0, spot.u0, spot.u1), us[1] = us[2] = along(stepX + blur, spot.u0, spot.u1);
    vs[0] = vs[3] = along(0, spot.v0, spot.v1), vs[1] = vs[2] = along(stepY + blur, spot.v0, spot.v1);
    uint32_t packed = s.packed(color);
    Batch::Room room = s.batch.add(16, 54);
    for (uint32_t y = 0; y < 4; ++y)
        for (uint32_t x = 0; x < 4; ++x) {
            room.vertices[y * 4 + x] = s.vertex({xs[x], ys[y]}, packed, us[x], vs[y]);
            if (x == 3 || y == 3) continue;
            uint32_t i = room.base + y * 4 + x;
            for (uint32_t k : {i, i + 1, i + 5, i, i + 5, i + 4}) *room.indices++ = k;
        }
}

void Painter::glow(Vec2 centre, Vec2 radii, Color color) {
    if (!finite(centre.x, centre.y, radii.x, radii.y)) return;
    const AtlasSpot& spot = s.disc();
    s.usePage(spot.page);
    uint32_t packed = s.packed(color);
    FlatVertex* v = s.batch.addQuad();
    v[0] = s.vertex({centre.x - radii.x, centre.y - radii.y}, packed, spot.u0, spot.v1);
    v[1] = s.vertex({centre.x + radii.x, centre.y - radii.y}, packed, spot.u1, spot.v1);
    v[2] = s.vertex({centre.x + radii.x, centre.y + radii.y}, packed, spot.u1, spot.v0);
    v[3] = s.vertex({centre.x - radii.x, centre.y + radii.y}, packed, spot.u0, spot.v0);
}

}  // namespace engine
