#include "server/core/endpoints.h"

namespace server {
namespace {

std::string levelName(const Call& call) { return "mine level " + std::to_string(call.body["level"].toInt()); }

// How many players have passed the level.
Json levelFinished(Call& call) {
    return call.answer().set("play", call.store().all(levelName(call)).size()).set("updateTime", call.clock().text());
}

// The asking one has now.
Json levelPlay(Call& call) {
    if (!call.ucode.empty()) call.store().write(call.ucode, levelName(call), true);
    return levelFinished(call);
}

// Lucky gems found by level. An empty list would mean that no level holds any.
Json playData(Call& call) {
    auto list = call.body["list"];
    if (!list.isObject() || list.size() == 0) list = call.store().read(call.ucode, "mine gems");
    if (list.isNull()) list = Json().set("1", Json().set("play", 1).set("gain_gem", 0));
    call.store().write(call.ucode, "mine gems", list);
    return call.answer().set("list", list).set("update_time", call.clock().text());
}

}  // namespace

std::span<const Endpoint> miningEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi, "MinerLevelPlay", "POST", {{"ucode"}, {"dappid"}, {"gold_coins"}}, Token::required, levelPlay},
        {platformApi, "MinerLevelPlay", "GET", {{"ucode"}, {"level"}}, Token::required, levelFinished},
        {platformApi, "PlayData", "POST", {{"ucode"}, {"mobile"}}, Token::required, playData},
    };
    return endpoints;
}

}  // namespace server
