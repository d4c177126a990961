
/*
 * Moves and scales the map by the touches on the screen behind it. The fingers map holds the last
 * position of each finger that is down; drags measure against it, and once it is empty the map may
 * glide home.
 */
#include "platform/hub/map/map_gestures.h"

#include "engine/core/random.h"
#include "engine/core/time.h"

namespace Tovani::Game {

void MapDragMe::onDrag(const engine::Touch& t) {
    map.stopTweens();
    const engine::Vec2 before = std::exchange(fingers[t.finger], t.position);
    // With a second finger down only the change in their distance counts: from 200 to 230 apart
    // gives a pinch of 30.
    for (const auto& [finger, other] : fingers)
        if (finger != t.finger) return pinch(distance(t.position, other) - distance(before, other));
    map.setPosition(map.position() + engine::Vec3(t.position - before));
}

void MapDragMe::lift(int finger) {
    fingers.erase(finger);
    if (fingers.empty() && !showsAnIsland()) map.moveTo(home, 0.5f, engine::ease::outCubic);
}

bool MapDragMe::showsAnIsland() const {
    // The screen is taken 60 smaller on each side, so an island whose middle is just at the edge
    // counts as out of sight.
    const engine::Rect screen = object().rect().grown(-60);
    return std::ranges::any_of(map.children(), [&](const engine::Object* island) {
        return screen.contains(map.position().xy() + island->position().xy() * map.scale().x);
    });
}

engine::Color MapDragMe::RandomColor() {
    return engine::rgb(static_cast<std::uint32_t>(engine::dice().range(0, 0x1000000)));
}

void MapDragMe::pinch(float delta) {
    map.setScale(std::clamp(map.scale().x + engine::Time::delta * delta / 10, 0.5f, 2.0f));
}

}  // namespace Tovani::Game
