#pragma once
#include <optional>

#include "games/casual/circleleap/level.h"

namespace Tovani::Game::Casual::CircleLeap {

constexpr float viewWidth = 9, halfHeight = 8;  ///< the score counts from this half height on every screen
constexpr float wall = 4.3f, ground = -7.8f;
constexpr CircleModel firstCircle{{0, -4}, CircleModel::CIRCLE_1};

struct ArrowController {
    enum State { LEVEL_START, ON_CIRCLE, JUMPING, DEAD };
    static constexpr float rotationDuration = 1.5f, linearVelocity = 10, circleBorderWidth = 0.04f, radius = 0.2f;

    State arrowState = JUMPING;
    Vec2 position{0, -7}, velocity;
    CircleController* circle = nullptr;
    float timeSinceStart = 0, startRotation = 0;
    std::optional<float> currentRotationX = 0;
    bool movingClockwise = false;
    std::optional<bool> outOfBorder;

    static Vec2 onOrbit(const CircleModel& circle, float radians);
    static Vec2 tangent(float radians, bool clockwise);
    void orbit(float seconds);
    void HitCircle(CircleController& hit);
};

/// One climb: the arrow, the course and the height of the camera.
class Climb {
public:
    enum class Event { none, launched, landed, hitSpike, hitWall, hitGround, faded };
    Climb(std::vector<LevelPieceModel> models, engine::Random& random) : level(std::move(models), random) {}
    Climb(const Climb&) = delete;

    Event advance(float seconds, bool touchDown);
    std::vector<CircleController*> circles();  ///< that are shown, the lowest first
    std::vector<SpikeController> spikes() const;

    LevelLoader level;
    CircleController StartCircle{firstCircle, false};
    ArrowController arrow;
    float cameraY = 0;
    int score = 0;

private:
    Event fly(float seconds);
    Event die(Event why);
    void moveCamera(float seconds);
    std::optional<Vec2> left;  // the circle that this flight began inside
};

}  // namespace Tovani::Game::Casual::CircleLeap
