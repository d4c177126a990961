/*
 * Gives a car its shape for collisions and turns its parts as it steers. The shape is a capsule:
 * the segment between the two end() points, widened by halfWidth, so that its tips lie length / 2
 * from the centre. Rotate and DetectGround change how the car points and stands but leave its
 * position alone.
 */
#include "games/racing/ecc/car.h"

#include "platform/kit/geometry.h"

namespace Tovani::Game::Racing::ECC {

using namespace engine;

// Switches each tenth of a second: 0.32 rounds to 3 and flashes, 0.38 to 4 and doesn't, nor does
// 0.
bool ECCCar::flashes() const { return std::lrint(10 * hurtDelayCount) % 2 != 0; }

bool ECCCar::touches(Vec2 centre, float radius) const {
    if (distance(position, centre) > length / 2 + radius) return false;
    return distanceToSegment(centre, end(-1), end(1)) < halfWidth + radius;
}

bool ECCCar::touches(const ECCCar& other) const {
    if (distance(position, other.position) > (length + other.length) / 2) return false;
    // The line of no length asks whether the other's centre lies in this car. The rounded ends are
    // then tried both ways, since either car's end may meet the other's side.
    return crosses(other.position, other.position) ||
           std::ranges::any_of(std::initializer_list<float>{-1, 1}, [&](float side) {
               return touches(other.end(side), halfWidth) || other.touches(end(side), halfWidth);
           });
}

bool ECCCar::crosses(Vec2 from, Vec2 to) const { return touches(Math3D::projectOnSegment(position, from, to), 0); }

void ECCCar::Rotate(float rotateDirection, float seconds, float time) {
    const auto turn = [seconds](float& angle, float towards, float pace) {
        // The remainder takes the short way round: from 350 towards 0 it adds 10. The clamp stops
        // a long frame from overshooting.
        angle += std::remainder(towards - angle, 360.0f) * clamp01(pace * seconds);
    };
    skidding = rotateDirection != 0;
    wheelSpin = std::fmod(wheelSpin + speed * seconds * (skidding ? 20 : 30), 360.0f);
    if (!skidding) {
        for (float* angle : {&baseYaw, &chassisRoll, &wheelYaw}) turn(*angle, 0, 5);
        return;
    }
    yaw += rotateDirection * rotateSpeed * seconds;
    turn(baseYaw, driftAngle * rotateDirection + std::sin(50 * time) * hurtDelayCount * 50, 1);
    turn(chassisRoll, leanAngle * rotateDirection, 1);
    turn(wheelYaw, driftAngle * rotateDirection, 10);
}

void ECCCar::DetectGround(const Terrain& terrain) {
    const auto below = terrain(position), ahead = terrain(position + heading());
    if (below) height = *below + 0.1f;
    if (ahead) basePitch = -toDegrees(std::atan(*ahead + 0.1f - height));
}

float ECCCar::ChaseAngle(Vec2 heading, Vec2 direction) {
    const float side = cross(direction, heading);
    return side > 0 ? 1 : side < 0 ? -1 : 0;
}

}  // namespace Tovani::Game::Racing::ECC
