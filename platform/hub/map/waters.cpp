/*
 * Paints what lies under the islands, from back to front: waves, the dotted route, the shallows
 * and the things afloat. All but the waves pass through onScreen, as the islands do, and so keep
 * their places on tall screens.
 */
#include "platform/hub/map/waters.h"

#include "platform/hub/map/island_picture.h"
#include "platform/hub/map/island_places.h"
#include "platform/look/scenery.h"

namespace Tovani::Game {

using engine::Vec2;

void drawWaters(engine::Painter& p, engine::Rect) {
    for (int i = 0; i < 150; ++i) {
        const Vec2 at = look::scatter(i, {-1500, -2200, 3000, 4400}) + Vec2{14 * look::sway(0.8f, i), 0};
        for (float x : {-19.0f, 19.0f}) p.arc(at + Vec2{x, 0}, 22, 8, 210, 330, look::white.alpha(0.3f));
    }
    // Starts at 1, because each stretch comes from the place before; the last is not joined to the
    // first.
    for (std::size_t i = 1; i < std::size(islandPlaces); ++i) {
        const Vec2 from = onScreen(islandPlaces[i - 1].at), way = onScreen(islandPlaces[i].at) - from;
        // Gives 13 dots, from 0 to 0.96 of the way. The sideways bend is 0 at the ends and a tenth
        // of the distance halfway.
        for (float share = 0; share < 1; share += 0.08f)
            p.circle(from + way * share + Vec2{-way.y, way.x} * (0.4f * share * (1 - share)), 8,
                     look::white.alpha(0.75f));
    }
    int index = 0;
    for (const IslandPlace& place : islandPlaces) {
        p.push(onScreen(place.at));
        drawShallows(p, index++);
        p.pop();
    }
    const struct {
        const char* picture;
        Vec2 at;
    } afloat[] = {{"sailboat", {600, 200}},
                  {"spouting-whale", {-600, 240}},
                  {"ring-buoy", {-640, -390}},
                  {"dolphin", {-420, 940}}};
    for (const auto& thing : afloat) {
        // Counts on from the islands, so that each thing has a sway number of its own.
        ++index;
        const Vec2 at = onScreen(thing.at);
        p.ellipse(at - Vec2{0, 50}, {76, 18}, look::white.alpha(0.35f));
        p.picture(thing.picture, at + Vec2{0, 6 * look::sway(1.6f, index)}, 120, look::white,
                  4 * look::sway(1.1f, index));
    }
}

}  // namespace Tovani::Game
