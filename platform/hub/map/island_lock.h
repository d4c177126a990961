#pragma once
#include "platform/hub/map/map_island_data.h"

namespace Tovani::Game {

/// The same for an island of the catalogue, with the way to its lock.
namespace GameListManager {
void OnSetGameCount(const Lobby::MapIslandData& island);
/// Refuses a price above the player's gems. Nothing is charged or opened: the games can be played anyway.
void OnUnlock(const engine::Decimal& price);
}  // namespace GameListManager

}  // namespace Tovani::Game
