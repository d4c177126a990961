/*
 * Throws, catches and answers bottles on the home scene by touch, and checks the toasts, the texts
 * in sight and the requests that reached the local server. Faults, held answers and shifted clocks
 * stand for a bad network and a wrong phone. sent() and newRequests() use up the log of requests,
 * so each check sees only what has come since the last one. An answer may need answers() or a few
 * frames before it shows.
 */
#include "engine/input/input.h"
#include "platform/home/bonus_bubbles.h"
#include "platform/home/bottle_reply.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::test {

class BottlesTest : public PlayTest {
protected:
    // Ten gems are just enough to throw a bottle; 9.99 are refused in the last test.
    BottlesTest() {
        BaseUser::UpdateGems(10, true);
        open("MainHome");
    }

    // A text that isn't there ends only this helper, and the test goes on. The 0.6 seconds let the
    // screen settle before the next step.
    void tap(std::string_view text) {
        ASSERT_TRUE(player.tap(text)) << text << " among\n" << player.texts();
        player.wait(0.6);
    }
    void write(std::string_view field, const std::string& text) {
        tap(field);
        engine::Input::type(text);
        player.frame();
    }
    // Replaces the whole text of the active inputs that wrap, while write() types into the field
    // it has tapped.
    void retype(const std::string& text) {
        for (auto* input : engine::stage().all<engine::TextInput>())
            if (input->wraps && input->active()) input->setText(text);
    }
    bool flies() { return engine::stage().find("Thrown") != nullptr; }
    /// Casts until that comes up; every net holds bottles and treasures.
    void fishFor(std::string_view button) {
        // A net with the other kind of catch is closed with escape and the next one cast, eight at
        // most.
        for (int casts = 0; casts < 8; ++casts) {
            tap("捞一捞");
            ASSERT_TRUE(player.waitFor([&] { return player.sees("抓到了！"); }));
            player.wait(0.6);
            if (player.sees(button)) return;
            player.key("escape");
            player.wait(0.3);
        }
        FAIL() << button;
    }
    // Counts characters, not bytes: 70 of the default one are 210 bytes in UTF-8. Zero gives an
    // empty text.
    static std::string times(int count, std::string_view character = "海") {
        std::string text;
        while (count-- > 0) text += character;
        return text;
    }
};

TEST_F(BottlesTest, ANewDaysBubblesComeToWhoHasStayedAtTheSea) {
    // Needs a bubble on the stage, ripe or not.
    const auto bubblesWait = [] { return engine::stage().find<TovaniBonus>()->isFruited(); };
    const auto takeThem = [&] {
        ASSERT_TRUE(player.waitFor(bubblesWait));
        player.wait(0.5);
        while (bubblesWait()) player.tapAt(player.at(the<TovaniBonus>())), answers(), player.wait(2.5);
    };
    takeThem();
    for (const char* serversTime : {"2026-06-15T23:59:00", "2026-06-16T00:09:00"}) {
        setClocks(serversTime);
        // Two minutes, given in hours, for the phone alone: at the server's 23:59 it already has
        // 00:01 and asks too early. At 00:09 the new day has begun for both.
        wait(2.0 / 60);  // the phone's is fast
        player.wait(3);
    }
    takeThem();
    wait(24);
    // wait() has moved only the phone, so the server's clock is brought to the same time.
    control("clock", server::Json().set("now", engine::DateTime::now().toIso()));
    engine::http().offline = true;  // as a phone is that has just been woken
    player.wait(3);
    engine::http().offline = false;
    EXPECT_TRUE(player.waitFor(bubblesWait));
}

TEST_F(BottlesTest, ABottleIsThrownAnsweredAndTheConversationGoesOn) {
    tap("扔一个");
    write("写点什么", "  有人在海那边吗  ");
    player.tapAt({540, 660});
    tap("定向瓶");
    tap("山西");
    write("城市或地点", "太原，小店");
    tap("确定");
    tap("扔出去");
    const server::Json bottle = sent("SendDriftBottle.aspx")["body"];
    // The spaces around the text are gone, and the comma in the place has become a space.
    EXPECT_EQ(bottle["messages"].text(), "有人在海那边吗");
    EXPECT_EQ(bottle["bottleType"].toInt(), 2);
    EXPECT_EQ(bottle["toProvince"].text() + "/" + bottle["toAddress"].text(), "山西/太原 小店");
    EXPECT_TRUE(flies());

    tap("我的主页");
    tap("我的瓶子");
    tap("有人在海那边吗");
    write("写下你的回复", "我再说一句吧");
    // The refused reply stays in its field, so the second press sends it without new typing. Once
    // it is sent, the field shows its hint again.
    fault("error");
    tap("发送");
    EXPECT_EQ(toasts.back(), "不行");
    tap("发送");
    EXPECT_TRUE(player.sees("写下你的回复") && player.sees("我再说一句吧")) << player.texts();

    // Opened again it asks nothing and is whole, until the stranger has answered.
    const auto reopen = [&] {
        player.key("escape");
        player.wait(0.5);
        tap("有人在海那边吗");
        return sent("GetDriftBottleMessages.aspx");
    };
    // The first opening may still ask and uses up the log; the second must send nothing.
    reopen();
    EXPECT_TRUE(reopen().isNull());
    EXPECT_TRUE(player.sees("我再说一句吧"));
    control("clock", server::Json().set("now", engine::DateTime::now().addHours(1).toIso()));
    // The bottle, the player's own reply and the stranger's answer.
    EXPECT_EQ(reopen()["answer"]["list"].size(), 3);

    for (int i = 0; i < 2; ++i) player.key("escape"), player.wait(0.5);
    EXPECT_TRUE(player.sees("去果树"));
}

TEST_F(BottlesTest, WhatIsCaughtIsAnsweredOrKept) {
    fishFor("打开");
    tap("打开");
    // Four characters without the spaces and six with them, so the refusal shows that spaces don't
    // count.
    write("写下你的回复", " 四个字啊 ");
    player.tapAt({540, 700});
    const auto reply = [&] {
        for (auto* button : engine::stage().all<look::Button>())
            if (button->look.text == "回复") player.tapAt({540, 1920 - button->object().worldPosition().y});
        player.wait(0.6);
    };
    reply();
    EXPECT_EQ(toasts.back(), "请输入5个以上字符。");
    retype("收到你的瓶子了");
    reply();
    const server::Json answer = sent("BottleMessageEx.aspx")["body"];
    EXPECT_EQ(answer["action"].toInt(), 1);
    // The reply belongs to the same relation as the caught bottle but is a message of its own.
    EXPECT_EQ(answer["reply"]["relationHash"].text(), answer["from"]["relationHash"].text());
    EXPECT_NE(answer["reply"]["messageHash"].text(), answer["from"]["messageHash"].text());

    fishFor("收下");
    fault("status");
    tap("收下");
    EXPECT_EQ(toasts.back(), "网络出了点小状况：）");
    tap("收下");
    EXPECT_EQ(toasts.back(), "已放入仓库！");
    tap("我的主页");
    tap("我的财富");
    // One piece, although it was tapped twice.
    EXPECT_TRUE(player.sees("× 1"));
    // The first three and the last four digits stay, the others become two stars.
    EXPECT_EQ(BottleReply::getUserName("13812345678"), "138**5678");
}

TEST_F(BottlesTest, TheServerTellsWhatIsInTheWarehouseAndWhatWasSold) {
    fishFor("收下");
    tap("收下");
    // The phone has forgotten everything, so what the warehouse holds can come only from the
    // server.
    newPhone();
    for (int calls = 0; calls < 2; ++calls) fault("status", "TakeProps");
    open("MainHome");
    tap("我的主页");
    tap("我的财富");
    // A failed call must not pass for an empty warehouse.
    EXPECT_FALSE(player.sees("仓库还空着")) << player.texts();
    tap("再试一次");
    tap("兑换");
    BaseUser::UpdateGems(1000, true);  // another phone has spent most of them
    tap("兑换宝石");
    EXPECT_EQ(toasts.back(), "兑换成功！");
    EXPECT_TRUE(player.sees("仓库还空着"));
}

TEST_F(BottlesTest, AFailedThrowIsToldOnceAndKeepsTheText) {
    tap("扔一个");
    write("写点什么", "别把我弄丢了");
    for (const char* kind : {"error", "status", "garbage", "empty"}) {
        // Cleared for each kind, so that the size counts the toasts of this one throw.
        toasts.clear();
        fault(kind);
        tap("扔出去");
        EXPECT_EQ(toasts.size(), 1) << kind;
        EXPECT_TRUE(player.sees("别把我弄丢了") && !flies()) << kind;
    }
}

TEST_F(BottlesTest, OnASlowNetworkNothingIsSentTwiceAndALateCatchIsKept) {
    const auto count = [&](std::string_view path) {
        // Lets the held answers through before it counts, so the hold must be set again for
        // another slow part.
        engine::http().holdAnswers = false;
        answers();
        player.wait(0.6);
        return std::ranges::count_if(newRequests(), [&](auto& entry) { return entry["path"].text().ends_with(path); });
    };
    engine::http().holdAnswers = true;
    for (int i = 0; i < 2; ++i) tap("捞一捞");
    player.wait(2);
    // Without an answer in two seconds the cast ends as if nothing were caught. The answer that
    // comes later is kept for the next cast, which therefore asks nothing.
    EXPECT_TRUE(player.sees("没抓到！"));
    EXPECT_EQ(count("CatchFishing"), 1);
    player.key("escape");
    player.wait(0.3);
    tap("捞一捞");
    player.wait(2);
    EXPECT_TRUE(player.sees("抓到了！"));
    EXPECT_EQ(count("CatchFishing"), 0);
    player.key("escape");
    player.wait(0.3);

    tap("扔一个");
    retype("只扔这一个瓶子");
    engine::http().holdAnswers = true;
    // Two presses on one point, without the 0.6 seconds that tap() would put between them.
    for (int i = 0; i < 2; ++i) player.tapAt({540, 1474});
    EXPECT_EQ(count("SendDriftBottle.aspx"), 1);
}

TEST_F(BottlesTest, WhatWasDoneWithoutAnAnswerIsNotDoneAgain) {
    fishFor("收下");
    // Drops what the fishing has sent, so that the count below starts here.
    newRequests();
    for (const char* kind : {"lost", "status"}) fault(kind, "TakeProps");
    tap("收下");
    EXPECT_EQ(toasts.back(), "网络出了点小状况：）");
    tap("收下");
    EXPECT_EQ(toasts.back(), "已放入仓库！");

    tap("扔一个");
    write("写点什么", "这句话只说一遍");
    // The bottle arrives but its answer doesn't, and the question for the messages fails as well.
    // So the phone can't tell yet that the bottle is afloat, and the second press must find that
    // out instead of posting again.
    fault("lost", "SendDriftBottle.aspx");
    fault("status", "GetDriftBottleMessages.aspx");
    tap("扔出去");
    EXPECT_FALSE(flies());
    tap("扔出去");
    EXPECT_TRUE(flies());

    // Hides the fixture's sent(), which is therefore called through this below.
    std::map<std::string, int> sent;
    for (const server::Json& entry : newRequests())
        if (entry["method"].text() == "POST") ++sent[entry["path"].text()];
    EXPECT_EQ(sent["/platform/api/TakeProps"], 1);
    EXPECT_EQ(sent["/old/Bottle/SendDriftBottle.aspx"], 1);

    // The same words said once more aren't taken for the old ones.
    tap("我的主页");
    tap("我的瓶子");
    tap("这句话只说一遍");
    write("写下你的回复", "这句话只说一遍");
    // Here the first try has not arrived. The bottle has the same words, so a phone that compared
    // words alone would think the reply sent and leave the list at 1.
    fault("status", "BottleMessageEx.aspx");
    tap("发送");
    EXPECT_EQ(toasts.back(), "网络出了点小状况：）");
    tap("发送");
    EXPECT_EQ(this->sent("GetDriftBottleMessages.aspx")["answer"]["list"].size(), 2);
}

TEST_F(BottlesTest, LengthsAndGemsDecideWhatMayBeThrown) {
    tap("扔一个");
    tap("吐个槽");
    // Each limit from both sides: 140 passes and 141 doesn't, for the bottle 70 and 71; four
    // characters are too few for either.
    const struct {
        const char* form;
        int length;
        const char* refusal;
    } cases[] = {{"吐个槽", 4, "请输入吐槽信息，不少于5个字！"},
                 {"吐个槽", 141, "字数不能大于140个字！"},
                 {"吐个槽", 140, nullptr},
                 {"漂流瓶", 4, "请输入信息，不少于5个字！"},
                 {"漂流瓶", 71, "字数不能大于70！"},
                 {"漂流瓶", 70, nullptr}};
    for (const auto& each : cases) {
        tap(each.form);
        retype(times(each.length));
        tap("扔出去");
        // Any page counts as sent, so a refused text must not have reached the server at all.
        EXPECT_EQ(sent(".aspx").isNull(), each.refusal != nullptr) << each.length;
        if (each.refusal) {
            EXPECT_EQ(toasts.back(), each.refusal);
        }
    }
    BaseUser::UpdateGems(engine::Decimal(9.99), true);
    tap("扔一个");
    tap("扔出去");
    EXPECT_EQ(toasts.back(), "幸运宝石不足！余额需要大于10枚");
}

}  // namespace Tovani::test
