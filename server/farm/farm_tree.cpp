/*
 * Answers the farm tree's GET and POST from one stored record per account: `index`, the highest
 * order of fruit that may be opened, and `passed`, the best value by lower-case dappid. A POST
 * with action 2 or more goes through unlock, which checks the claim, pays out and stores the
 * record before it answers. Every successful reply is built by treeAnswer and shows the whole
 * tree. openFruits replaces the same record directly.
 */
#include "platform/catalogue/catalogue.h"
#include "server/account/accounts.h"
#include "server/core/endpoints.h"

namespace server {
namespace {

using Tovani::Game::GameSpec;

constexpr std::string_view treeName = "farm tree";
constexpr int unlockByGlove = 3;

// Starts each fruit as locked; treeAnswer opens the passed ones. unlock pays the `water` set here,
// so the amount shown is the amount credited.
Json fruitOf(const GameSpec& game) {
    Json fruit;
    fruit.set("type", game.farm.levelTask ? 2 : 0)
        .set("dappid", lowerCase(game.dappid))
        .set("locked", true)
        .set("best", 0);
    return fruit.set("target", game.farm.target).set("water", 20);
}

// The account's tree: how many fruits are open, and what is kept of each game that was passed.
Json readTree(Call& call) {
    auto tree = call.store().read(call.ucode, treeName);
    return tree.isNull() ? Json().set("index", 1).set("passed", Json::Object()) : tree;
}

Json treeAnswer(Call& call, const Json& tree) {
    Json fruits = Json::Object();
    for (auto& game : Tovani::Game::farmOrder()) {
        auto fruit = fruitOf(game);
        auto id = fruit["dappid"].text();
        if (auto& best = tree["passed"][id]; !best.isNull()) fruit.set("locked", false).set("best", best);
        fruits.set(id, fruit);
    }
    auto account = readAccount(call.store(), call.ucode);
    auto answer = call.answer();
    answer.set("index", tree["index"]).set("lists", fruits).set("fruit", nullptr);
    answer.set("glove", account["glove"]).set("gloves", account["gloves"]).set("gem", account["gem"]);
    return answer.set("update_time", call.clock().text()).set("init", true);
}

// A negative target marks a game where less is better: with -30 a value of 30 or below passes,
// with 30 a value of 30 or more.
bool passes(const GameSpec& game, const Decimal& value) {
    auto target = game.farm.target;
    return target >= 0 ? value >= target : value <= -target;
}

Json unlock(Call& call, Json tree) {
    auto games = Tovani::Game::farmOrder();
    auto game = Tovani::Game::findByDappid(call.body["fruit"]["dappid"].text());
    if (!game || game->farm.order < 1) return call.refuse("数据错误！");
    auto index = tree["index"].toInt();
    // At index 3 the orders 1 to 3 get through and 4 is refused.
    if (game->farm.order > index) return call.refuse("请先解锁前面的游戏！");

    auto value = call.body["fruit"]["best"];
    if (call.body["action"].toInt() == unlockByGlove) {
        // Checked before the glove is taken, so none is spent on a fruit that is already open.
        if (tree["passed"].has(lowerCase(game->dappid))) return call.refuse("这颗果子已经摘过了！");
        if (readAccount(call.store(), call.ucode)["gloves"].toDecimal() < 1) return call.refuse("手套不足！");
        credit(call.store(), call.ucode, "gloves", -1);
    } else if (!passes(*game, value.toDecimal())) {
        return call.refuse("还没有达到目标！");
    }

    auto id = lowerCase(game->dappid);
    auto passed = tree["passed"];
    // Water is paid and the value stored the first time only; passing again changes neither.
    if (!passed.has(id)) {
        credit(call.store(), call.ucode, "water", fruitOf(*game)["water"].toDecimal());
        tree.set("passed", passed.set(id, value));
    }
    // Only the newest open fruit moves the index on, and the number of games is its limit.
    if (game->farm.order == index && game->farm.order < static_cast<int>(games.size()))
        tree.set("index", game->farm.order + 1);
    call.store().write(call.ucode, treeName, tree);
    return treeAnswer(call, tree).set("latest", false).set("dappid", "");
}

Json showTree(Call& call) { return treeAnswer(call, readTree(call)); }

Json post(Call& call) {
    auto tree = readTree(call);
    return call.body["action"].toInt() >= 2 ? unlock(call, tree) : treeAnswer(call, tree);
}

}  // namespace

// Passes the fruits of an order below `count`, with the size of the target as their best, and
// leaves the one at `count` next: 4 passes the orders up to 3. No water is credited.
void openFruits(Store& store, const std::string& ucode, int count) {
    Json passed = Json::Object();
    for (auto& game : Tovani::Game::farmOrder())
        if (game.farm.order < count) passed.set(lowerCase(game.dappid), std::abs(game.farm.target));
    store.write(ucode, treeName, Json().set("index", count).set("passed", passed));
}

std::span<const Endpoint> farmTreeEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi, "FarmTree", "GET", {{"ucode"}, {"dappid"}}, Token::required, showTree},
        {platformApi, "FarmTree", "POST", {{"ucode"}, {"dappid"}, {"type"}}, Token::required, post},
    };
    return endpoints;
}

}  // namespace server
