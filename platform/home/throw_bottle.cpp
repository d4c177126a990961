#include "platform/home/throw_bottle.h"

#include "engine/core/random.h"
#include "engine/sound/sound.h"
#include "platform/look/scenery.h"

namespace Tovani {

namespace {

constexpr float waterLevel = -6;

engine::Vec2 seenAt(engine::Vec3 place) { return place.xy() * (1100 / place.z); }
/// Far things shrink less than they should, or they would be specks.
float seenSize(engine::Vec3 place) { return 1 / std::sqrt(place.z); }

void drawSplash(engine::Painter& p, engine::Vec2 at, float reach, float age) {
    p.push(at, 0, {1, 0.3f});
    for (const float delay : {0.0f, 0.2f, 0.4f})
        if (const float t = age - delay; t > 0 && t < 1)
            p.ring({}, reach * (0.3f + engine::ease::outQuad(t)), 16, look::white.alpha(0.8f * (1 - t)));
    p.pop();
    const float t = age / 0.7f;
    for (int i = 0; i < 12 && t < 1; ++i) {
        const float side = static_cast<float>(i) / 5.5f - 1, high = reach * (0.5f + look::scatter(i, 0.7f));
        p.circle(at + engine::Vec2{side * reach * (0.3f + 0.7f * t), high * 4 * t * (1 - t)},
                 (9 + look::scatter(i, 9.0f, 1)) * (1 - t * t), look::white.alpha(0.9f));
    }
}

/// Flies, meets the water and drifts away.
class Thrown : public engine::Behaviour {
public:
    Thrown(engine::Picture picture, engine::Vec3 speed, float lifetime)
        : picture(picture), speed(speed), lifetime(lifetime) {}

    void start() override {
        after(flightTime(), [] { engine::sounds().play("water"); });
        object().destroy(lifetime);
    }

    void draw(engine::Painter& p) override {
        constexpr float height = 640;
        const float age = born.since(), t = std::min(age, flightTime()), afloat = age - t;
        const engine::Vec3 landed = hand + speed * t - engine::Vec3{0, gravity * t * t / 2, 0};
        if (afloat <= 0)
            return p.picture(picture, seenAt(landed), height * seenSize(landed), look::white, -720 * t / flightTime());
        const engine::Vec3 place = landed + engine::Vec3{0.9f, 0, 3} * afloat;
        const engine::Vec2 at = seenAt(place);
        const float size = height * seenSize(place), rise = engine::ease::outBack(engine::clamp01(afloat / 0.9f));
        p.pushAlpha(engine::clamp01(lifetime - age));
        p.ellipse(at, {size * 0.5f, size * 0.09f}, look::white.alpha(0.5f));
        p.pushClip({at.x - size, at.y, 2 * size, size});
        p.picture(picture, at + engine::Vec2{0, size * (0.66f * rise - 0.5f + 0.04f * look::sway(3))}, size,
                  look::white, 8 * look::sway(2));
        p.popClip();
        p.popAlpha();
        drawSplash(p, seenAt(landed), 130, afloat);
    }

private:
    static constexpr engine::Vec3 hand{0, -0.5f, 1};
    static constexpr float gravity = 9.81f;
    float flightTime() const {
        return (speed.y + std::sqrt(speed.y * speed.y + 2 * gravity * (hand.y - waterLevel))) / gravity;
    }

    engine::Picture picture;
    engine::Vec3 speed;
    float lifetime;
    look::Stamp born = look::Stamp::now();
};

}  // namespace

void ThrowBottle::throwButtonClick() { fling("drift-bottle", 10); }
void ThrowBottle::throwBottleEx(engine::Picture treasure) { fling(treasure, 5); }

void ThrowBottle::fling(engine::Picture picture, float lifetime) {
    constexpr float push = 0.02f, mass = 3;  // seconds, kilograms
    const auto force = static_cast<float>(2000 + engine::dice().range(-500, 500));
    object().child("Thrown").add<Thrown>(picture, engine::Vec3{0, 0.5f, 1} * (force * push / mass), lifetime);
    engine::sounds().play("whoosh");
    thrown.mark();
}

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
        p.push(seenAt(place), 0, {1, std::cos(engine::toRadians(tilt))});
        p.picture(net, engine::Vec2{}, width * seenSize(place), look::white.alpha(alpha), turn);
        p.pop();
    };
    if (isMoving) {
        const float t = engine::ease::inCirc(cast.share(1)), early = engine::clamp01(2 * t);
        drawNet(mix(from, to, engine::ease::outQuad(t)), tilted * early, 120 * cast.share(1), 1 - early * early);
    } else if (waterSplash.since() < 1.4f) {
        drawNet(to, tilted, 120, 0.8f * waterSplash.left(1));
        drawSplash(p, seenAt(to), 220, waterSplash.since());
    }
}

}  // namespace Tovani
