/*
 * Tests the bubbles of the daily bonus with a finger and a local server, by the player's dots
 * before and after the taps. The fixture puts the control on a canvas and waits until its bubbles
 * are there. A tap takes effect only when answers() has let the server reply. The setting that
 * marks the day, the clocks and the offline switch are shared state.
 */
#include "platform/home/bonus_bubbles.h"
#include "engine/data/settings.h"
#include "engine/ui/canvas.h"
#include "tests/account/app_test.h"
#include "tests/engine/finger.h"

namespace Tovani::test {

using namespace engine;

class BonusBubblesTest : public AppTest, protected FingerStage {
protected:
    // The mark goes before the control is added, so that the control starts on a day not yet
    // collected.
    BonusBubblesTest() {
        settings().remove("DBaseDailyTovaniBonus");
        Canvas::onto().child().sized(984, 820).add<TovaniBonusControl>();
        wait();
    }
    ~BonusBubblesTest() override { settings().remove("DBaseDailyTovaniBonus"); }

    // The first frame lets the control ask, the 180 after the answer let the bubbles grow. It
    // hides the wait of AppTest, which takes hours and is therefore called by its full name below.
    void wait() {
        frame();
        answers();
        frame(180);
    }
    static std::vector<TovaniBonus*> bubbles() { return stage().all<TovaniBonus>(); }
    void tapOne() {
        ASSERT_FALSE(bubbles().empty());
        tap(bubbles()[0]->object().worldPosition().xy());
        answers();
    }
};

TEST_F(BonusBubblesTest, TheFirstTapCollectsAllAndTheLastLetsTheNextGrow) {
    const Decimal before = BaseUser::GetDots();
    ASSERT_TRUE(bubbles()[0]->isFruited());
    fault("status", "BaseUser");
    // The number is taken once, before the first tap, because the bubbles grow fewer. The dots
    // must be up from the first one on, although a request for the user fails.
    for (auto count = bubbles().size(); count > 0; --count) {
        tapOne();
        EXPECT_TRUE(TovaniBonusControl::IsDailyTovaniBonus());
        EXPECT_GT(BaseUser::GetDots(), before + Decimal(0.5));
        frame(90);
    }
    wait();
    ASSERT_EQ(bubbles().size(), 1);
    EXPECT_FALSE(bubbles()[0]->isFruited());
}

TEST_F(BonusBubblesTest, ATapBeforeTheServersMidnightLeavesTheNextDaysBubbles) {
    const Decimal before = BaseUser::GetDots();
    for (const bool isFast : {false, true}) {
        setClocks(isFast ? "2026-06-16T23:57:00" : "2026-06-15T23:57:00");
        // 0.1 hours are six minutes: the phone goes from 23:57 to 00:03 while the server stays
        // before midnight. The fast phone is ahead before it fetches the bubbles, the other one
        // passes midnight between tap and answer.
        if (isFast) AppTest::wait(0.1);
        stage().find<TovaniBonusControl>()->GetTovaniBonus();
        wait();
        tap(bubbles()[0]->object().worldPosition().xy());
        if (!isFast) AppTest::wait(0.1);
        answers();
        EXPECT_FALSE(TovaniBonusControl::IsDailyTovaniBonus());
    }
    // Both days together, to the exact decimal, so a bonus lost or given twice would show.
    EXPECT_EQ(BaseUser::GetDots(), before + Decimal(1.2));
}

TEST_F(BonusBubblesTest, TheNextPlayerOnThePhoneGetsTheirOwn) {
    tapOne();
    BaseUser::createUser(*fromJson<BaseUser>(control("account", server::Json().set("mobile", "13900000000")).toText()));
    // Read after the change of user, since it is the second player's balance that must grow.
    const Decimal before = BaseUser::GetDots();
    stage().find<TovaniBonusControl>()->GetTovaniBonus();
    wait();
    tapOne();
    EXPECT_GT(BaseUser::GetDots(), before);
}

TEST_F(BonusBubblesTest, AfterARefusalOrWithoutANetworkTheBubblesComeBackAndTheNextTapCollectsAll) {
    const auto waiting = [] {
        float sum = 0;
        for (const TovaniBonus* bubble : bubbles()) sum += bubble->amount;
        return sum;
    };
    const float all = waiting();
    for (const bool offline : {false, true}) {
        // Offline no request arrives that could be refused, so only the first pass asks for an
        // error.
        if (!offline) fault("error");
        http().offline = offline;
        tapOne();
        EXPECT_EQ(toasts.back(), offline ? "网络出了点小状况：）" : "不行");
        wait();
        // The same sum as before the tap: nothing is lost and nothing added.
        EXPECT_FLOAT_EQ(waiting(), all);
        EXPECT_FALSE(TovaniBonusControl::IsDailyTovaniBonus());
    }
    http().offline = false;
    const Decimal before = BaseUser::GetDots();
    tapOne();
    EXPECT_GT(BaseUser::GetDots(), before);
}

}  // namespace Tovani::test
