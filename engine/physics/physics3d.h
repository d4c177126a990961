#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/physics/body3d.h"

namespace engine {

/// The deep world: its settings, and questions to it. Questions see every place written so far, and triggers too.
struct Physics3D {
    static inline Vec3 gravity{0, -9.81f, 0};  ///< belongs to the process, and returns to this like the time scale

    static constexpr uint32_t everything = ~0u;
    static constexpr float far = 10000;
    static Hit3D ray(Vec3 from, Vec3 direction, float length = far, uint32_t layers = everything);
    static std::vector<Hit3D> rayAll(Vec3 from, Vec3 direction, float length = far, uint32_t layers = everything);
};

}  // namespace engine
