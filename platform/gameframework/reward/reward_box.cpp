/*
 * Stages a reward as a closed chest that shakes, opens and lets three gains fly out. `Get` finds
 * or creates the controller, either in the result's place or, with `alone` set, on a veiled screen
 * of its own. `OnOpen` builds the chest and starts the routine `open`, which waits until the lid
 * can be seen, calls `take` for the contents and passes them to `openChest`. The way to the wallet
 * follows, and when `alone` also a button to close.
 */
#include "platform/gameframework/reward/reward_box.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/popup.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/panels/stars.h"
#include "platform/gameframework/reward/game_wallet.h"
#include "platform/gameframework/reward/run_scene.h"
#include "platform/gameframework/reward/victory_effect.h"
#include "platform/look/beams.h"
#include "platform/look/bursts.h"
#include "platform/look/motion.h"
#include "platform/look/panel.h"
#include "platform/look/running_game.h"

namespace Tovani::Game {

using engine::Object, engine::Vec2, engine::Vec3;

namespace {

// Of the whole arrangement. In smaller places the chest shrinks, and what is to be read much less.
constexpr Vec2 room{984, 780};
constexpr float gainHeight = 246, leastGain = 0.8f;
constexpr Vec2 chestAt{0, -120}, lightAt{0, -60};
constexpr float chestHeight = 430, chestShape = 600.0f / 560, chestOpensAfter = 1, flight = 0.36f, tipsHeight = 90,
                lowered = 48;

struct Veil : engine::Blocker {
    void draw(engine::Painter& p) override { p.rect(object().rect().grown(4), runningPalette().deep.alpha(0.93f)); }
};

struct Shadow : engine::Behaviour {
    void draw(engine::Painter& p) override { p.ellipse({}, {240, 20}, look::night.alpha(0.5f)); }
};

/// Winnings stay in the game's wallet until they are taken out. The way there lies over the chest's foot; a small
/// chest makes room for it at its side. None leads to the wallets of several games: it only says where to look.
void addWayToWallet(Object& stand, const GameSpec* game) {
    constexpr float width = 470, gap = 24;
    // The whole stand is scaled, so a length meant for the screen has to be divided by this.
    const float scale = stand.scale().x;
    Vec2 place{0, chestAt.y - 130};
    if (scale < 0.7f) {
        const float chestWidth = chestHeight * chestShape;
        // Chest and sign are centred together. At scale 0.5 the chest is about 230 wide on screen
        // and moves 247 to the left, while the sign's middle goes 127 to the right: that leaves
        // the gap of 24 between them.
        place = {(chestWidth + gap / scale) / 2, chestAt.y};
        for (const char* part : {"Chest", "Shadow"})
            stand.find(part)->moveBy({-(width + gap) / scale / 2, 0}, 0.2f, engine::ease::outCubic);
    }
    Object& way = stand.child("Wallet").at(place).scaled(1 / scale);
    Object& sign = way.child().sized(width, look::heightOf(look::Size::Small));
    look::pop(sign);
    if (!game)
        return void(
            sign.with<look::Card>(44.0f).add<engine::Label>("已存入各个游戏的钱包", look::round(look::bodySize)));
    sign.add<look::Button>(
            look::ButtonLook{.size = look::Size::Small, .text = "已存入钱包，去提取", .icon = "ui/wallet"})
        .onTapped = [&stand, game] {
        // Opened before `onBack`, which may destroy the chest and this button with it. On a result
        // `onBack` does nothing and the chest stays.
        GameWalletController::Open(*game);
        stand.findAbove<GameoverRewardController>()->onBack();  // on a screen of its own it would hide the wallet
    };
}

/// None where no result has room for the chest, or its panel closes.
Object* placeOnResult() {
    Object* place = engine::stage().findByTag("GameoverContent");
    const auto* panel = place ? place->parent()->findBelow<look::Panel>() : nullptr;
    // Without a place there is no panel either, and the null place is returned.
    return panel && panel->isClosing() ? nullptr : place;
}

/// The result's run does when its revive is paid: the lid would open behind the veil.
bool mayGoOn() {
    const auto* scene = engine::stage().find<RunScene>();
    return scene && scene->isInRun();
}

void writeInPlace(Object& place, std::string text) {
    look::place(place, 492, 60, {984, 90}, "Missing")
        .add<engine::Label>(std::move(text), look::body(look::bodySize, look::white));
}

std::string vitality() { return engine::Decimal(BaseUser::GetHP()).toFixed(2); }

std::string vitalityTips() {
    // An empty text means that no tip is shown and `buildChest` leaves no room for one.
    if (BaseUser::GetVip() > 1) return {};
    if (BaseUser::GetHP() >= 1) return "您的活力满满，请继续保持！";
    return engine::fill("实际得到奖励 = 应得奖励 X 活力值 \n 您当前活力值低于{0} 建议去提升", vitality());
}

}  // namespace

GameoverRewardController* GameoverRewardController::Get() {
    static engine::Ref<GameoverRewardController> held;
    // A chest on a screen of its own is kept as long as it exists. One on a result counts only
    // while that result has a usable place; otherwise a new home is sought below.
    if (held && (held->alone || placeOnResult())) return held.get();
    if (Object* place = placeOnResult()) {
        held = place->child("Reward").stretched().add<GameoverRewardController>();
    } else if (Object* screen = inFront(Layer::reward, "Reward")) {
        screen->add<Veil>();
        held = screen->add<GameoverRewardController>();
        held->alone = true;
    }
    return held.get();
}

bool GameoverRewardController::isInFront() {
    // Only looks, whereas `Get` would create a chest.
    const auto* box = engine::stage().find<GameoverRewardController>();
    return box && box->alone && box->isOpen();
}

void GameoverRewardController::OnOpen(Form form, std::function<Reward()> take) {
    // Nothing resets this, so a controller opens once. A second `take` is dropped without being
    // called, and what it would have fetched stays where it is.
    if (isOpeningBox) return;
    isOpeningBox = true;
    const bool scores = form == Form::score;
    if (scores)
        if (auto effect = VictoryEffectsController::Get()) effect->Show();

    std::string tips = scores ? vitalityTips() : std::string();
    buildChest(object(), tips.empty() ? 0 : tipsHeight);
    const auto* stars = engine::stage().find<LandingStars>();
    // The lid waits for the stars to land: with 1.2 seconds left for them it opens after 1.6, and
    // never before 1.
    run(open(std::max(chestOpensAfter, stars ? stars->timeLeft() + 0.4f : 0), std::move(take), std::move(tips)));
}

engine::Routine GameoverRewardController::open(float closedFor, std::function<Reward()> take, std::string tips) {
    co_await engine::seconds(closedFor);
    // On a result this also waits while a revived run goes on. All of it has to hold before
    // `take`, because `earnings` forgets the sum as soon as it is taken.
    co_await engine::until([this] { return !AsyncLoadGame::isShown() && (alone || (placeOnResult() && !mayGoOn())); });
    const Reward reward = take();
    if (reward.earned.water > 0) BaseUser::SetDayWater(reward.earned.water);
    openChest(reward.earned, std::move(tips));
    co_await engine::seconds(look::Panel::guardSeconds);  // who is still tapping would close it unseen
    addWayToWallet(*stand, reward.wallet);
    // On a result the chest needs no button, as it lies within the result's own content.
    if (alone)
        look::pop(look::button(object(), {540, engine::stage().screen().y - 220}, 720,
                               {.kind = look::Kind::Go, .size = look::Size::Large, .text = "收下", .icon = "ui/check"},
                               [this] { OnClose(); })
                      .object());
}

void GameoverRewardController::buildChest(Object& place, float below) {
    Vec2 size = place.size();
    const float high = size.y - below;
    // What is to be read keeps at least 0.8 of its size, and the chest gets the rest. With 500 of
    // height the gains take 0.8 and the chest (500 - 196.8) / 534, about 0.57. The lower limit of
    // 0.1 for `fit` keeps the later divisions by the stand's scale possible.
    gainScale = std::clamp(high / 640, leastGain, 1.0f);
    const float fit = std::clamp((high - gainHeight * gainScale) / (room.y - gainHeight), 0.1f, 1.0f);
    // Negative when the gains shrink less than the chest: they reach higher than the scaled
    // arrangement, so the whole moves down by half the difference, about 29 in that example.
    const float raised = gainHeight * (fit - gainScale) / 2;
    stand = place.child("Stand").scaled(fit).at(0, alone ? 40 : raised + (below > 0 ? below / 2 : -lowered * fit));
    stand->child("Light").at(lightAt.x, lightAt.y).add<look::Beams>(1000.0f);
    stand->child("Shadow").at(0, chestAt.y - chestHeight * 0.44f).add<Shadow>();
    chest = stand->child("Chest").sized(chestHeight * chestShape, chestHeight).at(chestAt.x, chestAt.y);
    chest->add<engine::Image>(engine::Picture("chest-closed"));
    look::pop(*chest);
    // Each shake lasts 0.25 seconds, so the second ends at 0.9, before the earliest opening.
    for (float shakes : {0.35f, 0.65f})
        after(shakes, [this] { chest->shake(14, 0.25f, 5); });  // silently: the fanfare still sounds
}

void GameoverRewardController::openChest(const Earned& earned, std::string tips) {
    chest->find<engine::Image>()->picture = engine::Picture("chest");
    look::squash(*chest);
    engine::sounds().play("unlock");
    stand->child("Sparks").add<look::Bursts>(runningPalette()).spark(lightAt, 120);
    // Vouchers and water are shown even when they are 0. The third entry isn't earned: it is the
    // account's present vitality.
    addGain(0, {"ticket", earned.vouchers.toFixed(2) + "<size=50>元</size>"});
    addGain(1, {"droplet", earned.water.toFixed(2) + "<size=50>克</size>"});
    addGain(2, {"high-voltage", "活力值" + vitality()});
    if (tips.empty()) return;
    look::TextStyle style = look::body(look::noteSize, look::white.alpha(0.8f));
    // The lower edge of the scaled arrangement: at scale 0.5 and height 0 it lies at -195, and the
    // middle of the tips 45 below that.
    float foot = stand->position().y - stand->scale().y * room.y / 2;
    object()
        .child("Tips")
        .sized(room.x, tipsHeight)
        .at(0, foot - tipsHeight / 2)
        .add<engine::Label>(std::move(tips), style);
}

// Each flies out of the chest to its place above it.
void GameoverRewardController::addGain(int index, const Gain& gain) {
    // Cancels the stand's scale, so that on screen a gain has the size `gainScale`, however small
    // the chest is.
    const float size = gainScale / stand->scale().x;
    // The indices 0, 1, 2 go left, middle and right. At size 1 they stand 298 apart, which leaves
    // 14 between pills 284 wide, and the middle one is 24 higher.
    Vec3 place{(static_cast<float>(index) - 1) * 298 * size, (index == 1 ? 144.0f : 120.0f) + 106 * size, 0};
    Object& o = stand->child("Gain").at(lightAt.x, lightAt.y).scaled(0.01f);
    o.child().sized(148, 148).at(0, 66).add<engine::Image>(engine::Picture(gain.picture));
    look::TextStyle style = look::round(56);
    style.width = 244;
    style.markup = true;
    o.child("Pill").sized(284, 88).at(0, -62).with<look::Card>(44.0f).add<engine::Label>(gain.text, style);
    // They grow as fast as they part, so that none lies over another on its way.
    o.moveTo(place, flight, engine::ease::outBack);
    o.scaleTo(size, flight, engine::ease::outBack);
    // The coins sound one after another as the gains arrive, at 0.36, 0.48 and 0.6 seconds, each
    // in its own variant.
    after(flight + 0.12f * static_cast<float>(index),
          [index] { engine::sounds().play("coin", {.variant = index + 1}); });
}

void GameoverRewardController::tellMissing() {
    constexpr const char* told = "奖励已经记下，稍后送到";
    Object* place = placeOnResult();
    // Without a result to write on, a toast says it.
    place ? writeInPlace(*place, told) : toast(told);
}

void GameoverRewardController::tellWhyNothing() {
    Object* place = placeOnResult();
    // Says nothing without a result, or when vitality is at least 1 and so can't be the reason.
    if (place && BaseUser::GetHP() < 1) writeInPlace(*place, vitalityTips());
}

// The veil sits on the same object and goes too.
void GameoverRewardController::OnClose() { object().destroy(); }

bool GameoverRewardController::onBack() {
    // On a result the chest stays, and false says that the key wasn't used here.
    if (alone) OnClose();
    return alone;
}

}  // namespace Tovani::Game
