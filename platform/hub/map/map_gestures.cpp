
#include "platform/hub/map/map_gestures.h"

#include "engine/core/random.h"
#include "engine/core/time.h"

namespace Tovani::Game {

void MapDragMe::onDrag(const engine::Touch& t) {
    const engine::Vec2 before = std::exchange(fingers[t.finger], t.position);
    for (const auto& [finger, other] : fingers)
        if (finger != t.finger) return pinch(distance(t.position, other) - distance(before, other));
    map.setPosition(map.position() + engine::Vec3(t.position - before));
}

engine::Color MapDragMe::RandomColor() {
    return engine::rgb(static_cast<std::uint32_t>(engine::dice().range(0, 0x1000000)));
}

void MapDragMe::pinch(float delta) {
    map.setScale(std::clamp(map.scale().x + engine::Time::delta * delta / 10, 0.5f, 2.0f));
}

}  // namespace Tovani::Game
