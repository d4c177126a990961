/*
 * Checks accounts and money on a local server: registration and sign-in, settings of test
 * accounts, gem trades and daily tokens. The tests send requests and then read the account again,
 * so that the stored state is compared as well as the answer. Where a test replaces account, later
 * calls speak for the new one.
 */
#include "engine/data/hash.h"
#include "tests/server/client.h"

namespace server::test {

constexpr auto form = "application/x-www-form-urlencoded";

TEST_F(LocalServerTest, ARegisteredPlayerSignsInWithTheSamePassword) {
    auto hash = engine::md5("secret1");
    // The body is form-encoded: the nickname's escapes and its plus sign must come back as "小果 1".
    // The signature is a dummy, which passes because the fixture starts the server without strict
    // mode.
    auto registered = send(server->port(), "POST", "/shop/kupola/public/do/register.ashx",
                           "mobile=13912345678&sign=A&encry=1&pwd_encry=" + hash +
                               "&nick_name=%E5%B0%8F%E6%9E%9C+1&verify_code=123456&sign=A",
                           {}, form)
                          .json();
    EXPECT_EQ(registered["error"].toInt(), 0);
    EXPECT_EQ(registered["nick_name"].text(), "小果 1");
    EXPECT_EQ(registered["gem"].toInt(), 100);

    // Sends the digest in upper case, while registration sent it in lower case, so sign-in must
    // ignore the case of hex digits.
    auto signIn = [&](const std::string& password) {
        return send(server->port(), "POST", "/shop/kupola/public/do/login.ashx",
                    "mobile=13912345678&sign=B&encry=1&pwd_encry=" + engine::md5(password, engine::HexCase::Upper), {},
                    form)
            .json();
    };
    account = signIn("secret1");
    EXPECT_EQ(account["ucode"].text(), registered["ucode"].text());
    EXPECT_EQ(accountNow()["token"].text(), account["token"].text());

    auto refused = signIn("secret2");
    EXPECT_EQ(refused["error"].toInt(), 1);
    EXPECT_FALSE(refused["reason"].text().empty());
    EXPECT_TRUE(refused["token"].isNull());

    auto log = control("log").toText();
    // The & belongs to the search: the mobile number contains the same six digits, so the code
    // alone could match there.
    for (auto& secret : {hash, account["token"].text(), account["acode"].text(), std::string("123456&")})
        EXPECT_EQ(log.find(secret), std::string::npos);
}

TEST_F(LocalServerTest, NobodySpendsAnothersGems) {
    auto other = control("account", Json().set("mobile", "13900000000"));
    // post() fills in only what is missing, so this foreign ucode stays, while mobile, acode, uid
    // and the token are the caller's own.
    auto trade = Json().set("ucode", other["ucode"]).set("amount", 5).set("data", "out");
    EXPECT_EQ(post("/platform/api/Gems", trade, {"ucode", "mobile", "amount=5.00"}).json()["error"].toInt(), 1);
    account = other;
    EXPECT_EQ(accountNow()["gem"].toInt(), 100);
}

TEST_F(LocalServerTest, ATestAccountTakesOnlyNumbersForWhatIsCounted) {
    for (const auto& [name, value, right] : {std::tuple{"gem", "x", false},
                                             {"gem", "", false},
                                             {"gems", "5", false},
                                             {"fruits", "x", false},
                                             {"gem", "5", true},
                                             {"nick_name", "x", true}}) {
        // Gold goes in the same request as the tested field, so a refused field must leave gold
        // unchanged too. The reset at the end of the loop keeps a 7 from one row out of the next.
        const Json answer = control("account", Json().set("gold", 7).set(name, value));
        EXPECT_EQ(answer["error"].toInt(), right ? 0 : 1) << name << "=" << value;
        EXPECT_EQ(accountNow()["gold"].toInt() == 7, right) << name << "=" << value;
        control("account", Json().set("gold", 0));
    }
}

TEST_F(LocalServerTest, GemTradesAnswerTheNewBalance) {
    struct Case {
        const char* what;
        Json trade;
        int error;
        int balance;
    };
    auto trade = [](int amount, const char* data) { return Json().set("amount", amount).set("data", data); };
    // The rows share one account and run in order: 100 - 30 = 70, then 40, since this "out" amount
    // counts as a loss with either sign. The exchange is marked "out" as well, yet it adds 8.
    const Case cases[] = {
        {"spent", trade(30, "out"), 0, 70},
        {"spent, written as a loss", trade(-30, "out"), 0, 40},
        {"found", trade(2, "in"), 0, 42},
        {"too poor", trade(43, "out"), 1, 42},
        {"stars exchanged", trade(8, "out").set("dappid", "ZaziziDarezoza").set("ex_type", "exchange"), 0, 50},
        {"glove", trade(10, "out").set("dappid", "glove"), 0, 40},
    };
    for (auto& [what, record, error, balance] : cases) {
        auto answer =
            post("/platform/api/Gems", record, {"ucode", "mobile", "amount=" + record["amount"].toDecimal().toFixed(2)})
                .json();
        EXPECT_EQ(answer["error"].toInt(), error) << what;
        EXPECT_EQ(answer["balance"].toInt(), balance) << what;
        EXPECT_EQ(accountNow()["gem"].toInt(), balance) << what;
        EXPECT_EQ(lastLogEntry()["sign"].text("right"), "right") << what;
    }
    EXPECT_EQ(accountNow()["gloves"].toInt(), 2);
    EXPECT_EQ(accountNow()["glove_pri"].toInt(), 15);
}

TEST_F(LocalServerTest, AThingFromTheSeaIsPaidForOnce) {
    const auto crab = Json().set("13", Json().set("type", 13).set("number", 1));
    // The same find is reported twice, but the sales below show that it counts once.
    for (int i = 0; i < 2; ++i) post("/platform/api/TakeProps", Json().set("list", crab), {"mobile", "ucode"});
    const auto sell = [&](int kind) {
        auto trade = Json().set("id", kind).set("dappid", "base").set("ex_type", "gemTrading").set("data", "out");
        return post("/platform/api/Gems", trade.set("amount", 0), {"ucode", "mobile", "amount=0.00"})
            .json()["error"]
            .toInt();
    };
    EXPECT_EQ(sell(8), 1);
    EXPECT_EQ(sell(13), 0);
    EXPECT_EQ(sell(13), 1);
    // The sale was sent with amount 0; the 0.20 gained is the server's own price.
    EXPECT_EQ(accountNow()["gem"].toDecimal().toFixed(2), "100.20");
}

TEST_F(LocalServerTest, DailyTokensComeOnceADay) {
    auto ask = [&](const char* call) {
        return post(std::string("/platform/api/") + call, Json().set("dappid", "main"),
                    {"ucode", call == std::string("GetDot") ? "mobile" : "dappid"})
            .json();
    };
    control("clock", Json().set("now", "2026-05-01T23:30"));
    EXPECT_EQ(ask("GetDot")["gain_dot"].text(), "0.6");
    ask("TakeDot");
    ask("TakeDot");
    EXPECT_EQ(accountNow()["dot"].text(), "0.6");
    EXPECT_EQ(ask("GetDot")["gain_dot"].toDecimal(), 0);
    // One hour later but past midnight: the calendar day decides, not 24 hours.
    control("clock", Json().set("now", "2026-05-02T00:30"));
    EXPECT_EQ(ask("GetDot")["gain_dot"].text(), "0.6");
}

}  // namespace server::test
