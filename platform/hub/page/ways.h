#pragma once
#include "engine/scene/object.h"

namespace Tovani {

constexpr float hubWaysHeight = 204;

/// The row of buttons under the hub's card, from `top` down: rank, map, sea, rich list, gold coins.
void addHubWays(engine::Object& page, float top);

}  // namespace Tovani
