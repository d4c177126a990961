/*
 * Fetches the boards and turns the server's rows into RankRow, ready to show. The three game
 * boards go through `getBoard` and differ in their endpoint and in how a nameless player's code is
 * cut. The rich list sends the player's code along and writes its figures as money. All of them
 * end in `handOver`, which decides between rows and nothing.
 */
#include "platform/gameframework/ranks/rank_data.h"

#include "engine/data/unicode.h"
#include "platform/account/base_user.h"
#include "platform/account/player_name.h"
#include "platform/catalogue/catalogue.h"
#include "platform/catalogue/ranked_value.h"
#include "platform/gameframework/value_text.h"

namespace Tovani::Game::Ranks {

namespace {

constexpr std::size_t asItComes = 0;

/// A player without a name goes by their code: the own one reads "我", and one of `cutFrom` characters is shortened.
RankRow rowOf(const std::string& code, std::string name, std::string score, std::size_t cutFrom) {
    // Without the first test a row that lacks a code would count as the player's own whenever the
    // own code is empty too.
    const bool own = !code.empty() && code == BaseUser::GetUCode();
    if (!name.empty()) {
        name = withoutServerMark(std::move(name));
    } else if (cutFrom == asItComes) {
        // Here even the player's own code stays as it is instead of "我"; the row is still marked
        // as own.
        name = code;
    } else {
        // Length is counted in UTF-16 units, not bytes. With a `cutFrom` of 15 a code of 14 stays
        // whole, and one of 20 shows its first 13 and three dots.
        const auto letters = engine::toUtf16(code);
        name = own ? "我" : letters.size() < cutFrom ? code : engine::toUtf8(letters.substr(0, cutFrom - 2)) + "...";
    }
    return {std::move(name), std::move(score), own};
}

/// Times as the game itself tells them.
std::string scoreText(const GameSpec* game, const engine::Decimal& score) {
    // A game that the catalogue doesn't know is read as points, with two decimals.
    const Unit unit = game ? game->unitOf(rankedValue(*game)) : Unit::points;
    const bool timed = unit == Unit::milliseconds || unit == Unit::seconds;
    return timed ? valueText(unit, score.toDouble()) : score.toFixed(2);
}

/// Rows count even beside an error; an error without any is a refusal.
void handOver(const ModelBase* answer, const std::vector<RankRow>& rows, const OnRows& callback) {
    // A good answer without rows gives an empty list, not null. The rows live only as long as the
    // caller's function, so a callback that needs them later must copy them.
    callback(answer && (answer->error == 0 || !rows.empty()) ? &rows : nullptr);
}

void getBoard(Endpoint board, std::size_t cutFrom, std::string dappid, int playMode, OnRows callback) {
    RankDataControl request;
    request.dappid = std::move(dappid);
    request.playMode = playMode;
    // The game is looked up by `request.dappid`, as the parameter has been moved from.
    exchange<RankDataControl>(
        {.endpoint = board, .method = "GET", .authorized = false}, request,
        [cutFrom, callback, game = findByDappid(request.dappid)](const RankDataControl* answer) {
            std::vector<RankRow> rows;
            if (answer)
                for (const RankData& data : answer->datas)
                    rows.push_back(rowOf(data.uid, data.name, scoreText(game, data.score), cutFrom));
            handOver(answer, rows, callback);
        });
}

}  // namespace

void RankDataControl::GetLimitlessRanks(std::string dappid, int playMode, OnRows callback) {
    getBoard(Constant::QueryRanking, 15, std::move(dappid), playMode, std::move(callback));
}

void RankDataControl::GetLimitlessRanksAsc(std::string dappid, int playMode, OnRows callback) {
    getBoard(Constant::RankAsc, asItComes, std::move(dappid), playMode, std::move(callback));
}

void RankDataControl::GetPassRanks(std::string dappid, int playMode, OnRows callback) {
    getBoard(Constant::PassRanking, 16, std::move(dappid), playMode, std::move(callback));
}

void RichListDataController::GetRichLists(OnRows callback) {
    exchange<RichListDataController>(
        {.endpoint = Constant::RichList, .method = "GET", .tail = BaseUser::GetUCode(), .authorized = false},
        RichListDataController(), [callback](const RichListDataController* answer) {
            std::vector<RankRow> rows;
            if (answer)
                for (const RichListData& data : answer->rank_list)
                    rows.push_back(rowOf(data.ucode, data.name, "¥" + data.cash.toFixed(2), 16));
            handOver(answer, rows, callback);
        });
}

}  // namespace Tovani::Game::Ranks
