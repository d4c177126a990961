#include "platform/catalogue/catalogue.h"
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

// What the neighbours have reached: around the game's target on the farm, always the same.
void addNeighbours(Call& call, const Tovani::Game::GameSpec& game, std::vector<Row>& rows) {
    constexpr std::array percent = {60, 120, 210};
    auto people = neighbours(call.services);
    for (size_t i = 0; i < people.size(); i++) {
        auto share = percent[(i + static_cast<size_t>(game.farm.order)) % percent.size()];
        auto value = std::max(std::abs(game.farm.target) * share / 100, 1);
        rows.push_back({people[i]["ucode"].text(), people[i]["nick_name"].text(), value});
    }
}

Json gameRanking(Call& call, bool lowestFirst) {
    std::vector<Row> rows;
    if (auto game = Tovani::Game::findByDappid(call.body["dappid"].text())) {
        for (auto& [ucode, record] : allPlayers(call.store(), *game))
            if (auto value = record[game->farmValue()].toDecimal(); value > 0)
                rows.push_back({ucode, readAccount(call.store(), ucode)["nick_name"].text(), value});
        addNeighbours(call, *game, rows);
    }
    return answer(call, std::move(rows), lowestFirst, "datas", "uid", "score");
}

Json highestFirst(Call& call) { return gameRanking(call, false); }
Json lowestFirst(Call& call) { return gameRanking(call, true); }

Json richList(Call& call) {
    std::vector<Row> rows;
    for (auto& [ucode, account] : call.store().all("account"))
        rows.push_back({ucode, account["nick_name"].text(), account["cash_voucher"].toDecimal()});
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
