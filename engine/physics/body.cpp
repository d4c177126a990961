/*
 * Gathers the shapes and settings of flat-world objects and hands them to Box2D through World2D.
 * Settings are kept in fields as well, so they can be given before a b2Body exists. Calls that set
 * things moving go through ready(), which asks the world to settle the body first; if there is
 * still none, velocity, spin and impulse go into fields, while push and torque are dropped.
 */
#include "engine/physics/body.h"

#include "engine/physics/world2d.h"

namespace engine {

// --- shapes ---

Collider::Collider(bool isBody) : Solid(world2D(), isBody) {}

Collider& Collider::add(Shape shape) {
    shapes.push_back(std::move(shape));
    reshape();
    return *this;
}
Collider& Collider::circle(float radius, Vec2 centre) { return add({Shape::Circle, {centre}, radius}); }
Collider& Collider::box(Vec2 size, Vec2 centre, float degrees) {
    // Half the width and half the height as turned arrows: size {4, 2} unturned gives {2, 0} and
    // {0, 1}, so the corners run from {-2, -1} round to {-2, 1} about the centre.
    Vec2 x = Vec2{size.x / 2, 0}.rotated(degrees), y = Vec2{0, size.y / 2}.rotated(degrees);
    return add({Shape::Outline, {centre - x - y, centre + x - y, centre + x + y, centre - x + y}});
}
Collider& Collider::box() { return add({Shape::Fitted, {}}); }
Collider& Collider::polygon(std::vector<Vec2> corners) { return add({Shape::Outline, std::move(corners)}); }
Collider& Collider::line(std::vector<Vec2> points, bool closed) {
    if (closed && !points.empty()) points.push_back(points.front());
    return add({Shape::Line, std::move(points)});
}
Collider& Collider::ignore(Collider& other, bool on) {
    // Both sides keep an entry, and each first drops its old one and dead references, so repeated
    // calls leave no duplicates. Waking makes a body that rests on the other notice the change.
    for (auto [one, another] : {std::pair(this, &other), std::pair(&other, this)}) {
        std::erase_if(one->ignored, [gone = another](auto& c) { return !c || c.get() == gone; });
        if (on) one->ignored.emplace_back(another);
        if (one->carrier) world2D().refilter(*one);
        if (one->carrier && one->carrier->isBody) static_cast<Body*>(one->carrier)->wake();
    }
    return *this;
}
// This and the next two change the shape added last, so there must be one.
Collider& Collider::trigger(bool on) { return shapes.back().trigger = on, reshape(), *this; }
Collider& Collider::bounce(float share) { return shapes.back().bounce = share, reshape(), *this; }
Collider& Collider::friction(float amount) { return shapes.back().friction = amount, reshape(), *this; }

// --- bodies ---

b2Body* Body::ready() {
    if (!solid && active()) world2D().settleNow(*this);
    return solid;
}

Body& Body::kind(Kind k) {
    if (k == bodyKind) return *this;
    bodyKind = k;
    if (solid) world2D().retype(*this);
    return *this;
}
Body& Body::mass(float mass) {
    massValue = std::max(mass, 1e-6f);
    world2D().weigh(*this);
    return *this;
}
Body& Body::gravity(float scale) {
    gravityScale = scale;
    if (solid) solid->SetGravityScale(scale), solid->SetAwake(true);
    return *this;
}
Body& Body::drag(float speed, float turning) {
    dragSpeed = speed;
    dragTurning = turning;
    if (solid) solid->SetLinearDamping(speed), solid->SetAngularDamping(turning);
    return *this;
}
Body& Body::freeze(int axes) {
    if (axes == frozen) return *this;
    frozen = static_cast<uint8_t>(axes);
    if (solid) {
        world2D().destroy(rail);
        // Box2D works out the mass from the fixtures again when this flag changes, so weigh() has
        // to come after it.
        solid->SetFixedRotation(axes & Turn);
        world2D().weigh(*this);
        solid->SetAwake(true);
    }
    return *this;
}

Vec2 Body::velocity() const { return solid ? world2D().out(solid->GetLinearVelocity()) : firstVelocity; }
Body& Body::velocity(Vec2 v) {
    if (auto b = ready()) b->SetLinearVelocity(world2D().in(v));
    else firstVelocity = v;
    return *this;
}
float Body::spin() const { return solid ? toDegrees(solid->GetAngularVelocity()) : firstSpin; }
Body& Body::spin(float degreesPerSecond) {
    if (auto b = ready()) b->SetAngularVelocity(toRadians(degreesPerSecond));
    else firstSpin = degreesPerSecond;
    return *this;
}
void Body::impulse(Vec2 impulse) {
    // Without a b2Body the change of speed is worked out here: an impulse of {6, 0} at mass 2 adds
    // {3, 0}.
    if (auto b = ready()) b->ApplyLinearImpulseToCenter(world2D().in(impulse), true);
    else firstVelocity += impulse / massValue;
}
void Body::push(Vec2 force) {
    if (auto b = ready()) b->ApplyForceToCenter(world2D().in(force), true);
}
void Body::torque(float torque) {
    float unit = world2D().unit();
    // Torque holds length twice, hence the square: with a unit of 100, 20000 becomes 2.
    if (auto b = ready()) b->ApplyTorque(torque / (unit * unit), true);
}
Body& Body::stepTo(Vec2 worldPlace) { return goal = worldPlace, *this; }
bool Body::asleep() const { return solid && !solid->IsAwake(); }
void Body::wake() {
    if (solid) solid->SetAwake(true);
}

}  // namespace engine
