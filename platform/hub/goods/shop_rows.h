#pragma once
#include "engine/scene/object.h"

/// The rows of the hub's list: advertising, seven of the shop, and then the end, again and again.
namespace Tovani {

constexpr float lowestShopRow = 160;
float heightOfShopRow(int index);
/// Onto an empty object as wide as the screen.
void buildShopRow(engine::Object& row, int index);

}  // namespace Tovani
