#pragma once
#include "engine/core/math.h"
#include "engine/scene/ease.h"

/// Motions of what is only drawn, by how long ago they began.
namespace look {

/// 0 to 1 and back within `seconds`: a hop, a swell.
inline float hump(float age, float seconds) { return std::sin(engine::pi * engine::clamp01(age / seconds)); }

/// The size of what appears, as by pop(): 0.6 until its age is 0, then a little too large, then 1.
inline float popSize(float age) { return engine::mix(0.6f, 1.0f, engine::ease::outBack(engine::clamp01(age / 0.26f))); }

}  // namespace look
