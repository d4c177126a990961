/*
 * Fills the rows of game lists. listGames gives each game the way back to its list and binds rows
 * by index; GameRow builds on addGame, which adds the fruit and makes both the row and its button
 * start the game.
 */
#include "platform/hub/map/game_rows.h"

#include "engine/sound/sound.h"
#include "platform/farm/text_lines.h"
#include "platform/look/fruit.h"
#include "platform/look/list_data_source.h"
#include "platform/look/star_row.h"

namespace Tovani::Game {

using engine::Object;
using Lobby::LobbyData;

namespace {

struct RowButton : engine::Button {
    void update() override {
        engine::Button::update();
        // Runs every frame and expects a look::Card on the row.
        object().find<look::Card>()->color = engine::mix(look::white, look::line, depth());
    }
};

/// Some records count a run at its start and at its end.
bool countsRunsOnce(const GameSpec& game) {
    const Plays& plays = game.gameOver.plays;
    // A record with start 1, replay 1 and end 0 passes, and so does one with only end 1. With all
    // three at 1 the sums are 2, and the number isn't shown.
    return plays.atStart + plays.atEnd == 1 && plays.atReplay + plays.atEnd == 1;
}

}  // namespace

void onRowTapped(Object& row, std::function<void()> action) {
    row.add<RowButton>().onTapped = [action = std::move(action)] {
        engine::sounds().play("tap");
        action();
    };
}

void addGame(Object& row, const LobbyData& data) {
    const float middle = row.size().y / 2;
    look::place(row, 96, middle, {144, 144}, "Logo")
        .add<look::Drawing>([fruit = look::Fruit(*data.game)](engine::Painter& p, engine::Rect box) {
            fruit.draw(p, box.centre(), box.h);
        });
    // Holds a copy, because taps come long after `data` has gone.
    const auto play = [data] { data.OnClickPlay(); };
    onRowTapped(row, play);
    look::button(row, {896, middle - 4}, 120, {.kind = look::Kind::Go, .size = look::Size::Small, .icon = "ui/play"},
                 play);
}

void GameRow(Object& row, const LobbyData& data, int index) {
    addGame(row, data);
    leftLine(row, {196, 56}, 620, engine::concat(index + 1, ". ", data.name), look::rowTitleSize, look::ink);
    look::place(row, 196 + 120, 126, {240, 48}, "Stars").add<look::StarRow>().count = data.star;
    const bool isCounted = data.play > 0 && countsRunsOnce(*data.game);
    const std::string played = isCounted ? engine::fill("玩过{0}次", data.play) : "玩过";
    // Stars decide first: without one the row invites, even after five plays. With stars it reads
    // "玩过5次" if runs count once, else just "玩过".
    leftLine(row, {460, 126}, 350, data.star > 0 ? played : "等你来玩", look::noteSize, look::ink2);
}

void listGames(ListPanel& panel, std::vector<LobbyData> datas, void (*bind)(Object&, const LobbyData&, int),
               const std::function<void()>& openList) {
    for (LobbyData& data : datas) data.openList = openList;
    // The list keeps its own copy of the games, since rows are bound after this function returns.
    panel.rows(static_cast<int>(datas.size()),
               [datas, bind](Object& row, int index) { bind(row, datas[static_cast<std::size_t>(index)], index); });
}

}  // namespace Tovani::Game
