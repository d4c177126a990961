/*
 * Runs water transfers and gem purchases against a test server that can be made to fail, and
 * checks that the phone, the game's record and the server's account agree on the balances. A trade
 * is only started by its call; its callback has run once answers() returns, so results are read
 * after that. The fixture's earn() fills a game's water balance and move() tries to empty it into
 * the user's. Faults are set just before the trade they should hit.
 */
#include "platform/gameframework/record/wallet.h"
#include "platform/gameframework/record/transfer.h"

#include "platform/account/account_owned.h"
#include "platform/account/books.h"
#include "platform/catalogue/catalogue.h"
#include "tests/account/app_test.h"

namespace Tovani::Game::test {

using engine::Decimal;

class WalletTest : public Tovani::test::AppTest {
protected:
    /// Lets the server hold five grams of water for the game.
    void earn(const GameSpec& game) {
        // Set on the phone and on the server, so that both sides agree before the run is sent.
        BaseUser::User()->vip = 1;
        control("account", server::Json().set("vip", 1));
        GameRecord& record = GameRecord::of(game);
        record.startRun();
        record.user().set(game.bests()[0].value, 5);
        record.GameOverUpdate();
        record.SendGameOver([](const GameOver* over) { EXPECT_EQ(over->gain_water, 5); });
        // The game over must be answered before Register asks for the balance it raised.
        answers();
        record.Register([](const GameUser* user) { EXPECT_EQ(user->bal_water, 5); });
        answers();
    }
    // Returns successes and callback calls: (1, 1) is a transfer done, (0, 1) a refusal told once.
    // The callback writes to locals, so answers() has to come before the return.
    std::pair<int, int> move(const GameSpec& game) {
        int done = 0, calls = 0;
        transfer(game, Currency::water, [&](bool moved) {
            done += moved;
            calls++;
        });
        answers();
        return {done, calls};
    }
};

TEST_F(WalletTest, ATransferLeavesThePhonesOwnFieldsAtHome) {
    const GameSpec& game = *findByDappid("basketBall");
    earn(game);
    // Takes out the requests earn() made, so that the front one below is the transfer.
    newRequests();
    ASSERT_EQ(move(game), std::pair(1, 1));
    const server::Json sent = newRequests().front()["body"];
    EXPECT_TRUE(sent.has("bal_water"));
    EXPECT_FALSE(sent.has("_mode"));
}

TEST_F(WalletTest, OnlyAnAcceptedTransferEmptiesTheGamesBalance) {
    for (const char* dappid : {"Snake", "ZadezuVoruvozi", "usurper"}) {
        SCOPED_TRACE(dappid);
        const GameSpec& game = *findByDappid(dappid);
        earn(game);
        const Decimal before = BaseUser::GetWater();
        for (const char* kind : {"error", "status", "garbage"}) {
            fault(kind);
            EXPECT_EQ(move(game), std::pair(0, 1)) << kind;
            EXPECT_EQ(GameRecord::of(game).user().bal_water, 5) << kind;
        }
        EXPECT_EQ(BaseUser::GetWater(), before);

        EXPECT_EQ(move(game), std::pair(1, 1));
        EXPECT_EQ(BaseUser::GetWater(), before + 5);
        // A newly built record has to show the zero too, not just the one that of() gives.
        EXPECT_EQ(GameRecord(game).user().bal_water, 0);
        // Cleared so that the count covers only the next try, which has nothing left to move.
        toasts.clear();
        EXPECT_EQ(move(game), std::pair(0, 1));
        EXPECT_EQ(toasts.size(), 1);
    }
}

TEST_F(WalletTest, OneTradeRunsAtATime) {
    const GameSpec& game = *findByDappid("Snake");
    int paid = 0, refused = 0;
    // Both taps come before any answer, so the second meets an open trade. Only one is paid: 100 -
    // 5 = 95.
    for (int tap = 0; tap < 2; tap++)
        buy(game, "Gem", 5, GemExchangeType::revive, [&](bool done, std::string_view) { (done ? paid : refused)++; });
    answers();
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(refused, 1);
    EXPECT_EQ(BaseUser::GetLuckyGems(), 95);
}

TEST_F(WalletTest, WhatWasBookedIsHadEvenWhenTheAnswerWasLost) {
    const GameSpec& game = *findByDappid("Snake");
    const auto buyHint = [&] {
        bool done = false;
        buy(game, "Gem", 5, GemExchangeType::buyHint, [&](bool paid, std::string_view) { done = paid; });
        answers();
        return done;
    };
    fault("lost", "Gems");
    EXPECT_TRUE(buyHint());
    EXPECT_EQ(BaseUser::GetLuckyGems(), 95);

    // Without a network the account can't be asked: the second try finds the first one paid.
    fault("lost", "Gems");
    fault("status", "BaseUser");
    EXPECT_FALSE(buyHint());
    // The unsettled purchase has to outlast this: the retry settles it instead of paying again, so
    // 95 - 5 = 90 covers both tries.
    AccountOwned::forgetAll();  // as when the app is killed
    EXPECT_TRUE(buyHint());
    EXPECT_EQ(accountNow()["gem"].toInt(), 90);
    // Once settled, a purchase no longer stands in for a new one, so this costs another 5.
    EXPECT_TRUE(buyHint());
    EXPECT_EQ(accountNow()["gem"].toInt(), 85);

    // Also when something else was bought meanwhile.
    fault("lost", "Gems");
    fault("status", "BaseUser");
    EXPECT_FALSE(buyHint());
    buy(game, "Gem", 3, GemExchangeType::revive, [](bool paid, std::string_view) { EXPECT_TRUE(paid); });
    answers();
    EXPECT_TRUE(buyHint());
    // 85 - 5 - 3 = 77: the retry added no charge.
    EXPECT_EQ(accountNow()["gem"].toInt(), 77);

    earn(game);
    const Decimal before = BaseUser::GetWater();
    fault("lost", "water");
    EXPECT_EQ(move(game), std::pair(1, 1));
    EXPECT_EQ(BaseUser::GetWater(), before + 5);
    EXPECT_EQ(GameRecord::of(game).user().bal_water, 0);
}

TEST_F(WalletTest, APurchaseThatIsBookedLateIsLookedUpAndPaidOnce) {
    std::vector<std::string> told;
    const auto buyHint = [&] {
        buy(*findByDappid("Snake"), "Gem", 5, GemExchangeType::buyHint,
            [&](bool paid, std::string_view reason) { told.emplace_back(paid ? "paid" : reason); });
        answers();
    };
    // The booking is held back until "catch-up", so the first two tries are told it is being
    // looked up and the third finds it paid.
    fault("late", "Gems");
    buyHint();
    buyHint();
    control("catch-up");
    buyHint();
    const std::string lookedUp(beingLookedUp);
    EXPECT_EQ(told, (std::vector<std::string>{lookedUp, lookedUp, "paid"}));
    EXPECT_EQ(BaseUser::GetLuckyGems(), 95);
    EXPECT_EQ(accountNow()["gem"].toInt(), 95);
}

TEST_F(WalletTest, TheLastGemIsSpentThoughAnAnswerMayLeaveOutWhatIsNothing) {
    // The answer names no gem count, which must be read as 0 and not leave the old 100 standing.
    answerWith(R"({"ucode":"U1"})");
    buy(*findByDappid("Snake"), "Gem", 100, GemExchangeType::buyHint,
        [](bool paid, std::string_view) { EXPECT_TRUE(paid); });
    answers();
    EXPECT_EQ(BaseUser::GetLuckyGems(), 0);
}

}  // namespace Tovani::Game::test
