/*
 * Casts a net in two steps of a second each, flight and splash. catchingAnimation only sets the
 * stamps and isMoving; draw works out each picture from them.
 */
#include "platform/home/fishing_net.h"

#include "engine/scene/ease.h"
#include "engine/sound/sound.h"
#include "platform/home/over_the_bay.h"
#include "platform/look/palette.h"

namespace Tovani {

void FishingNetAnimation::catchingAnimation(std::function<void()> over) {
    if (std::exchange(isMoving, true)) return;
    cast.mark();
    engine::sounds().play("whoosh");
    after(1, [this, over] {
        isMoving = false;
        waterSplash.mark();
        engine::sounds().play("water");
        after(1, over);
    });
}

void FishingNetAnimation::draw(engine::Painter& p) {
    static const engine::Picture net("fishing-net");
    constexpr engine::Vec3 from{0, -0.5f, 0.5f}, to{0, waterLevel, 20};
    constexpr float tilted = 72, width = 1500;
    const auto drawNet = [&](engine::Vec3 place, float tilt, float turn, float alpha) {
        // Squeezing the height by the cosine makes the net seem to lie down: at 72 degrees about
        // 0.31 of it is left.
        p.push(seenAt(place), 0, {1, std::cos(engine::toRadians(tilt))});
        p.picture(net, engine::Vec2{}, width * seenSize(place), look::white.alpha(alpha), turn);
        p.pop();
    };
    if (isMoving) {
        const float t = engine::ease::inCirc(cast.share(1)), early = engine::clamp01(2 * t);
        // At t = 0.25, early is 0.5 and alpha 0.75; from t = 0.5 on alpha is 0.
        drawNet(mix(from, to, engine::ease::outQuad(t)), tilted * early, 120 * cast.share(1), 1 - early * early);
    } else if (waterSplash.since() < 1.4f) {
        drawNet(to, tilted, 120, 0.8f * waterSplash.left(1));
        drawSplash(p, seenAt(to), 220, waterSplash.since());
    }
}

}  // namespace Tovani
