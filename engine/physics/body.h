#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/physics/contact.h"
#include "engine/physics/solid.h"

class b2Body;
class b2Fixture;
class b2Joint;

namespace engine {

/// Shapes in the flat world, in the object's own coordinates; they follow its scale. One line describes them:
/// `wall.add<Collider>().box({4, 1}).friction(0).circle(0.5f, {2, 0}).trigger()`.
/// Colliders may stand on the body's object and on objects below it; several make one compound.
class Collider : public Solid {
public:
    Collider() : Collider(false) {}

    Collider& circle(float radius, Vec2 centre = {});
    Collider& box(Vec2 size, Vec2 centre = {}, float degrees = 0);
    Collider& box();                                                ///< an interface element's own box, as it changes
    Collider& polygon(std::vector<Vec2> corners);                   ///< any outline that doesn't cross itself
    Collider& line(std::vector<Vec2> points, bool closed = false);  ///< touched from both sides
    Collider& ignore(Collider& other, bool on = true);              ///< these two pass through each other, unheard

    // Of the shape added last.
    Collider& trigger(bool on = true);  ///< reports what enters, and stops nothing
    Collider& bounce(float share);      ///< 0 to 1; of two, the bouncier counts
    Collider& friction(float amount);   ///< 0.4 unless set

protected:
    explicit Collider(bool isBody);

private:
    friend class World2D;
    friend class Body;
    struct Shape {
        enum Kind : uint8_t { Circle, Outline, Line, Fitted } kind;
        std::vector<Vec2> points;
        float radius = 0;
        bool trigger = false;
        float bounce = 0, friction = 0.4f;
    };
    Collider& add(Shape shape);

    std::vector<Shape> shapes;
    std::vector<b2Fixture*> fixtures;
    std::vector<Ref<Collider>> ignored;
    b2Body* solid = nullptr;  // only of a carrier
    Vec2 relX, relY, relAt;   // own coordinates in the carrier's, when the shapes were made
    Vec2 fittedTo;
    Vec2 place, placeBefore;  // of a carrier, in metres: as last set, and after the last step
    float angle = 0, angleBefore = 0;
};

/// Moves its object, and everything below it, by the rules of the flat world. Set by hand, the object still goes where
/// it is put. Everything may be changed in play.
class Body : public Collider {
public:
    enum Kind : uint8_t { Static, Kinematic, Dynamic };
    enum Axis : uint8_t { None = 0, X = 1, Y = 2, Turn = 4 };
    explicit Body(Kind kind = Dynamic) : Collider(true), bodyKind(kind) {}

    Body& kind(Kind kind);
    Body& mass(float mass);  ///< 1 unless set, whatever the shapes
    Body& gravity(float scale);
    Body& drag(float speed, float turning = 0.05f);  ///< share lost in a second
    Body& freeze(int axes);                          ///< X | Turn: may only move up and down
    Kind kind() const { return bodyKind; }
    float gravity() const { return gravityScale; }

    Vec2 velocity() const;
    Body& velocity(Vec2 unitsPerSecond);
    float spin() const;
    Body& spin(float degreesPerSecond);
    void impulse(Vec2 impulse);  ///< changes the velocity by impulse / mass at once
    void push(Vec2 force);       ///< acts for the next step alone: force * step / mass
    void torque(float torque);   ///< the same for turning
    /// Travels there within the next step, and so pushes and carries what it meets; an object that is simply put
    /// somewhere has no speed. A dynamic body gets as far as it can.
    Body& stepTo(Vec2 worldPlace);
    bool asleep() const;
    void wake();

private:
    friend class World2D;
    b2Body* ready();  // in the world, or none while inactive
    Kind bodyKind;
    uint8_t frozen = None;
    float massValue = 1, gravityScale = 1, dragSpeed = 0, dragTurning = 0.05f;
    Vec2 firstVelocity;  // given before it was in the world
    float firstSpin = 0;
    std::optional<Vec2> goal;  // of the next step
    b2Joint* rail = nullptr;   // holds frozen axes
    Vec2 railAt;
};

}  // namespace engine
