
/*
 * Lets three balloons drift over the bay. Each holds a place in metres, glides towards random
 * points within its own band of heights, and is projected from that place whenever it is drawn.
 * BalloonAnimation::start only hangs them on its child objects and gives them their colours,
 * places, bands and flight times.
 */
#include "platform/home/balloons.h"

#include "engine/core/random.h"
#include "platform/look/scenery.h"

namespace Tovani {

namespace {

/// Its place is in metres from the eye; it draws itself where that is seen.
class Balloon : public engine::Behaviour {
public:
    Balloon(engine::Color cloth, engine::Vec3 place, int lowest, int highest, float seconds)
        : cloth(cloth), place(place), lowest(lowest), highest(highest), seconds(seconds) {}

    void start() override {
        // The interval of 15 is far shorter than a flight of 100 to 180, so a balloon changes
        // course long before it reaches its aim.
        every(0, 15, [this] { wander(); });
    }

    void draw(engine::Painter& p) override {
        // Perspective: at z = 110 this is 1500 / 150 = 10, so x = -30 lands at -300; at z = 230 it
        // is about 5.6. It scales both the place and the size.
        const float near = 1500 / (place.z + 40);
        // Distance fades the cloth towards white: at z = 230 by about a third.
        const engine::Color silk = mix(cloth, look::white, place.z / 700), pale = mix(silk, look::paper, 0.8f);
        const engine::Color wicker = mix(engine::rgb(0xA8703C), pale, 0.25f);
        p.push(place.xy() * near + engine::Vec2{0, 6 * look::sway(0.7f, lowest)}, 0, {near / 9, near / 9});
        for (float side : {-1.0f, 1.0f}) p.line({side * 13, -62}, {side * 9, -80}, 2.5f, wicker);
        p.roundBox({-12, -94, 24, 18}, {3, 3, 7, 7}, wicker);
        // Painted from wide to narrow, each over the one before, which leaves stripes of silk and
        // pale. The polygon draws each stripe in towards the basket.
        for (auto [width, color] : {std::pair{50.0f, silk}, {34.0f, pale}, {14.0f, silk}}) {
            p.ellipse({}, {width, 50}, color);
            p.polygon({{-width * 0.8f, -30}, {width * 0.8f, -30}, {width * 0.28f, -64}, {-width * 0.28f, -64}}, color);
        }
        p.glow({16, 20}, {30, 28}, look::white.alpha(0.35f));
        p.pop();
    }

private:
    void wander() {
        const auto drawn = [](int from, int to) { return static_cast<float>(engine::dice().range(from, to)); };
        const engine::Vec3 to{drawn(-30, 40), drawn(lowest, highest), drawn(80, 250)};
        // Starts from a copy of the present place, so a new course begins without a jump.
        const auto fly = [this, from = place, to](float t) { place = mix(from, to, t); };
        // Two flights at once would both write place, so the old one has to end first.
        flight.stop();
        flight =
            engine::Tween::start(&object(), seconds, fly, engine::ease::linear).loop();  // rests with the ornaments
    }

    engine::Color cloth;
    engine::Vec3 place;
    int lowest, highest;
    float seconds;
    engine::Tween flight;
};

}  // namespace

void BalloonAnimation::start() {
    // The bands do not overlap and each starting height lies inside its own, here 28 between 26
    // and 30.
    object().child("Blue").add<Balloon>(engine::rgb(0x4F9BE8), engine::Vec3{12, 28, 230}, 26, 30, 100);
    object().child("Brown").add<Balloon>(engine::rgb(0xD08A48), engine::Vec3{-30, 42, 110}, 40, 45, 180);
    object().child("Red").add<Balloon>(engine::rgb(0xF0605A), engine::Vec3{8, 62, 90}, 60, 65, 150);
}

}  // namespace Tovani
