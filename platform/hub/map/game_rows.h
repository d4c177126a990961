#pragma once
#include "platform/front/list_panel.h"
#include "platform/hub/map/lobby_data.h"

/// The rows of the map's and the lobby's lists.
namespace Tovani::Game {

void onRowTapped(engine::Object& row, std::function<void()> action);
/// The game's fruit, and the ways into it.
void addGame(engine::Object& row, const Lobby::LobbyData& data);
void GameRow(engine::Object& row, const Lobby::LobbyData& data, int index);
/// `openList` opens it again for who comes back from one of the games.
void listGames(ListPanel& panel, std::vector<Lobby::LobbyData> datas,
               void (*bind)(engine::Object&, const Lobby::LobbyData&, int), const std::function<void()>& openList);

}  // namespace Tovani::Game
