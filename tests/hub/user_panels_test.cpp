/*
 * Plays the hub's side panels and the red packets in them, mostly under bad conditions: slow,
 * failed or late answers, a phone that has forgotten everything, a new day. Tests hold answers
 * back through the shared HTTP object, set faults on the server or wipe the app's memory, and then
 * check what the player sees and what was booked. The daily packet and the welcome gift are kept
 * apart throughout, as salary and play. Whoever holds answers must release them again before
 * waiting for a result that depends on them.
 */
#include "engine/input/input.h"
#include "platform/account/account_owned.h"
#include "platform/hub/user/classes_controller.h"
#include "platform/hub/user/enter_gift_controller.h"
#include "platform/hub/user/gift_controller.h"
#include "platform/hub/user/welcome_controller.h"
#include "platform/kit/dialog.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::test {

struct UserPanels : PlayTest {
    void see(const std::string& text) {
        // Delivers the answers at hand on each try and then looks for the text, so a text that
        // needs several requests in a row is found as well.
        EXPECT_TRUE(player.waitFor([&] { return answers(), player.sees(text); })) << text << "\n" << player.texts();
    }
    void tap(const std::string& text) {
        ASSERT_TRUE(player.tap(text)) << text << "\n" << player.texts();
        player.wait(0.6);
    }
    // Makes two taps fall before the first answer. Answers are held before the first tap, since
    // one that slipped through would make the second tap an ordinary one. The long wait outlasts
    // the veil that blocks the screen.
    void tapTwice(const std::string& text) {
        engine::http().holdAnswers = true;
        tap(text);
        player.wait(21);  // the veil has gone
        tap(text);
        engine::http().holdAnswers = false;
        answers();
        player.wait(0.6);
    }
};

TEST_F(UserPanels, WhoTapsAgainBeforeASlowAnswerHasComeIsAnsweredOnce) {
    open("Shop");
    tap("身份");
    tapTwice("属性");
    see("(100.00/400)");
    player.key("escape");
    player.wait(0.5);
    // A single escape must be enough. Had the second tap opened another panel, its text would
    // still be seen.
    EXPECT_FALSE(player.sees("(100.00/400)"));

    tap("每日红包 50元");
    // Drops the requests made so far, so the count below covers only the two taps, of which one
    // may reach the server.
    newRequests();
    tapTwice("拆红包");
    see("50.0000");
    const server::Json::List requests = newRequests();
    EXPECT_EQ(std::ranges::count(requests, "/platform/api/Welcome", [](auto& r) { return r["path"].text(); }), 1);
}

TEST_F(UserPanels, TheDaysRedPacketIsAskedForWhileTheWelcomeGiftIsSlow) {
    open("Loading3");
    tap("摘下来");
    player.wait(1);
    // The welcome gift is asked for and left hanging while the player moves on to the hub. The
    // daily packet must not take that open request for its own; when both are answered, each has
    // its own mark: amount 50 and play 1.
    engine::http().holdAnswers = true;
    tap("拆红包");
    player.wait(21);  // the veil has gone
    open("Shop");
    tap("身份");
    tap("每日红包 50元");
    tap("拆红包");
    engine::http().holdAnswers = false;
    see("50.0000");
    EXPECT_EQ(DailyReward::Cache().amount, 50);
    EXPECT_EQ(DailyReward::Cache().play, 1);
}

TEST_F(UserPanels, ALateAnswerLeavesThePlayerAloneInTheGameThatHeHasGoneTo) {
    // In both scenes the tap's answer is held until the player is in another game. It must then
    // neither change the scene nor put up a reward.
    for (const auto& [scene, tapped] : {std::pair{"Loading3", "直接领取"}, {"FarmTree", "手套"}}) {
        fault("status", "FarmTree");
        engine::http().holdAnswers = true;
        open(scene);
        player.wait(21);  // the veil has gone
        tap(tapped);
        open("2048Main");
        engine::http().holdAnswers = false;
        answers();
        player.wait(2);
        EXPECT_EQ(engine::scenes::current().name, "2048Main") << scene;
        EXPECT_FALSE(player.sees("收下")) << scene;
        // Ends the fault before the next scene sets its own.
        control("no-faults");
    }
}

TEST_F(UserPanels, TheHubCatchesUpWithWhatAKilledAppHasNotHeard) {
    // The balance changes only on the server and the app's copy is dropped, so 50.00 can come only
    // from a fresh request.
    control("account", server::Json().set("cash_voucher", 50));
    AccountOwned::forgetAll();  // as when the app is killed
    open("Shop");
    see("50.00元");
}

TEST_F(UserPanels, TheDaysRedPacketSurvivesBadAnswersAndIsPaidOnce) {
    open("Shop");
    tap("身份");
    see("当前幸运宝石100.00");
    tap("每日红包 50元");
    for (const char* kind : {"error", "status", "garbage"}) {
        // Answers still under way are taken first, so their messages are cleared and the single
        // one expected below belongs to this fault. The salary stays 0 each time, so the packet
        // can be tried again.
        answers();
        toasts.clear();
        fault(kind);
        tap("拆红包");
        answers();
        EXPECT_EQ(toasts.size(), 1) << kind;
        EXPECT_EQ(WelcomeInfo::GetSalary(), 0);
    }
    ASSERT_TRUE(player.tap("拆红包"));
    // The condition itself taps the button as soon as it appears, which is the early second tap.
    // It must not close the packet, for the amount has to be seen afterwards and the button is
    // tapped once more.
    ASSERT_TRUE(player.waitFor([&] { return answers(), player.tap("收下"); })) << "the second of two quick taps";
    player.wait(0.6);
    see("50.0000");
    tap("收下");
    see("余额：¥50.00元");
    EXPECT_EQ(DailyReward::Cache().amount, 50);
    tap("今天领过了");
    EXPECT_EQ(toasts.back(), "您已经领了：¥50.00元");

    wait(0.1);
    AccountOwned::forgetAll();  // somebody else has had this phone meanwhile
    EXPECT_GT(WelcomeInfo::GetSalary(), 0);
    newPhone();  // which doesn't know that
    open("Shop");
    tap("身份");
    tap("每日红包 50元");
    see("拆红包");
    tap("拆红包");
    answers();
    player.wait(0.1);
    // The app knows nothing of the earlier payment here, so the refusal and its amount come from
    // the server, and no reward may open.
    EXPECT_EQ(toasts.back(), "您今天已经领了：¥50.00元");
    EXPECT_FALSE(player.sees("收下"));

    tap("属性");
    see("(100.00/400)");
    player.key("escape");
    player.wait(0.5);
    tap("关于");
    see("您的空间编号：" + std::to_string(BaseUser::GetUID()));
    player.key("escape");
    player.wait(1);
    tap("金币");
    see("幸运宝石余额：100.00");
    for (int time = 0; time < 2; ++time) {  // the coin shop stays, and the question stands before it
        player.key("escape");
        player.wait(0.5);
        tap("继续玩");
        see("金币商店");
    }
}

TEST_F(UserPanels, ANewDayBringsItsPacketAndItsProductToWhoHasStayedInTheHub) {
    open("Shop");
    tap("身份");
    tap("每日红包 50元");
    tap("拆红包");
    see("50.0000");
    tap("收下");
    see("今天领过了");

    // Gives the shop's request a fixed answer with a new product, by which the test can tell that
    // the hub has asked again on the new day.
    control("fault",
            server::Json().set("kind", "answer").set("endpoint", "Shop").set("reason", R"({"title": "今天的鞋"})"));
    wait(24);
    tap("每日红包 50元");
    see("今天的红包到了");
    player.key("escape");
    player.wait(0.5);
    player.key("escape");
    see("今天的鞋");
}

TEST_F(UserPanels, TheDaysRedPacketShowsWhenItIsBookedOnlyAMomentLater) {
    open("Shop");
    tap("身份");
    tap("每日红包 50元");
    answers();
    // The account as it was before the payment is sent back as the next answer. The packet must
    // still show 50, though the balance doesn't contain it yet.
    control("fault", server::Json().set("kind", "answer").set("endpoint", "BaseUser").set("reason", account.toText()));
    tap("拆红包");
    see("50.0000");
}

TEST_F(UserPanels, TheHubComesBackWhoeverClosesItsPanel) {
    open("Shop");
    for (int visit = 0; visit < 2; ++visit) {  // the second time its form is as much in front as the first
        tap("身份");
        tap("换账号");
        tap("先逛逛");
        player.key("escape");
        player.wait(1);
    }
    tap("身份");
    tap("换账号");
    tap("注册新账号");
    for (const auto& [field, text] :
         {std::pair{"手机号码", "13900001111"}, {"验证码", "246810"}, {"昵称", "新来的"}, {"设置密码", "secret1"}}) {
        tap(field);
        engine::Input::type(text);
    }
    ASSERT_TRUE(player.tap("注册"));
    answers();
    player.wait(0.2);
    EXPECT_TRUE(player.sees("新来的")) << "nothing is left of the old player";
    player.wait(1);
    tap("身份");
    tap("关于");
    see("我的空间");
    player.wait(1);
    // The first panel has moved the hub aside and given it back, and the second must do so again.
    EXPECT_FALSE(player.sees("身份")) << "room is made for the second panel, too";
    player.key("escape");
    player.wait(1);
    tap("身份");
    see("每日红包 50元");
}

TEST_F(UserPanels, AClassOutOfReachOnlyTellsItsPacket) {
    open("Shop");
    // Goes from many gems to few, and the last two rows mark an edge: 8 reaches class 1 and 7.99
    // stays in class 0. The order matters further down, since the player is left with 7.99.
    const std::pair<double, int> classes[] = {{32768, 4}, {8192, 3}, {2048, 2}, {8, 1}, {7.99, 0}};
    for (auto [gems, index] : classes) {
        BaseUser::UpdateGems(engine::Decimal(gems), true);
        EXPECT_EQ(ClassesController::GetClasses().index, index) << gems;
    }
    // With 7.99 gems class 3 is out of reach, so only its packet is named. Class 0 is the player's
    // own and opens the packet.
    ClassesController::OnTip(3);
    EXPECT_EQ(toasts.back(), "每天可领红包：¥300元");
    EXPECT_FALSE(engine::stage().find<EnterGiftController>());
    ClassesController::OnTip(0);
    EXPECT_TRUE(engine::stage().find<EnterGiftController>());
    answers();  // or the next test's server gets this one's account
}

TEST_F(UserPanels, AKingWhoseReignEndsIsPromisedAnothersPacket) {
    signIn(control("account", server::Json().set("gem", 100).set("king", 1)));
    open("Shop");
    ASSERT_TRUE(player.waitFor([] { return ClassesController::GetClasses().salary == 1000; }));
    // Moves the server's clock 25 hours ahead, past the end of the reign. The panel must then
    // offer the ordinary 50 in place of the king's 1000.
    control("clock", server::Json().set("now", engine::DateTime::now().addHours(25).toIso()));
    tap("身份");
    answers();
    see("每日红包 50元");
    player.wait(1);
    EXPECT_EQ(engine::stage().find("View")->position().x, -1800) << "the hub stays aside";
    EXPECT_GT(BaseUser::GetCashVoucher(), 0) << "the reign's income";
}

TEST_F(UserPanels, TheHubNamesNoFruitBeforeItKnowsThePlayers) {
    // Place 44 counts from zero and so belongs to a player with 45 fruits.
    const std::string first(Game::farmOrder()[0].title), own(Game::farmOrder()[44].title);
    control("account", server::Json().set("fruits", 45));
    fault("status", "FarmTree");
    open("Shop");
    answers();
    player.wait(1);
    // The request for the tree has failed, and the hub must show its neutral words rather than
    // guess the first fruit. The right name follows once the request succeeds.
    EXPECT_FALSE(player.sees(first));
    see("我的果树");
    see(own);
}

TEST_F(UserPanels, TheHubOffersTheFirstFruitWhereTheTreeIsRefusedForGood) {
    const std::string first(Game::farmOrder()[0].title), own(Game::farmOrder()[44].title);
    // Goes second by second and hands out answers in between, so that requests repeated after a
    // pause are answered, too. One long wait would let them pile up.
    const auto pass = [this](int seconds) {
        while (seconds-- > 0) player.wait(1), answers();
    };
    control("account", server::Json().set("fruits", 45));
    // A fault that lasts 1000 times outlives the repeated requests of this test, unlike the single
    // one in the test before.
    control("fault", server::Json().set("kind", "error").set("endpoint", "FarmTree").set("times", 1000));
    open("Shop");
    pass(20);
    see("我的果树");
    AccountOwned::forgetAll();  // as when the app is killed
    open("Shop");
    pass(40);
    see(first);
    control("no-faults");
    // The hub must go on asking after it has offered the first fruit: within about a minute of the
    // fault's end the right one takes its place.
    pass(61);
    see(own);
}

TEST_F(UserPanels, TheFlyingPacketLeadsToTheWelcomeGiftAndBack) {
    BaseUser::SetIsNewUser(1);
    open("Shop");
    player.tapAt(player.at(*engine::stage().find("Red")));
    tap("摘下来");
    tap("拆红包");
    see("见面礼请收好");
    tap("收下");
    EXPECT_EQ(scene(), "Shop");
    EXPECT_EQ(DailyReward::Cache().play, 1);
    // The welcome gift sets play but not the salary, so the packet of the day is still to be had.
    EXPECT_EQ(WelcomeInfo::GetSalary(), 0);
}

TEST_F(UserPanels, TheWelcomeGiftTakenAtOnceNamesOnlyWhatWasPaid) {
    BaseUser::SetIsNewUser(1);
    open("Loading3");
    // The first attempt fails and must leave play at 0, or the gift would count as taken. The two
    // taps that follow must lead to one gift.
    fault("error");
    tap("直接领取");
    answers();
    EXPECT_EQ(toasts.size(), 1);
    EXPECT_EQ(DailyReward::Cache().play, 0);
    tapTwice("直接领取");
    see("收下");
    // The amount is read from the account after the payment, so the words shown have to agree with
    // what was really booked.
    see("恭喜您获得" + engine::Decimal(BaseUser::GetCashVoucher().toFloat()).toText() + "元现金红包");
    EXPECT_FALSE(player.sees("DOT"));
    tap("收下");
    EXPECT_EQ(scene(), "Shop");
    EXPECT_EQ(DailyReward::Cache().play, 1);
}

TEST_F(UserPanels, WhoHasHadTheWelcomeGiftIsToldSoOnANewPhone) {
    open("Loading3");
    tap("直接领取");
    see("恭喜您获得");
    // Both ways to the gift are tried, at once and through the packet. A new phone has no record
    // of it, so the server has to tell that it was taken.
    for (const std::vector<const char*>& taps : {std::vector{"直接领取"}, {"摘下来", "拆红包"}}) {
        wait(0.1);
        newPhone();
        open("Loading3");
        for (const char* text : taps) tap(text);
        answers();
        player.wait(0.1);
        EXPECT_EQ(toasts.back(), "见面礼已经领过了！") << taps.front();
        EXPECT_FALSE(player.sees("收下"));
        EXPECT_EQ(DailyReward::Cache().play, 1) << "or the packet would fly on";
        // Leaves no message behind that could satisfy the check of the second round.
        toasts.clear();
    }
}

TEST_F(UserPanels, ThePlainBoxAndThePlainWelcomeKeepNothing) {
    open("Shop");
    CashVoucherInfo voucher;
    voucher.action = 1;
    voucher.baseDot = 3;
    GiftController::Get()->OnOpen(voucher);
    see("恭喜您获得1元现金红包");
    see("和3 DOT糖果");
    float reward = 0;
    // The hook is set before the first frame, so it is in place when the answer comes. The reward
    // reaches only this hook, and nothing is kept in WelcomeInfo.
    engine::stage().create().add<WelcomeController>().onAnswer = [&](auto* answer) { reward = answer->daily_reward; };
    player.frame();
    answers();
    EXPECT_GT(reward, 0);
    EXPECT_TRUE(toasts.empty());
    EXPECT_FALSE(WelcomeInfo::Data());
}

TEST_F(UserPanels, ADialogClosesOnceAndTellsInOrder) {
    open("Shop");
    // The reference turns false once the panel is destroyed, which lets the second callback tell
    // whether it runs before or after that.
    engine::Ref panel(look::Panel::onto(*engine::stage().find("Canvas"), look::palette(Game::Palette::lemon)));
    auto& dialog = panel->title("问").object().add<Game::Dialog>();
    std::string told;
    dialog.onDialogClosed = [&](Game::Dialog&) { told += "closed "; };
    dialog.onDialogCompleteClosed = [&] { told += panel ? "still there" : "gone"; };
    dialog.Show();
    dialog.Close();
    // The second call must not raise the events again. Once the wait is over, the panel has gone
    // and the dialog with it, so it must not be used any more.
    dialog.Close();
    player.wait(0.5);
    EXPECT_EQ(told, "closed gone");
}

}  // namespace Tovani::test
