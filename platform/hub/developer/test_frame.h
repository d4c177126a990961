#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// Makes a scene for developers known; without ORCHARD_DEBUG it leads to the hub. `build` fills its canvas, over which
/// lie the way home and a button for each of these scenes.
bool addTestScene(const char* name, void (*build)(engine::Object& canvas));

}  // namespace Tovani
