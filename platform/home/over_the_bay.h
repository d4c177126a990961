#pragma once
#include "engine/draw/painter.h"

/// How things over the bay are seen from the horizon's middle. Places are in metres from the eye.
namespace Tovani {

constexpr float waterLevel = -6;

inline engine::Vec2 seenAt(engine::Vec3 place) { return place.xy() * (1100 / place.z); }

/// Far things shrink less than they should, or they would be specks.
inline float seenSize(engine::Vec3 place) { return 1 / std::sqrt(place.z); }

void drawSplash(engine::Painter& p, engine::Vec2 at, float reach, float age);

}  // namespace Tovani
