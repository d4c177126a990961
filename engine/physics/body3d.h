#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/math.h"
#include "engine/physics/contact.h"
#include "engine/physics/solid.h"

namespace engine {

/// Shapes in the deep world, in the object's own coordinates; they follow its scale. Used like Collider.
class Collider3D : public Solid {
public:
    Collider3D() : Collider3D(false) {}
    ~Collider3D() override;

    Collider3D& box(Vec3 size, Vec3 centre = {}, Quat turned = {});
    Collider3D& sphere(float radius, Vec3 centre = {});
    Collider3D& capsule(float radius, float height, Vec3 centre = {}, Quat turned = {});  ///< along y, ends included
    Collider3D& trigger(bool on = true);                                                  ///< of the shape added last
    Collider3D& bounce(float share);     ///< of the whole body, like friction; of two, the bouncier counts
    Collider3D& friction(float amount);  ///< 0.6 unless set

protected:
    explicit Collider3D(bool isBody);

private:
    friend class World3D;
    friend class Body3D;
    struct Shape {
        enum Kind : uint8_t { Box, Sphere, Capsule } kind;
        Vec3 size, centre;
        Quat turned;
        bool trigger = false;
    };
    Collider3D& add(Shape shape);

    std::vector<Shape> shapes;
    float bounceShare = 0, frictionAmount = 0.6f;
    struct Built;  // what Bullet knows of it
    std::unique_ptr<Built> built;
};

/// Moves its object, and everything below it, by the rules of the deep world. Used like Body; a kinematic one that
/// is simply put somewhere pushes and carries by itself.
class Body3D : public Collider3D {
public:
    enum Kind : uint8_t { Static, Kinematic, Dynamic };
    enum Axis : uint8_t { None = 0, X = 1, Y = 2, Z = 4, TurnX = 8, TurnY = 16, TurnZ = 32, Turn = 56 };
    explicit Body3D(Kind kind = Dynamic) : Collider3D(true), bodyKind(kind) {}

    Body3D& kind(Kind kind);
    Body3D& mass(float mass);  ///< 1 unless set, whatever the shapes
    Body3D& gravity(float scale);
    Body3D& drag(float speed, float turning = 0.05f);  ///< share lost in a second
    Body3D& freeze(int axes);                          ///< of the world
    Body3D& spinLimit(float degreesPerSecond);         ///< 0: none
    Kind kind() const { return bodyKind; }

    Vec3 velocity() const;
    Body3D& velocity(Vec3 unitsPerSecond);
    Vec3 spin() const;
    Body3D& spin(Vec3 degreesPerSecond);  ///< about the axes of the world
    void impulse(Vec3 impulse);           ///< changes the velocity by impulse / mass at once
    void impulse(Vec3 impulse, Vec3 worldPoint);
    void push(Vec3 force);     ///< acts for the next step alone: force * step / mass
    void torque(Vec3 torque);  ///< the same for turning
    void twist(Vec3 impulse);  ///< and at once
    bool asleep() const;       ///< has come to rest

private:
    friend class World3D;
    bool ready();  // in the world, which it isn't while inactive
    void apply();  // settings to what Bullet knows
    Kind bodyKind;
    uint8_t frozen = None;
    float massValue = 1, gravityScale = 1, dragSpeed = 0, dragTurning = 0.05f, fastestSpin = 0;
    Vec3 ownVelocity, ownSpin;  // given before it was in the world; of kinematic ones always
};

}  // namespace engine
