/*
 * Draws a looping hand whose whole state follows from the gesture and its age, so nothing is
 * stored between frames but the start time. Holds, swipes and drags share one round: arriving, the
 * steps, leaving. A tap repeats every `seconds` without those pauses.
 */
#include "platform/look/hand.h"

#include "engine/scene/ease.h"
#include "platform/look/palette.h"

namespace look {

using engine::clamp01, engine::mix, engine::Painter, engine::smoothstep, engine::Vec2;

namespace {

constexpr float arriving = 0.3f, leaving = 0.5f;  // seconds before and after the finger is down

void drawHand(Painter& p, Vec2 fingertip, float pressed, float alpha) {
    p.pushAlpha(alpha);
    p.circle(fingertip, 44 * pressed, white.alpha(0.45f));
    const Vec2 middle = fingertip + Vec2{14, -66} + Vec2{12, -30} * (1 - pressed);
    static const engine::Picture hand("ui/hand");
    // Eight white copies, each 7 away from the middle, form an outline around the dark hand.
    for (float ring = 0; ring < 360; ring += 45) p.picture(hand, middle + Vec2{7, 0}.rotated(ring), 150, white);
    p.picture(hand, middle, 150, ink);
    p.popAlpha();
}

void drawTap(Painter& p, Vec2 at, float round, float alpha) {
    const float spread = clamp01((round - 0.3f) / 0.6f);
    if (spread > 0) p.ring(at, 44 + 50 * spread, 8, white.alpha(0.8f * (1 - spread)));
    // The second smoothstep has its edges swapped, so it falls: the finger is fully down from 0.3
    // to 0.45 of the round.
    drawHand(p, at, smoothstep(0.1f, 0.3f, round) * smoothstep(0.75f, 0.45f, round), alpha);
}

// Never 0, since callers divide by the resulting time. A drag over three places has two steps; at
// 0.8 s each its round lasts 0.3 + 1.6 + 0.5 = 2.4 s.
size_t stepsOf(const Gesture& g) { return g.kind == Gesture::Hold || g.places.size() < 2 ? 1 : g.places.size() - 1; }
float lengthOf(const Gesture& g) { return arriving + g.seconds * static_cast<float>(stepsOf(g)) + leaving; }

}  // namespace

float Gesture::down(float age) const { return std::fmod(age, lengthOf(*this)) - arriving; }

void drawGesture(Painter& p, const Gesture& gesture, float age) {
    const auto& places = gesture.places;
    if (places.empty()) return;
    if (gesture.kind == Gesture::Tap)
        return drawTap(p, places[0], std::fmod(age / gesture.seconds, 1.0f), clamp01(age / 0.2f));

    const size_t steps = stepsOf(gesture);
    const float down = gesture.seconds * static_cast<float>(steps), time = gesture.down(age),
                done = clamp01(time / down);
    const float pressed = smoothstep(-0.15f, 0, time) * smoothstep(down + 0.15f, down, time);
    // Gone 0.35 s after the finger lifts, before the round ends at 0.5, so the jump back to the
    // start isn't seen.
    const float alpha = clamp01((time + arriving) / 0.15f) * clamp01((down + 0.35f - time) / 0.2f);

    if (gesture.kind == Gesture::Hold) {
        // One place per round, starting again after the last.
        const Vec2 at = places[static_cast<size_t>(age / lengthOf(gesture)) % places.size()];
        if (done > 0) p.arc(at, 64, 10, 90 - 360 * done, 90, white.alpha(0.85f * alpha));
        return drawHand(p, at, pressed, alpha);
    }
    // A single step is eased; a longer way runs evenly, so the hand doesn't halt at each corner.
    const float way = steps == 1 ? engine::ease::inOutQuad(done) : done * static_cast<float>(steps);
    // At the end `way` equals `steps`; the limit keeps the last pair of places, mixed at 1.
    const size_t from = std::min(static_cast<size_t>(way), steps - 1);
    const Vec2 at = mix(places[from], places[std::min(from + 1, places.size() - 1)], way - static_cast<float>(from));
    if (gesture.kind == Gesture::Swipe && way > 0.02f)
        p.line(places[0], at, 44, engine::Paint::linear(places[0], white.alpha(0), at, white.alpha(0.6f * alpha)));
    drawHand(p, at, pressed, alpha);
}

void Hand::update() {
    // `showing` still tells of the previous frame here, so the clock is held at the start until
    // the first frame with a gesture.
    if (!showing()) began.mark();
    gesture = shown();
}

}  // namespace look
