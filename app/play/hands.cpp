/*
 * Passes a player's touches, keys and tilts on to Input, either at once or through queues that
 * delay them and make fingers travel and tremble. The queues run on a clock that frame() alone
 * advances, so it must be called once for each frame of the stage, or wishes stay where they are.
 */
#include "app/play/hands.h"

#include "engine/core/time.h"

namespace app {

using namespace engine;

static constexpr float scatter = 0.075f, missesBy = 24, sways = 20, unitsASecond = 3000;

void Hands::touch(const TouchEvent& event) {
    Finger& finger = fingers.at(static_cast<size_t>(event.finger));
    // Even exact hands must queue behind older wishes, or a new press could overtake a release
    // that is still waiting.
    if (!errors && finger.wishes.empty()) return Input::feed(event);
    // Press and release each draw their own delay, 0.125 to 0.275 s; moves keep that of the press.
    if (event.kind != TouchEvent::Move) finger.late = late() + (errors ? errors->range(-scatter, scatter) : 0);
    // Keeps the queue in order: a press due at 1.27 holds back a release that would be due at
    // 1.18.
    const double earliest = finger.wishes.empty() ? 0 : finger.wishes.back().first;
    finger.wishes.emplace_back(std::max(time + finger.late, earliest), event);
}

void Hands::key(Key::Code code, bool down) {
    if (!errors && others.empty()) return Input::key(code, down);
    others.emplace_back(time + late(), [code, down] { Input::key(code, down); });
}

void Hands::tilt(Vec3 gravity) {
    if (!errors && others.empty()) return Input::feedTilt(gravity);
    others.emplace_back(time + late(), [gravity] { Input::feedTilt(gravity); });
}

bool Hands::busy() const {
    return !others.empty() || std::ranges::any_of(fingers, [](const Finger& f) { return !f.wishes.empty(); });
}

void Hands::frame() {
    // Looks half a frame ahead, so that rounding in the summed clock can't put a wish off by a
    // frame.
    const double now = time + 0.5 / Time::frameRate;
    for (; !others.empty() && others.front().first < now; others.pop_front()) others.front().second();
    for (int i = 0; i < Input::maxFingers; ++i) move(fingers[static_cast<size_t>(i)], i);
    time += 1.0 / Time::frameRate;
}

// Down, on the way and up: each takes a frame at least.
void Hands::move(Finger& finger, int index) {
    auto& wishes = finger.wishes;
    const auto due = [&](TouchEvent::Kind kind) {
        return !wishes.empty() && wishes.front().first < time + 0.5 / Time::frameRate &&
               wishes.front().second.kind == kind;
    };
    const auto feed = [&](TouchEvent::Kind kind) { Input::feed({kind, index, finger.at + finger.off}); };
    if (due(TouchEvent::Down)) {
        finger.down = true;
        finger.at = finger.goal = wishes.front().second.position;
        finger.off = aside(missesBy);
        wishes.pop_front();
        return feed(TouchEvent::Down);
    }
    if (!finger.down) return;
    for (; due(TouchEvent::Move); wishes.pop_front()) finger.goal = wishes.front().second.position;
    const float step = unitsASecond / static_cast<float>(Time::frameRate), way = distance(finger.at, finger.goal);
    // The release stays queued until the finger has arrived. At 60 frames a second a step is 50
    // units, so a way of 120 takes three frames, and the finger lifts in the fourth.
    if (due(TouchEvent::Up) && way < 1) {
        wishes.pop_front();
        finger.down = false;
        return feed(TouchEvent::Up);
    }
    finger.at = way > step ? mix(finger.at, finger.goal, step / way) : finger.goal;
    if (errors) {
        if (errors->chance(0.05f)) finger.sway = aside(sways);
        // Drifts a tenth of the remaining way each frame; a new aim comes about every 20 frames.
        finger.off = mix(finger.off, finger.sway, 0.1f);
    }
    feed(TouchEvent::Move);
}

Vec2 Hands::aside(float most) {
    if (!errors) return {};
    return Vec2{errors->range(0.0f, most), 0}.rotated(errors->range(0.0f, 360.0f));
}

}  // namespace app
