/*
 * Mirrors the engine's colliders as Box2D bodies and fixtures, and carries the results back. A
 * collider that acts as carrier has the body, and the shapes of the colliders it carries become
 * fixtures on it. Changed objects come in through place, which uses enter, follow and build;
 * writeBack and write take moved bodies out. Box2D's callbacks for contacts, filtering and lost
 * joints are answered by the same class. The count in sensors must change along with the trigger
 * fixtures, because findTriggers does nothing while it is 0.
 */
#pragma once
#include <box2d/box2d.h>

#include <memory>

#include "engine/physics/body.h"
#include "engine/physics/world.h"

namespace engine {

class Joint;

inline b2Vec2 b2(Vec2 v) { return {v.x, v.y}; }
inline Vec2 vec(b2Vec2 v) { return {v.x, v.y}; }
inline bool within(Vec2 a, Vec2 b, float tolerance) { return (a - b).lengthSquared() <= tolerance * tolerance; }

/// The flat world's engine room: Box2D bodies that follow colliders, and the other way round. Lengths in metres.
class World2D : public PhysicsWorld, b2ContactListener, b2ContactFilter, b2DestructionListener {
public:
    b2World* get() const { return world.get(); }
    b2Body& ground();
    float unit() const { return metre; }
    b2Vec2 in(Vec2 v) const { return {v.x / metre, v.y / metre}; }
    Vec2 out(b2Vec2 v) const { return {v.x * metre, v.y * metre}; }
    // The pointer is set by build and names the collider a shape belongs to, not the carrier whose
    // body holds it.
    static Collider& colliderOf(b2Fixture& f) { return *reinterpret_cast<Collider*>(f.GetUserData().pointer); }
    static b2Body* bodyOf(const Object& object);  ///< what carries the colliders of an object, if anything

    void weigh(Body& body);
    void retype(Body& body);
    void refilter(Solid& solid);  ///< what it ignores has changed
    void addJoint(Joint& joint) { joints.push_back(&joint); }
    void removeJoint(Joint& joint);
    void destroy(b2Joint*& joint);

    void resetDefaults() override;
    Pick pick(Vec2 screen, const Accepts& accepts) override;

private:
    // Position in metres, angle in radians.
    struct Frame {
        Vec2 at;
        float angle;
    };
    Frame frameOf(const Object& object) const;

    bool movable(const Solid& body) const override;
    void place(Solid& solid) override;
    void take(Solid& solid) override;
    void simulate(float seconds, std::vector<Touching>& touching) override;
    void close() override;
    void tell(Behaviour& receiver, int phase, const Touching& t, bool isA) override;

    void open();
    void enter(Collider& carrier);
    void follow(Collider& carrier);
    void build(Collider& collider, Collider& carrier);
    void hold(Body& body);
    void advance(float seconds);
    static bool fast(b2Body& body, float seconds);
    static bool ignores(const Collider& a, const Collider& b);
    static void calm(b2Body& body);
    void settlePiles(float seconds);
    void writeBack();
    void write(Collider& carrier);
    void findContacts(std::vector<Touching>& into);
    void findTriggers(std::vector<Touching>& into);
    bool met(b2Fixture& a, b2Fixture& b) const;
    Touching touchOf(b2Contact& contact) const;

    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
    void BeginContact(b2Contact* contact) override;
    void PreSolve(b2Contact* contact, const b2Manifold*) override;
    void SayGoodbye(b2Joint* joint) override;
    void SayGoodbye(b2Fixture*) override {}

    std::unique_ptr<b2World> world;
    b2Body* groundBody = nullptr;
    std::vector<Joint*> joints;
    // Filled by BeginContact and read by findContacts, so a touch that starts and ends within one
    // step is still reported.
    std::vector<Touching> begun;
    Vec2 lastGravity;
    // Engine units per metre: at 100, in() turns 250 into 2.5 and out() turns it back.
    float metre = 1;
    float stillFor = 0;
    int sensors = 0;
};

World2D& world2D();

}  // namespace engine
