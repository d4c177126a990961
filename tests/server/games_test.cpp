/*
 * Checks what the server does with game reports: it keeps the better results, pays earned water
 * once, checks signatures, opens games in the farm's order and sets challenges. The tests send
 * records, some with values that the server must not take over, and compare the answers and the
 * account read afterwards.
 */
#include "engine/data/trimmed.h"
#include "platform/catalogue/catalogue.h"
#include "tests/server/client.h"

namespace server::test {

constexpr auto snake = "/games/api/Snake";

// The water fields claim 999, which the server must replace with its own numbers; "bonus" is a
// field that it stores and hands back.
Json snakeRecord(int play, int best) {
    return Json()
        .set("dappid", "Snake")
        .set("play", play)
        .set("score", best)
        .set("best_score", best)
        .set("pre_best_score", 0)
        .set("action", 1)
        .set("bal_water", 999)
        .set("gain_water", 999)
        .set("bonus", "kept");
}

TEST_F(LocalServerTest, RegistrationKeepsTheLargerBestAndTheServersBalances) {
    auto ask = [&](Json record) { return post(snake, record, {"ucode", "dappid"}).json(); };
    auto first = ask(snakeRecord(3, 40));
    EXPECT_EQ(first["error"].toInt(), 0);
    EXPECT_EQ(first["bonus"].text(), "kept");
    EXPECT_EQ(first["bal_water"].toInt(), 0);

    EXPECT_EQ(ask(snakeRecord(4, 25))["best_score"].toInt(), 40);
    // A record of zeros with an empty bonus gets the stored play, best score and bonus back
    // instead of wiping them.
    auto afterReinstall = ask(snakeRecord(0, 0).set("bonus", ""));
    EXPECT_EQ(afterReinstall["play"].toInt(), 4);
    EXPECT_EQ(afterReinstall["best_score"].toInt(), 40);
    EXPECT_EQ(afterReinstall["bonus"].text(), "kept");
}

TEST_F(LocalServerTest, ABestIsKnownOnANewPhoneAlsoWhereTheReportCallsItOtherwise) {
    post("/games/api/DerivAdezoGameOver", Json().set("action", 1).set("bestLevel", 7), {});
    // The best was reported as bestLevel but is asked for as best_level, so the server must match
    // the two spellings.
    EXPECT_EQ(post("/games/api/DerivAdezo", Json().set("best_level", 0), {}).json()["best_level"].toInt(), 7);
}

TEST_F(LocalServerTest, WhatARunEarnsReachesTheAccountOnce) {
    control("account", Json().set("vip", 1));
    auto record = snakeRecord(1, 10);
    auto over = post("/games/api/SnakeGameOver", record.set("type", 0),
                     {"ucode", "mobile", "dappid", "score", "best_score", "pre_best_score"})
                    .json();
    EXPECT_EQ(over["gain_water"].toInt(), 5);
    EXPECT_EQ(over["bal_water"].toInt(), 5);
    EXPECT_EQ(lastLogEntry()["sign"].text(), "right");
    // With type 1 the same run earns nothing, so 5 is still the whole sum waiting for the
    // transfer.
    auto challenge = post("/games/api/SnakeGameOver", record.set("type", 1), {"ucode"}).json();
    EXPECT_EQ(challenge["gain_water"].toDecimal(), 0);

    auto transfer = [&] {
        // The record still carries 999 in both fields, and the signature covers them as "999.00",
        // but the account gains the 5 that the server counted: 200 + 5 = 205.
        return post("/games/api/water", record, {"ucode", "dappid", "bal_water=999.00", "gain_water=999.00"});
    };
    EXPECT_EQ(transfer().body, "ok");
    EXPECT_EQ(accountNow()["water"].toInt(), 205);
    EXPECT_EQ(transfer().json()["error"].toInt(), 1);
    EXPECT_EQ(accountNow()["water"].toInt(), 205);
    EXPECT_EQ(post(snake, record, {"ucode", "dappid"}).json()["bal_water"].toInt(), 0);
}

TEST_F(LocalServerTest, AWrongSignatureIsLoggedAndInStrictModeRefused) {
    // post() leaves a sign that is already in the record alone, so this wrong one reaches the
    // server.
    auto ask = [&] { return post(snake, snakeRecord(1, 5).set("sign", "0123"), {}).json()["error"].toInt(); };
    EXPECT_EQ(ask(), 0);
    EXPECT_EQ(lastLogEntry()["sign"].text(), "wrong");
    EXPECT_EQ(lastLogEntry()["signed_over"]["dappid"].text(), "Snake");
    // The folder stays, so the same account goes on under strict mode.
    restart(true);
    EXPECT_EQ(ask(), 1);
}

TEST_F(LocalServerTest, EveryGameOfTheCatalogueIsAnswered) {
    for (auto& game : Tovani::Game::catalogue()) {
        std::string base = game.api == Tovani::Game::Api::games ? "/games/api/" : "/platform/api/";
        for (auto& path : {game.registerPath(), game.gameOverPath(), game.registerPath() + "GameOver"}) {
            // dappid goes out as null, so the path has to tell which game is meant.
            auto answer = post(base + path, Json().set("play", 1).set("dappid", nullptr), {}).json();
            EXPECT_EQ(answer["error"].toInt(), 0) << path;
        }
    }
}

TEST_F(LocalServerTest, APassedFruitOpensTheNextGame) {
    auto tree = post("/platform/api/FarmTree", Json().set("dappid", "FarmFruit").set("action", 1).set("type", 0),
                     {"ucode", "dappid", "type"})
                    .json();
    EXPECT_EQ(tree["lists"].size(), Tovani::Game::farmOrder().size());
    EXPECT_EQ(tree["index"].toInt(), 1);

    auto &game = Tovani::Game::farmOrder()[0], &next = Tovani::Game::farmOrder()[1];
    auto unlock = [&](int value, size_t place = 0) {
        auto fruit = Json().set("dappid", lowerCase(Tovani::Game::farmOrder()[place].dappid)).set("best", value);
        // place counts from 0 and index from 1, and the request asks for the game after the passed
        // one: place 0 asks for index 2.
        auto request = Json().set("action", 2).set("type", 0).set("index", place + 2).set("fruit", fruit);
        return post("/platform/api/FarmTree", request, {}).json();
    };
    EXPECT_EQ(unlock(next.farm.target, 1)["error"].toInt(), 1) << "no fruit is passed over";
    EXPECT_EQ(unlock(game.farm.target - 1)["error"].toInt(), 1);
    tree = unlock(game.farm.target);
    EXPECT_EQ(tree["index"].toInt(), 2);
    EXPECT_FALSE(tree["lists"][lowerCase(game.dappid)]["locked"].toBool());

    auto again = send(server->port(), "GET", "/platform/api/FarmTree/" + account["ucode"].text(),
                      Json().set("dappid", "FarmFruit").toText(), account["token"].text())
                     .json();
    EXPECT_EQ(again["index"].toInt(), 2);
    EXPECT_GT(accountNow()["water"].toInt(), 200);
}

TEST_F(LocalServerTest, AChallengeIsWonAboveItsPassMarkAndOnlyOnce) {
    auto ask = [&](const char* call, const Json& record) {
        return post(std::string("/platform/api/") + call, record, {"ucode", "dappid", "play_day"}).json();
    };
    auto offer = ask("Challenge", Json().set("product_id", 1001).set("play_day", 0));
    ASSERT_NE(Tovani::Game::findByScene(engine::trimmed(offer["sence"].text())), nullptr);
    auto pass = offer["pass"].toInt();
    // The score has to lie above the mark: a mark of 10 gets 11. A negative mark is answered with
    // 1.
    offer.set("score", pass < 0 ? 1 : pass + 1);
    const auto card = ask("ChallengeGameOver", offer)["card_no"].text();
    EXPECT_FALSE(card.empty());
    EXPECT_EQ(ask("ChallengeGameOver", offer)["card_no"].text(), card) << "the first answer may have been lost";
}

TEST_F(LocalServerTest, AChallengeAsksForTheLevelThatThePlayerIsAt) {
    for (auto& [game, field, level] :
         {std::tuple{"DerivAdezo", "max_passed_level", 10}, {"ZezezuRedeva", "best_level", 3}})
        post(std::string("/games/api/") + game, Json().set(field, level), {"ucode", "dappid"});
    std::map<std::string, int> marks;
    // Offers vary from draw to draw, so this repeats until both games have come up. The limit ends
    // the loop if one never does, and the comparison then fails.
    for (int draws = 0; draws < 2000 && marks.size() < 2; ++draws) {
        auto offer = post("/platform/api/Challenge", Json(), {"ucode", "dappid", "play_day"}).json();
        for (const char* game : {"DerivAdezo", "numpzl"})
            if (engine::trimmed(offer["sence"].text()) == game) marks[game] = offer["pass"].toInt();
    }
    // A max_passed_level of 10 leads to a mark of 10, while a best_level of 3 leads to 2.
    EXPECT_EQ(marks, (std::map<std::string, int>{{"DerivAdezo", 10}, {"numpzl", 2}}));
}

}  // namespace server::test
