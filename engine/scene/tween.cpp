/*
 * Starts tweens and moves them on once a frame. start() puts a shared state into the stage's list,
 * so the handle may be dropped while the tween runs, and the setters change that same state.
 * update() turns elapsed time into a part of the way, which show() eases and hands to apply.
 * stop(), finish() and stopAllOf() mark a tween done and leave its removal to the end of update().
 */
#include "engine/scene/tween.h"

#include "engine/core/time.h"
#include "engine/scene/object.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/stage_impl.h"
#include "engine/scene/tweens.h"

namespace engine {

Tween Tween::start(Object* host, float seconds, Apply apply, Ease ease) {
    Tween t;
    t.state = std::make_shared<State>();
    t.state->host = host;
    // Tells a tween whose host has died, which must end, from one that never had a host.
    t.state->hosted = host != nullptr;
    t.state->seconds = seconds;
    t.state->apply = std::move(apply);
    t.state->ease = ease;
    stage().impl->tweens.add(t.state);
    return t;
}

Tween& Tween::delay(float seconds) { return state->wait = seconds, *this; }
Tween& Tween::ease(Ease e) { return state->ease = e, *this; }
Tween& Tween::loop(int times, bool thereAndBack) {
    state->loops = times;
    state->thereAndBack = thereAndBack;
    return *this;
}
Tween& Tween::realTime() { return state->real = true, *this; }
Tween& Tween::then(std::function<void()> done) { return state->then = std::move(done), *this; }
Tween& Tween::alone(const char* name, bool outAndBack) {
    state->name = name;
    state->outAndBack = outAndBack;
    return *this;
}
bool Tween::running() const { return state && !state->done; }
void Tween::stop() const {
    if (state) state->done = true;
}
void Tween::finish() const {
    if (!running()) return;
    state->done = true;
    if (state->hosted && !state->host) return;
    // loops counts one-way trips: with thereAndBack, 2 end at the start and 3 at the far end.
    state->show(state->thereAndBack && state->loops % 2 == 0 ? 0.0f : 1.0f);
    if (auto then = std::move(state->then)) then();
}

void Tween::State::show(float part) {
    // The two ends bypass the easing, so that apply gets exactly 0 or 1 there.
    if (!replaced) apply(part <= 0 ? 0 : part >= 1 ? 1 : ease(part));
}

/// An earlier one still keeps its time, for what follows it.
void Tweens::replaceEarlier(Tween::State& begins) {
    for (size_t i = 0; i < list.size(); ++i) {
        const auto earlier = list[i];
        if (earlier.get() == &begins || earlier->done || earlier->replaced || earlier->elapsed == 0 || !earlier->name ||
            earlier->host != begins.host || std::string_view(earlier->name) != begins.name)
            continue;
        if (begins.outAndBack) {
            // Past the half, the earlier one is on its way back, as far out as at 1 - part. At 0.3
            // of 0.4 seconds part is 0.75, so a new one of 0.2 seconds begins at 0.25 * 0.2 =
            // 0.05.
            const float part = std::min(earlier->elapsed / earlier->seconds, 1.0f);
            begins.elapsed = std::min(part, 1 - part) * begins.seconds;
        }
        // Must come before replaced is set, which silences show() for the earlier one.
        earlier->show(1);
        earlier->replaced = true;
    }
}

void Tweens::update() {
    shown = false;
    for (size_t i = 0; i < list.size(); ++i) {
        auto& t = *list[i];
        if (t.done || (t.hosted && !t.host)) {
            t.done = true;
            continue;
        }
        float dt = t.real ? Time::realDelta : Time::delta;
        if (t.loops < 0) dt *= Ornaments::pace;
        if (dt <= 0 && t.loops < 0) continue;
        if (t.wait > 0) {
            t.wait -= dt;
            if (t.wait > 1e-5f) continue;
            // What the frame has left after the delay goes into the motion: a wait of 0.01 and a
            // frame of 0.0167 leave 0.0067.
            dt = -std::min(t.wait, 0.0f);
            t.wait = 0;
        }
        if (dt <= 0 && t.seconds > 0 && Time::scale == 0) continue;
        shown = shown || !t.lasting;
        auto keep = list[i];  // what it calls may start others and move the list
        if (t.name && t.elapsed == 0) replaceEarlier(t);
        t.elapsed += dt;
        float turns = t.seconds > 0 ? t.elapsed / t.seconds : 1;
        // The tolerance lets a sum of frame times that rounds to just under the end finish in this
        // frame, not the next. Endless tweens, with their negative loops, take the other branch.
        if (turns > 1 - 1e-5f && t.loops > 0 && turns >= static_cast<float>(t.loops) - 1e-5f) {
            keep->done = true;
            keep->show(keep->thereAndBack && keep->loops % 2 == 0 ? 0.0f : 1.0f);
            if (auto then = std::move(keep->then)) then();
        } else {
            // With thereAndBack, 1.25 turns are a quarter of the way back and show 0.75; 2.25 are
            // outward again and show 0.25.
            int turn = static_cast<int>(turns);
            float part = turns - static_cast<float>(turn);
            bool back = keep->thereAndBack && turn % 2;
            // Each round reaches its very end before the next begins.
            if (std::exchange(keep->round, turn) != turn) keep->show(keep->thereAndBack && !back ? 0.0f : 1.0f);
            keep->show(back ? 1 - part : part);
        }
    }
    std::erase_if(list, [](auto& t) { return t->done; });
}

void Tweens::stopAllOf(const Object& host) {
    for (auto& t : list)
        if (t->host == &host && !t->lasting) t->done = true;
}

void Tweens::dropHostless() {
    std::erase_if(list, [](auto& t) { return !t->hosted; });
}

Tween number(Object& host, float from, float to, float seconds, std::function<void(float)> set, Ease ease) {
    // At the end the target is passed on as it is, since mix() could miss it by rounding.
    return Tween::start(
        &host, seconds, [=, set = std::move(set)](float t) { set(t == 1 ? to : mix(from, to, t)); }, ease);
}

}  // namespace engine
