/*
 * Replays a server log in order and keeps running totals of its own, so that a test can hold them
 * against the server's account. The constructor hands each entry to book, which sorts it by the
 * end of its path. A registration sets the balances, and later entries add to them or take from
 * them, so the log must be in the order it happened.
 */
#pragma once
#include <map>

#include "engine/data/json.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani::test {

/// What the server's log says that one player was granted and has spent, added up without the server's own sums.
struct Ledger {
    std::map<std::string, engine::Decimal> balances;  ///< by their names in the account
    std::vector<std::string> fruits;                  ///< as they were passed
    int gloves = 0;                                   ///< fruits that weren't passed by play
    std::vector<std::string> refusals;

    explicit Ledger(const engine::Json::List& log) {
        for (const engine::Json& entry : log) book(entry["path"].text(), entry["body"], entry["answer"]);
    }

private:
    void book(const std::string& path, const engine::Json& body, const engine::Json& answer) {
        // A refused request moved nothing, so it is noted and left before any balance is touched.
        if (answer["error"].toInt() != 0) return refusals.push_back(path + ": " + answer["reason"].text());
        if (path.ends_with("/register.ashx")) {
            // These are assigned, not added: a registration states what the account holds, and it
            // replaces sums booked before it.
            for (auto name : {"gem", "gold", "water", "cash_voucher", "dot", "gloves"})
                balances[name] = answer[name].toDecimal();
        } else if (path.ends_with("/FarmTree") && body["action"].toInt() >= 2) {
            fruits.push_back(body["fruit"]["dappid"].text());
            gloves += body["action"].toInt() != 2;
            // The answer lists fruits by the name just pushed, so the push has to come first.
            balances["water"] += answer["lists"][fruits.back()]["water"].toDecimal();
        } else if (path.ends_with("/Gems")) {
            // The sign of the amount is dropped and the direction decides: -30 with "in" adds 30,
            // and 30 with another direction takes 30 away.
            const engine::Decimal told = body["amount"].toDecimal(), amount = std::max(told, -told);
            balances["gem"] += body["data"].text() == "in" ? amount : -amount;
        } else if (path.ends_with("/GoldTrading.aspx")) {
            balances["gold"] += body["number"].toDecimal();
        } else if (const Game::GameSpec* game = reportedOn(path)) {
            for (std::string name : {"water", "cash_voucher", "dot"})
                balances[name] += answer["gain_" + name].toDecimal();
            if (game->code == "FN" && body["action"].toInt() > 0) balances["gold"] += body["gold_coins"].toDecimal();
        }
    }

    static const Game::GameSpec* reportedOn(const std::string& path) {
        for (const Game::GameSpec& game : Game::catalogue())
            if (path.ends_with("/" + game.gameOverPath())) return &game;
        return nullptr;
    }
};

}  // namespace Tovani::test
