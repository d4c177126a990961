/*
 * Moves and draws what drifts over the farm. With `home` false a seedling flies without end:
 * OnFlying resets it, starts its tweens and is called again when the rise is done. With `home`
 * true it only turns, and a tap gives a toast instead of the chooser.
 */
#include "platform/farm/seedlings.h"

#include "engine/core/random.h"
#include "platform/account/notices.h"
#include "platform/farm/seedling_chooser.h"
#include "platform/look/motion.h"

namespace Tovani {

using engine::Painter;
using engine::Vec2;

namespace {

engine::Vec3 driftOffset(Vec2 step) {
    return {step.x * static_cast<float>(engine::dice().range(-10, 10)),
            step.y * static_cast<float>(engine::dice().range(-6, 6)), 0};
}

float driftSeconds() { return static_cast<float>(engine::dice().range(10, 30)); }

}  // namespace

void Seedlings::start() {
    object().sized(120, 120);
    onTapped = [this] { OnSeedlings(); };
    if (!home) return OnFlying();
    // 100 to 200 full turns within 20 to 60 s.
    object().turnTo(static_cast<float>(engine::dice().range(36'000, 72'000)),
                    static_cast<float>(engine::dice().range(20, 60)));
}

void Seedlings::OnFlying() {
    constexpr float pace = 5;  // screen units to each of `top`
    engine::Object& o = object();
    const float seconds = driftSeconds();
    // Tweens left from the last flight would go on changing the position and alpha set next.
    o.stopTweens();
    o.at(driftOffset({22, 6})).turned(0).setAlpha(1);
    look::pop(o);
    o.turnTo(static_cast<float>(engine::dice().range(-600, 600)), seconds, engine::ease::inQuad);
    // Fades during the last second; flights take at least 10 s, so the delay is never negative.
    o.fadeTo(0, 1).delay(seconds - 1);
    // The default `top` of 128 makes a rise of 640 units.
    o.moveBy({0, static_cast<float>(top) * pace, 0}, seconds).then([this] { OnFlying(); });
}

void Seedlings::OnSeedlings() const {
    // A `top` over 500, a rise of more than 2500 units, gets the toast as well.
    if (home || top > 500) toast("请进入农场免费种植！");
    else SeedlingsController::Show();
}

void Seedlings::draw(Painter& p) {
    static const engine::Picture seedling("seedling");
    const float radius = 62 * (1 - 0.1f * depth());
    p.circle({}, radius, engine::Paint::radial({}, radius, look::white.alpha(0.35f), look::white.alpha(0.8f)));
    p.picture(seedling, Vec2{0, 4}, radius * 1.3f);
}

void AboutItemView::start() {
    object().turned(0).at(object().position() + driftOffset({1, 1}));
    object().moveBy({0, top, 0}, driftSeconds(), engine::ease::inOutSine).loop(-1, true);
}

}  // namespace Tovani
