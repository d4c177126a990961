/*
 * Ties the bodies of two objects, or one body and the ground, together with Box2D joints. Enabling
 * registers the joint with the world; connect() then finds both bodies, lets the kind at hand
 * build its b2Joint in make(), and has adjust() fill in the settings. Setters store their value
 * and call changed(). adjust() relies on a joint having been made, as it follows the pointer
 * unchecked.
 */
#include "engine/physics/joints.h"

#include "engine/physics/world2d.h"

namespace engine {

void Joint::onEnable() { world2D().addJoint(*this); }
void Joint::onDisable() { world2D().removeJoint(*this); }

void Joint::connect(World2D& world) {
    // May be called again at no cost: it leaves things alone when the joint exists, and makes none
    // while a body is absent or both ends share one.
    if (made || (!toWorld && !other)) return;
    auto own = World2D::bodyOf(object());
    auto far = toWorld ? &world.ground() : World2D::bodyOf(*other);
    if (!own || !far || own == far) return;
    made = make(world, *own, *far);
    // This is the address of the field, not of the b2Joint, so the field can be reached from
    // Box2D's side; the Joint must stay where it is in memory meanwhile.
    made->GetUserData().pointer = reinterpret_cast<uintptr_t>(&made);
    adjust();
}

namespace {
b2Vec2 worldPoint(World2D& world, const Object& object, Vec2 point) { return world.in(object.world() * point); }
}  // namespace

// --- hinge ---

Hinge& Hinge::limits(float from, float to) { return range = Vec2{from, to}, changed(), *this; }
Hinge& Hinge::motor(float degreesPerSecond, float strongest) {
    return speed = degreesPerSecond, torque = strongest, changed(), *this;
}

b2Joint* Hinge::make(World2D& world, b2Body& own, b2Body& other) {
    b2RevoluteJointDef def;
    // Own is the second body, so angles and motor speed are its turning against the other. Box2D
    // takes the pose at this moment as angle 0, from which the limits count.
    def.Initialize(&other, &own, worldPoint(world, object(), point));
    return world.get()->CreateJoint(&def);
}
void Hinge::adjust() {
    auto& j = static_cast<b2RevoluteJoint&>(*made);
    float unit = world2D().unit();
    if (range) j.SetLimits(toRadians(range->x), toRadians(range->y));
    j.EnableLimit(range.has_value());
    j.SetMaxMotorTorque(torque / (unit * unit));
    j.SetMotorSpeed(toRadians(speed.value_or(0)));
    j.EnableMotor(speed.has_value());
}

// --- axle ---

Axle& Axle::spring(float swingsPerSecond, float d) {
    return frequency = swingsPerSecond, damping = d, changed(), *this;
}
Axle& Axle::motor(float degreesPerSecond, float strongest) {
    return speed = degreesPerSecond, torque = strongest, changed(), *this;
}
// Not the same as a speed of 0, with which the motor stays on and brakes.
Axle& Axle::noMotor() { return speed.reset(), changed(), *this; }

float Axle::turning() const { return made ? toDegrees(static_cast<b2WheelJoint&>(*made).GetJointAngularSpeed()) : 0; }

b2Joint* Axle::make(World2D& world, b2Body& own, b2Body& other) {
    b2WheelJointDef def;
    def.Initialize(&other, &own, own.GetWorldCenter(), other.GetWorldVector({way.x, way.y}));
    return world.get()->CreateJoint(&def);
}
void Axle::adjust() {
    auto& j = static_cast<b2WheelJoint&>(*made);
    float stiffness, resistance, unit = world2D().unit();
    // Works from the masses of both bodies, so the same frequency gives a stiffer spring for
    // heavier ones.
    b2LinearStiffness(stiffness, resistance, frequency, damping, j.GetBodyA(), j.GetBodyB());
    j.SetStiffness(stiffness);
    j.SetDamping(resistance);
    j.SetMaxMotorTorque(torque / (unit * unit));
    j.SetMotorSpeed(toRadians(speed.value_or(0)));
    j.EnableMotor(speed.has_value());
}

// --- pull ---

Pull& Pull::to(Vec2 world) { return target = world, changed(), *this; }
Pull& Pull::spring(float swingsPerSecond, float d) {
    return frequency = swingsPerSecond, damping = d, changed(), *this;
}
Pull& Pull::strongest(float f) { return force = f, changed(), *this; }

b2Joint* Pull::make(World2D& world, b2Body& own, b2Body& other) {
    b2MouseJointDef def;
    def.bodyA = &other;
    def.bodyB = &own;
    // Box2D takes the first target as the spot where the body is held, so it must be the point on
    // the object; adjust() then moves it to the real target.
    def.target = worldPoint(world, object(), point);
    return world.get()->CreateJoint(&def);
}
void Pull::adjust() {
    auto& j = static_cast<b2MouseJoint&>(*made);
    float stiffness, resistance;
    b2LinearStiffness(stiffness, resistance, frequency, damping, j.GetBodyA(), j.GetBodyB());
    j.SetStiffness(stiffness);
    j.SetDamping(resistance);
    // Force holds length once, so one division does: with a unit of 100, 500 becomes 5.
    j.SetMaxForce(force / world2D().unit());
    j.SetTarget(world2D().in(target));
}

}  // namespace engine
