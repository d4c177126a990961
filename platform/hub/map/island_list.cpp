/*
 * Fills one panel with two kinds of rows: all islands, or the games that match the text in the
 * search field. A single change handler builds both; Show runs it once by hand, and it decides
 * anew from the field's text whenever it runs. A tapped island closes the list and goes on to
 * OnClickItem, which chooses between a toast, the shop, a scene of the island's own and its list
 * of games.
 */
#include "platform/hub/map/island_list.h"

#include "engine/data/trimmed.h"
#include "platform/account/notices.h"
#include "platform/farm/text_lines.h"
#include "platform/front/scene_loading.h"
#include "platform/hub/map/game_rows.h"
#include "platform/hub/map/island_games.h"
#include "platform/hub/map/island_lock.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/text_field.h"
#include "platform/shop/button_shop.h"

namespace Tovani::Game {

using engine::Object;
using Lobby::LobbyData, Lobby::MapIslandData;

namespace {

void MapIslandItem(Object& row, const MapIslandData& island, ListPanel& list) {
    const std::string key = island.englishName;
    look::place(row, 116, 108, {200, 140}, "Picture").add<look::Drawing>([key](engine::Painter& p, engine::Rect) {
        // An island is drawn about 400 wide, so a scale of 0.44 brings it to some 176, within the
        // box of 200.
        p.push({}, 0, {0.44f, 0.44f});
        drawIsland(p, islandLook(key));
        p.pop();
    });
    leftLine(row, {248, 62}, 400, island.name, look::rowTitleSize, look::ink);
    // The shop's key is no name.
    leftLine(row, {248, 124}, 400, key == "shop" ? "商城" : key, look::noteSize, look::ink2);
    // Games are counted from the catalogue and not taken from the stored gameNumber. No game is
    // assigned to the shop, so its row gets no label.
    if (const int games = LobbyData::gamesOn(key))
        look::label(row, {884, 90}, engine::concat(games, "个游戏"),
                    look::round(look::bodySize, look::ink2, look::Align::Right));
    look::sprite(row, {928, 90}, "ui/right", 48, look::ink2);
    onRowTapped(row, [island, &list] {
        list.OnClose();
        MapIslandController::OnClickItem(island);
    });
}

}  // namespace

void MapIslandController::OnClickItem(const MapIslandData& island) {
    const std::string key = island.englishName;
    if (key == "blossom" || key == "shopping") return toast("该岛正在建设中...");
    if (key == "shop") return ButtonShop::OnButtonClick();
    // The list of games opens only when LoadScene returns false.
    if (!Sences::LoadScene(std::string(island.sence))) GameListManager::OnSetGameCount(island);
}

void MapIslandController::Show() {
    ListPanel* panel = openOverMap("全部岛屿", islandLook({}), "没有找到这个游戏");
    if (!panel) return;
    engine::TextInput& input =
        look::textField(look::place(panel->strip(), 492, 60, {984, 120}), 600, "ui/search", "搜索游戏");
    engine::Label& txtInfo =
        look::label(panel->strip(), {968, 60}, "", look::round(look::bodySize, look::ink2, look::Align::Right));
    input.onChanged = [panel, &input, &txtInfo] {
        // The text is trimmed first, so a field with nothing but blanks shows the islands again.
        if (const std::string wanted(engine::trimmed(input.text())); !wanted.empty()) {
            const auto found = LobbyData::GetLobbyIslandData(wanted);
            txtInfo.text = engine::fill("共【{0}】个", found.size());
            return listGames(*panel, found, GameRow, MapIslandController::Show);
        }
        const auto islands = MapIslandData::GetIslands();
        txtInfo.text = engine::fill("共【{0}】个岛屿", islands.size());
        // The rows keep their own copy of the islands, because this local is gone once the handler
        // returns.
        panel->rows(static_cast<int>(islands.size()), [islands, panel](Object& row, int index) {
            MapIslandItem(row, islands[static_cast<std::size_t>(index)], *panel);
        });
    };
    input.onChanged();
    if (debugMode())
        look::iconButton(panel->object(), {510, 92}, "ui/information", [&txtInfo] { txtInfo.text = "Click On Ads"; });
}

}  // namespace Tovani::Game
