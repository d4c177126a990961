#include "platform/home/bonus_bubbles.h"
#include "engine/data/settings.h"
#include "engine/ui/canvas.h"
#include "tests/account/app_test.h"
#include "tests/engine/finger.h"

namespace Tovani::test {

using namespace engine;

class BonusBubblesTest : public AppTest, protected FingerStage {
protected:
    BonusBubblesTest() {
        settings().remove("DBaseDailyTovaniBonus");
        Canvas::onto().child().sized(984, 820).add<TovaniBonusControl>();
        wait();
    }
    ~BonusBubblesTest() override { settings().remove("DBaseDailyTovaniBonus"); }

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

TEST_F(BonusBubblesTest, TheNextPlayerOnThePhoneGetsTheirOwn) {
    tapOne();
    BaseUser::createUser(*fromJson<BaseUser>(control("account", server::Json().set("mobile", "13900000000")).toText()));
    const Decimal before = BaseUser::GetDots();
    stage().find<TovaniBonusControl>()->GetTovaniBonus();
    wait();
    tapOne();
    EXPECT_GT(BaseUser::GetDots(), before);
}

TEST_F(BonusBubblesTest, ARefusalCostsNoBonus) {
    fault("error");
    tapOne();
    EXPECT_FALSE(TovaniBonusControl::IsDailyTovaniBonus());
    EXPECT_EQ(toasts.back(), "不行");
    wait();
    tapOne();
    EXPECT_TRUE(TovaniBonusControl::IsDailyTovaniBonus());
}

}  // namespace Tovani::test
