#pragma once
#include <optional>

#include "engine/core/math.h"
#include "engine/core/ref.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"

class b2Body;
class b2Joint;
class b2World;

namespace engine {

class World2D;

/// Ties the body at or above its object to another one, or to the world. Off while disabled.
class Joint : public Behaviour {
public:
    void onEnable() override;
    void onDisable() override;

protected:
    explicit Joint(Object* other) : other(other), toWorld(!other) {}
    virtual b2Joint* make(World2D& world, b2Body& own, b2Body& other) = 0;
    virtual void adjust() {}  ///< takes over settings changed in play
    void changed() {
        if (made) adjust();
    }
    b2Joint* made = nullptr;

private:
    friend class World2D;
    void connect(World2D& world);
    Ref<Object> other;
    const bool toWorld;
};

/// Turns about a point of its own object.
class Hinge : public Joint {
public:
    explicit Hinge(Vec2 point = {}, Object* other = nullptr) : Joint(other), point(point) {}
    Hinge& limits(float from, float to);  ///< degrees from how both stood when joined
    Hinge& motor(float degreesPerSecond, float strongest);

private:
    b2Joint* make(World2D& world, b2Body& own, b2Body& other) override;
    void adjust() override;
    Vec2 point;
    std::optional<Vec2> range;
    std::optional<float> speed;
    float torque = 0;
};

/// On a wheel: holds it to its vehicle by a spring, and drives it.
class Axle : public Joint {
public:
    explicit Axle(Object& vehicle, Vec2 springWay = {0, 1}) : Joint(&vehicle), way(springWay) {}
    Axle& spring(float swingsPerSecond, float damping);
    Axle& motor(float degreesPerSecond, float strongest);  ///< counter-clockwise
    Axle& noMotor();
    float turning() const;  ///< degrees a second, against the vehicle

private:
    b2Joint* make(World2D& world, b2Body& own, b2Body& other) override;
    void adjust() override;
    Vec2 way;
    float frequency = 2, damping = 0.7f, torque = 0;
    std::optional<float> speed;
};

/// Draws a point of its object softly towards a place in the world.
class Pull : public Joint {
public:
    explicit Pull(Vec2 point = {}) : Joint(nullptr), point(point) {}
    Pull& to(Vec2 world);
    Pull& spring(float swingsPerSecond, float damping);
    Pull& strongest(float force);

private:
    b2Joint* make(World2D& world, b2Body& own, b2Body& other) override;
    void adjust() override;
    Vec2 point, target;
    float frequency = 5, damping = 0.7f, force = 10000;
};

}  // namespace engine
