#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game {

struct IslandLook {
    std::string_view key;
    Palette palette;
    const char *landmark, *left, *right;
};

const IslandLook& islandLook(std::string_view key);  ///< a plain one for an unknown key

/// Around the painter's origin, about 400 wide; its landmark reaches 230 up.
void drawIsland(engine::Painter& p, const IslandLook& island);
/// The shallows and the surf that lie under it on the map.
void drawShallows(engine::Painter& p, int index);

}  // namespace Tovani::Game
