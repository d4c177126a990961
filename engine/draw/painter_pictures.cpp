/*
 * Draws pictures from the atlas as single quads, and live textures as soft-edged outlines.
 * spotFor() picks a size level by the pixels needed, loads it if the atlas doesn't hold it, and
 * binds its page; the quad has to be added before something else binds another page. In atlas
 * coordinates v runs downwards, so the bottom vertices take v1 and the top ones v0.
 */
#include "engine/draw/painter_state.h"
#include "engine/draw/picture_store.h"

namespace engine {

// Plain shapes can stay on whichever atlas page is bound, which spares a change of texture. Only
// when none is bound does the disc's page get chosen.
void Painter::State::useWhite() {
    for (int i = 0; i < atlas.pageCount(); ++i)
        if (batch.state.texture == atlas.texture(i)) return;
    disc();  // makes sure that there is a page
    usePage(discSpot.page);
}

// Takes the smallest level that is large enough, as far as there are levels: 100 pixels pass 256
// and 128 but not 64 * 1.1 = 70.4, so 128 is used. Null means that nothing can be drawn.
static const AtlasSpot* spotFor(Painter::State& s, const Picture& picture, float pixels) {
    if (!picture) return nullptr;
    PictureStore& store = PictureStore::shared();
    PictureStore::Entry& entry = store.entry(picture.id);
    // A level may be stretched a little before the next larger one is taken.
    int level = 0;
    while (level + 1 < PictureStore::levelCount && float(512 >> (level + 1)) * 1.1f >= pixels) ++level;
    const AtlasSpot* spot = &entry.levels[size_t(level)];
    if (!s.atlas.use(*spot)) {
        spot = &store.load(entry, level, s.atlas);
        if (spot->page < 0) return nullptr;
    }
    s.usePage(spot->page);
    return spot;
}

void Painter::picture(const Picture& picture, Vec2 centre, float height, Color tint, float degrees) {
    if (!finite(centre.x, centre.y, height, degrees)) return;
    float aspect = picture.aspect();
    // The level goes by the longer side: height 50 at aspect 2 and 0.5 units per pixel needs 200
    // pixels.
    const AtlasSpot* spot = spotFor(s, picture, height * std::max(1.0f, aspect) / s.pixel.y);
    if (!spot) return;
    Vec2 across{height * aspect / 2, 0}, up{0, height / 2};
    if (degrees != 0) {
        float c = std::cos(toRadians(degrees)), n = std::sin(toRadians(degrees));
        across = {across.x * c, across.x * n}, up = {-up.y * n, up.y * c};
    }
    uint32_t color = s.packed(tint);
    // Centre and half axes are taken to clip space once; the four corners are then mere sums.
    Vec4 middle = s.x * centre.x + s.y * centre.y + s.origin;
    Vec4 a = s.x * across.x + s.y * across.y, b = s.x * up.x + s.y * up.y;
    FlatVertex* v = s.batch.addQuad();
    v[0] = {middle + (a + b) * -1, spot->u0, spot->v1, color};
    v[1] = {middle + a + b * -1, spot->u1, spot->v1, color};
    v[2] = {middle + a + b, spot->u1, spot->v0, color};
    v[3] = {middle + b + a * -1, spot->u0, spot->v0, color};
}

void Painter::picture(const Picture& picture, Rect box, Color tint) {
    // The tighter side decides: a box of 100 by 100 and aspect 2 give height 50, width 100.
    this->picture(picture, box.centre(), std::min(box.h, box.w / picture.aspect()), tint);
}

void Painter::pictureRegion(const Picture& picture, Rect uv, Rect box, Color tint) {
    if (uv.w == 0 || uv.h == 0 || !finite(box.x, box.y, box.w, box.h, uv.x, uv.y, uv.w, uv.h)) return;
    // The level must suit the whole picture, not just the part: a quarter of its width over 100
    // pixels asks for 400. A negative uv size mirrors, hence fabs; zero was turned away above, as
    // it is divided by.
    float pixels = std::max(box.w / std::fabs(uv.w) / s.pixel.x, box.h / std::fabs(uv.h) / s.pixel.y);
    const AtlasSpot* spot = spotFor(s, picture, pixels);
    if (!spot) return;
    // The clamp keeps the quad from reading neighbours in the atlas when uv leaves 0 to 1.
    auto across = [&](float u) { return uint16_t(mix(float(spot->u0), float(spot->u1), clamp01(u))); };
    auto down = [&](float v) { return uint16_t(mix(float(spot->v1), float(spot->v0), clamp01(v))); };
    uint16_t u0 = across(uv.x), u1 = across(uv.right()), v0 = down(uv.y), v1 = down(uv.top());
    uint32_t color = s.packed(tint);
    FlatVertex* v = s.batch.addQuad();
    v[0] = s.vertex({box.x, box.y}, color, u0, v0);
    v[1] = s.vertex({box.right(), box.y}, color, u1, v0);
    v[2] = s.vertex({box.right(), box.top()}, color, u1, v1);
    v[3] = s.vertex({box.x, box.top()}, color, u0, v1);
}

void Painter::texture(uint32_t textureId, Rect box, Corners corners, Color tint) {
    if (!textureId || !drawable(box)) return;
    s.boxOutline(box, corners);
    s.loop(nullptr, tint);
    s.paintTexture(textureId, box, tint);
}

}  // namespace engine
