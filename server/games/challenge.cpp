#include "engine/core/concat.h"
#include "platform/catalogue/catalogue.h"
#include "server/account/accounts.h"
#include "server/core/endpoints.h"
#include "server/games/game_records.h"
#include "server/shop/payments.h"

namespace server {
namespace {

using Tovani::Game::GameSpec, Tovani::Game::Unit;

const GameSpec& drawGame(Services& services) {
    std::vector<const GameSpec*> games;
    for (auto& game : Tovani::Game::catalogue())
        if (game.challengeMode() == Tovani::Game::ChallengeMode::judged) games.push_back(&game);
    return *games[static_cast<size_t>(services.draw(0, static_cast<int>(games.size()) - 1))];
}

Json complete(Call& call) {
    auto answer = call.answer();
    answer.set("lucky", readAccount(call.store(), call.ucode)["luk"]);
    return answer.set("update_time", call.clock().text());
}

std::string recordName(const Json& number) { return "challenge " + number.text(); }

// More than that wins, so reaching the farm target does.
int passMark(Call& call, const GameSpec& game) {
    // Their runs begin at the level that the player is at, and have to pass that.
    auto record = readGame(call.store(), call.ucode, game);
    if (game.code == "JH") return std::max(1, record["max_passed_level"].toInt());
    if (game.code == "ZezezuRedeva") return std::min(record["best_level"].toInt(), 2);  // it has three

    const int pass = game.farm.target > 0 ? game.farm.target - 1 : game.farm.target;
    const Unit ofFruit = game.unitOf(game.farmValue()), judged = game.unitOf(game.challenge.value);
    if (ofFruit == Unit::points && judged == Unit::level) return 1;
    return ofFruit == Unit::seconds && judged == Unit::milliseconds ? pass * 1000 : pass;
}

Json offer(Call& call) {
    auto& game = drawGame(call.services);
    auto answer = complete(call);
    answer.set("no", call.services.drawText(12, "0123456789"));
    // Some games share the name of their first scene; blanks are as the real servers send them.
    answer.set("sence", engine::concat(" ", game.dappid, " ")).set("name", game.title);
    const int pass = passMark(call, game);
    answer.set("target", pass).set("pass", pass).set("asc", game.farm.target >= 0);
    answer.set("score", 0).set("action", 0).set("result", false).set("card_no", nullptr);
    answer.set("play", call.body["play"].toInt() + std::int64_t{1}).set("can", true).set("chance", 1);
    call.store().write(call.ucode, recordName(answer["no"]), answer);
    return answer;
}

// Each offer is judged once, against what the server had asked for. Who asks again, for want of an answer, hears the
// same.
Json result(Call& call) {
    auto name = recordName(call.body["no"]);
    auto offered = call.store().read(call.ucode, name);
    if (offered.isNull()) return call.refuse("挑战已经结束！");
    auto answer = complete(call).set("product_id", offered["product_id"]).set("validity", false).set("playing", false);
    if (offered.has("judged")) return answer.set("result", offered["judged"]).set("card_no", offered["card_no"]);
    auto score = call.body["score"].toDecimal(), pass = offered["pass"].toDecimal();
    bool won = offered["asc"].toBool() ? score > pass : score > 0 && score < (pass < 0 ? -pass : pass);
    Json card;
    if (won) {
        card = call.services.drawText(8, "0123456789");
        auto prizes = prizeName(offered["product_id"].toInt());
        call.store().write(call.ucode, prizes, call.store().read(call.ucode, prizes).add(card));
    }
    call.store().write(call.ucode, name, offered.set("judged", won).set("card_no", card));
    return answer.set("result", won).set("card_no", card);
}

}  // namespace

std::span<const Endpoint> challengeEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi, "Challenge", "POST", {{"ucode"}, {"dappid"}, {"play_day"}}, Token::required, offer},
        {platformApi, "ChallengeGameOver", "POST", {{"ucode"}, {"dappid"}, {"play_day"}}, Token::required, result},
    };
    return endpoints;
}

}  // namespace server
