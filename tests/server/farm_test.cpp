/*
 * Plays through farming, water tasks, the king's reign and drift bottles by setting up the account
 * or the clock with control(), sending requests and reading the result back. No test waits for
 * time to pass: the clock is moved instead, so each date has to be set before the request that
 * depends on it.
 */
#include "tests/server/client.h"

namespace server::test {

TEST_F(LocalServerTest, ACropDrinksTheAccountsWaterUntilItIsRipe) {
    control("account", Json().set("water", 900).set("npk_big", 1));
    auto ask = [&](const char* call, Json record) {
        return post(std::string("/platform/api/") + call, record, {}).json();
    };
    // Nothing is planted yet, so watering is refused; the second planting below is refused because
    // a crop is already growing.
    EXPECT_EQ(ask("FarmCropsGrow", Json().set("action", 1).set("watering", 20))["error"].toInt(), 1);
    auto crop = ask("FarmCrops", Json().set("type", 1).set("lv_base", Json::List()));
    ASSERT_EQ(crop["lv_base"].size(), 6U);
    EXPECT_EQ(ask("FarmCrops", Json().set("type", 2))["error"].toInt(), 1);

    EXPECT_EQ(ask("FarmCropsGrow", Json().set("action", 3))["soil"].toInt(), 50);
    crop = ask("FarmCropsGrow", Json().set("action", 1).set("watering", 100));
    EXPECT_EQ(crop["water"].toInt(), 800);
    EXPECT_EQ(crop["level"].toInt(), 3);  // 100 g and 10 g saved fill the stages of 40 and 60
    EXPECT_EQ(crop["lv_water"].toInt(), 10);
    // Counting from 1 includes the pour above: eight pours of 100 in all, within the 900 the
    // account was given.
    for (int pours = 1; pours < 8; pours++) crop = ask("FarmCropsGrow", Json().set("action", 1).set("watering", 100));
    EXPECT_TRUE(crop["ripe"].toBool());
    EXPECT_EQ(accountNow()["water"].toDecimal(), crop["water"].toDecimal());
}

TEST_F(LocalServerTest, FullSoilTakesNoFertiliser) {
    control("account", Json().set("npk_big", 3).set("crop", 1));
    std::vector<int> errors;
    for (int bag = 0; bag < 3; bag++)
        errors.push_back(post("/platform/api/FarmCropsGrow", Json().set("action", 3), {}).json()["error"].toInt());
    // Two bags go in and the third is refused without being used up, which leaves 3 - 2 = 1.
    EXPECT_EQ(errors, (std::vector{0, 0, 1}));
    EXPECT_EQ(accountNow()["npk_big"].toInt(), 1);
}

TEST_F(LocalServerTest, WaterTasksPayAsOftenAsTheyMay) {
    auto ask = [&](int action, int wished) {
        return post("/platform/api/WaterDropletsTask", Json().set("action", action).set("gain_water", wished), {})
            .json();
    };
    control("clock", Json().set("now", "2026-12-30T10:00"));
    // Action 2 pays the wish up to 30 and takes two claims here; action 1 sets its own amount. A
    // refused claim still shows the wished amount in gain_water, so the 12 and 20 in those rows
    // are not payments, as the sum below proves.
    const struct {
        int action, wished, gained, error;
    } claims[] = {{0, 0, 0, 0},  {2, 500, 30, 0}, {2, 12, 12, 0}, {2, 12, 12, 1},
                  {1, 0, 10, 0}, {1, 0, 0, 1},    {6, 99, 20, 0}, {6, 20, 20, 1}};
    for (auto& claim : claims) {
        auto answer = ask(claim.action, claim.wished);
        EXPECT_EQ(answer["error"].toInt(), claim.error) << claim.action;
        EXPECT_EQ(answer["gain_water"].toInt(), claim.gained) << claim.action;
    }
    EXPECT_EQ(accountNow()["water"].toInt(), 200 + 30 + 12 + 10 + 20);

    // The reward for action 1 grows over consecutive calendar days, 10, 15, 20, even with only 14
    // hours between the first two. January 2 is left out, so it starts again at 10.
    control("clock", Json().set("now", "2026-12-31T00:05"));
    EXPECT_EQ(ask(1, 0)["gain_water"].toInt(), 15);
    control("clock", Json().set("now", "2027-01-01T08:00"));
    EXPECT_EQ(ask(1, 0)["gain_water"].toInt(), 20);
    control("clock", Json().set("now", "2027-01-03T08:00"));
    EXPECT_EQ(ask(1, 0)["gain_water"].toInt(), 10);
}

TEST_F(LocalServerTest, TheKingGamesWinnerReignsForADay) {
    auto king = [&] {
        return send(server->port(), "GET", "/ranks/api/QueryKing", "{}").json()["data"]["ucode"].text();
    };
    control("clock", Json().set("now", "2026-05-01T10:00"));
    EXPECT_FALSE(king().empty());
    EXPECT_NE(king(), account["ucode"].text());
    post("/platform/api/UsurperGameOver", Json().set("action", 1).set("type", 1).set("score", 5), {});
    EXPECT_EQ(king(), account["ucode"].text()) << "by a run for a product, too";
    control("clock", Json().set("now", "2026-05-02T11:00"));
    // Has to be read before the rank queries below: they settle the ended reign and pay it out, so
    // a later reading would already contain the earnings.
    const auto before = accountNow()["cash_voucher"].toDecimal();
    EXPECT_NE(king(), account["ucode"].text());
    const Json reign = send(server->port(), "GET", "/ranks/api/QueryAllKing", "{}").json()["data"][1];
    EXPECT_GT(reign["earn"].toDecimal(), 10);
    EXPECT_EQ(accountNow()["cash_voucher"].toDecimal() - before, reign["earn"].toDecimal());
}

TEST_F(LocalServerTest, AStrangerAnswersABottleAfterAMinute) {
    control("clock", Json().set("now", "2026-05-01T10:00:00"));
    post("/old/Bottle/SendDriftBottle.aspx", Json().set("relationHash", "r1").set("messages", "你好，海"), {});
    auto conversation = [&] {
        return post("/old/get/GetDriftBottleMessages.aspx", Json().set("relationHash", "r1"), {}).json()["list"];
    };
    EXPECT_EQ(conversation().size(), 1U);
    control("clock", Json().set("now", "2026-05-01T10:01:05"));
    // Ends the test on a wrong size, because the next check indexes the list.
    ASSERT_EQ(conversation().size(), 2U);
    EXPECT_NE(conversation()[0]["mobile"].text(), account["mobile"].text());  // the newest comes first
}

}  // namespace server::test
