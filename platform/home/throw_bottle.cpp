/*
 * Throws a picture in an arc from the hand to the water and lets it drift off until its lifetime
 * ends. fling creates a Thrown with a random speed, and from then on draw derives place, size and
 * turn from the age. The path is reckoned in metres, and seenAt and seenSize bring it to the
 * screen.
 */
#include "platform/home/throw_bottle.h"

#include "engine/core/random.h"
#include "engine/sound/sound.h"
#include "platform/home/over_the_bay.h"
#include "platform/look/scenery.h"

namespace Tovani {
namespace {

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
        // t stops at the landing while afloat counts on from there, so `landed` moves during the
        // flight and then stays put.
        const float age = born.since(), t = std::min(age, flightTime()), afloat = age - t;
        const engine::Vec3 landed = hand + speed * t - engine::Vec3{0, gravity * t * t / 2, 0};
        if (afloat <= 0)
            return p.picture(picture, seenAt(landed), height * seenSize(landed), look::white, -720 * t / flightTime());
        const engine::Vec3 place = landed + engine::Vec3{0.9f, 0, 3} * afloat;
        const engine::Vec2 at = seenAt(place);
        const float size = height * seenSize(place), rise = engine::ease::outBack(engine::clamp01(afloat / 0.9f));
        // Fades during the last second of the lifetime.
        p.pushAlpha(engine::clamp01(lifetime - age));
        p.ellipse(at, {size * 0.5f, size * 0.09f}, look::white.alpha(0.5f));
        // The clip begins at the waterline, so the part below it is hidden and the thing seems to
        // float.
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
    // The later moment at which the arc crosses waterLevel. With speed.y at 6.67 it comes after
    // about 1.94 seconds.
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
    // A force of 2000 gives 2000 * 0.02 / 3, about 13.3 metres a second forwards and half of that
    // upwards.
    const auto force = static_cast<float>(2000 + engine::dice().range(-500, 500));
    object().child("Thrown").add<Thrown>(picture, engine::Vec3{0, 0.5f, 1} * (force * push / mass), lifetime);
    engine::sounds().play("whoosh");
    thrown.mark();
}

}  // namespace Tovani
