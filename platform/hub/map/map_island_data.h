#pragma once
#include <vector>

#include "engine/data/record.h"

namespace Tovani::Game::Lobby {

/// An island of the map. All of them are kept in the settings, and saved with every change.
struct MapIslandData {
    int index = 0;
    engine::Text dappid;
    int sequence = 0;
    engine::Text name;
    engine::Text englishName;  ///< its key
    engine::Text sence;        ///< where it leads in place of a list of games
    int gameNumber = 0;
    bool locked = false;
    engine::Decimal price;  ///< in lucky gems
    RECORD(index, dappid, sequence, name, englishName, sence, gameNumber, locked, price)

    static std::vector<MapIslandData> GetIslands();
    static void UnLocked(int index);
    static void UnLockedAll();
};

/// The name of the island with this key; empty for an unknown one.
std::string_view GetMapTitle(std::string_view name);

}  // namespace Tovani::Game::Lobby
