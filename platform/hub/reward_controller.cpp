/*
 * Builds the scene in which somebody new gets a gift, with two ways to it. Explode() breaks the
 * fruit and opens the gift dialog a second later; takeAtOnce() asks for the welcome directly,
 * refreshes the account and shows the sum in the plain box before entering the app. The scene is
 * registered by name at the program's start, and reload() goes there by that name.
 */
#include "platform/hub/reward_controller.h"

#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/account/base_user.h"
#include "platform/front/loading.h"
#include "platform/front/scene_loading.h"
#include "platform/hub/app_controller.h"
#include "platform/hub/orchard.h"
#include "platform/hub/user/enter_gift_controller.h"
#include "platform/hub/user/welcome_controller.h"
#include "platform/look/backdrop.h"
#include "platform/look/bursts.h"
#include "platform/look/hud.h"

namespace Tovani {

void RewardController::reload() { Sences::LoadScene("Loading3"); }

void RewardController::awake() {
    engine::Object& canvas = object();
    const float top = look::Hud::topInset() + 80, middle = canvas.size().y / 2;
    canvas.child("World").stretched().add<look::Backdrop>(orchard(), look::Backdrop::Outdoors);
    look::iconButton(canvas, {104, top}, "ui/left", Sences::LoadShopHome);
    look::button(canvas, {872, top}, 320, {.text = "新手引导", .icon = "ui/question"}, OnGuide);
    look::label(canvas, {540, middle - 520}, "见面礼熟啦", look::round(look::gameTitleSize, orchard().deep));

    plent = canvas.child("Plant").stretched();
    engine::Object& fruit = look::sprite(*plent, {540, middle - 30}, "fruit-strawberry", 640);
    fruit.child("Gift").sized(290, 290).at(0, -48).add<engine::Image>(engine::Picture("wrapped-gift"));
    fruit.add<engine::Button>().onTapped = [this] { Explode(); };
    look::bob(fruit);
    // Counted from the top, so the smaller value is the higher place. On a canvas 1920 high
    // without a bottom inset it's 960 + 776 = 1736; at 1600 the limit of 1512 wins over 1576 and
    // keeps the button on the screen.
    const float lower = std::min(middle + 776, canvas.size().y - engine::stage().bottomInset - 88);
    look::button(*plent, {540, lower - 176}, 720,
                 {.kind = look::Kind::Go, .size = look::Size::Large, .text = "摘下来", .icon = "ui/grab"},
                 [this] { Explode(); });
    look::button(*plent, {540, lower}, 440, {.text = "直接领取"}, [this] { takeAtOnce(); });
}

/// The same gift in the plain box, without fruit and packet.
void RewardController::takeAtOnce() {
    Loading::Show();
    // asking stays set from here until end() runs, so a second tap brings the veil back but sends
    // no second request.
    if (std::exchange(asking, true)) return;  // the answer is slower than the veil
    // The controller may be gone when an answer comes. The veil is lifted in either case, and the
    // result tells whether there is still a scene to go on with.
    const std::function<bool()> end = [self = engine::Ref(*this)] {
        Loading::Hide();
        if (self) self->asking = false;
        return bool(self);
    };
    // The voucher balance is read ahead of the request, so that isPaidNow() can hold it against
    // the refreshed account.
    const auto answered = [end, before = BaseUser::GetCashVoucher()](const WelcomeInfo* answer) {
        // A failed answer ends here with asking cleared, and the player can try again.
        if (!answer || answer->error != 0) return void(end());
        DailyReward::Add(answer->daily_reward, 0);
        // Copies the answer, whose pointer needn't outlast this callback, while the refresh is
        // still under way.
        const auto refreshed = [end, packet = *answer, before](const BaseUser* now) {
            if (!end()) return;  // the player is elsewhere by now
            const bool isPaid = EnterGiftController::isPaidNow(packet, before, now);
            if (!isPaid) toast(EnterGiftController::hadWelcome);
            // The box opens just for a payment above zero. In the other cases the player enters at
            // once; with the box, entering waits until it's left.
            GiftController* gift = isPaid && packet.daily_reward > 0 ? GiftController::Get() : nullptr;
            if (!gift) return OnEnter();
            CashVoucherInfo voucher;
            voucher.action = 1;
            voucher.baseMoney = engine::Decimal(packet.daily_reward);
            gift->onLeft = OnEnter;
            gift->OnOpen(voucher);
        };
        BaseUser::Refresh(refreshed, 10);
    };
    object().child("Welcome").add<WelcomeController>().onAnswer = answered;
}

bool RewardController::onBack() { return Sences::LoadScene("Shop"); }

void RewardController::Explode() {
    // The fruit and both gift buttons hang under plent, so none of them can be tapped again while
    // the burst plays.
    plent->setActive(false);
    engine::sounds().play("break");
    const look::Palette& skin = look::palette(Game::Palette::strawberry);
    auto& bursts = object().child("Bursts").add<look::Bursts>(skin);
    for (engine::Vec2 at : {engine::Vec2{-160, 60}, {160, 60}, {0, -140}, {0, 200}}) bursts.crumbs(at, skin.main, 12);
    bursts.spark({}, 260);
    // The voucher carries no sum here, unlike the one in takeAtOnce().
    after(1, [] {
        CashVoucherInfo voucher;
        voucher.action = 1;
        if (auto gift = EnterGiftController::Get()) gift->OnOpen(voucher);
    });
}

namespace {

void buildGiftScene() {
    // Comes first so that the younger RewardController is asked before it for the back key.
    AppController::Show();
    engine::Canvas::onto().add<RewardController>();
}

// The value itself isn't needed: initialising it is what registers the scene.
const bool giftSceneAdded = (engine::scenes::add({"", "Loading3", buildGiftScene}), true);

}  // namespace
}  // namespace Tovani
