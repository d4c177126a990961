#include "engine/physics/world2d.h"

#include "engine/physics/joints.h"
#include "engine/physics/physics2d.h"

namespace engine {

namespace {
constexpr int velocityRounds = 24, positionRounds = 2;

const bool registered = (world2D(), true);
}  // namespace

World2D& world2D() {
    static World2D& w = *new World2D;
    return w;
}

void World2D::resetDefaults() {
    Physics2D::gravity = {0, -9.81f};
    Physics2D::metre = 1;
}

// --- the world itself: made for the first collider, gone with the scene ---

void World2D::open() {
    if (world) return;
    metre = Physics2D::metre;
    lastGravity = Physics2D::gravity;
    world = std::make_unique<b2World>(in(lastGravity));
    world->SetContactListener(this);
    world->SetContactFilter(this);
    world->SetDestructionListener(this);
}
void World2D::close() {
    for (auto j : joints) j->made = nullptr;
    world.reset();
    groundBody = nullptr;
    sensors = 0;
    stillFor = 0;
}
b2Body& World2D::ground() {
    b2BodyDef def;
    if (!groundBody) groundBody = world->CreateBody(&def);
    return *groundBody;
}

// --- joints ---

void World2D::removeJoint(Joint& joint) {
    destroy(joint.made);
    std::erase(joints, &joint);
}
void World2D::destroy(b2Joint*& joint) {
    if (joint) world->DestroyJoint(std::exchange(joint, nullptr));
}
void World2D::SayGoodbye(b2Joint* joint) {
    if (auto holder = reinterpret_cast<b2Joint**>(joint->GetUserData().pointer)) *holder = nullptr;
}

// --- a step ---

void World2D::simulate(float seconds, std::vector<Touching>& touching) {
    if (!world) return;
    if (lastGravity != Physics2D::gravity) {
        lastGravity = Physics2D::gravity;
        world->SetGravity(in(lastGravity));
        for (auto b = world->GetBodyList(); b; b = b->GetNext()) b->SetAwake(true);
    }
    for (auto s : solids)
        if (s->isBody) hold(static_cast<Body&>(*s));
    for (auto j : joints) j->connect(*this);
    begun.clear();
    advance(seconds);
    for (auto b = world->GetBodyList(); b; b = b->GetNext()) calm(*b);
    settlePiles(seconds);
    writeBack();
    findContacts(touching);
    findTriggers(touching);
    for (auto s : solids) {
        auto& c = static_cast<Collider&>(*s);
        if (!c.shifted) continue;
        c.shifted = false;
        c.placeBefore = c.place;
        c.angleBefore = c.angle;
    }
}

/// Bodies with a goal have the speed that takes them there, for this step alone.
void World2D::advance(float seconds) {
    struct Traveller {
        Body& body;
        b2Vec2 velocity;
    };
    std::vector<Traveller> travellers;
    for (auto s : solids) {
        if (!s->isBody) continue;
        auto& body = static_cast<Body&>(*s);
        b2Body& b = *body.solid;
        if (body.goal) {
            travellers.push_back({body, b.GetLinearVelocity()});
            b.SetLinearVelocity(1 / seconds * (in(*body.goal) - b.GetPosition()));
        }
        if (body.bodyKind == Body::Dynamic) b.SetBullet(fast(b, seconds));
    }
    world->Step(seconds, velocityRounds, positionRounds);
    for (auto& [body, velocity] : travellers) {
        b2Body& b = *body.solid;
        if (body.bodyKind != Body::Dynamic)  // also when it was further than anything moves in a step
            b.SetTransform(in(*body.goal), b.GetAngle());
        body.goal.reset();
        b.SetLinearVelocity(velocity);
    }
}

/// Between two dynamic bodies Box2D looks at the way only if one is a bullet. A hinged one may be fast at any moment.
bool World2D::fast(b2Body& b, float seconds) {
    constexpr float thin = 0.05f;
    for (auto e = b.GetJointList(); e; e = e->next)
        if (e->joint->GetType() == e_revoluteJoint) return true;
    return b.GetLinearVelocity().Length() * seconds > thin;
}

/// Slow bodies squeezed between others lose their speed: without this, the load of a high pile swings up and down in it
/// until it falls.
void World2D::calm(b2Body& b) {
    constexpr float slow = 0.2f, loss = 0.9f;
    if (b.GetType() != b2_dynamicBody || !b.IsAwake() || b.GetLinearVelocity().LengthSquared() > slow * slow ||
        std::fabs(b.GetAngularVelocity()) > slow)
        return;
    b2Vec2 first(0, 0);
    for (auto e = b.GetContactList(); e; e = e->next) {
        if (!e->contact->IsTouching() || e->contact->GetManifold()->pointCount < 2) continue;
        b2WorldManifold m;
        e->contact->GetWorldManifold(&m);
        b2Vec2 normal = e->contact->GetFixtureA()->GetBody() == &b ? -m.normal : m.normal;
        if (first.LengthSquared() == 0) {
            first = normal;
        } else if (b2Dot(first, normal) < -0.7f) {
            // As impulses, which leave its sleep clock alone.
            b.ApplyLinearImpulseToCenter(-loss * b.GetMass() * b.GetLinearVelocity(), false);
            b.ApplyAngularImpulse(-loss * b.GetInertia() * b.GetAngularVelocity(), false);
            return;
        }
    }
}

/// Box2D keeps a large pile awake for the last trembling in it; when nothing else moves, it may sleep.
void World2D::settlePiles(float seconds) {
    constexpr float slow = 0.03f;
    bool moving = false;
    for (auto b = world->GetBodyList(); b && !moving; b = b->GetNext())
        moving = b->GetType() == b2_dynamicBody && b->IsAwake() &&
                 (b->GetLinearVelocity().LengthSquared() > slow * slow || std::fabs(b->GetAngularVelocity()) > slow ||
                  !b->GetContactList());
    stillFor = moving ? 0 : stillFor + seconds;
    if (stillFor < b2_timeToSleep) return;
    stillFor = 0;
    for (auto b = world->GetBodyList(); b; b = b->GetNext())
        if (b->GetType() == b2_dynamicBody) b->SetAwake(false);
}

}  // namespace engine
