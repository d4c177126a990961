#include "platform/look/motion.h"

#include <cstdio>

namespace look {

using engine::Vec3;
namespace ease = engine::ease;

Tween pop(Object& o) {
    Vec3 full = o.scale();
    o.setScale(full * 0.6f);
    return o.scaleTo(full, 0.26f, ease::outBack);
}
Tween swell(Object& o) { return o.punch(0.14f, 0.18f); }
Tween refuse(Object& o) { return o.shake(18, 0.3f, 8); }

void squash(Object& o) {
    Vec3 full = o.scale();
    engine::Sequence()
        .append(o.scaleTo(full * Vec3{1.18f, 0.82f, 1}, 0.08f))
        .append(o.scaleTo(full * Vec3{0.94f, 1.06f, 1}, 0.12f))
        .append(o.scaleTo(full, 0.1f))
        .start(&o);
}

Tween bob(Object& o, float height) {
    return o.moveBy({0, height, 0}, 0.8f, ease::inOutSine).loop(-1, true);
}

std::string grouped(double value, int decimals) {
    char digits[64];
    std::snprintf(digits, sizeof digits, "%.*f", decimals, value);
    std::string text = digits;
    auto point = std::min(text.find('.'), text.size());
    for (auto i = static_cast<long>(point) - 3; i > (text[0] == '-' ? 1 : 0); i -= 3) text.insert(static_cast<size_t>(i), ",");
    return text;
}

Tween countUp(engine::Label& label, double from, double to, int decimals, std::string before, std::string after) {
    float seconds = engine::mix(0.3f, 0.9f, engine::clamp01(static_cast<float>(std::log10(1 + std::fabs(to - from)) / 5)));
    auto show = [&label, from, to, decimals, before = std::move(before), after = std::move(after)](float t) {
        double v = t == 1 ? to : from + (to - from) * t;
        label.text = before + grouped(decimals ? v : std::floor(v), decimals) + after;
    };
    show(0);
    Object& o = label.object();
    return Tween::start(&o, seconds, show, ease::outQuad).then([&o] { swell(o); });
}

void shoutOut(Object& parent, Vec3 at, std::string text, const Palette& palette, float size) {
    bool latin = true;
    for (char c : text) latin = latin && static_cast<unsigned char>(c) < 128;
    Object& word = parent.child("Shout").at(at).turned(5).ordered(1000);
    word.add<engine::Label>(std::move(text), shout(palette, size, !latin));
    pop(word);
    word.moveBy({0, size * 0.8f, 0}, 0.9f);
    word.fadeTo(0, 0.3f).delay(0.6f).then([&word] { word.destroy(); });
}

void Friend::hop() {
    motion.stop();
    tilt = 0;
    motion = Tween::start(&object(), 0.42f, [this](float t) {
        lift = std::sin(t * engine::pi) * 0.36f;
        flat = t < 0.15f ? t * 1.2f : t > 0.85f ? (1 - t) * 1.2f : -0.08f;
        if (t == 1) lift = flat = 0;
    }, ease::linear);
}
void Friend::droop() {
    motion.stop();
    motion = engine::number(object(), 0, 1, 0.4f, [this](float t) { flat = 0.14f * t, tilt = -11 * t, lift = 0; }, ease::outCubic);
}
void Friend::cheerUp() {
    motion.stop();
    lift = flat = tilt = 0;
}
void Friend::draw(Painter& p) {
    p.push({0, lift * height}, tilt, {1 + flat, 1 - flat});
    p.picture(face, Vec2{0, height / 2}, height);
    p.pop();
}

}  // namespace look
