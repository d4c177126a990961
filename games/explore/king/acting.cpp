/*
 * Plays keyed poses over time and reports cues on the way. trigger() keeps the pose in view and
 * starts a clip, advance() moves the clock and reports the cues it passes, and pose() blends from
 * the kept pose into the clip.
 */
#include "games/explore/king/acting.h"

#include <array>
#include <bit>

#include "engine/core/math.h"

namespace Tovani::Game::Explore::King {

namespace {

// Treats the pose as a plain row of floats, so a member of another type in Pose would break it.
Pose blended(const Pose& from, const Pose& to, float share) {
    using Joints = std::array<float, sizeof(Pose) / sizeof(float)>;
    auto joints = std::bit_cast<Joints>(from);
    const auto aims = std::bit_cast<Joints>(to);
    for (size_t i = 0; i < joints.size(); ++i) joints[i] = engine::mix(joints[i], aims[i], share);
    return std::bit_cast<Pose>(joints);
}

}  // namespace

// A time before the first key gives the first pose, one after the last key the last pose.
Pose Clip::at(float time) const {
    for (size_t i = 1; i < keys.size(); ++i)
        if (time < keys[i].time)
            return blended(keys[i - 1].pose, keys[i].pose, engine::smoothstep(keys[i - 1].time, keys[i].time, time));
    return keys.back().pose;
}

void Animator::trigger(std::string_view name) {
    const Clip& next = clipNamed(name);
    if (&next == playing) return;
    // Has to come before playing changes, or the blend would start from the new clip.
    before = pose();
    playing = &next;
    if (name != "readymurder") base = playing;
    time = sinceTrigger = 0;
    nextEvent = 0;
}

void Animator::advance(float seconds, const std::function<void(Cue)>& heard) {
    const Clip& running = *playing;
    time += seconds * speed;
    sinceTrigger += seconds;
    while (nextEvent < running.events.size() && running.events[nextEvent].time <= time) {
        const Cue cue = running.events[nextEvent++].cue;
        if (heard) heard(cue);
        // The listener may have triggered another clip, whose time and nextEvent must be left
        // alone.
        if (playing != &running) return;
    }
    if (!running.loops || time < running.length()) return;
    // Keeps the time beyond the end, so that a loop doesn't drift.
    time -= running.length();
    nextEvent = 0;
}

Pose Animator::pose() const { return blended(before, playing->at(time), engine::smoothstep(0, 0.2f, sinceTrigger)); }

}  // namespace Tovani::Game::Explore::King
