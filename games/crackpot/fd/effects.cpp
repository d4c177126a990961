/*
 * Text styles and small behaviours for popups, banners and jolts. Movement here is a fixed step
 * for each update, not scaled by the time passed, so distances depend on the frame rate, while
 * waits and fades run in seconds.
 */
#include "games/crackpot/fd/effects.h"

#include <charconv>

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/ui/label.h"

namespace Tovani::Game::Crackpot::FD {

using namespace engine;

TextStyle colouredStyle(std::string_view hex, float size) {
    // Up to six characters means one digit a channel, so "#F80" gives 15/15, 8/15 and 0. The text
    // must hold three whole channels, as the digits are read by pointer without a length check; a
    // fourth is ignored.
    const size_t digits = hex.size() < 7 ? 1 : 2;
    const auto channel = [&](size_t index) {
        int value = 0;
        const char* from = hex.data() + 1 + index * digits;
        std::from_chars(from, from + digits, value, 16);
        return static_cast<float>(value) / (digits == 1 ? 15 : 255);
    };
    TextStyle style = look::round(size, {channel(0), channel(1), channel(2)});
    style.outline = 0.1f * size;
    style.lift = 0.06f * size;
    // Colours strong in green, such as white and yellow, are bright and get a dark outline; the
    // others get a white one.
    style.outlineColor = style.color.g > 0.8f ? look::ink : white;
    return style;
}

void ScoreUp::show(Object& canvas, Vec2 at, std::string text, std::string_view hex) {
    canvas.child("Popup").at(at).ordered(3).with<Label>(std::move(text), colouredStyle(hex, 108)).add<ScoreUp>();
}

void ScoreUp::start() {
    // At 60 frames a second the popup climbs about 120 units before it stops. It has faded out at
    // 0.6 seconds and is destroyed at 0.8.
    after(stopTime, [this] { speed = {}; });
    object().fadeTo(0, 0.2f).delay(fadeOutTime);
    object().destroy(fadeOutTime + 0.4f);
}

void ScoreUp::update() {
    if (Time::delta > 0) object().setPosition(object().position() + speed);
}

void HighScoreBeat::start() {
    after(timeOut, [this] { canMove = true; });
    object().fadeTo(0, 0.8f).delay(timeOut);
}

void HighScoreBeat::update() {
    if (canMove && Time::delta > 0) object().setPosition(object().position() + speed);
}

void CameraShake::update() {
    const float strength = std::max(shake_intensity, 0.0f);
    // The position is tested too, so that after the strength reaches zero one more update puts the
    // object back at its origin and straightens it.
    if (strength == 0 && object().position() == Vec3{}) return;
    object().setPosition(Vec2{dice().range(0.2f, 1.0f) * strength * unit, 0}.rotated(dice().range(0.0f, 360.0f)));
    object().setAngle(toDegrees(0.4f * dice().range(-strength, strength)));
    shake_intensity = strength - shake_decay_start;
}

}  // namespace Tovani::Game::Crackpot::FD
