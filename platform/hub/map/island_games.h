#pragma once
#include "platform/front/list_panel.h"
#include "platform/hub/map/island_picture.h"

namespace Tovani::Game {

/// The games of an island, by its key.
namespace IslandController {
ListPanel* Show(std::string_view island);
}

/// A list in an island's colours, which closes when a finger reaches for the map.
ListPanel* openOverMap(std::string title, const IslandLook& island, std::string empty);

}  // namespace Tovani::Game
