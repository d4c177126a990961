
/*
 * Moves a vessel to the crop, holds it there until a verdict arrives, tips it if that was yes, and
 * brings it back. OnWatering starts the routine `pour`, which takes `state` through flying,
 * pouring and leaving to home; `answered` fills the verdict that the routine polls each frame. The
 * drops run apart from it in update and draw, so the last ones still fall after the state has left
 * pouring.
 */
#include "platform/farm/pourer.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/account/notices.h"

namespace Tovani {

using engine::Vec2;

bool Pourer::OnWatering(engine::Picture picture, Vec2 from, Vec2 over) {
    if (isOnWatering()) return toast(manner.busy), false;
    state = flying;
    // `answered` keeps the first verdict it gets, so one left from the last trip would decide this
    // one too.
    verdict.reset();
    vessel = object().child("Vessel").sized(260, 180).at(from.x, from.y).with<engine::Image>(picture);
    run(pour(from, over));
    return true;
}

engine::Routine Pourer::pour(Vec2 from, Vec2 over) {
    namespace ease = engine::ease;
    co_await vessel->moveTo({over.x, over.y, 0}, 1, ease::outCubic);
    co_await engine::seconds(0.2f);
    while (!verdict) co_await engine::frame();
    if (*verdict) {
        co_await vessel->turnTo(manner.tilt, manner.tipping, ease::inOutSine);
        state = pouring;
        onPouring();
        for (int splash = 0; splash < 4; ++splash) {
            engine::sounds().play(manner.sound);
            // Four waits of 0.525 s: the drops get 2.1 s in which to start.
            co_await engine::seconds(2.1f / 4);
        }
        state = leaving;
        co_await vessel->turnTo(0, 1, ease::inOutSine);
        co_await engine::seconds(0.5f);
    }
    state = leaving;
    co_await vessel->moveTo({from.x, from.y, 0}, manner.returning, ease::inOutSine);
    vessel->destroy();
    // Set before the callback, so that onHome already finds isOnWatering false and may start the
    // next trip.
    state = home;
    if (onHome) onHome();
}

void Pourer::update() {
    static engine::Random spray;  // for the eye only
    constexpr float gravity = 1900;
    const float dt = engine::Time::delta;
    if (state == pouring && drops.size() < 60) {
        const Vec2 mouth = vessel->position().xy() + manner.mouth.rotated(vessel->angle());
        // Time to fall from the mouth to y = 0: from 380 up it is sqrt(760 / 1900), about 0.63 s.
        // The floor of 50 keeps it above zero, as the sideways speed is divided by it.
        const float falling = std::sqrt(2 * std::max(mouth.y, 50.0f) / gravity);
        // The sideways speed is chosen so that the drop comes down between -130 and 110, wherever
        // the mouth is.
        drops.push_back({mouth + Vec2{spray.range(-12.0f, 12.0f), spray.range(-16.0f, 16.0f)},
                         {(spray.range(-130.0f, 110.0f) - mouth.x) / falling, spray.range(-40.0f, 30.0f)},
                         spray.range(7.0f, 13.0f),
                         spray.range(-36.0f, 26.0f)});
    }
    for (Drop& drop : drops) {
        // A landed drop stays where it is while its splash grows from 0 to 1 in a quarter of a
        // second; then it is erased below.
        if (drop.at.y <= drop.ground) {
            drop.splashed += dt / 0.25f;
            continue;
        }
        drop.speed.y -= gravity * dt;
        drop.at += drop.speed * dt;
    }
    std::erase_if(drops, [](const Drop& drop) { return drop.splashed >= 1; });
}

void Pourer::draw(engine::Painter& p) {
    for (const Drop& drop : drops) {
        if (drop.splashed > 0) {
            p.ellipse(drop.at, Vec2{2.8f, 1} * (drop.size * (0.5f + drop.splashed)),
                      manner.light.alpha(0.7f * (1 - drop.splashed)));
            continue;
        }
        // Compares addresses, not values: a copy of `can` would get the short streaks. At a speed
        // of 1000 the streak is 28 long for the can and 4 for the bag.
        const Vec2 tail = drop.at - drop.speed * (&manner == &can ? 0.028f : 0.004f);
        p.line(tail, drop.at, drop.size * 1.3f, engine::Paint::linear(tail, manner.light, drop.at, manner.dark));
    }
}

}  // namespace Tovani
