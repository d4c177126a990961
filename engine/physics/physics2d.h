#pragma once
#include <limits>
#include <vector>

#include "engine/core/math.h"
#include "engine/physics/body.h"

namespace engine {

/// The flat world: its settings, and questions to it. Questions see every place written so far, and triggers too.
struct Physics2D {
    // These belong to the process, and return to their defaults like the time scale.
    static inline Vec2 gravity{0, -9.81f};
    /// World units in a metre. Things of 0.1 to 10 metres behave best, and nothing moves faster than 100 metres a
    /// second: a scene that plays on a canvas in screen units sets 100 before it makes its objects.
    static inline float metre = 1;

    static constexpr uint32_t everything = ~0u;
    static constexpr float far = 10000;
    /// A ray that begins inside a collider hits it at once, at distance 0.
    static Hit ray(Vec2 from, Vec2 direction, float length = far, uint32_t layers = everything);
    static std::vector<Hit> rayAll(Vec2 from, Vec2 direction, float length = far, uint32_t layers = everything);
    static std::vector<Object*> at(Vec2 point, uint32_t layers = everything);
};

}  // namespace engine
