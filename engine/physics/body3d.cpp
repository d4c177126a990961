/*
 * Keeps the shapes and settings of deep-world objects and passes them to Bullet through World3D.
 * Changed shapes go by way of reshape(), body settings such as mass by way of apply(), and motion
 * straight to the Bullet body once ready() has found one. A dynamic body's speed is read from
 * Bullet as soon as that body is there; otherwise the fields answer.
 */
#include "engine/physics/body3d.h"

#include "engine/physics/world3d.h"

namespace engine {

// --- shapes ---

Collider3D::Collider3D(bool isBody) : Solid(world3D(), isBody), built(std::make_unique<Built>()) {}
// Defaulted here because the unique_ptr needs the whole of Built to delete it, and the header only
// declares that type.
Collider3D::~Collider3D() = default;

Collider3D& Collider3D::add(Shape shape) {
    shapes.push_back(std::move(shape));
    reshape();
    return *this;
}
Collider3D& Collider3D::box(Vec3 size, Vec3 centre, Quat turned) { return add({Shape::Box, size, centre, turned}); }
Collider3D& Collider3D::sphere(float radius, Vec3 centre) {
    // Sizes are full extents, so a radius of 0.5 is kept as {1, 1, 1}.
    return add({Shape::Sphere, Vec3{2, 2, 2} * radius, centre});
}
Collider3D& Collider3D::capsule(float radius, float height, Vec3 centre, Quat turned) {
    return add({Shape::Capsule, {2 * radius, height, 2 * radius}, centre, turned});
}
Collider3D& Collider3D::trigger(bool on) { return shapes.back().trigger = on, reshape(), *this; }
Collider3D& Collider3D::bounce(float share) { return bounceShare = share, reshape(), *this; }
Collider3D& Collider3D::friction(float amount) { return frictionAmount = amount, reshape(), *this; }

// --- bodies ---

bool Body3D::ready() {
    if (!built->body && active()) world3D().settleNow(*this);
    // Bullet doesn't move sleeping bodies, so a new speed or force would have no effect without
    // this.
    if (built->body) built->body->activate(true);
    return built->body != nullptr;
}
void Body3D::apply() { world3D().changed(*this); }

Body3D& Body3D::kind(Kind k) {
    if (k == bodyKind) return *this;
    // Read before the kind changes, because velocity() and spin() choose their source by it: a
    // kinematic body turned dynamic hands its own speed on to Bullet.
    Vec3 moving = velocity(), turning = spin();
    bodyKind = k;
    apply();

    return k == Static ? *this : velocity(moving).spin(turning);
}
Body3D& Body3D::mass(float mass) { return massValue = std::max(mass, 1e-6f), apply(), *this; }
Body3D& Body3D::gravity(float scale) { return gravityScale = scale, apply(), *this; }
Body3D& Body3D::drag(float speed, float turning) { return dragSpeed = speed, dragTurning = turning, apply(), *this; }
Body3D& Body3D::freeze(int axes) { return frozen = static_cast<uint8_t>(axes), apply(), *this; }
Body3D& Body3D::spinLimit(float degreesPerSecond) { return fastestSpin = toRadians(degreesPerSecond), *this; }

Vec3 Body3D::velocity() const {
    return built->body && bodyKind == Dynamic ? vec(built->body->getLinearVelocity()) : ownVelocity;
}
Body3D& Body3D::velocity(Vec3 v) {
    ownVelocity = v;
    if (ready() && bodyKind == Dynamic) built->body->setLinearVelocity(bt(v));
    return *this;
}
Vec3 Body3D::spin() const {
    return built->body && bodyKind == Dynamic ? vec(built->body->getAngularVelocity()) * (180 / pi) : ownSpin;
}
Body3D& Body3D::spin(Vec3 degreesPerSecond) {
    ownSpin = degreesPerSecond;
    if (ready() && bodyKind == Dynamic) built->body->setAngularVelocity(bt(degreesPerSecond * (pi / 180)));
    return *this;
}
void Body3D::impulse(Vec3 impulse) {
    if (ready()) built->body->applyCentralImpulse(bt(impulse));
    else ownVelocity += impulse / massValue;
}
void Body3D::impulse(Vec3 impulse, Vec3 worldPoint) {
    // Bullet wants the point relative to the centre of mass: {3, 0, 0} on a body at {1, 0, 0}
    // becomes {2, 0, 0}.
    if (ready()) built->body->applyImpulse(bt(impulse), bt(worldPoint) - built->body->getWorldTransform().getOrigin());
}
void Body3D::push(Vec3 force) {
    if (ready()) built->body->applyCentralForce(bt(force));
}
void Body3D::torque(Vec3 torque) {
    if (ready()) built->body->applyTorque(bt(torque));
}
void Body3D::twist(Vec3 impulse) {
    if (ready()) built->body->applyTorqueImpulse(bt(impulse));
}
bool Body3D::asleep() const { return built->body && !built->body->isActive(); }

}  // namespace engine
