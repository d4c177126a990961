#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// What lets drops fly from the button to the farm's balance.
std::function<void()> dropsFrom(engine::Object& button);

}  // namespace Tovani
