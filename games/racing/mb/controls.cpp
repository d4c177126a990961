/*
 * Turns the input of one physics step into a motor speed and a torque against spin. The calls go
 * in the order GetInputs, MotorOnInput, Motor.
 */
#include "games/racing/mb/controls.h"

#include <algorithm>
#include <cmath>

namespace Tovani::Game::Racing::MB {

void MotorController::GetInputs(float horizontal, float vertical, bool isGrounded) {
    motorInput = automaticAccelerate && (isGrounded || accelereraateInAir) ? 1 : horizontal;
    bodyInput = vertical;
}

void MotorController::MotorOnInput(MobileInput buttons) {
    useMotor = motorInput != 0 || buttons.IsAccelareting || buttons.IsBraking;
}

void MotorController::Motor(float jointSpeed, MobileInput buttons) {
    if (!useMotor) return;
    // The throttle wins when both pedals are held.
    const float way = motorInput > 0 || buttons.IsAccelareting ? -1 : 1;
    constexpr float standing = 1;  // a wheel that the motor holds still never reads exactly 0
    // The wheel still turns the other way, so the motor brakes it first: at −300 with the brake
    // held, the target is 0.
    if (jointSpeed * way < -standing) {
        motorSpeed = speed = 0;
        return;
    }
    // Grows from 0 to 9 in six steps of 1.5, and the motor aims that far ahead of the wheel.
    if (speed * way < maxSpeed) speed += way * acceleration;
    motorSpeed = jointSpeed + speed;
}

float AirControl::torque(float spin) const {
    if (!isForce) return 0.2f;
    if (isGrounded || spin == 0) return 0;
    const int n = static_cast<int>(std::fabs(spin));
    // Steps of ten: a spin of 37 gives 35 against it, and 50 is the most.
    const int strength = n == 0 ? 50 : std::min(50, (n - 1) / 10 * 10 + 5);
    return std::copysign(static_cast<float>(strength), -spin);
}

}  // namespace Tovani::Game::Racing::MB
