/*
 * Builds the shared motions from tweens on an object. Pop and squash go through `resize`, which
 * multiplies the scale instead of setting it, while swell and refuse use the object's own punch
 * and shake. countUp rewrites a label on its way to a value, and shoutOut makes a word that rises,
 * fades and destroys itself, after clearing away earlier words that would get in its way.
 */
#include "platform/look/motion.h"

#include "platform/look/grouped.h"

namespace look {

using engine::Vec3, engine::mix;
namespace ease = engine::ease;

// Changes of size multiply, and end at exactly one: different ones may meet on an object.
namespace {
template <class Factor>
Tween resize(Object& o, const char* name, float seconds, Factor factor) {
    // Each step multiplies by the new factor over the last one: from 0.6 to 0.9 is times 1.5. The
    // steps cancel out to the final factor, so `factor(1)` must be exactly 1 and no factor may be
    // 0 in x or y.
    Vec3 first = factor(0);
    o.setScale(o.scale() * first);
    return Tween::start(
               &o, seconds,
               [&o, factor, last = first](float t) mutable {
                   Vec3 now = factor(t);
                   o.setScale(o.scale() * Vec3{now.x / last.x, now.y / last.y, 1});
                   last = now;
               },
               ease::linear)
        .alone(name);
}
}  // namespace

Tween pop(Object& o) {
    return resize(o, "pop", 0.26f, [](float t) {
        float s = t >= 1 ? 1 : 0.6f + 0.4f * ease::outBack(t);
        return Vec3{s, s, 1};
    });
}
Tween swell(Object& o) { return o.punch(0.14f, 0.18f); }
Tween refuse(Object& o) { return o.shake(18, 0.3f, 8); }

void squash(Object& o) {
    resize(o, "squash", 0.3f, [](float t) {
        // Flat at 0.08 seconds, tall at 0.2 and back to itself at 0.3.
        constexpr Vec3 flat{1.18f, 0.82f, 1}, tall{0.94f, 1.06f, 1}, own{1, 1, 1};
        if (t < 0.08f / 0.3f) return mix(own, flat, ease::outQuad(t * 0.3f / 0.08f));
        if (t < 0.2f / 0.3f) return mix(flat, tall, ease::inOutQuad((t * 0.3f - 0.08f) / 0.12f));
        return t >= 1 ? own : mix(tall, own, ease::inOutQuad((t * 0.3f - 0.2f) / 0.1f));
    });
}

Tween bob(Object& o, float height) { return o.moveBy({0, height, 0}, 0.8f, ease::inOutSine).loop(-1, true); }

Tween countUp(engine::Label& label, double from, double to, int decimals, std::string before, std::string after) {
    // Longer for larger differences, but slowly: 99 gives log10(100) / 5 = 0.4 and so 0.54
    // seconds; from 99,999 on it stays at 0.9.
    float seconds =
        engine::mix(0.3f, 0.9f, engine::clamp01(static_cast<float>(std::log10(1 + std::fabs(to - from)) / 5)));
    auto show = [&label, from, to, decimals, before = std::move(before), after = std::move(after)](float t) {
        // The end takes `to` itself, so that no rounding on the way can leave the number one short
        // after `floor`.
        double v = t == 1 ? to : from + (to - from) * t;
        label.text = before + grouped(decimals ? v : std::floor(v), decimals) + after;
    };
    // Shows the first value at once, before the tween's first step.
    show(0);
    Object& o = label.object();
    return Tween::start(&o, seconds, show, ease::outQuad).then([&o] { swell(o); });
}

namespace {

/// A word on its way up.
struct Shout : engine::Label {
    using Label::Label;
    engine::Vec2 from;

    /// Whether only the next one can be read: it would cover this one on its way, or both are the same running count.
    bool isOver(const Shout& next) const {
        // `apart` is how far two centres must be from each other for the words to be clear. The
        // earlier word is covered if they overlap sideways, it is not yet wholly below the new
        // one's start, and it did not start a full height above it.
        const engine::Vec2 apart = (measured() + next.measured()) / 2, ahead = object().position().xy() - next.from;
        const bool covered = std::fabs(ahead.x) < apart.x && ahead.y > -apart.y && from.y - next.from.y < apart.y;
        return covered || (counts() && next.counts());
    }
    // "128" is a running count and "+128" is not; an empty text is none either.
    bool counts() const { return text[0] >= '0' && text[0] <= '9'; }
};

}  // namespace

void shoutOut(Object& parent, Vec3 at, std::string text, const Palette& palette, float size) {
    bool latin = true;
    // Bytes from 128 up belong to characters outside ASCII; one is enough to ask for the other
    // style.
    for (char c : text) latin = latin && static_cast<unsigned char>(c) < 128;
    Object& word = parent.child("Shout").at(at).turned(5).ordered(1000);
    Shout& own = word.add<Shout>(std::move(text), shout(palette, size, !latin));
    // Must be set before the loop, where `isOver` compares starting places.
    own.from = at.xy();
    for (Object* earlier : parent.children())
        if (const Shout* other = earlier->find<Shout>(); other && other != &own && other->isOver(own))
            earlier->destroy();
    pop(word);
    word.moveBy({0, size * 0.8f, 0}, 0.9f);
    // The wait and the fade together last 0.9 seconds, as long as the rise.
    word.fadeTo(0, 0.3f).delay(0.6f).then([&word] { word.destroy(); });
}

}  // namespace look
