/*
 * Opens boards in a list panel and decides which one suits a game. `OnRank` picks the request by
 * the game's rules, and the Show functions lead to `openBoard`, which opens the panel, gives it
 * the way to fetch and fills each row with `RanksItem`. The game may be null throughout: the panel
 * is then lemon and its rows have no shop button.
 */
#include "platform/gameframework/ranks/ranks_control.h"

#include "platform/catalogue/catalogue.h"
#include "platform/front/list_panel.h"
#include "platform/gameframework/ranks/rank_data.h"
#include "platform/shop/button_shop.h"

namespace Tovani::Game {

namespace {

using Ranks::RankDataControl, Ranks::RankRow;

/// The rich list has no game, and so nothing to buy.
void RanksItem(engine::Object& row, const RankRow& data, int index, const GameSpec* game) {
    // Beside the shop button at 914 the score ends at 844, without it at 944.
    const float right = game ? 844 : 944;
    if (game) ButtonShop::addToRow(row, {914, 64}, std::string(game->dappid));
    if (data.own) row.find<look::Card>()->color = engine::mix(look::sunLight, look::white, 0.55f);
    ListPanel::rank(row, {84, 68}, index);
    const auto figure = look::round(look::rowTitleSize, index < 3 ? look::berry : look::ink, look::Align::Right);
    look::label(row, {right, 68}, data.score, figure);
    // The name starts at 168 and leaves 32 before the score. In a game's board with a score 150
    // wide it gets 844 - 200 - 150 = 494 and ends at 662, while the score starts at 694. Beside a
    // very long score it still keeps 200.
    auto name = look::round(look::rowTitleSize, look::ink, look::Align::Left);
    name.lines = 1;
    look::label(row, {168, 68}, data.userName, name,
                std::max(200.0f, right - 200 - engine::measureText(data.score, figure).x));
}

void openBoard(std::string title, const char* picture, const GameSpec* game, std::function<void(Ranks::OnRows)> fetch) {
    ListPanel* panel = ListPanel::open({.title = std::move(title),
                                        .picture = picture,
                                        .palette = game ? game->palette : Palette::lemon,
                                        .rowHeight = 136,
                                        .empty = "还没有人上榜，第一名等你来拿"});
    if (!panel) return;
    panel->load<RankRow>(std::move(fetch), [game](engine::Object& row, const RankRow& data, int index) {
        RanksItem(row, data, index, game);
    });
}

void openGameBoard(std::string dappid, int playMode, void (*get)(std::string, int, Ranks::OnRows)) {
    // The dappid is copied out for each call, so the panel can fetch more than once.
    openBoard("排行榜", "trophy", findByDappid(dappid),
              [=](Ranks::OnRows callback) { get(dappid, playMode, std::move(callback)); });
}

}  // namespace

void RanksControl::Show(std::string dappid, int playMode, int desc) {
    openGameBoard(std::move(dappid), playMode,
                  desc == 1 ? RankDataControl::GetLimitlessRanks : RankDataControl::GetLimitlessRanksAsc);
}

void RanksControl::ShowPass(std::string dappid) {
    openGameBoard(std::move(dappid), anyMode, RankDataControl::GetPassRanks);
}

void RichListController::Show() { openBoard("富豪榜", "crown", nullptr, Ranks::RichListDataController::GetRichLists); }

void UIButtonRank::OnRank(const GameSpec& game) {
    const int desc = game.gameOver.lowerIsBetter ? 0 : 1;
    // A board named by the spec replaces the dappid from here on, so the palette and the shop
    // button are looked up by it too.
    const std::string board(game.ranks.board.empty() ? game.dappid : game.ranks.board);
    // Modes go first. A level game where lower is better can't use the board by levels and gets
    // the one with the lowest first, for any mode.
    if (game.ranks.byMode) RanksControl::Show(board, playMode, desc);
    else if (game.form == Form::level && desc == 1) RanksControl::ShowPass(board);
    else RanksControl::Show(board, desc);
}

}  // namespace Tovani::Game
