#pragma once
#include "games/casual/circleleap/generator/solver.h"

namespace Tovani::Game::Casual::CircleLeap {

/// Whether a tap now climbs, and would also a moment sooner or later.
inline bool safeToLeap(Climb& run) {
    const ArrowController& arrow = run.arrow;
    if (!arrow.circle) return arrow.velocity == Vec2{};
    if (!arrow.currentRotationX) return false;
    Course course;
    for (auto circle : run.circles()) course.circles.push_back(*circle);
    for (auto& spike : run.spikes()) course.spikes.push_back(spike);
    return std::ranges::all_of(std::array{-0.14f, 0.0f, 0.14f}, [&](float off) {
        return course.climbs(*arrow.circle, *arrow.currentRotationX + off, arrow.movingClockwise);
    });
}

}  // namespace Tovani::Game::Casual::CircleLeap
