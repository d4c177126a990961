/*
 * Shows the lobby, a panel with one row for each game that GetLobbyData returns. LobbyItem writes
 * the name and up to three lines beneath it, leaving out those without content, and adds the
 * shop's button.
 */
#include "platform/hub/map/lobby.h"

#include "platform/account/time_helper.h"
#include "platform/farm/text_lines.h"
#include "platform/home/ui_controller.h"
#include "platform/hub/map/game_rows.h"
#include "platform/shop/button_shop.h"

namespace Tovani::Game {

using engine::Object;
using Lobby::LobbyData;

namespace {

void LobbyItem(Object& row, const LobbyData& data, int index) {
    addGame(row, data);
    // The index counts from 0, so the first three rows have no number and the next one shows 4.
    if (index > 2) look::label(row, {40, 36}, engine::concat(index + 1), look::round(look::noteSize, look::ink2));
    std::vector<std::pair<std::string, engine::Color>> lines;
    if (data.description != data.name) lines.emplace_back(data.description, look::ink2);
    if (data.bestScore > 0) {
        // Some records forget the last run's score.
        const std::string last = data.score > 0 ? "  上局 " + data.score.toText() : "";
        lines.emplace_back(engine::fill("SCORE:{0}{1}", data.bestScore.toText(), last), look::berry);
    }
    if (data.playTime > 0) lines.emplace_back(TimeHelper::FormatTimeStamp(data.playTime), look::ink2);
    // Keeps the block of text centred however many lines there are. In a row of 236 with three
    // lines, the name stands at 41 and the lines at 97, 145 and 193.
    float y = row.size().y / 2 - 25 * static_cast<float>(lines.size());
    leftLine(row, {196, y - 2}, 500, data.name, look::rowTitleSize, look::ink);
    y += 6;
    for (auto& [text, colour] : lines) leftLine(row, {196, y += 48}, 510, text, look::noteSize, colour);
    ButtonShop::addToRow(row, {766, row.size().y / 2 - 4}, std::string(data.game->dappid));
}

// Hooks the lobby into the UIController during static initialisation; the constant only exists to
// make the assignment run.
const bool lobbyOffered = (UIController::onGameLobby = LobbyControl::Show, true);

}  // namespace

void LobbyControl::Show() {
    ListPanel* panel =
        ListPanel::open({.title = "游戏大厅", .picture = "joystick", .palette = Palette::blueberry, .rowHeight = 236});
    if (panel) listGames(*panel, LobbyData::GetLobbyData(), LobbyItem, Show);
}

}  // namespace Tovani::Game
