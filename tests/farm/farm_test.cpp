/*
 * Plays the farm scenes by their visible texts against a test server whose accounts and faults are
 * set through control(), then compares screen, toasts, local user data and the server's account.
 * FarmTest adds short steps to PlayTest: give() signs in with chosen values, failNext() plans a
 * fault, press() taps and lets the answers arrive. A fault has to be planned before the step that
 * is to meet it. Where a test must see a request still unanswered, it calls player.tap() instead
 * of press(), which would settle it. The FarmRules tests call the rules directly, without a
 * player.
 */
#include "engine/input/input.h"
#include "platform/catalogue/catalogue.h"
#include "platform/farm/farm_crops_user.h"
#include "platform/farm/farm_row.h"
#include "platform/farm/help_invite.h"
#include "platform/farm/help_product.h"
#include "platform/farm/invite.h"
#include "platform/farm/king_board.h"
#include "platform/farm/king_list.h"
#include "platform/farm/water_droplets_task.h"
#include "platform/front/list_panel.h"
#include "platform/front/loading.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "tests/games/play_test.h"

namespace Tovani::test {

class FarmTest : public PlayTest {
protected:
    void give(const server::Json& values) { signIn(control("account", values)); }
    // With "lost" the server has made the change and just the answer goes missing, so the client
    // has to find out what happened. With "error" the reason given here is what the toast shows.
    void failNext(const char* endpoint, const char* kind) {
        control("fault", server::Json().set("endpoint", endpoint).set("kind", kind).set("reason", "不行"));
    }
    // Goes round three times because an answer can set off a further request, or an animation that
    // ends in one.
    void settle(double seconds = 0.6) {
        for (int round = 0; round < 3; ++round) answers(), player.wait(seconds / 3);
    }
    // A failed ASSERT leaves only this helper, not the test that called it, and it needs a
    // function returning void.
    void press(std::string_view text) {
        ASSERT_TRUE(player.tap(text)) << text << " isn't among\n" << player.texts();
        settle();
    }
    void back() { player.key("escape"), settle(); }
    void enter(const char* name) { open(name), settle(); }
    // Waits for the text to appear, unlike player.sees(), which looks at the present screen only.
    // Checks that something is absent therefore use sees().
    bool shows(std::string_view text) {
        return player.waitFor([&] { return player.sees(text); });
    }
    void type(const char* field, const char* text) { press(field), engine::Input::type(text), player.frame(); }
    // Uses up the new requests as it counts them. Tests call newRequests() beforehand to drop what
    // earlier steps have sent.
    int requestsTo(std::string_view path) {
        return static_cast<int>(
            std::ranges::count_if(newRequests(), [&](auto& entry) { return entry["path"].text().ends_with(path); }));
    }
    static const FarmCropsUser& crop() { return FarmCropsUser::User(); }
};

TEST_F(FarmTest, TheRoadLeadsFromAGamesWaterToTheHarvestAGloveAndATribute) {
    setClocks("2026-12-31T21:00:00");
    give(server::Json().set("water", 38).set("vip", 1));
    enter("2048Home");
    press("开始");
    for (int move = 0; !player.sees("再来一次"); ++move) {
        ASSERT_LT(move, 5000);
        // Goes round the Direction values 0, 2, 4 and 6 until the game is lost. The assertion
        // above stops a game that doesn't end.
        player.swipe(static_cast<engine::Direction>(move % 4 * 2));
    }
    settle(3);
    enter("2048Home");
    press("钱包");
    for (const engine::VisibleText& line : engine::visibleTexts())
        if (line.text.starts_with("水滴：")) player.tapAt({824, 1920 - line.box.centre().y + 20});
    settle();
    // Stage 2 takes two pours of 20. The account began with 38, so the water won in the game has
    // to make up the rest, and the third pour below finds too little.
    ASSERT_GE(BaseUser::GetWater(), 40) << player.texts();

    enter("Shop");
    press("农场");
    press("播种");
    press("种下去");
    // Sowing without a chosen kind is turned down, and the page stays open for the choice.
    EXPECT_EQ(toasts.back(), "请选择种类！");
    press("金箔玫瑰");
    press("种下去");
    ASSERT_TRUE(shows("再浇40.0克水就生长到第2阶段了"));
    press("浇水");
    press("浇水");
    ASSERT_TRUE(shows("再浇60.0克水就生长到第3阶段了"));
    press("浇水");
    EXPECT_EQ(toasts.back(), "水滴不足，请先赚取足够的水滴！");
    press("领水滴");
    press("签到");
    EXPECT_EQ(toasts.back(), "您成功获得了10.00克水！");

    // The next calendar day, though only ten and a half hours later. The second day of the run
    // pays 15 where the first paid 10.
    setClocks("2027-01-01T07:30:00");
    enter("Farm");
    press("领水滴");
    press("签到");
    EXPECT_EQ(toasts.back(), "您成功获得了15.00克水！") << "the run goes on in the new year";
    back();
    press("施肥");
    press("施小袋");
    EXPECT_TRUE(shows("养分\n10.0"));
    EXPECT_EQ(BaseUser::User()->npk, 0);
    give(server::Json().set("water", 2000));
    // The bound of 40 pours ends the loop should the crop fail to ripen.
    for (int pours = 0; !crop().ripe && pours < 40; ++pours) press("浇水");
    press("收获");
    press("领取礼物");
    press("送到我家");
    press("金箔玫瑰");  // that's what the order is about
    type("收货人", "小果农");
    type("手机号码", "13800138000");
    type("详细地址", "杭州市西湖区果园路 1 号");
    press("就送这里");
    press("0元领取");
    ASSERT_TRUE(player.tap("好物上路啦")) << player.texts();
    player.tapAt({984, 132});  // closes the page
    settle();
    ASSERT_TRUE(crop().completed);
    EXPECT_TRUE(shows("播种")) << "the bed is free again";

    press("果树");
    const int before = FarmTreeUser::Data()->index;
    press("手套");
    press("使用手套");
    EXPECT_GT(FarmTreeUser::Data()->index, before);
    EXPECT_EQ(BaseUser::GetGloves(), 0);

    press("献礼");
    press("进贡");
    press("献给国王");
    press("进贡");
    press("微信支付");
    press("付款成功");
    EXPECT_TRUE(player.tap("国王收下了，回赠你 2.9 颗宝石和 58 克水滴。")) << player.texts();
    // The callback has nothing to do: the call is made to refresh KingUser::Data(), which holds
    // the new tribute once answers() has delivered it.
    KingUser::GetKing([](const KingUser*) {});
    answers();
    EXPECT_EQ(KingUser::Data()->tribute_amount, 1) << player.texts();
}

// The server does have a crop here, so offering to sow would be wrong. The fault is planned anew
// before each step that asks for the crop, and after the last one the page recovers without a tap.
TEST_F(FarmTest, ABedThatNoServerHasToldOfIsNotCalledEmpty) {
    give(server::Json().set("crop", 1).set("poured", 300));
    failNext("FarmCrops", "status");
    enter("Farm");
    EXPECT_FALSE(player.sees("播种"));
    failNext("FarmCrops", "status");
    press("施肥");
    EXPECT_FALSE(player.sees("土壤养分"));
    failNext("FarmCrops", "status");
    press("再看看");
    EXPECT_TRUE(player.sees("还不知道"));
    EXPECT_TRUE(shows("浇水")) << "it asks again by itself";
}

TEST_F(FarmTest, ABedThatIsRefusedForGoodCanBeSownUntilAServerTellsOfIt) {
    // Waits second by second and hands over answers in between, so that repeated attempts each get
    // their refusal in time.
    const auto pass = [this](int seconds) {
        while (seconds-- > 0) player.wait(1), answers();
    };
    const auto refuse = [this](int times) {
        control("fault", server::Json().set("kind", "error").set("endpoint", "FarmCrops").set("times", times));
    };
    refuse(1000);
    enter("Farm");
    pass(30);
    // After 30 seconds of refusals the bed is still treated as unknown; after 50 it can be sown.
    EXPECT_FALSE(player.sees("播种"));
    pass(20);
    press("播种");
    press("金箔玫瑰");
    control("no-faults");
    press("种下去");
    EXPECT_TRUE(shows("浇水"));

    // This account does have a crop, so the offer to sow is only what the page falls back on. With
    // ten refusals used up, a later attempt gets through and the real crop takes its place.
    const server::Json other = server::Json().set("mobile", "13900000000").set("crop", 1).set("poured", 300);
    BaseUser::createUser(*engine::fromJson<BaseUser>(control("account", other).toText()));
    refuse(10);
    enter("Farm");
    pass(50);
    ASSERT_TRUE(player.sees("播种"));
    pass(61);
    EXPECT_TRUE(player.sees("浇水"));
}

TEST_F(FarmTest, AClaimShowsThatItsAnswerIsAwaited) {
    give(server::Json().set("crop", 1));
    enter("Farm");
    press("领水滴");
    // Keeps the claim unanswered while the clock runs, which leaves time to see the loading sign.
    engine::http().holdAnswers = true;
    ASSERT_TRUE(player.tap("签到"));
    player.wait(1);
    EXPECT_TRUE(player.sees("加载中"));
    engine::http().holdAnswers = false;
    settle();
    EXPECT_EQ(toasts.back(), "您成功获得了10.00克水！");
    EXPECT_FALSE(player.sees("加载中"));

    toasts.clear();
    engine::http().offline = true;
    // press() settles before it returns, so the failure has been told by the time the connection
    // is back.
    press("收露水");
    engine::http().offline = false;
    EXPECT_EQ(toasts, std::vector<std::string>{"失败！"});
}

TEST_F(FarmTest, AFailedWateringCostsNothingAndADoubleTapPoursOnce) {
    give(server::Json().set("crop", 2).set("water", 200));
    enter("Farm");
    for (const char* kind : {"error", "status", "garbage", "empty"}) {
        toasts.clear();
        failNext("FarmCropsGrow", kind);
        press("浇水");
        player.wait(2);
        // One message per failure, no water taken, and the crop still known with its full 40 grams
        // to go.
        EXPECT_EQ(toasts.size(), 1U) << kind;
        EXPECT_EQ(BaseUser::GetWater(), 200) << kind;
        EXPECT_TRUE(crop().seed && player.sees("再浇40.0克水")) << kind;
    }
    newRequests();
    // Tapping directly leaves out the wait in press(), so the second tap follows close on the
    // first. One request goes out, and 40 - 20 = 20 grams remain.
    player.tap("浇水");
    answers();
    press("浇水");
    EXPECT_EQ(requestsTo("FarmCropsGrow"), 1);

    failNext("FarmCrops", "status");
    enter("Farm");
    EXPECT_TRUE(player.sees("再浇20.0克水")) << "what is known of the crop stays in the bed";
    EXPECT_FALSE(engine::stage().find<Loading>());
}

TEST_F(FarmTest, AProductIsPlantedOnlyWhenTheServerAgrees) {
    // The need for water follows from the price: 9.9 shows as 1980.0 grams, which is 200 for each
    // unit of price.
    ProductFreeInfo::Update(
        {{.product_id = 1001, .product_name = "苹果", .original_price = *engine::Decimal::parse("9.9")}});
    give(server::Json().set("crop", 1).set("poured", 800));
    enter("FarmProduct");
    press("免费种下");
    EXPECT_TRUE(player.sees("先去领礼物")) << "the ripe rose's";
    // At 800 poured the rose was ripe and its gift had to be fetched first. At 300 it is still
    // growing and may be replaced after a question.
    give(server::Json().set("crop", 1).set("poured", 300));
    const auto plant = [&] {
        enter("FarmProduct");
        EXPECT_TRUE(player.sees("1980.0克"));
        press("免费种下");
        EXPECT_TRUE(player.sees("【金箔玫瑰】")) << "asks before the rose goes";
    };
    plant();
    failNext("FarmCrops", "status");
    press("确定更换");
    EXPECT_EQ(scene(), "Farm");
    // Compares the whole list, so none of the steps before may have shown a toast.
    EXPECT_EQ(toasts, std::vector<std::string>{"种植失败"});
    EXPECT_EQ(crop().type, FarmCropsUser::rose);

    plant();
    press("确定更换");
    EXPECT_TRUE(shows("正在除草…"));
    EXPECT_TRUE(player.waitFor([&] { return scene() == "Farm"; }, 8));
    EXPECT_EQ(crop().pro_id, 1001);
    FarmCropsUser odd = crop();
    // A number containing & and = must be escaped as %26 and %3D, or it would add a second number
    // parameter to the address.
    odd.no = "7&number=9";
    EXPECT_TRUE(HelpProductController::claimPage(odd).ends_with("&number=1&crops_no=7%26number%3D9"));
}

TEST_F(FarmTest, TheSignInWaitsHalfAnHourButNotAfterAFailure) {
    setClocks("2026-05-01T10:00:00");
    give(server::Json().set("crop", 1));
    enter("Farm");
    press("领水滴");
    failNext("WaterDropletsTask", "garbage");
    press("领取");
    EXPECT_EQ(toasts.back(), "未知错误！");
    // The failed claim didn't start the wait, so the next one goes through at once. At 10:10
    // twenty of the thirty minutes are left, written without leading zeros.
    press("领取");
    setClocks("2026-05-01T10:10:00");
    EXPECT_TRUE(shows("0:20:0\n后可领取")) << player.texts();
    setClocks("2026-05-01T10:30:05");
    settle();
    press("领取");
    EXPECT_TRUE(shows("今天已经领取完"));
    // Five seconds into the next day the tasks are open again, without the page being left.
    setClocks("2026-05-02T00:00:05");
    settle(2);
    EXPECT_FALSE(player.sees("今天已经领取完"));

    press("去分享");
    press("分享成功");
    EXPECT_EQ(toasts.back(), "您成功获得了20.00克水！");
    EXPECT_TRUE(shows("奖励20克水，剩余0次"));
    EXPECT_EQ(BaseUser::GetWater(), accountNow()["water"].toDecimal());
}

TEST_F(FarmTest, AnInvitationCodeIsBoundOnce) {
    // Creates a second account on the server without signing in as it, just to have a code to
    // enter.
    const std::string code = control("account", server::Json().set("mobile", "13900139000"))["promo"].text();
    enter("Farm");
    HelpInviteController::Show();
    settle();
    EXPECT_TRUE(player.sees("● 活力值增加5%/每邀请一人\n● 奖励水滴20克"));
    press("绑定邀请码");
    // The spaces must be trimmed, since parent is compared with the bare code below. After the
    // failure the dialog is still open with the code in it, so confirming again is enough.
    type("好友的邀请码", (" " + code + " ").c_str());
    failNext("PromoCode", "empty");
    press("确认绑定");
    EXPECT_EQ(toasts.back(), "绑定失败！");
    press("确认绑定");
    EXPECT_EQ(BaseUser::User()->parent, code);
    press("已绑定");
    EXPECT_EQ(toasts.back(), "您已经绑定了邀请码！");
    newRequests();
    Invite::Get([](const Invite* rules) { EXPECT_TRUE(rules); });
    answers();
    EXPECT_TRUE(newRequests().empty()) << "the rules are kept for two hours";
}

TEST_F(FarmTest, ARefusedGloveKeepsItsDialogAndItsEnergy) {
    enter("FarmTree");
    press("手套");
    failNext("FarmTree", "error");
    press("使用手套");
    // The server's own reason is shown. Nothing was spent, so the energy is still 1 and no victory
    // is played.
    EXPECT_EQ(toasts.back(), "不行");
    EXPECT_TRUE(player.sees("当前能量值：1"));
    EXPECT_FALSE(engine::stage().find("VictoryEffects"));
    press("兑换手套");
    press("10.00");
    EXPECT_TRUE(shows("当前能量2.0"));
    EXPECT_TRUE(shows("15.00"));
}

TEST_F(FarmTest, APaidGloveShowsAlsoWhenTheAccountCannotBeHad) {
    enter("FarmTree");
    press("手套");
    press("兑换手套");
    failNext("BaseUser", "status");
    press("10.00");
    // The purchase itself succeeded and only the account request failed, so the price of 10 and
    // the new glove must show without it.
    EXPECT_EQ(BaseUser::GetLuckyGems(), 90);
    EXPECT_TRUE(shows("当前能量2.0")) << player.texts();
}

TEST_F(FarmTest, AGloveThatIsBoughtSlowlyIsSeenWhereThePlayerHasGone) {
    enter("Shop");
    settle(2);
    enter("FarmTree");
    press("手套");
    press("兑换手套");
    engine::http().holdAnswers = true;
    ASSERT_TRUE(player.tap("10.00"));
    player.wait(21);  // the veil has gone
    // Uses open() rather than enter(), which would settle while the purchase is meant to be under
    // way. Its answer arrives in the shop and has to count there.
    open("Shop");
    player.wait(1.5);
    engine::http().holdAnswers = false;
    settle();
    EXPECT_EQ(BaseUser::GetGloves(), 2);
}

TEST_F(FarmTest, AFruitThatAGlovePickedIsHadEvenWhenTheAnswerWasLost) {
    enter("FarmTree");
    press("手套");
    failNext("FarmTree", "lost");
    press("使用手套");
    wait(1);
    EXPECT_TRUE(engine::stage().find("VictoryEffects"));
    // The pick is taken as done: the place moves from 0 to 1 and the glove is gone, just as with a
    // normal answer.
    EXPECT_EQ(FarmTreeUser::CurrentPlace(), 1);
    EXPECT_EQ(BaseUser::GetGloves(), 0);
}

TEST_F(FarmTest, AFruitThatWasPassedOfflineOpensOnTheTreeAndTakesNoGlove) {
    // Wins the current game with exactly its target score while offline, then lets 100 seconds of
    // attempts fail. It leaves the connection off, so the caller has to restore it.
    const auto passOffline = [&] {
        const Game::GameSpec& game = Game::farmOrder()[static_cast<std::size_t>(FarmTreeUser::CurrentPlace())];
        FarmTreeUser::Challenge(game);
        engine::http().offline = true;
        FarmTreeUser::UnlockUpdate(game.dappid, game.farm.target);
        for (int seconds = 0; seconds < 100; ++seconds) player.wait(1), answers();
    };
    enter("FarmTree");
    passOffline();
    press("手套");
    press("使用手套");
    EXPECT_EQ(toasts.back(), "解锁失败，请稍后再试");
    engine::http().offline = false;
    // Online again, the win already made opens the fruit. That is why the server still counts one
    // glove at the end.
    press("使用手套");
    EXPECT_EQ(FarmTreeUser::CurrentPlace(), 1);
    passOffline();
    engine::http().offline = false;
    enter("FarmTree");
    // The second win needs no glove press: being on the tree while online is enough, given a few
    // seconds.
    settle(7);
    EXPECT_EQ(FarmTreeUser::CurrentPlace(), 2);
    EXPECT_EQ(accountNow()["gloves"].toInt(), 1);
}

TEST_F(FarmTest, WhatIsDoneThoughItsAnswerWasLostCounts) {
    // 20 grams short of the full 800, so a single pour ripens the crop.
    give(server::Json().set("crop", 1).set("poured", 780).set("water", 200));
    const std::string code = control("account", server::Json().set("mobile", "13900139000"))["promo"].text();
    enter("Farm");
    EXPECT_TRUE(player.sees("再浇20.0克水就完成种植了"));
    failNext("FarmCropsGrow", "lost");
    press("浇水");
    EXPECT_TRUE(shows("收获"));
    EXPECT_EQ(BaseUser::GetWater(), 180);

    press("领水滴");
    failNext("WaterDropletsTask", "lost");
    press("签到");
    EXPECT_EQ(toasts, std::vector<std::string>{"您成功获得了10.00克水！"});
    EXPECT_EQ(BaseUser::GetWater(), 190);
    // The first day counts as claimed although its answer never came, and the 10 grams have been
    // added: 180 + 10 = 190.
    EXPECT_FALSE(WaterDropletsTask::Data()->calendarOffers(0));
    back();

    HelpInviteController::Show();
    settle();
    press("绑定邀请码");
    type("好友的邀请码", code.c_str());
    failNext("PromoCode", "lost");
    press("确认绑定");
    EXPECT_EQ(toasts.back(), "绑定成功!");
    EXPECT_TRUE(shows("已绑定"));
}

TEST_F(FarmTest, WhatAnotherPhoneHasDoneIsSeenOnceACallIsRefused) {
    give(server::Json().set("crop", 1).set("poured", 780).set("water", 200));
    // Loads the tree and the crop before the account changes, so that the client holds old values.
    // The control() call alters the server only, as another phone would.
    enter("FarmTree");
    enter("Farm");
    control("account", server::Json().set("crop", 1).set("poured", 800).set("fruits", 5));
    press("浇水");
    EXPECT_EQ(toasts.back(), "已经完成任务，不需要浇水了！");
    EXPECT_TRUE(shows("收获"));

    HelpInviteController::Show();
    settle();
    control("account", server::Json().set("parent", "AB12345"));
    press("绑定邀请码");
    type("好友的邀请码", "CD12345");
    // Another code was bound in the meantime, so this one is refused, and the page then shows the
    // binding.
    press("确认绑定");
    EXPECT_TRUE(shows("已绑定")) << player.texts();
    back();

    enter("FarmTree");
    press("手套");
    press("使用手套");
    EXPECT_EQ(toasts.back(), "这颗果子已经摘过了！");
    // The server's fruits value of 5 corresponds to place 4, as places count from 0.
    EXPECT_EQ(FarmTreeUser::CurrentPlace(), 4);
    EXPECT_TRUE(player.sees(std::string("当前待过关：") + std::string(Game::farmOrder()[4].title)));
}

TEST_F(FarmTest, ARefusalBringsTheWaterAndGlovesThatAreReallyThere) {
    give(server::Json().set("crop", 1).set("water", 200));
    enter("Farm");
    press("领水滴");
    // Both faults are used up by the first tap: the claim is made but its answer is lost, and the
    // request after it fails too. The second tap is refused as already claimed, which brings in
    // the water, 200 + 10.
    for (const char* kind : {"lost", "status"}) failNext("WaterDropletsTask", kind);
    for (int taps = 0; taps < 2; ++taps) press("签到");
    EXPECT_EQ(toasts.back(), "今天已经领取完！");
    EXPECT_EQ(BaseUser::GetWater(), 210);
    back();
    // The client still believes in 210 grams. The refused pour makes it show the 5 that are left.
    control("account", server::Json().set("water", 5));
    press("浇水");
    EXPECT_TRUE(player.sees("5.00克")) << player.texts();
    enter("FarmTree");
    control("account", server::Json().set("gloves", 0));
    press("手套");
    press("使用手套");
    EXPECT_TRUE(player.sees("当前能量值：0")) << player.texts();
}

TEST_F(FarmTest, AFruitWonWhileTheSignInHasExpiredOpensOnceThePlayerHasSignedInOnTheFarm) {
    enter("Shop");
    enter("FarmTree");
    const Game::GameSpec& first = Game::farmOrder()[0];
    FarmTreeUser::Challenge(first);
    // The account is real but the token isn't, so the win that follows can't be stored until the
    // player signs in again.
    signIn(control("account", server::Json().set("password", "secret1")).set("token", "stale"));
    FarmTreeUser::UnlockUpdate(first.dappid, first.farm.target);
    enter("Farm");
    ASSERT_TRUE(shows("欢迎来到果园"));
    EXPECT_EQ(FarmTreeUser::CurrentPlace(), 0);
    type("手机号码", "13800138000");
    type("密码", "secret1");
    press("登录");
    EXPECT_EQ(toasts.back(), "登陆成功！");
    // Nothing is won anew: the win from before is sent after signing in, which may take some
    // seconds.
    EXPECT_TRUE(player.waitFor([] { return FarmTreeUser::CurrentPlace() == 1; }, 10));
}

TEST_F(FarmTest, TheLastFruitTakesNoGlove) {
    // With fruits equal to the number of games, the last one is the fruit in play and not yet
    // picked.
    give(server::Json().set("fruits", Game::farmOrder().size()));
    FarmTreeUser::Register([](const FarmTreeUser*) {});
    answers();
    const Game::GameSpec& last = Game::farmOrder().back();
    enter("FarmTree");
    press("手套");
    EXPECT_TRUE(player.sees(std::string("当前待过关：") + std::string(last.title)));
    press("使用手套");
    EXPECT_TRUE(FarmTreeUser::IsComplete());
    give(server::Json().set("gloves", 2));
    press("手套");
    EXPECT_TRUE(player.sees("当前没有过关项目"));
    newRequests();
    press("使用手套");
    // With the tree complete there is nothing to open, so a glove must be refused before a request
    // is sent.
    EXPECT_TRUE(newRequests().empty());
    EXPECT_EQ(toasts.back(), " 当前解锁关卡错误！");
}

TEST_F(FarmTest, OnlyTheKingNamesTheEraAndHeTakesNoTributeFromHimself) {
    enter("Farm");
    press("国王:");
    press("改年号");
    EXPECT_EQ(toasts.back(), "您不是当前国王，没有权限修改！请先夺取王位！");
    give(server::Json().set("king", 3).set("nick_name", "一二三四五六七"));
    enter("Farm");
    // Seven characters are cut to six, so the last one must not show.
    EXPECT_FALSE(player.sees("七"));
    press("国王:一二三四五六");
    press("改年号");
    // The blanks around the name are trimmed: the era reads 太平.
    type("两到四个字", " 太平 ");
    press("昭告天下");
    EXPECT_TRUE(shows("年号:太平"));
    wait(1.02);
    EXPECT_EQ(KingController::eraLine(*KingUser::Data()), "年号:太平二年");

    // The failed request leaves an offer to try again, and only after that can the tribute be
    // attempted and refused.
    failNext("PayTribute", "status");
    press("献礼");
    press("再试一次");
    press("进贡");
    EXPECT_EQ(toasts.back(), "您已经是国王了，不可以给自己献礼！");
}

TEST_F(FarmTest, AListOfTenThousandHoldsOnlyWhatIsSeen) {
    enter("Farm");
    ListPanel& panel = *ListPanel::open({.title = "好物", .rowHeight = 196});
    auto& source = panel.object().add<look::ListDataSource>();
    int built = 0;
    // Counts fillings, not distinct rows, so the limit of 20 covers both the first screen and the
    // jump to the end.
    panel.rows(source.TotalItemCount(), [&](engine::Object& row, int index) {
        built++;
        FarmRow::build(row, *source.GetItemDataByIndex(index), {});
    });
    settle();
    the<engine::RecyclingList>().reveal(9999, false);
    EXPECT_TRUE(shows("Item9999"));
    EXPECT_LT(built, 20);
}

TEST(FarmRules, ACropTellsWhatItNeedsAndHowMuchIsPoured) {
    // Levels 0 and 1 both read the first entry of lv_base, and level 7, beyond the six entries,
    // reads the last: 250 - 10 = 240. What is missing is rounded up: 32 - 20.7 = 11.3 is told as
    // 12.0. At level 6 the given 260 exceeds 250, so the crop is done.
    const struct {
        int level;
        const char *given, *balance;
        int pour;
        const char* message;
    } cases[] = {{0, "0", "150", 100, "再浇300.0克水就生长到第1阶段了"},
                 {1, "0", "100", 20, "再浇300.0克水就生长到第2阶段了"},
                 {1, "200", "900", 20, "再浇100.0克水就生长到第2阶段了"},
                 {2, "20.7", "900", 20, "再浇12.0克水就生长到第3阶段了"},
                 {7, "10", "900", 100, "再浇240.0克水就完成种植了"},
                 {6, "260", "900", 20, "已经完成种植了"}};
    for (const auto& c : cases) {
        FarmCropsUser crop;
        crop.lv_base = {300, 32, 1, 1, 1, 250};
        crop.level = c.level;
        crop.lv_water = *engine::Decimal::parse(c.given);
        EXPECT_EQ(crop.growthMessage(), c.message);
        EXPECT_EQ(crop.pourFrom(*engine::Decimal::parse(c.balance)), c.pour) << c.message;
    }
    EXPECT_EQ(FarmCropsUser().progress(), 0.05f);
}

TEST_F(FarmTest, TheCalendarIsAskedForAgainWhenItsRunMayBeOver) {
    setClocks("2027-01-10T10:00:00");
    const struct {
        int index, day;
        bool current;
    } cases[] = {{5, 10, true}, {5, 9, false}, {2, 9, true}, {2, 8, false}, {6, 10, false}, {2, 365, false}};
    // Today is day 10 of the year. A run touched yesterday goes on at index 2 but is over at 5,
    // the number of rewards; a gap of two days breaks it. Index 6 is out of range, and day 365
    // belongs to last year.
    for (const auto& c : cases) {
        WaterDropletsTask tasks;
        tasks.update_time = engine::DateTime::now();
        // Here the day comes before the index, the reverse of their order in the cases. The update
        // time is set to now, so age alone can't make the calendar out of date.
        tasks.cont = {c.day, c.index, {10, 15, 20, 25, 30}};
        EXPECT_EQ(tasks.isCurrent(), c.current) << c.index << " on day " << c.day;
    }
}

TEST(FarmRules, APastKingsIncomeIsReckonedFromHisReign) {
    KingUser king;
    king.name = "111111_abc";
    king.end_time = engine::TimeSpan::fromHours(2).ticks();
    king.total_money = 1;
    king.tribute = 3;
    EXPECT_NEAR(KingListController::totalIncome(king), 4.8333, 0.001);
    // A reign ending at two hours, with its start left at the default, is in its third year, since
    // counting begins at one. The shown name drops the part up to the underscore.
    EXPECT_EQ(KingListController::annal(king), 3);
    EXPECT_EQ(KingListController::shownName(king), "abc");
}

}  // namespace Tovani::test
