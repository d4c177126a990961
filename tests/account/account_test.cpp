/*
 * Checks the account that the phone keeps: signing in, refreshing, surviving bad answers, changing
 * players, and the values derived from balances. The fixture has already signed a player in when a
 * test starts. A test then makes a call, lets its callback run with answers(), and reads the
 * result through BaseUser's static getters. control() changes the account on the server without
 * the app's knowledge, and wait() makes what the phone keeps grow old.
 */
#include "engine/data/files.h"
#include "platform/account/verify.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

using engine::Decimal;
using engine::operator""_dec;

TEST_F(AppTest, RegistrationAndSignInReplaceTheAccount) {
    const std::string before = BaseUser::GetUCode();
    std::string registered;
    BaseUser::LoginRegister("13912345678", "secret1", "小果", "123456", [&](const BaseUser* answer) {
        ASSERT_TRUE(answer);
        registered = answer->ucode;
    });
    answers();
    EXPECT_NE(registered, before);
    EXPECT_EQ(BaseUser::GetUCode(), registered);

    // The first player is put back, so that the refused sign-in below can be seen to leave his
    // code in place.
    signIn(account);
    std::string reason;
    // A wrong password still brings an object to the callback, with the reason in it, rather than
    // null.
    BaseUser::Login("13912345678", "wrong", [&](const BaseUser* answer) { reason = answer->reason; });
    answers();
    EXPECT_FALSE(reason.empty());
    EXPECT_EQ(BaseUser::GetUCode(), before);

    BaseUser::Login("13912345678", "secret1", [](const BaseUser*) {});
    answers();
    EXPECT_EQ(BaseUser::GetNickName(), "小果");
    // Looks for the start of the password in the record kept on the phone, where it must not
    // appear.
    EXPECT_EQ(engine::settings().getText("baseuserUser").find("secret"), std::string::npos);
}

TEST_F(AppTest, TheAccountIsAskedForOnceAMinuteAndKeepsTheDaysWater) {
    BaseUser::SetDayWater(40);
    // The server now has 77 while the phone still has 100. Reading 100 after the first refresh
    // shows that the kept account was used, and 77 after the second that the server was asked.
    control("account", server::Json().set("gem", 77));
    int calls = 0;
    const auto refresh = [&] {
        BaseUser::GetUserData([&](const BaseUser* answer) { calls += answer != nullptr; });
        answers();
    };
    refresh();
    EXPECT_EQ(BaseUser::GetLuckyGems(), 100);
    wait(1);
    refresh();
    EXPECT_EQ(BaseUser::GetLuckyGems(), 77);
    EXPECT_EQ(BaseUser::GetDayWater(), 40);
    // The refresh that was served from the phone calls back with an account too.
    EXPECT_EQ(calls, 2);
}

TEST_F(AppTest, NoBadAnswerChangesTheAccount) {
    control("account", server::Json().set("gem", 5));
    for (const std::string kind : {"error", "status", "garbage", "empty", "no server"}) {
        // An hour makes the kept account stale; without it no request would go out for the fault
        // to spoil.
        wait(1);
        // This kind has to stay last in the list, because the address isn't put back before the
        // test ends.
        if (kind == "no server") useLocalServer("http://127.0.0.1:1");
        else fault(kind);
        int calls = 0;
        BaseUser::GetUserData([&](const BaseUser* answer) {
            calls++;
            EXPECT_FALSE(answer) << kind;
        });
        answers();
        EXPECT_EQ(calls, 1) << kind;
        EXPECT_EQ(BaseUser::GetLuckyGems(), 100) << kind;
    }
}

TEST_F(AppTest, EachPlayerOnThePhoneHasWhatHeWon) {
    // The two records part ways when the player changes: the AccountRecord is dropped for good,
    // while the PhoneRecord is put aside and returns with its player. The coins and gun.data below
    // behave like the second, and DeviceId stays with the phone whoever plays.
    static AccountRecord<Verify> told("TestToldUser");
    static PhoneRecord<Verify> owned("TestOwnedUser");
    told.put({.phone = "1"});
    owned.put({.phone = "1"});
    engine::settings().setInt("coins", 7);
    engine::settings().setText("DeviceId", "phone");
    engine::files::write("gun.data", "7");
    BaseUser::SetDayWater(40);
    BaseUser::UpdateUser();

    const auto first = *BaseUser::User();
    const auto other =
        engine::fromJson<BaseUser>(control("account", server::Json().set("mobile", "13900000000")).toText());
    // The hour makes the refresh go to the server. createUser() runs before answers(), so the
    // reply finds another player signed in and the callback gets null.
    wait(1);
    BaseUser::GetUserData([](const BaseUser* answer) { EXPECT_FALSE(answer); });  // answered too late
    BaseUser::createUser(*other);
    answers();
    EXPECT_FALSE(told.get());
    EXPECT_FALSE(owned.get());
    EXPECT_FALSE(engine::settings().has("coins"));
    EXPECT_FALSE(engine::files::read("gun.data"));
    EXPECT_EQ(engine::settings().getText("DeviceId"), "phone");
    EXPECT_EQ(BaseUser::GetDayWater(), 0);
    EXPECT_EQ(BaseUser::GetUCode(), other->ucode);

    // A different number for the second player tells the two apart: 7 must return with the first
    // and 1 with the second.
    engine::settings().setInt("coins", 1);
    BaseUser::createUser(first);
    EXPECT_FALSE(told.get()) << "the servers know better";
    ASSERT_TRUE(owned.get());
    EXPECT_EQ(owned.get()->phone, "1");
    EXPECT_EQ(engine::settings().getInt("coins"), 7);
    EXPECT_EQ(engine::files::read("gun.data"), "7");
    BaseUser::createUser(*other);
    EXPECT_EQ(engine::settings().getInt("coins"), 1);

    // An account of the same player that brings no token must leave the one held in place.
    BaseUser sameWithoutToken = *other;
    sameWithoutToken.token = nullptr;
    BaseUser::createUser(sameWithoutToken);
    EXPECT_EQ(BaseUser::GetAccessToken(), other->token);
}

TEST_F(AppTest, BalancesPricesAndTitles) {
    // Gems stop at zero, 100 - 500 giving 0, while vouchers may go below it.
    BaseUser::UpdateGems(-500);
    EXPECT_EQ(BaseUser::GetLuckyGems(), 0);
    BaseUser::UpdateCashVoucher(-20);
    EXPECT_EQ(BaseUser::GetCashVoucher(), -20);

    // With glove_pri at 0 the price follows from the gloves used: 10 × 1.5^n, at most 2560. Three
    // gloves give 33.75; fourteen would give about 2919 and are capped.
    BaseUser::User()->glove_pri = 0;
    const std::pair<int, float> prices[] = {{0, 10}, {3, 33.75f}, {13, 1946.1951f}, {14, 2560}, {1000000, 2560}};
    for (const auto& [bought, price] : prices) {
        BaseUser::SetGlovesUsed(bought);
        EXPECT_FLOAT_EQ(BaseUser::GetGlovePrice(), price) << bought;
    }
    const std::pair<Decimal, std::string_view> titles[] = {{7.99_dec, "奴隶"}, {8, "平民"},      {2047.9_dec, "平民"},
                                                           {2048, "士大夫"},   {8192, "卿大夫"}, {32768, "一方诸侯"}};
    for (const auto& [gems, title] : titles) {
        // The true replaces the balance instead of adding to it. Added up, 7.99 + 8 + 2047.9 would
        // pass 2048 and earn the next title too early.
        BaseUser::UpdateGems(gems, true);
        EXPECT_EQ(BaseUser::GetClasses(), title);
    }
}

TEST_F(AppTest, TheDaysWaterIsReportedFromAHundredOnAndStartsAnewEachDay) {
    // The amounts add up to 60, 120 and 121. The first total is below 100 and isn't reported,
    // which leaves two requests.
    for (const int amount : {60, 60, 1}) BaseUser::SetDayWater(amount);
    answers();
    const auto sent = newRequests();
    EXPECT_EQ(sent.size(), 2);
    for (const auto& request : sent) EXPECT_EQ(request["sign"].text(), "right");
    wait(24);
    EXPECT_EQ(BaseUser::GetDayWater(), 0);
    BaseUser::SetDayWater(5);
    EXPECT_EQ(BaseUser::GetDayWater(), 5);
}

}  // namespace Tovani::test
