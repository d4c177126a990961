#pragma once
#include "platform/look/tile_button.h"

namespace Tovani {

/// A coloured card to be tapped, with a title and a line at its left.
look::TileButton& addBanner(engine::Object& box, Game::Palette palette, std::string title, std::string line);

}  // namespace Tovani
