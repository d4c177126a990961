#pragma once
#include <string>
#include <vector>

#include "engine/data/decimal.h"
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game::Lobby {

/// A game as the map and the lobby list it, with what the player has reached in it.
struct LobbyData {
    const GameSpec* game = nullptr;
    std::string name, description;
    engine::Decimal score, bestScore;
    std::int64_t playTime = 0;  ///< of the last play, in milliseconds since 1970; 0: never
    int play = 0;
    int star = 0;                         ///< 1 for having played, up to 5 for the target of its fruit
    std::function<void()> openList = {};  ///< the one that it stands in

    static std::vector<LobbyData> GetLobbyData();
    /// The games of the island with this key. Any other text finds games by their own or their island's name.
    static std::vector<LobbyData> GetLobbyIslandData(std::string_view island);
    static int gamesOn(std::string_view island);

    void OnClickPlay() const;
};

}  // namespace Tovani::Game::Lobby
