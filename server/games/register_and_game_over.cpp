/*
 * Answers a game's registration, which merges the state that the phone posts with the stored
 * record, and its game over, which updates bests and grants rewards. findGameEndpoint turns a path
 * into an Endpoint that carries the game, and both handlers need that `game` to be set. Both read
 * the account's record for the game, change it in memory and write it back once.
 */
#include "platform/catalogue/catalogue.h"
#include "server/account/accounts.h"
#include "server/farm/kings.h"
#include "server/games/game_records.h"

namespace server {
namespace {

using Tovani::Game::GameSpec;

// Only the server changes these.
bool isServers(std::string_view field) {
    // registerGame puts the stored value, or 0, in place of what the phone posts for these.
    constexpr std::array fields = {"gain_gem",      "gain_cash_voucher", "gain_dot", "gain_water",
                                   "bal_gem",       "bal_cash_voucher",  "bal_dot",  "bal_water",
                                   "backpack_type", "gem_value",         "day",      "day_play"};
    return std::ranges::find(fields, field) != fields.end();
}

// These tell about the request and the device, not about the player's progress.
bool isRequests(std::string_view field) {
    // registerGame leaves these as posted and never merges them with the stored record.
    constexpr std::array fields = {"ucode",  "error",    "reason",      "uid",        "mobile", "acode",
                                   "dappid", "sign",     "sound",       "music",      "device", "ver",
                                   "ch",     "ver_code", "create_time", "update_time"};
    return std::ranges::find(fields, field) != fields.end();
}

/// A phone that is new to the game asks so what the account has.
bool isBlank(const GameSpec& game, const Json& posted, const Json& kept) {
    // Without this test, a phone that has spent its stock down to the initial values would get the
    // old stock back.
    const bool isKnown = posted["create_time"].text() == kept["create_time"].text();  // and has used all that it had
    return !isKnown && std::ranges::all_of(posted.members(), [&](const auto& member) {
        const auto& [field, value] = member;
        if (isRequests(field) || isServers(field)) return true;
        const auto own = std::ranges::find(game.record.fields, field, &Tovani::Game::RecordField::name);
        // A field that the catalogue doesn't list counts as starting empty, and then 0 and false
        // are blank as well. One that starts at 5 is blank only at 5.
        const std::string_view first = own == game.record.fields.end() ? "" : own->initial;
        const std::string text = value.text();
        return text == first || (first.empty() && (text == "0" || text == "false"));
    });
}

Json registerGame(Call& call) {
    const GameSpec& game = *call.game;
    auto kept = readGame(call.store(), call.ucode, game);
    const auto posted = call.answer();
    auto record = posted;
    // Either no plays are posted while some are stored, or the posted state says no more than a
    // fresh start. The stored values then win outright. Otherwise improved decides field by field,
    // so a stock can go down while a best can't get worse.
    bool newInstallation = (record["play"].toInt() == 0 && kept["play"].toInt() > 0) || isBlank(game, posted, kept);
    for (auto& [field, value] : posted.members()) {
        if (isRequests(field)) continue;
        if (isServers(field)) record.set(field, kept.has(field) ? kept[field] : Json(0));
        else if (kept.has(field))
            record.set(field, newInstallation ? kept[field] : improved(game, field, kept[field], value));
    }
    record.set("action", 0);  // what the player has reached is known now
    writeGame(call.store(), call.ucode, game, record);
    return record;
}

// Adds to the stored totals, while the answer's `gain_` is this run's amount alone: with a balance
// of 10 and 5 granted, the app gets a gain of 5 and a balance of 15.
void grant(Json& kept, Json& answer, const std::string& currency, const Decimal& amount) {
    for (auto kind : {"gain_", "bal_"}) kept.set(kind + currency, kept[kind + currency].toDecimal() + amount);
    answer.set("gain_" + currency, amount);
    answer.set("bal_" + currency, kept["bal_" + currency]);
}

Json gameOver(Call& call) {
    const GameSpec& game = *call.game;
    constexpr int challengeRun = 1;
    auto kept = readGame(call.store(), call.ucode, game);
    auto answer = call.answer();

    // The run itself isn't kept: a saved level changes with registrations only.
    for (auto& [name, value] : call.body.members()) {
        // A report may name a field differently from the record; source() gives the record's name,
        // and an unlisted name is used as it is.
        auto reported = std::ranges::find(game.gameOver.fields, name, &Tovani::Game::ReportField::name);
        auto field = reported == game.gameOver.fields.end() ? std::string_view(name) : reported->source();
        // With no stored best the reported value is taken, as improved compares only when both are
        // numbers.
        if (onlyImproves(game, field)) kept.set(field, improved(game, field, kept[field], value));
    }
    if (game.code == "DuvorOdova")  // has no runs: its report is its whole state
        for (auto& field : game.gameOver.fields) kept.set(field.name, call.body[field.name]);

    // A best pays unless it comes from a challenge run. At a vitality of 1 it brings 0.1 vouchers,
    // 5 water and 0.5 dots. Otherwise the share is 0, and grant still runs so that the answer has
    // its gains and balances.
    bool isBest = call.body["action"].toInt() >= 1, rewarded = isBest && call.body["type"].toInt() != challengeRun;
    auto share = rewarded ? vitality(readAccount(call.store(), call.ucode)) : 0;
    grant(kept, answer, "cash_voucher", Decimal(0.1) * share);
    grant(kept, answer, "water", Decimal(5) * share);
    grant(kept, answer, "dot", Decimal(0.5) * share);
    writeGame(call.store(), call.ucode, game, kept);
    // The grants above go into the game's own record; this gold is credited to the account.
    if (game.code == "FN" && rewarded && call.body["gold_coins"].toInt() > 0)
        credit(call.store(), call.ucode, "gold", call.body["gold_coins"].toDecimal());
    if (game.code == "King" && isBest) claimThrone(call, call.body["score"]);  // also by a run for a product
    return answer;
}

}  // namespace

std::optional<Endpoint> findGameEndpoint(std::string_view path) {
    for (auto base : {gamesApi, platformApi}) {
        if (!path.starts_with(base)) continue;
        auto name = path.substr(base.size());
        auto game = Tovani::Game::findByServerPath(name);
        // Games with a game-over path of their own are answered under the usual one too.
        constexpr std::string_view ending = "gameover";
        // The whole name is looked up first. Only if that finds nothing is the ending cut off, so
        // that `abcgameover` is tried as `abc`.
        if (!game && name.ends_with(ending)) {
            game = Tovani::Game::findByServerPath(name.substr(0, name.size() - ending.size()));
            if (!game) return {};
        }
        // A game is answered only under the base of its own api.
        if (!game || base != (game->api == Tovani::Game::Api::games ? gamesApi : platformApi)) return {};
        // A path that matched but isn't the registration's is a game over; signature, token and
        // handler all follow from this. registerPath is put in lower case because the incoming
        // path already is.
        bool registration = name == lowerCase(game->registerPath());
        bool authorized = registration ? game->registration.authorized : game->gameOver.authorized;
        return Endpoint{.base = base,
                        .name = game->dappid,
                        .method = {},
                        .signs = registration ? game->registration.signature : game->gameOverSignature(),
                        .token = authorized ? Token::required : Token::none,
                        .answer = registration ? registerGame : gameOver,
                        .game = game};
    }
    return {};
}

}  // namespace server
