/*
 * Works out how much of each text later shapes leave visible. A text gets 27 sample spots, all
 * fully lit at first; cover() goes through the waiting triangles and dims the spots that a plain
 * one drawn after the text lies over. The places that add() notes count within one batch, so
 * `counted` marks the texts that earlier batches left behind.
 */
#include "engine/draw/drawn_texts.h"

#include "engine/draw/atlas.h"

namespace engine {

namespace {

constexpr int across = 9, down = 3;

Vec2 spot(const Rect& box, int index) {
    // Index 13 is column 4, row 1: the middle of the box.
    const float column = float(index % across) + 0.5f, row = float(index / across) + 0.5f;
    return {box.x + box.w * column / across, box.y + box.h * row / down};
}

bool inside(Vec2 p, const Vec2 (&t)[3]) {
    auto side = [&](int a, int b) { return (t[b].x - t[a].x) * (p.y - t[a].y) - (t[b].y - t[a].y) * (p.x - t[a].x); };
    const float one = side(0, 1), two = side(1, 2), three = side(2, 0);
    // The first edge counts as inside, the others don't, so a spot on the diagonal of a quad from
    // addQuad() is dimmed by one of its triangles, not by both.
    return (one >= 0 && two > 0 && three > 0) || (one <= 0 && two < 0 && three < 0);
}

}  // namespace

void DrawnTexts::add(DrawnText text, const Batch& batch) {
    text.light.assign(across * down, 1.0f);
    all.push_back(std::move(text));
    places.push_back(batch.size());
}

// Only plain shapes count: letters, shadows and most pictures leave more open than they cover.
void DrawnTexts::cover(const Batch& batch) {
    batch.eachTriangle([&](uint32_t place, const Batch::State& state, const FlatVertex* const(&corners)[3]) {
        const bool paints = state.mode == Batch::Mode::Blend || state.mode == Batch::Mode::Opaque;
        Vec2 at[3];
        Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        float alpha = 0;
        for (int i = 0; i < 3; ++i) {
            const FlatVertex& corner = *corners[i];
            if (!paints || corner.position.w <= 0 || corner.u != Atlas::white || corner.v != Atlas::white) return;
            at[i] = onScreen(corner.position);
            low = {std::min(low.x, at[i].x), std::min(low.y, at[i].y)};
            high = {std::max(high.x, at[i].x), std::max(high.y, at[i].y)};
            alpha += float(corner.color >> 24) / (3 * 255);
        }
        const Rect bounds{low.x, low.y, high.x - low.x, high.y - low.y};
        for (size_t i = 0; i < all.size(); ++i) {
            // Places never decrease, so the first text placed after this triangle ends the search.
            if (i >= counted && places[i] > place) break;
            if (!all[i].box.overlaps(bounds)) continue;
            for (int k = 0; k < across * down; ++k)
                if (inside(spot(all[i].box, k), at)) all[i].light[size_t(k)] *= 1 - alpha;
        }
    });
    counted = all.size();
}

}  // namespace engine
