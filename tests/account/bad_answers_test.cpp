/*
 * Feeds the app answers that are wrong, missing or oddly formed and checks what it keeps of them.
 * The broadest test makes a list of calls once with good answers, notes the records in the
 * settings, then repeats the calls under different faults and expects the same records and one
 * callback per call. The later tests use answerWith() to hand the next request an exact text,
 * which pins down how a single member is read. answers() has to run before a result is looked at.
 */
#include "engine/scene/scenes.h"
#include "platform/account/challenge.h"
#include "platform/account/gems.h"
#include "platform/account/gold_coins.h"
#include "platform/account/props.h"
#include "platform/account/red_packets.h"
#include "platform/account/take_water.h"
#include "platform/account/tovani_token.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/fruit/king_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/record/transfer.h"
#include "platform/hub/goods/featured_card.h"
#include "platform/shop/product_category.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

using Game::GameRecord;

/// What the phone keeps of the servers' answers.
std::string keptRecords() {
    std::string all;
    // A key with nothing kept gives a line that ends in ": ". The test below searches for that to
    // be sure that all these records were filled before it compares them.
    for (const char* key : {"baseuserUser", "SnakeUser", "MyBaseProps", "WelcomeInfoUser", "ShopUserUserUser",
                            "ChallengeUserUser", "ProductCategoryUser", "FarmFruitData", "KingRankDataUser"})
        all += key + (": " + engine::settings().getText(key)) + '\n';
    return all;
}

TEST_F(AppTest, TheServersLogHoldsNoMobileNumber) {
    BaseUser::Login(BaseUser::GetMobile(), "secret1", [](auto&&...) {});
    BaseUser::Refresh([](auto&&...) {});
    answers();
    const server::Json log = newRequests();
    // Without this an empty log would pass the check that follows.
    EXPECT_GE(log.size(), 2u);
    EXPECT_EQ(log.toText().find(BaseUser::GetMobile()), std::string::npos) << log.toText();
}

TEST_F(AppTest, NoBadAnswerChangesWhatIsKeptAndEachCallIsAnsweredOnce) {
    const Game::GameSpec& snake = *Game::findByDappid("Snake");
    int answered = 0;
    // Takes whatever arguments a callback gets and just counts, because the calls differ in what
    // they hand over on a failure.
    const auto once = [&](auto&&...) { answered++; };
    TovaniToken token;
    token.gain_dot = 1;
    BasePropsData caught;
    caught.type = BasePropsType::goldCoin;
    const std::pair<const char*, std::function<void()>> calls[] = {
        {"sign-in", [&] { BaseUser::Login("13800138000", "secret1", once); }},
        {"account", [&] { BaseUser::Refresh(once); }},
        {"gems", [&] { Gems::Trade({"base", 5, GemExchangeType::buyProps}, once); }},
        {"gold", [&] { GoldCoins::Trading("base", 5, GoldExchangeType::reward, 1, once); }},
        {"points", [&] { TovaniToken::TakeTovaniBonus(token, once); }},
        {"props", [&] { BasePropsControl::TakeBaseProps(caught, once); }},
        {"salary", [&] { WelcomeInfo::Welcome({}, once); }},
        {"card", [&] { ShopUser::Register(once); }},
        {"categories", [&] { ProductCategory::Register(once); }},
        {"water task", [&] { Water::TakeWater({}, once); }},
        {"challenge", [&] { ChallengeUser::Register(once); }},
        {"tree", [&] { FarmTreeUser::Register(once); }},
        {"king", [&] { KingUser::GetKing(once); }},
        {"era", [&] { KingUser::UpdateKingEra("新纪元", once); }},
        {"game", [&] { GameRecord::of(snake).Register(once); }},
        {"game over", [&] { GameRecord::of(snake).SendGameOver(once, Game::RunKind::challenge); }},
        {"wallet", [&] { Game::transfer(snake, Game::Currency::water, once); }},
    };
    // The first round goes without faults and fills the records that the later rounds must leave
    // alone.
    for (auto& [name, call] : calls) call();
    answers();
    // Water in the game's wallet gives the transfer something to move, and save() puts it among
    // the kept records before they are noted.
    GameRecord::of(snake).user().bal_water = 3;
    GameRecord::of(snake).save();
    wait(49);  // nothing is fresh any more

    // A call can lead the app to ask for these records again. If that request got a good answer,
    // the record could change and the comparison would no longer speak of the bad one.
    const std::string renewed[] = {"BaseUser", "TakeProps", "QueryKing", snake.registerPath()};
    const std::string before = keptRecords();
    ASSERT_EQ(before.find(": \n"), before.npos) << before;
    for (const std::string kind : {"error", "status", "garbage", "empty", "no server"})
        for (auto& [name, call] : calls) {
            // A fault that the previous call didn't use up would otherwise strike this one.
            control("no-faults");
            if (kind == "no server") {
                // The app's address stays wrong from here on, so "no server" has to be the last
                // kind.
                useLocalServer("http://127.0.0.1:1");
            } else {
                fault(kind);
                for (const std::string& record : renewed) fault(kind, record);  // is asked for again
            }
            answered = 0;
            call();
            answers();
            // A count of 0 would be a caller left waiting, and 2 a caller told twice.
            EXPECT_EQ(answered, 1) << name << ", " << kind;
            EXPECT_EQ(keptRecords(), before) << name << ", " << kind;
        }
}

// Servers leave out what is 0, pad names, and know members that the app doesn't.

TEST_F(AppTest, WaterIsMovedWhenTheServerSaysSoOrHasItNoMore) {
    const Game::GameSpec& snake = *Game::findByDappid("Snake");
    const auto transfer = [&] {
        bool done = false;
        Game::transfer(snake, Game::Currency::water, [&](bool now) { done = now; });
        answers();
        return done;
    };
    // What counts as moved is the bare word in small or capital letters, or a record whose balance
    // is 0. A padded word, an empty text, a page of HTML and a bare error leave the 3 water in the
    // game.
    const std::pair<const char*, bool> answers[] = {
        {"ok", true}, {"OK", true},      {R"({"bal_water":0})", true}, {"no", false}, {" ok", false},
        {"", false},  {"<html>", false}, {R"({"error":2})", false}};
    // The server's record holds 3 as well. The canned answers don't touch it, as the final sum
    // shows.
    control("account", *server::Json::parse(R"({"records":{"Snake":{"bal_water":3}}})"));
    for (const auto& [text, moved] : answers) {
        // Filled anew for each answer, since a transfer that succeeded has emptied it.
        GameRecord::of(snake).user().bal_water = 3;
        answerWith(text);
        EXPECT_EQ(transfer(), moved) << text;
        EXPECT_EQ(GameRecord::of(snake).user().bal_water, moved ? 0 : 3) << text;
    }
    // Although its answer is cut, the transfer has to come out as done, and the water must arrive
    // once: 200 + 3 = 203, not 206.
    fault("cut", "water");
    EXPECT_TRUE(transfer());
    EXPECT_EQ(accountNow()["water"].toInt(), 203);
}

TEST_F(AppTest, AnAccountNeedsNoErrorButItsCode) {
    // A balance without a ucode isn't an account, so the callback gets null.
    answerWith(R"({"gem":7.5})");
    BaseUser::Login("13800138000", "secret1", [](const BaseUser* answer) { EXPECT_FALSE(answer); });
    answers();
    // This one has no error member and an object for its level, yet the code is enough for it to
    // be taken.
    answerWith(R"({"ucode":"U1","token":"t","gem":7.5,"level":{"of":"none"}})");
    BaseUser::Login("13800138000", "secret1", [](const BaseUser* answer) { EXPECT_TRUE(answer); });
    answers();
    EXPECT_EQ(BaseUser::GetUCode(), "U1");
    EXPECT_EQ(BaseUser::GetLuckyGems(), engine::Decimal(7.5));
}

TEST_F(AppTest, GainsThatAnAnswerLeavesOutAreNone) {
    GameRecord& record = GameRecord::of(*Game::findByDappid("RizavuvUdire"));
    record.Register([](const Game::GameUser*) {});
    answers();
    // A gain that the answer leaves out must come out as 0 and not as this running total.
    record.user().gain_cash_voucher = 8;  // in all runs
    record.user().action = 1;
    answerWith(R"({"gain_water":2})");
    record.SendGameOver([](const Game::GameOver* gains) {
        EXPECT_EQ(gains->gain_cash_voucher, 0);
        EXPECT_EQ(gains->gain_water, 2);
    });
    answers();
}

TEST_F(AppTest, AChallengesSceneMayBePaddedAndSharedByGames) {
    // Both games register a scene of the same name, but the challenge may be open in one of them
    // alone, here Snake.
    for (const char* game : {"Snake", "Zero"}) engine::scenes::add({game, "SharedByGames", [] {}});
    // The blank in front and the line end behind must be trimmed, or no registered scene would
    // match.
    answerWith(R"({"sence":" SharedByGames\r\n","target":5,"pass":5,"asc":true})");
    ChallengeUser::Register([](const ChallengeUser* challenge) { EXPECT_TRUE(challenge); });
    answers();
    EXPECT_TRUE(ChallengeUser::Validity(*Game::findByDappid("Snake")));
    EXPECT_FALSE(ChallengeUser::Validity(*Game::findByDappid("Zero")));

    // The accepted challenge is removed first, so that the last check can't find it in place of
    // the refused one.
    ChallengeUser::Remove();
    answerWith(R"({"sence":"miner","target":5,"pass":5,"asc":true})");
    ChallengeUser::Register([](const ChallengeUser* challenge) { EXPECT_FALSE(challenge) << "it takes none"; });
    answers();
    EXPECT_FALSE(ChallengeUser::Data());
}

}  // namespace Tovani::test
