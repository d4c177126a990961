#pragma once
#include "games/casual/circleleap/rules.h"

namespace Tovani::Game::Casual::CircleLeap {

/// What a leap can meet.
struct Course {
    std::vector<CircleModel> circles;
    std::vector<SpikeModel> spikes;

    void add(const LevelPieceModel& piece, float y) {
        for (auto circle : piece.circles) circle.position.y += y, circles.push_back(circle);
        for (auto spike : piece.spikes) spike.position.y += y, spikes.push_back(spike);
    }

    /// Whether the first thing on the tangent at this angle is a higher circle.
    bool climbs(const CircleModel& from, float radians, bool clockwise) const {
        using Arrow = ArrowController;
        const Vec2 start = Arrow::onOrbit(from, radians), way = Arrow::tangent(radians, clockwise);
        float nearest = 8;
        const auto meets = [&](Vec2 centre, float radius) {
            const float aside = cross(way, centre - start), inside = radius * radius - aside * aside;
            const float ahead = dot(way, centre - start) - std::sqrt(std::max(0.0f, inside));
            return inside > 0 && ahead > 0 && ahead < nearest && (nearest = ahead, true);
        };
        bool higher = false;
        for (const auto& circle : circles)
            if (circle.position != from.position && meets(circle.position, circle.Radius() + Arrow::radius))
                higher = circle.position.y > from.position.y;
        for (const auto& spike : spikes)
            if (meets(spike.position, spike.radius() + Arrow::radius)) higher = false;
        return higher;
    }

    /// Seconds for which a tap climbs, in the worse of the two directions.
    float window(const CircleModel& from) const {
        int worse = 360;
        for (bool clockwise : {false, true}) {
            int longest = 0, run = 0;
            for (int degrees = -120; degrees < 120; ++degrees) {
                const float radians = engine::toRadians(static_cast<float>(degrees + (clockwise ? 180 : 0)));
                run = climbs(from, radians, clockwise) ? run + 1 : 0;
                longest = std::max(longest, run);
            }
            worse = std::min(worse, longest);
        }
        return ArrowController::rotationDuration * static_cast<float>(worse) / 360;
    }
};

/// The shortest window on the way from a piece's first circle into the piece above it.
inline float narrowestWindow(const LevelPieceModel& lower, const LevelPieceModel& upper) {
    Course course;
    course.add(lower, 0);
    course.add(upper, lower.topBorderY + LevelLoader::gap);
    float narrowest = ArrowController::rotationDuration;
    for (const auto& circle : lower.circles) narrowest = std::min(narrowest, course.window(circle));
    return narrowest;
}

/// What lies below the first piece.
inline LevelPieceModel startPiece() {
    return {.circles = {firstCircle}, .spikes = {}, .topBorderY = -LevelLoader::gap};
}

}  // namespace Tovani::Game::Casual::CircleLeap
