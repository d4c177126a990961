#include "platform/catalogue/catalogue.h"
#include "platform/catalogue/ranked_value.h"
#include "server/account/accounts.h"
#include "server/account/neighbours.h"
#include "server/core/endpoints.h"
#include "server/games/game_records.h"

namespace server {
namespace {

struct Row {
    std::string ucode;
    std::string name;
    Decimal value;
    bool operator<(const Row& other) const { return value < other.value; }
};

Json answer(Call& call, std::vector<Row> rows, bool lowestFirst, std::string_view list, std::string_view code,
            std::string_view value) {
    std::ranges::stable_sort(rows, [&](auto& a, auto& b) { return lowestFirst ? a < b : b < a; });
    Json datas = Json::List();
    int own = 0;
    for (auto& row : rows) {
        datas.add(Json().set(code, row.ucode).set(value, row.value).set("name", row.name).set("time", 0));
        if (row.ucode == call.ucode) own = static_cast<int>(datas.size());
    }
    auto answer = call.answer();
    answer.set(list, datas).set("time", 0).set("myRanking", own).set("my_rank", own);
    return answer.set("total", datas.size());
}

// People who are only on the boards. Some have no name, and one has a long one.
constexpr const char* rivals[] = {
    "桃子汽水", "111111_山楂", "一只胖橘", "",    "晚风",     "今天也要把所有的果子都摘下来呀",
    "柚子茶",   "麦田守望",    "阿布",     "",    "橙意满满", "小松果",
    "荔枝冰",   "慢慢来",      "南山南",   "青梅"};

// Their figures lie between a fifth and twice the typical one, always the same for one board.
void addRivals(std::vector<Row>& rows, int typical, int board, int perUnit = 1) {
    for (int i = 0; i < std::ssize(rivals); i++) {
        int percent = 20 + (i * 67 + board * 29) % 180;
        auto value = std::max<std::int64_t>(std::int64_t(typical) * percent / 100, 1);
        rows.push_back({"5f3a9c07d21e48b6" + std::to_string(1000 + i), rivals[i], Decimal(value) / perUnit});
    }
}

// What a fair player reaches: the game's target on the farm, or the seconds for a small level.
int typicalOf(const Tovani::Game::GameSpec& game) {
    return rankedValue(game) == game.farmValue() ? std::abs(game.farm.target) : 20;
}

// What the neighbours have reached, always the same.
void addNeighbours(Call& call, const Tovani::Game::GameSpec& game, int typical, std::vector<Row>& rows) {
    constexpr std::array percent = {60, 120, 210};
    auto people = neighbours(call.services);
    for (size_t i = 0; i < people.size(); i++) {
        auto share = percent[(i + static_cast<size_t>(game.farm.order)) % percent.size()];
        auto value = std::max(typical * share / 100, 1);
        rows.push_back({people[i]["ucode"].text(), people[i]["nick_name"].text(), value});
    }
}

// The best that the game keeps for this mode, or else for all.
std::string_view rankedField(const Tovani::Game::GameSpec& game, const std::string& playMode) {
    for (auto& best : game.bests())
        if (!best.when.field.empty() && best.when.is == playMode) return best.best;
    return rankedValue(game);
}

// Made-up players stay within what the game has: its levels, and grades a little above the farm's target.
Decimal highestOf(const Tovani::Game::GameSpec& game, std::string_view field) {
    if (game.unitOf(field) == Tovani::Game::Unit::grade) return game.farm.target * 3 / 2;
    auto& completion = game.gameOver.completion;
    return std::max({completion.cap, completion.completedAt, 0});
}

// Shrinks the values in proportion, so that none is above `highest`; 0 is no limit.
void keepWithin(std::span<Row> rows, const Decimal& highest) {
    auto top = std::max_element(rows.begin(), rows.end())->value;
    if (highest == 0 || top <= highest) return;
    for (auto& row : rows) row.value = std::max<std::int64_t>((row.value * highest / top).toInt(), 1);
}

Json gameRanking(Call& call, bool lowestFirst) {
    std::vector<Row> rows;
    if (auto game = Tovani::Game::findByDappid(call.body["dappid"].text())) {
        auto field = rankedField(*game, call.body["playMode"].text());
        for (auto& [ucode, record] : allPlayers(call.store(), *game))
            if (auto value = record[field].toDecimal(); value > 0)
                rows.push_back({ucode, readAccount(call.store(), ucode)["nick_name"].text(), value});
        auto real = rows.size();
        int typical = typicalOf(*game);
        addNeighbours(call, *game, typical, rows);
        addRivals(rows, lowestFirst ? 3 * typical : std::max(typical, 10), game->farm.order);
        keepWithin(std::span(rows).subspan(real), highestOf(*game, field));
    }
    return answer(call, std::move(rows), lowestFirst, "datas", "uid", "score");
}

Json highestFirst(Call& call) { return gameRanking(call, false); }
Json lowestFirst(Call& call) { return gameRanking(call, true); }

Json richList(Call& call) {
    std::vector<Row> rows;
    for (auto& [ucode, account] : call.store().all("account"))
        rows.push_back({ucode, account["nick_name"].text(), account["cash_voucher"].toDecimal()});
    addRivals(rows, 38'853, 0, 100);
    return answer(call, std::move(rows), false, "rank_list", "ucode", "cash");
}

}  // namespace

std::span<const Endpoint> rankingEndpoints() {
    static const Endpoint endpoints[] = {
        {ranksApi, "QueryRanking", "GET", {}, Token::none, highestFirst},
        {ranksApi, "QueryPassRanking", "GET", {}, Token::none, highestFirst},
        {ranksApi, "RankAsc", "GET", {}, Token::none, lowestFirst},
        {ranksApi, "RichList", "GET", {}, Token::none, richList},
    };
    return endpoints;
}

}  // namespace server
