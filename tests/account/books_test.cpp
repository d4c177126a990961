/*
 * Plays out accounts on a failing network and checks that the server's balances agree with what
 * the player was told. live() draws its steps from a seeded dice; the helpers carry them out and
 * keep the expected sums, partly from callbacks and partly from the server's figures. When the
 * weather turns fair, open trades are settled and the sums compared with held(). The other tests
 * play single cases in a fixed order, such as an answer that is cut just when the account can't be
 * read either.
 */
#include "platform/account/books.h"
#include "engine/core/concat.h"
#include "games/miner/miner/record.h"
#include "games/miner/miner/shop.h"
#include "platform/account/account_owned.h"
#include "platform/catalogue/catalogue.h"
#include "platform/farm/farm_crops_user.h"
#include "platform/gameframework/record/transfer.h"
#include "platform/gameframework/record/wallet.h"
#include "tests/account/bad_weather.h"
#include "tests/new_phone.h"

namespace Tovani::test {

using engine::Decimal;

/// An account that lives through bad weather. What the player has paid and had is counted here, by what he was told.
class BooksTest : public InBadWeather<AppTest> {
protected:
    struct Wish {
        const char *game, *name;
        int price;
        GemExchangeType type;
    };

    void live(std::uint64_t seed);

    // Reads the server's own figure through the control call, not the balance that the app
    // believes in.
    Decimal held(const char* balance) { return control("account")[balance].toDecimal(); }

    bool buy(const Wish& wish, int taps = 1) {
        // The callbacks add to this local, so answers() must run before the method returns. All
        // taps are sent before an answer is waited for: if two of three are told done at 5 gems,
        // `had` grows by 10.
        int paid = 0;
        while (taps-- > 0)
            Game::buy(*Game::findByDappid(wish.game), wish.name, wish.price, wish.type,
                      [&](bool done, std::string_view) { paid += done; });
        answers();
        had += paid * wish.price;
        return paid > 0;
    }
    void findGem() {
        const Decimal before = held("gem");
        // Late requests are ruled out here, because the find is measured right after answers();
        // one that arrived later would be missing from `found`.
        badWeather("Gems", "BaseUser", false);
        // Both values must be read before the find. If a purchase was already open and the books
        // run further ahead afterwards, the find is unheard as well, and the two can't be told
        // apart.
        const bool doubtful = engine::settings().getText("GemBooks").find("\"doubtful\":{") != std::string::npos;
        const Decimal ahead = Books::gems.ahead();
        Game::Miner::takeLuckyGem(1);
        answers();
        // Nobody can tell of a purchase and a find that are both unheard: the player has the purchase in any case.
        if (doubtful && Books::gems.ahead() > ahead) generous = true;
        engine::http().offline = false;
        // Measured at the server, so a find that didn't reach it adds 0.
        found += held("gem") - before;
    }

    void refreshed(const std::function<void()>& ask) {
        control("no-faults");
        engine::http().offline = false;
        ask();
        answers();
    }
    /// A player who reads of no glove tries again, unless he sees it among his.
    void buyGlove() {
        const auto look = [&] { refreshed([] { BaseUser::Refresh([](const BaseUser*) {}); }); };
        if (!glove) {
            look();
            // Price and count are noted at the first try and kept until the glove is seen. Retries
            // then ask for the same trade, and `had` grows by the price first asked.
            glove = {Decimal(BaseUser::GetGlovePrice()), BaseUser::GetGlovesUsed()};
            badWeather("Gems");
        }
        Gems trade("glove", glove->price, GemExchangeType::exchange);
        trade.served = "glove";
        Gems::Trade(trade, [](const Gems*) {});
        answers();
        // A request that was held back is let through before the count is read, or its glove would
        // turn up unnoticed.
        catchUp();
        look();
        if (BaseUser::GetGlovesUsed() == glove->before) return;
        // However often the player has tried, he has one glove more and not two.
        EXPECT_EQ(BaseUser::GetGlovesUsed(), glove->before + 1);
        had += glove->price;
        glove.reset();
    }

    Game::GameUser& snake() { return Game::GameRecord::of(*Game::findByDappid("Snake")).user(); }
    void askForSnake() {
        refreshed([] { Game::GameRecord::of(*Game::findByDappid("Snake")).Register([](const auto*) {}); });
    }
    /// Five of each currency, for the game's wallet.
    void win() {
        // The control call below sets whole balances, so the record must be current before 5 is
        // added. Asking again afterwards lets the app see the new ones.
        askForSnake();
        server::Json record;
        for (const char* name : {"bal_water", "bal_dot", "bal_cash_voucher"})
            record.set(name, snake()[name].toDecimal() + 5);
        control("account", server::Json().set("records", server::Json().set("Snake", record)));
        askForSnake();
        won += 5;
    }
    void move(int currency) {
        Game::transfer(*Game::findByDappid("Snake"), Game::Currency(currency), [](bool) {});
        answers();
    }
    void pour() {
        const Decimal before = held("water");
        FarmCropsUser request = FarmCropsUser::User();
        request.action = FarmCropsUser::plantOrWater;
        request.watering = 1;
        FarmCropsUser::FarmCropsGrowing(request, [](const FarmCropsUser*) {});
        answers();
        // The server's loss of water is what counts; a request that didn't arrive pours 0.
        poured += before - held("water");
    }

    struct Glove {
        Decimal price;
        int before;
    };
    std::optional<Glove> glove;
    // `won` stands for each of the three currencies alone, since win() gives 5 of all of them at
    // once.
    Decimal won, poured;
    // Gems paid for what the player was told he has, gems found, and gold dug in the mine.
    Decimal had, found, dug;
    // Set when a find and a purchase were both unheard. The player may then have paid less than
    // his purchases cost, and the final check is loosened to match.
    bool generous = false;
};

// One random life. The same seed gives the same steps, so a failing life can be repeated. The
// fixture serves all seeds in turn, which is why the weather, the phone, the sums and the account
// are reset here.
void BooksTest::live(std::uint64_t seed) {
    using enum GemExchangeType;
    // The first two differ in nothing but their type, so an open purchase of one can meet a new
    // purchase of the other.
    constexpr Wish wishes[] = {{"Snake", "Gem", 5, revive},       {"Snake", "Gem", 5, buyHint},
                               {"ZuzaZevu", "Gem", 3, buyProps},  {"Durizav", "Gem", 30, buyProps},
                               {"ZazavAvev", "Gem", 8, buyProps}, {"basketBall", "Gem", 12, buyProps},
                               {"tetromino", "Gem", 1, revive}};
    dice = engine::Random(seed);
    fairWeather();
    newPhone();
    had = found = dug = won = poured = 0;
    glove.reset();
    generous = false;
    constexpr int gems = 5000;
    // The final sums build on these starting balances, for instance 200 water.
    signIn(control("account", server::Json()
                                  .set("gem", gems)
                                  .set("gold", 0)
                                  .set("water", 200)
                                  .set("dot", 0)
                                  .set("cash_voucher", 0)
                                  .set("glove", 0)
                                  .set("glove_pri", 10)
                                  .set("crop", 1)));

    for (int step = 0; step < 100; ++step) {
        badWeather(dice.range(0, 2) ? "Gems" : "GoldTrading.aspx");
        switch (dice.range(0, 14)) {
            case 0:
            case 1:
            case 2:
            case 3: buy(dice.pick(wishes), dice.range(1, 3)); break;
            case 4: findGem(); break;
            case 5:
                Game::Miner::creditGold(dice.range(1, 30));
                // The amount drawn isn't at hand any more, so it is read back from the miner's
                // record. That has to be this credit alone; a running total would be counted again
                // at each step.
                dug += Game::Miner::minerRecord().user().number("gold");
                break;
            case 6:
                Game::Miner::storeGold();
                answers();
                break;
            case 7: AccountOwned::forgetAll(); break;  // as when the app is killed
            case 8:
                BaseUser::Refresh([](const BaseUser*) {});
                answers();
                break;
            case 9: buyGlove(); break;
            case 10: win(); break;
            case 11:
            case 12:
                // Replaces the weather set at the top of the step, which spoils trades but not
                // transfers.
                badWeather(dice.chance(0.5f) ? "Snake" : "water");
                move(dice.range(0, 3));
                break;
            case 13: pour(); break;
        }
        if (dice.chance(0.2f)) catchUp();
        // A step takes 0 to 39 seconds and a late request is let through after 50, so it can still
        // be open when later steps trade.
        pass(dice.range(0, 40));
    }

    fairWeather();
    // Purchases of all kinds in fair weather give the app the chance to settle what is still open
    // before the sums are taken.
    EXPECT_TRUE(buy({"Snake", "Gem", 100, buyProps}));
    for (const Wish& wish : wishes) EXPECT_TRUE(buy(wish));
    // If 12 gems were found and 4800 are left, 5000 + 12 - 4800 = 212 were paid, and `had` should
    // say 212 too.
    const Decimal paid = gems + found - held("gem");
    EXPECT_LE(paid.toDouble(), had.toDouble());
    if (!generous) {
        EXPECT_EQ(paid.toDouble(), had.toDouble());
    }
    EXPECT_EQ(BaseUser::GetLuckyGems(), held("gem"));

    askForSnake();
    for (int currency = 0; currency < 3; ++currency) move(currency);
    EXPECT_EQ(held("water").toText(), (200 + won - poured).toText());
    for (const char* balance : {"dot", "cash_voucher"}) EXPECT_EQ(held(balance).toText(), won.toText()) << balance;

    Game::Miner::creditGold(100);
    dug += 100;
    // Stored twice: the first time may be spent on settling an earlier storage, and the second
    // brings what is left.
    for (int i = 0; i < 2; ++i) Game::Miner::storeGold(), answers();
    EXPECT_EQ(Game::Miner::minerRecord().user().gain_gold, 0);
    EXPECT_EQ(held("gold").toText(), dug.toText());
    EXPECT_EQ(BaseUser::GetGoldCoins().toText(), dug.toText());
}

TEST_F(BooksTest, WhereTheAccountCannotTellThePlayerLosesNothing) {
    signIn(control("account", server::Json().set("gem", 100).set("gold", 0)));
    const Wish hint{"Snake", "Gem", 5, GemExchangeType::buyHint};
    fault("cut", "Gems");
    // The account can't be read after the cut answer either, so the app can't learn from the
    // balance whether the purchase went through.
    fault("status", "BaseUser");
    EXPECT_FALSE(buy(hint));
    control("account", server::Json().set("gem", 115));  // a gift has come besides
    wait(24);
    // The open purchase is given for this one without a second charge. A new payment would leave
    // 110.
    EXPECT_TRUE(buy(hint));
    EXPECT_EQ(held("gem"), 115);

    // Gold that another game has brought on this phone, or on another one.
    const struct {
        const char* kind;
        // Whether the phone's books hear of the other game's 40, as they do when it runs on this
        // phone.
        bool told;
    } cases[] = {{"cut", true}, {"late", true}, {"late", false}};
    for (const auto& each : cases) {
        SCOPED_TRACE(engine::concat(each.kind, each.told ? ", told" : ""));
        const Decimal before = held("gold");
        Game::Miner::creditGold(25);
        fault(each.kind, "GoldTrading.aspx");
        fault("status", "BaseUser");
        Game::Miner::storeGold();
        answers();
        control("account", server::Json().set("gold", held("gold") + 40));
        if (each.told) Books::gold.gained(40);
        wait(0.1);
        Game::Miner::storeGold();
        answers();
        // The 25 must arrive once: from 0 the balance has to reach 65, not 40 and not 90.
        EXPECT_EQ(held("gold"), before + 40 + 25);
    }
}

TEST_F(BooksTest, WhoseAccountCannotBeHadWaitsADayAtMostAndLosesNothing) {
    signIn(control("account", server::Json().set("gem", 100).set("gold", 0)));
    const Wish hint{"Snake", "Gem", 5, GemExchangeType::buyHint};
    control("fault", server::Json().set("kind", "status").set("endpoint", "BaseUser").set("times", 1000));
    Game::Miner::creditGold(25);
    for (const char* trade : {"Gems", "GoldTrading.aspx"}) fault("status", trade);
    Game::Miner::storeGold();
    // wait() comes after the purchase, so both tries are made at the start. The 12 hours here and
    // the 12 below then make up the day.
    for (double hours : {0.0, 12.0}) {
        EXPECT_FALSE(buy(hint));
        wait(hours);
    }
    wait(12);
    for (int hints = 0; hints < 2; ++hints) EXPECT_TRUE(buy(hint));
    // Two hints at 5 gems may cost 10 at most, although four were asked for.
    EXPECT_GE(held("gem"), 90);
    Game::Miner::storeGold();
    answers();
    EXPECT_EQ(held("gold"), 25);
}

TEST_F(BooksTest, WhoTapsAgainForAGloveThatNobodyToldOfGetsTheOne) {
    signIn(control("account", server::Json().set("gem", 100).set("glove", 0)));
    Gems trade("glove", 10, GemExchangeType::exchange);
    trade.served = "glove";
    fault("cut", "Gems");
    fault("status", "BaseUser");
    // The first try hears nothing and the second is told of success; together they may cost 10
    // gems and bring one glove.
    for (const bool had : {false, true}) {
        Gems::Trade(trade, [had](const Gems* answer) { EXPECT_EQ(answer && answer->error == 0, had); });
        answers();
    }
    EXPECT_EQ(held("glove"), 1);
    EXPECT_EQ(held("gem"), 90);
}

TEST_F(BooksTest, StoredGoldIsNotTakenOffTheNextWhenTheAppIsKilledWhileItIsTold) {
    signIn(control("account", server::Json().set("gold", 0)));
    Game::Miner::creditGold(25);
    std::string kept;
    // The toast marks the moment when the player is told. The books as they stand then are put
    // back after forgetAll(), as if the app had been killed at that point.
    onToast = [&](std::string_view) { kept = engine::settings().getText("GoldBooks"); };
    Game::Miner::storeGold();
    answers();
    // The hook refers to the local `kept` and must not outlive it.
    onToast = {};
    AccountOwned::forgetAll();
    engine::settings().setText("GoldBooks", kept);
    Game::Miner::creditGold(30);
    Game::Miner::storeGold();
    answers();
    // 25 + 30. If the books still took the 25 for unsettled, the second storage would come out too
    // small.
    EXPECT_EQ(held("gold"), 55);
}

TEST_F(BooksTest, WhatWasPaidIsWhatWasHad) {
    eachSeed(3, [this](std::uint64_t seed) { live(seed); });
}

}  // namespace Tovani::test
