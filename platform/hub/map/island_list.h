#pragma once
#include "platform/hub/map/map_island_data.h"

namespace Tovani::Game {

/// All islands, and a field that searches their games.
namespace MapIslandController {
void Show();
void OnClickItem(const Lobby::MapIslandData& island);
}  // namespace MapIslandController

}  // namespace Tovani::Game
