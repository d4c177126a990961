#pragma once
#include "games/casual/circleleap/generator/solver.h"

namespace Tovani::Game::Casual::CircleLeap {

/// Whether a tap climbs, and would also a moment sooner or later. One that comes late is for the middle of the widest
/// way up.
inline bool safeToLeap(Climb& run, float late = 0) {
    const ArrowController& arrow = run.arrow;
    if (!arrow.circle) return arrow.velocity == Vec2{};
    if (!arrow.currentRotationX) return false;
    Course course;
    for (auto circle : run.circles()) course.circles.push_back(*circle);
    for (auto& spike : run.spikes()) course.spikes.push_back(spike);
    const float turned = (arrow.movingClockwise ? -2 : 2) * engine::pi * late / ArrowController::rotationDuration;
    const auto safe = [&](float radians, float spare) {
        return std::ranges::all_of(std::array{-spare, 0.0f, spare}, [&](float off) {
            return course.climbs(*arrow.circle, radians + off, arrow.movingClockwise);
        });
    };
    for (float spare : {0.5f, 0.35f, 0.25f})
        for (float radians = 0; late > 0 && radians < 2 * engine::pi; radians += 0.1f)
            if (safe(radians, spare)) return safe(*arrow.currentRotationX + turned, 0.8f * spare);
    return safe(*arrow.currentRotationX + turned, 0.14f);
}

}  // namespace Tovani::Game::Casual::CircleLeap
