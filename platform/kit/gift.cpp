/*
 * Lets the player open a gift box for coins. giftWay() makes the button and checks at each tap
 * whether a gift is due; openReward() builds the panel and starts the Reward() routine on its
 * controller. The routine plays the show step by step and hands over the coins once the count is
 * through. Until it ends, `isRewarding` keeps Close() from doing anything.
 */
#include "platform/kit/gift.h"

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "platform/account/notices.h"
#include "platform/kit/number_text.h"
#include "platform/look/beams.h"

namespace Tovani::Game {

using namespace engine;

namespace {

class RewardUIController : public Behaviour {
public:
    explicit RewardUIController(look::Panel& panel) : panel(panel) {
        panel.title("礼物");
        Object& room = panel.space(600);
        sunburst = room.child("Sunburst").at(0, 70).with<look::Beams>(380.0f, look::sun);
        reward = room.child("Reward");
        reward->add<look::Drawing>([this](Painter& p, Rect) {
            p.picture("coin", Vec2{0, 70}, 260);
            if (counted > 0) p.text(concat("+", counted), {0, -150}, look::round(look::scoreSize));
        });
        congratsText = look::label(room, {394, 570}, "恭喜获得金币！", look::round(look::rowTitleSize)).object();
        animatedGiftBox = room.child("Gift box").ordered(2);
        animatedGiftBox->add<look::Drawing>([](Painter& p, Rect) { p.picture("wrapped-gift", Vec2{}, 380); });
        // The routine shows these later: the reward when the box has burst, the other two after
        // the credit.
        for (const auto& part : {sunburst, reward, congratsText}) part->setActive(false);
        take = look::button(panel.space(166), {394, 75}, 788,
                            {.kind = look::Kind::Go, .size = look::Size::Large, .text = "收下"}, [this] { Close(); });
        take->setUsable(false);
        // The back key does not pass through the button, so setUsable() alone would not hold it
        // off; the check in Close() does.
        panel.onBackKey([this] { Close(); }).open();
    }

    // `addCoins` is taken by value because the routine uses it long after the caller has returned.
    // The waits count real time, not game time.
    Routine Reward(int rewardValue, AddCoins addCoins) {
        sounds().play("drumroll");
        for (const double began = Time::real; Time::real - began < 2;) {
            animatedGiftBox->setRotation(Quat::euler({0, 0, dice().range(-10.0f, 10.0f)}));
            // Kept in a member, so that the burst grows from the last size of the shaking.
            size = {dice().range(0.9f, 1.3f), dice().range(0.9f, 1.3f), 1};
            animatedGiftBox->setScale(size);
            co_await realSeconds(0.07f);
        }
        sounds().play("pop");
        for (float elapsed = 0; elapsed < 0.15f; elapsed += Time::realDelta) {
            // The loop stops at 0.15 of the 0.2 seconds, so the box vanishes while still growing:
            // from a width of 1 it stays below 1 + 19 * 0.75 = 15.25.
            animatedGiftBox->setScale(mix(size, Vec3{20, 20, 1}, elapsed / 0.2f));
            co_await frame();
        }
        animatedGiftBox->setActive(false);
        reward->setActive(true);
        // Each coin waits at least 0.03 seconds, so 100 coins take 3 seconds or more. A reward of
        // 0 skips the count but still reaches `addCoins`.
        while (counted < rewardValue) {
            ++counted;
            sounds().play("count");
            co_await realSeconds(0.03f);
        }
        addCoins(rewardValue);
        co_await realSeconds(0.2f);
        sounds().play("success");
        congratsText->setActive(true);
        sunburst->setActive(true);
        look::swell(*reward);
        co_await realSeconds(3);
        isRewarding = false;
        take->setUsable(true);
    }

private:
    void Close() {
        if (!isRewarding) panel.close();
    }

    look::Panel& panel;
    Ref<Object> animatedGiftBox, congratsText, sunburst, reward;
    Ref<look::Button> take;
    Vec3 size;
    int counted = 0;
    bool isRewarding = true;
};

}  // namespace

void openReward(Shell& shell, int rewardValue, AddCoins addCoins) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette, 0.93f);
    auto& controller = panel.object().add<RewardUIController>(panel);
    controller.run(controller.Reward(rewardValue, std::move(addCoins)));
}

// The choice keeps copies of `daily` and `addCoins` but only a reference to the shell, which must
// outlive it.
look::Panel::Choice giftWay(Shell& shell, DailyRewardController daily, AddCoins addCoins) {
    return {
        "ui/gift", "礼物", [&shell, daily, addCoins] {
            if (!daily.CanRewardNow())
                return toast("下一份礼物还要 " + clockText(daily.TimeUntilReward().totalSeconds(), ClockForm::hours));
            // The wait begins with the credit: an app that is ended before it loses nothing.
            openReward(shell, daily.GetRandomReward(), [daily, addCoins](int amount) {
                addCoins(amount);
                daily.ResetNextRewardTime();
            });
        }};
}

}  // namespace Tovani::Game
