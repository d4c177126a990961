/*
 * Opens the list of an island's games as a sheet over the map. Show fills the sheet that
 * openOverMap prepares, and hands the list a function that calls Show again for the way back. Both
 * return null when no panel could be opened.
 */
#include "platform/hub/map/island_games.h"

#include "engine/ui/control.h"
#include "platform/farm/text_lines.h"
#include "platform/hub/map/game_rows.h"
#include "platform/hub/map/map_island_data.h"
#include "platform/kit/debug_mode.h"

namespace Tovani::Game {

using Lobby::LobbyData;

namespace {

/// On the veil above a sheet: a finger that reaches for the map closes the sheet.
struct ClosesForTheMap : engine::Control {
    explicit ClosesForTheMap(ListPanel& panel) : panel(panel) {}
    ListPanel& panel;
    void onPress(const engine::Touch&) override { panel.OnClose(); }
};

}  // namespace

ListPanel* IslandController::Show(std::string_view island) {
    ListPanel* panel = openOverMap(std::string(Lobby::GetMapTitle(island)), islandLook(island), "这座岛上还没有游戏");
    if (!panel) return nullptr;
    const auto datas = LobbyData::GetLobbyIslandData(island);
    leftLine(panel->strip(), {16, 56}, 540, engine::fill("共【{0}】个", datas.size()), look::bodySize, look::ink2);
    // The name is copied into a string, because the view may no longer be valid when the list is
    // opened again.
    listGames(*panel, datas, GameRow, [island = std::string(island)] { Show(island); });
    if (debugMode())
        look::button(panel->strip(), {600, 52}, 220, {.size = look::Size::Small, .text = "前5个"},
                     [panel, count = static_cast<int>(datas.size())] { panel->refresh(std::min(count, 5)); });
    return panel;
}

ListPanel* openOverMap(std::string title, const IslandLook& island, std::string empty) {
    ListPanel* panel = ListPanel::open({.title = std::move(title),
                                        .picture = island.landmark,
                                        .palette = island.palette,
                                        .rowHeight = 180,
                                        .empty = std::move(empty),
                                        .strip = 136});
    // It goes on the panel's parent, so it catches presses beside the sheet, and it acts on the
    // press itself, without waiting for the finger to lift.
    if (panel) panel->object().parent()->add<ClosesForTheMap>(*panel);
    return panel;
}

}  // namespace Tovani::Game
