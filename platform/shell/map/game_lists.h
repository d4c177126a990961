#pragma once
#include "platform/account/list_panel.h"
#include "platform/shell/map/lobby_data.h"
#include "platform/shell/map/map_island_data.h"

/// The lists that start games.
namespace Tovani::Game {

namespace LobbyControl {
void Show();
}

/// The games of an island, by its key.
namespace IslandController {
ListPanel* Show(std::string_view island);
}

/// The same for an island of the catalogue, with the way to its lock.
namespace GameListManager {
void OnSetGameCount(const Lobby::MapIslandData& island);
/// Refuses a price above the player's gems. Nothing is charged or opened: the games can be played anyway.
void OnUnlock(const engine::Decimal& price);
}  // namespace GameListManager

/// All islands, and a field that searches their games.
namespace MapIslandController {
void Show();
void OnClickItem(const Lobby::MapIslandData& island);
}  // namespace MapIslandController

}  // namespace Tovani::Game
