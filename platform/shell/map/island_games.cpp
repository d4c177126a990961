/*
 * Opens a list sheet over the map with the games of one island. Show has openOverMap make the
 * panel in the island's picture and colours, then writes the number of games on its strip and
 * fills it with one GameRow per game. ClosesForTheMap sits on the panel's parent and closes the
 * panel when that is pressed.
 */
#include "platform/shell/map/island_games.h"

#include "platform/shell/map/game_rows.h"
#include "platform/shell/map/map_island_data.h"

namespace Tovani::Game {

using Lobby::LobbyData;

namespace {

/// On the veil above a sheet: a finger that reaches for the map closes the sheet.
struct ClosesForTheMap : engine::Behaviour {
    explicit ClosesForTheMap(ListPanel& panel) : panel(panel) {}
    ListPanel& panel;
    void onPress(const engine::Touch&) override { panel.OnClose(); }
};

}  // namespace

ListPanel* IslandController::Show(std::string_view island) {
    ListPanel* panel = openOverMap(std::string(Lobby::GetMapTitle(island)), islandLook(island), "这座岛上还没有游戏");
    // Without a panel there is nothing to fill, so callers have to expect null as well.
    if (!panel) return nullptr;
    const auto datas = LobbyData::GetLobbyIslandData(island);
    rowLine(panel->strip(), {16, 56}, engine::fill("共【{0}】个", datas.size()), look::bodySize, look::ink2);
    listGames(*panel, datas, GameRow);
    return panel;
}

ListPanel* openOverMap(std::string title, const IslandLook& island, std::string empty) {
    ListPanel* panel = ListPanel::open({.title = std::move(title),
                                        .picture = island.landmark,
                                        .palette = island.palette,
                                        .rowHeight = 180,
                                        .empty = std::move(empty),
                                        .strip = 136});
    // Added to the parent, not to the panel itself, so that presses beside the sheet are the ones
    // that close it.
    if (panel) panel->object().parent()->add<ClosesForTheMap>(*panel);
    return panel;
}

}  // namespace Tovani::Game
