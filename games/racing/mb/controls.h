#pragma once

/// What throttle, brake and air do to the bike in one physics step. Turning counter-clockwise is positive.
namespace Tovani::Game::Racing::MB {

struct MobileInput {
    bool IsAccelareting = false, IsBraking = false;
};

/// The motor of the rear wheel. Speeds are degrees a second; forwards is below 0.
struct MotorController {
    static constexpr float maxMotorTorque = 10000;
    float acceleration = 1.5f, maxSpeed = 9, bodyForce = 170;
    bool automaticAccelerate = false, accelereraateInAir = false;

    float speed = 0;  ///< what a step adds to the wheel's
    float motorInput = 0, bodyInput = 0;
    bool useMotor = false;
    float motorSpeed = 0;

    void GetInputs(float horizontal, float vertical, bool isGrounded);
    void MotorOnInput(MobileInput buttons);
    void Motor(float jointSpeed, MobileInput buttons);
    /// The torque of leaning, by keys and by the phone's tilt.
    float BodyForce(float sideways) const { return (bodyInput - sideways) * bodyForce; }
};

struct AirControl {
    bool isForce = true;
    bool isGrounded = false;
    float torque(float spin) const;  ///< against the frame's spin, while it is in the air
};

}  // namespace Tovani::Game::Racing::MB
