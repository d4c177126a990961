
/*
 * Moves the map with one finger and scales it with two.
 */
#include "platform/shell/map/map_gestures.h"

#include "engine/core/time.h"
#include "platform/account/request.h"

namespace Tovani::Game {

void MapDragMe::onDrag(const engine::Touch& t) {
    const engine::Vec2 before = std::exchange(fingers[t.finger], t.position);
    // With a second finger down, only the change in their distance counts and the map isn't moved.
    for (const auto& [finger, other] : fingers)
        if (finger != t.finger) return pinch(distance(t.position, other) - distance(before, other));
    map.setPosition(map.position() + engine::Vec3(t.position - before));
}

void MapDragMe::pinch(float delta) {
    // Spreading by 100 in a frame of 0.02 seconds adds 0.2 to the scale.
    map.setScale(std::clamp(map.scale().x + engine::Time::delta * delta / 10, 0.5f, 2.0f));
}

}  // namespace Tovani::Game
