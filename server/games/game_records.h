#pragma once

#include <optional>

#include "server/core/call.h"

namespace server {

// The registration or game over of a game of the catalogue, by its whole path in lower case.
std::optional<Endpoint> findGameEndpoint(std::string_view path);

// What an account has reached in a game, and what the game still holds for it.
Json readGame(Store& store, const std::string& ucode, const Tovani::Game::GameSpec& game);
void writeGame(Store& store, const std::string& ucode, const Tovani::Game::GameSpec& game, const Json& record);
std::vector<Store::Row> allPlayers(Store& store, const Tovani::Game::GameSpec& game);

// Bests and counts only ever improve: a higher level, a shorter time.
bool onlyImproves(const Tovani::Game::GameSpec& game, std::string_view field);
// The better of the two for such a field; otherwise the newer.
Json improved(const Tovani::Game::GameSpec& game, std::string_view field, const Json& older, const Json& newer);

}  // namespace server
