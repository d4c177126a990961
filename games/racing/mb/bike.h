/*
 * Holds the state of the bike and the few calls by which the game steers it. The owner sets
 * crashed and landed, writes buttons on each update and calls release once; the physics steps then
 * read the buttons. The getters follow references that awake fills, so they are of use only after
 * it.
 */
#pragma once
#include "engine/physics/body.h"
#include "games/racing/mb/controls.h"
#include "platform/kit/grappling.h"

namespace Tovani::Game::Racing::MB {

using engine::Vec2;

/// Frame, two wheels, the rider and the winch of the line. It stands frozen until it is released.
class Bike : public engine::Behaviour {
public:
    // The height of the bike's place above the ground when it stands: 0.45 + 0.62 = 1.07.
    static constexpr float wheelRadius = 0.62f, standingHeight = 0.45f + wheelRadius;
    explicit Bike(Vec2 firstTarget) : firstTarget(firstTarget) {}

    MobileInput buttons;
    std::function<void(const engine::Contact&)> crashed;  ///< the rider or the winch has touched something
    std::function<void(const engine::Contact&)> landed;   ///< a wheel has

    void release();
    void throwRider();
    void cheer() { cheered.mark(); }

    bool released() const { return frame->kind() == engine::Body::Dynamic; }
    bool isGrounded() const { return air.isGrounded; }
    // Asks useMotor too, because speed keeps its last value when the throttle is let go.
    bool accelerating() const { return motor.useMotor && motor.speed < 0 && !stopped; }
    Vec2 place() const { return object().position().xy(); }
    Vec2 velocity() const { return frame->velocity(); }
    Vec2 rearWheel() const { return rear->object().position().xy(); }
    Grappling& grappling() const { return *line; }

    void awake() override;
    void fixedUpdate() override;
    void draw(engine::Painter& p) override;

private:
    engine::Body& addPart(const char* name, Vec2 at, float mass, float radius);
    engine::Body& addWheel(float x);
    void drawRider(engine::Painter& p) const;

    Vec2 firstTarget;
    MotorController motor;
    AirControl air;
    engine::Ref<engine::Body> frame, rear, front, rider;
    // Every body, the frame first; release walks through them.
    std::vector<engine::Ref<engine::Body>> parts;
    engine::Ref<Grappling> line;
    look::Stamp thrown, cheered;
    // Set when the rider is thrown and never taken back, so a thrown bike stays dead.
    bool stopped = false;
};

}  // namespace Tovani::Game::Racing::MB
