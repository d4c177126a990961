/*
 * Tries the services around the account one at a time: trades, bonus tokens, fishing, watering,
 * daily rewards, the featured card, invitation codes and challenges. A test hands a service a
 * callback, lets it run with answers(), and then looks at both the answer and what the phone
 * keeps. Faults stand for refusals and lost answers, wait() for hours and days, and newRequests()
 * shows how often the server was asked. The callbacks write into locals of the tests, so answers()
 * must come before those go out of scope.
 */
#include "platform/account/challenge.h"
#include "platform/account/fishing.h"
#include "platform/account/gems.h"
#include "platform/account/gold_coins.h"
#include "platform/account/promo_code.h"
#include "platform/account/props.h"
#include "platform/account/red_packets.h"
#include "platform/account/take_water.h"
#include "platform/account/tovani_token.h"
#include "platform/account/unheard.h"
#include "platform/catalogue/catalogue.h"
#include "platform/hub/goods/featured_card.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

using engine::operator""_dec;

TEST_F(AppTest, OnlyAnAcceptedTradeChangesTheGems) {
    const auto trade = [&](engine::Decimal amount) {
        // Stays -1 when the callback gets null, which keeps a missing answer apart from an
        // accepted trade (0) and a refused one (1).
        int error = -1;
        Gems::Trade({"base", amount, GemExchangeType::buyProps}, [&](const Gems* answer) {
            if (answer) error = answer->error;
        });
        answers();
        return error;
    };
    EXPECT_EQ(trade(0.125_dec), 0);  // signed as 0.13
    EXPECT_EQ(trade(20), 0);
    // 100 - 0.125 - 20: the exact amount is taken off, although the signature was made over the
    // rounded one.
    EXPECT_EQ(BaseUser::GetLuckyGems(), 79.875_dec);
    // More than the player has, so the server refuses it and the balance stays.
    EXPECT_EQ(trade(500), 1);
    for (const char* kind : {"status", "garbage", "empty"}) {
        fault(kind);
        EXPECT_EQ(trade(1), -1) << kind;
    }
    EXPECT_EQ(BaseUser::GetLuckyGems(), 79.875_dec);

    GoldCoins::Trading("miner", 20, GoldExchangeType::storage, 3, [](const GoldCoins*) {});
    answers();
    EXPECT_EQ(BaseUser::GetGoldCoins(), 20);
}

TEST_F(AppTest, BonusTokensAreCollectedOnce) {
    std::optional<TovaniToken> token;
    const auto ask = [&] {
        TovaniToken::GetTovaniBonus([&](const TovaniToken* answer) { token = *answer; });
        answers();
    };
    ask();
    EXPECT_EQ(token->gain_dot, 0.6_dec);
    TovaniToken::TakeTovaniBonus(*token, [](const TovaniToken* answer) { EXPECT_TRUE(answer); });
    answers();
    ask();
    // A token already collected is turned down on the spot. The next check comes without answers()
    // because no request may have been sent.
    TovaniToken::TakeTovaniBonus(*token, [](const TovaniToken* answer) { EXPECT_FALSE(answer); });
    EXPECT_EQ(engine::http().underWay(), 0);
}

TEST_F(AppTest, ANetIsEmptiedBeforeTheServerIsAskedAgain) {
    // Takes earlier entries out of the log, so that the count below covers the casts alone.
    newRequests();
    std::size_t asked = 0;
    for (int cast = 0; cast < 3; cast++) {  // a net holds at least three things
        BasePropsControl::GetBaseProps([](const BasePropsControl::Caught* thing) {
            ASSERT_TRUE(thing);
            // A thing is either a prop or a bottle; one that is both or neither fails here.
            EXPECT_NE(thing->props.has_value(), thing->bottle.isObject());
        });
        answers();
        asked += newRequests().size();
    }
    EXPECT_EQ(asked, 1);

    BasePropsData caught;
    caught.type = BasePropsType::livingCrab;
    caught.number = 1;
    BasePropsControl::TakeBaseProps(caught, [](const BaseProps* props) { EXPECT_TRUE(props); });
    answers();
    fault("error");
    BasePropsControl::GetBaseProps();
    answers();
    // The cast before this must leave the inventory as taking the crab left it, with one entry.
    ASSERT_EQ(BaseProps::GetBasePropsList().size(), 1);
    EXPECT_EQ(BaseProps::GetBasePropsList()[0].tex(), "livingCrab");
}

TEST_F(AppTest, WhatWasDoneCountsThoughItsAnswerWasLost) {
    int heard = 0;
    const auto done = [&](const ModelBase* answer) { heard += answer && answer->error == 0; };
    // The prop is taken though the answer doesn't arrive. The app still has to report error 0 and
    // may list the crab once, not twice.
    fault("lost", "TakeProps");
    BasePropsControl::TakeBaseProps({.type = BasePropsType::livingCrab, .number = 1}, done);
    answers();
    EXPECT_EQ(BaseProps::GetBasePropsList().size(), 1);
    Water dew;
    dew.action = 1, dew.amount = 10;
    fault("lost", "Watering");
    Water::TakeWater(dew, done);
    answers();
    EXPECT_EQ(heard, 2);

    fault("status", "Watering");  // and one that wasn't done doesn't
    Water::TakeWater(dew, done);
    answers();
    EXPECT_EQ(heard, 2);
    // The lost answers leave no message; the one failure is for the watering that wasn't done.
    EXPECT_EQ(toasts, std::vector<std::string>{"失败！"});

    // The phone still believes in more gems than the 50 asked for. After the refusal it must show
    // the server's 3 and not its own older figure.
    control("account", server::Json().set("gem", 3));  // spent on another phone
    Gems::Trade({"base", 50, GemExchangeType::buyProps}, done);
    answers();
    EXPECT_EQ(heard, 2);
    EXPECT_EQ(BaseUser::GetLuckyGems(), 3);
}

TEST_F(AppTest, ASlowCastIsSentBackAsAWholeInventory) {
    BaseProps caught;
    BasePropsControl::CatchFishingEx([&](const BasePropsControl::Net* net) {
        ASSERT_TRUE(net);
        // Keyed by type, so two items of one type leave a single entry and the size compared below
        // counts types.
        for (const BasePropsData& item : net->props) caught.list[static_cast<int>(item.type)] = item;
    });
    answers();
    ASSERT_FALSE(caught.list.empty());
    BasePropsData::TakeProps(caught, [](const BasePropsData* answer) { EXPECT_EQ(answer->error, 0); });
    answers();
    EXPECT_TRUE(BaseProps::GetBasePropsList().empty());  // until it is read
    // TakeProps() hands the catch to the server without touching the list on the phone, which is
    // filled when the props are asked for again.
    BasePropsControl::GetBaseProps();
    answers();
    EXPECT_EQ(BaseProps::GetBasePropsList().size(), caught.list.size());

    fault("error");
    BasePropsControl::CatchFishingEx([](const BasePropsControl::Net* net) { EXPECT_FALSE(net); });
    answers();
}

TEST_F(AppTest, AChallengeCanBeReportedInTheFeaturedCardsName) {
    ProductChallengeInfo product;
    product.product_id = 1001;
    ProductChallengeInfo::Update(product);
    ChallengeUser::Register([](const ChallengeUser*) {});
    answers();
    ChallengeUser run = *ChallengeUser::Data();
    // A winning score in either direction; a lost run would bring no card number to check.
    run.score = run.asc ? run.pass + 1 : 1;
    ShopUser::GameOver(run, [](const ChallengeUser* answer) { EXPECT_FALSE(answer->card_no.empty()); });
    answers();
    // The report goes out under the card's name and not under that of the game the challenge was
    // for.
    EXPECT_EQ(newRequests().back()["body"]["dappid"].text(), "ShopUserUser");
}

TEST_F(AppTest, AnUnreadableChallengeIsToldOnce) {
    // Text that isn't JSON. The first read must see to it that the second finds nothing to
    // complain about.
    engine::settings().setText("ChallengeUserUser", "{broken");
    for (int i = 0; i < 2; ++i) EXPECT_FALSE(ChallengeUser::Data());
    EXPECT_EQ(toasts.size(), 1);
}

TEST_F(AppTest, TheSalaryIsTakenOncePerDay) {
    EXPECT_EQ(WelcomeInfo::GetSalary(), 0);
    WelcomeInfo request;
    request.action = DailyReward::salary;
    // The refusal reaches the callback as an object with error 1 and doesn't use up the day, so
    // the same request may succeed afterwards.
    fault("error");
    WelcomeInfo::Welcome(request, [](const WelcomeInfo* answer) { EXPECT_EQ(answer->error, 1); });
    answers();
    EXPECT_EQ(WelcomeInfo::GetSalary(), 0);
    WelcomeInfo::Welcome(request,
                         [](const WelcomeInfo* answer) { DailyReward::Add(answer->amount, DailyReward::salary); });
    answers();
    EXPECT_GT(WelcomeInfo::GetSalary(), 0);
    EXPECT_GT(DailyReward::Cache().amount, 0);
    wait(24);
    EXPECT_EQ(WelcomeInfo::GetSalary(), 0);
}

TEST_F(AppTest, ARedPacketIsTodaysByTheServersTimeOrElseByThePhones) {
    const std::string none, older = "2026-06-14T22:00:00", yesterday = "2026-06-15T10:00:00",
                            today = "2026-06-16T00:00:01";
    const struct {
        std::string sent;
        const char* heard;
        bool isTodays;
    } cases[]{
        {today, "00:01", true},  {today, "20:00", true}, {yesterday, "00:01", false}, {yesterday, "20:00", false},
        {older, "00:04", false}, {older, "00:05", true}, {none, "00:04", false},      {none, "00:05", true},
    };
    WelcomeInfo request;
    request.action = DailyReward::salary;
    for (const auto& [sent, heard, isTodays] : cases) {
        setClocks(engine::concat("2026-06-16T", heard, ":00").c_str());
        answerWith(R"({"error":0,"amount":50)" + (sent.empty() ? "" : R"(,"create_time":")" + sent + '"') + "}");
        WelcomeInfo::Welcome(request, [](const WelcomeInfo*) {});
        answers();
        // An answer replaces the salary of the case before it, which is why a false case can
        // follow a true one.
        EXPECT_EQ(WelcomeInfo::GetSalary() > 0, isTodays) << "from " << sent << ", heard of at " << heard;
    }
}

TEST_F(AppTest, PacketsAreCashedInOnceAndCountedByTheDay) {
    DailyReward::Add(1, DailyReward::salary);
    DailyReward::Add(0.25f, 0);
    DailyReward::Add(0.5f, 0);
    // The salary isn't counted as a play, so two of the three packets remain.
    EXPECT_EQ(DailyReward::GetPlay(), 2);
    wait(24);
    EXPECT_EQ(DailyReward::GetPlay(), 0);
    EXPECT_EQ(DailyReward::GetAmount(), 0);
    // Cashing in isn't bound to the day: 0.25 + 0.5 are still there on the next one, without the
    // salary's 1. The first call empties the sum, and the second gets 0.
    EXPECT_EQ(DailyReward::GetDailyReward(), 0.75f);
    EXPECT_EQ(DailyReward::GetDailyReward(), 0);
}

TEST_F(AppTest, TheFeaturedCardIsAskedForOnceADayAndSurvivesARefusal) {
    std::string title;
    const auto ask = [&] {
        // Drops what was logged before, so the value returned is the number of requests this one
        // call has caused.
        newRequests();
        ShopUser::Register([&](const ShopUser* card) { title = card->title; });
        answers();
        return newRequests().size();
    };
    EXPECT_EQ(ask(), 1);
    EXPECT_FALSE(title.empty());
    EXPECT_EQ(ask(), 0);
    wait(24);
    fault("error");
    EXPECT_EQ(ask(), 1);
    // After a refusal the old card stays, but the day doesn't count as asked: the next call sends
    // a request again.
    EXPECT_FALSE(ShopUser::Data()->title.empty());
    EXPECT_EQ(ask(), 1);
}

TEST_F(AppTest, AnInvitationCodeIsBoundWithoutAToken) {
    // The code belongs to a second account, since the player needs somebody else's to be invited
    // by.
    const std::string code = control("account", server::Json().set("mobile", "13900000000"))["promo"].text();
    std::vector<int> errors;
    for (const std::string& sent : {std::string("nobody's"), code}) {
        PromoCode::SendPromoCode(sent, [&](const PromoCode* answer) { errors.push_back(answer->error); });
        answers();
    }
    EXPECT_EQ(errors, (std::vector{1, 0}));
}

TEST_F(AppTest, AChallengeBelongsToOneGameAndIsOfferedForThreeMinutes) {
    ProductChallengeInfo product;
    product.product_id = 1001;
    product.validity = true;
    ProductChallengeInfo::Update(product);
    EXPECT_TRUE(ProductChallengeInfo::Validity());

    fault("error");
    ChallengeUser::Register([](const ChallengeUser* answer) { EXPECT_EQ(answer->error, 1); });
    answers();
    // The callback was given the refusal, but nothing of it may be kept as a challenge.
    EXPECT_FALSE(ChallengeUser::Data());

    ChallengeUser::Register([](const ChallengeUser* answer) { EXPECT_EQ(answer->product_id, 1001); });
    answers();
    ASSERT_TRUE(ChallengeUser::Data());
    int offered = 0;
    const Game::GameSpec* chosen = nullptr;
    // Goes through the whole catalogue, because the server picks the game and the test can't know
    // which it is.
    for (const Game::GameSpec& game : Game::catalogue()) {
        if (!ChallengeUser::Validity(game)) continue;
        offered++;
        chosen = &game;
    }
    EXPECT_EQ(offered, 1);
    // 0.049 hours are 2 minutes 56 seconds, and 0.002 more make 3 minutes 4 seconds, so the two
    // checks stand on either side of the limit.
    wait(0.049);
    EXPECT_TRUE(ChallengeUser::Validity(*chosen));
    wait(0.002);
    EXPECT_FALSE(ChallengeUser::Validity(*chosen));

    // Once the player has accepted, the challenge counts as being played although the three
    // minutes are over.
    ChallengeUser::SetValidity();
    EXPECT_TRUE(ChallengeUser::Playing(*chosen));
    // A copy, because the account held is replaced when the other player comes in.
    const BaseUser player = *BaseUser::User();
    const server::Json other = control("account", server::Json().set("mobile", "13900000000"));
    BaseUser::createUser(*engine::fromJson<BaseUser>(other.toText()));
    EXPECT_FALSE(ChallengeUser::Data());
    BaseUser::createUser(player);
    EXPECT_TRUE(ChallengeUser::Playing(*chosen)) << "it waits for who has said yes to it";
    // Copied before Remove(), after which there would be nothing left to report.
    ChallengeUser run = *ChallengeUser::Data();
    run.score = run.asc ? run.pass + 1 : 1;
    EXPECT_TRUE(run.isWonBy(run.score));
    // Reaching `pass` isn't enough where high scores win, and 0 doesn't win where low ones do.
    EXPECT_FALSE(run.isWonBy(run.asc ? run.pass : 0));
    ChallengeUser::Remove();
    // The answer to the report must not bring the removed challenge back.
    ChallengeUser::GameOver(run, [](const ChallengeUser* answer) { EXPECT_FALSE(answer->card_no.empty()); });
    answers();
    EXPECT_FALSE(ChallengeUser::Data());  // a finished challenge isn't offered again
}

TEST_F(AppTest, EachWonProductIsToldUntilAServerHasAcceptedItAndOnlyByItsWinner) {
    const auto play = [this](bool wins) {
        // Six minutes, longer than a challenge is offered, so that the game before is out of the
        // way.
        wait(0.1);
        ChallengeUser::Register([](const ChallengeUser*) {});
        answers();
        ASSERT_TRUE(ChallengeUser::Data());
        // Ending with 0 is a loss in both directions; the other scores win in theirs.
        ChallengeUser::End(!wins ? 0 : ChallengeUser::Data()->asc ? ChallengeUser::Data()->pass + 1 : 1);
    };
    // Returns how many requests it takes to tell of the wins that no server has accepted yet.
    const auto reports = [this] {
        newRequests();
        ChallengeUser::TellUnheard();
        answers();
        return newRequests().size();
    };
    ProductChallengeInfo::Update({{.product_id = 1001, .product_name = "苹果"}});
    play(true);
    // None of these answers counts as accepted, so the one win is told again each time.
    for (const char* kind : {"status", "error", "garbage", "empty"}) {
        fault(kind);
        EXPECT_EQ(reports(), 1u) << kind;
    }
    ProductChallengeInfo::Update({{.product_id = 1002, .product_name = "梨"}});
    // A server that can't take a result still gives a game, and a lost one doesn't wait.
    control("fault", server::Json().set("kind", "status").set("endpoint", "ChallengeGameOver").set("times", 3));
    // Of these two games just the won one may wait to be told, beside the win from before.
    for (const bool wins : {true, false}) play(wins);

    const auto change = [](const server::Json& player) {
        BaseUser::createUser(*engine::fromJson<BaseUser>(player.toText()));
    };
    change(control("account", server::Json().set("mobile", "13900000000")));
    // The wins belong to the first player and must not be reported while another is signed in.
    EXPECT_EQ(reports(), 0u);
    change(account);
    toasts.clear();
    // Both reports go out but their answers are lost. The app therefore tells both again, and yet
    // the player may read of each product once.
    control("fault", server::Json().set("kind", "lost").set("times", 2));
    EXPECT_EQ(reports(), 2u);
    EXPECT_EQ(reports(), 2u);
    // The two answers may come in either order, so the messages are sorted before they are
    // compared.
    std::ranges::sort(toasts);
    EXPECT_EQ(toasts, (std::vector<std::string>{"挑战成功！【梨】在“我的”里等你", "挑战成功！【苹果】在“我的”里等你"}));
    EXPECT_EQ(reports(), 0u);

    play(true);
    control("fault", server::Json().set("kind", "error").set("times", 100));
    int refusals = 0;
    // Reports are refused until the app gives up and sends none. The 100 keeps the loop from
    // running on, and the wait follows each refusal to let more than an hour pass before the next
    // report.
    for (; refusals < 100 && reports() > 0; wait(1.1)) ++refusals;
    EXPECT_EQ(refusals, finalRefusals);
}

}  // namespace Tovani::test
