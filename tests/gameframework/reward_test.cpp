/*
 * Opens the reward box and the pass banner on a bare canvas and reads what they show as frames go
 * by. The controllers are reached through Get() and need a canvas first, so each scene begins with
 * Canvas::onto(). The box is handed a ready reward, and its credit is read from the day's water.
 */
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/visible_texts.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/reward/pass_banner.h"
#include "platform/gameframework/reward/reward_box.h"
#include "tests/account/app_test.h"
#include "tests/engine/finger.h"

namespace Tovani::Game::test {

using namespace engine;

class RewardTest : public Tovani::test::AppTest, protected FingerStage {
protected:
    static bool shows(std::string_view text) { return findText(visibleTexts(), text); }
    static void open(Decimal water) {
        const Reward reward{{.vouchers = 0, .water = water}, findByDappid("Snake")};
        GameoverRewardController::Get()->OnOpen(Form::score, [reward] { return reward; });
    }
};

TEST_F(RewardTest, ABoxOpensAndCreditsOnce) {
    // Without a canvas there is no controller to be had.
    EXPECT_FALSE(GameoverRewardController::Get());
    Canvas::onto();
    const Decimal before = BaseUser::GetDayWater();
    open(12);
    // A second reward while the box is open must neither replace the first nor be added to it: 12
    // is credited, not 30 or 42.
    open(30);
    frame(120);
    EXPECT_EQ(BaseUser::GetDayWater(), before + 12);
    EXPECT_TRUE(shows("12.00克"));
    EXPECT_FALSE(shows("30.00克"));
}

TEST_F(RewardTest, TheChestLeadsToTheWalletWithTheServersBalance) {
    // The wallet asks the server, so the balance has to be on the account before the box leads
    // there.
    control("account", *Json::parse(R"({"records": {"Snake": {"bal_water": 12}}})"));
    Canvas::onto();
    open(12);
    frame(120);
    const auto texts = visibleTexts();
    const VisibleText* way = findText(texts, "去提取");
    ASSERT_TRUE(way);
    tap(way->box.centre());
    answers();
    frame(60);
    EXPECT_TRUE(shows("水滴：12.00克"));
}

TEST_F(RewardTest, VitalityBelowOneExplainsWhyTheGainIsSmaller) {
    struct Case {
        float hp;
        int vip;
        const char* hint;
    };
    for (auto& c : {Case{0.99f, 0, "低于0.99 "}, Case{0.5f, 1, "活力满满"}, Case{0.5f, 2, nullptr}}) {
        SCOPED_TRACE(c.vip);
        // Clears away the box of the case before, whose texts would otherwise still be found.
        stage().clear();
        Canvas::onto();
        BaseUser::User()->hp = c.hp;
        BaseUser::User()->vip = c.vip;
        open(1);
        frame(120);
        // Either hint counts here; the line below checks that it is the right one. The case with
        // vip 2 must show neither, though its hp is also 0.5.
        EXPECT_EQ(shows("活力满满") || shows("实际得到奖励"), c.hint != nullptr);
        EXPECT_TRUE(!c.hint || shows(c.hint));
    }
}

TEST_F(RewardTest, ABannerCutOffByItsScenesEndComesAgain) {
    // Clearing the stage cuts the first banner off halfway. The second round fails if anything
    // left over from it still counts the banner as shown.
    for (int scene = 0; scene < 2; ++scene) {
        Canvas::onto();
        GameOverPassController::Get()->Show();
        GameOverPassController::Get()->Show();
        frame(60);
        EXPECT_TRUE(shows("过关啦"));
        stage().clear();
    }
}

TEST_F(RewardTest, ABannerIsOutOfSightBehindAPausePanel) {
    Object& canvas = Canvas::onto();
    GameOverPassController::Get()->Show();
    frame(60);
    Object& panel = canvas.child("Panel").tagged("Pause");
    frame(600);  // not every game's pause stops the time
    EXPECT_FALSE(shows("过关啦"));
    panel.destroy();
    frame(2);
    EXPECT_TRUE(shows("过关啦"));
    // The banner's time did not run out behind the panel; it is used up only now, and then the
    // controller goes as well.
    frame(600);
    EXPECT_FALSE(stage().find<GameOverPassController>());
}

}  // namespace Tovani::Game::test
