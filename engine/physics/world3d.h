#pragma once
#include <btBulletDynamicsCommon.h>

#include "engine/physics/body3d.h"
#include "engine/physics/world.h"

namespace engine {

inline btVector3 bt(Vec3 v) { return {v.x, v.y, v.z}; }
inline Vec3 vec(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

constexpr float leap3D = 2.5f;  // whoever is put further away than this within a step was not in between
constexpr float touchGap3D = 0.002f;
enum BulletRole { Solidly, AsZone };  // user index of Bullet's objects

struct Collider3D::Built {
    struct Part {
        std::shared_ptr<btCollisionShape> shape;
        btTransform at;
    };
    // Every collider's own shapes: the solid ones in the carrier's coordinates, triggers in its own.
    std::vector<Part> solid, zone;
    btTransform relative;
    Vec3 scale;
    std::unique_ptr<btCompoundShape> zoneShape;
    std::unique_ptr<btCollisionObject> zoneObject;

    // Of a carrier: all of its parts together, about their common centre.
    std::unique_ptr<btCompoundShape> whole;
    std::unique_ptr<btRigidBody> body;
    std::vector<Collider3D*> owners;  // of each part
    btVector3 centre{0, 0, 0};
    btTransform frame, frameBefore;              // the object's place as last set, and after the last step
    btVector3 speed{0, 0, 0}, turning{0, 0, 0};  // before the running step
};

/// The deep world's engine room: Bullet bodies that follow colliders, and the other way round.
class World3D : public PhysicsWorld, btOverlapFilterCallback {
public:
    btDiscreteDynamicsWorld* get() const { return world.get(); }
    static Collider3D& hit(const btCollisionObject& object, int part);
    void changed(Body3D& body);
    void enter(Collider3D& carrier);

    void resetDefaults() override;
    Pick pick(Vec2 screen, const Accepts& accepts) override;

private:
    bool movable(const Solid& body) const override;
    void place(Solid& solid) override;
    void synced() override;
    void take(Solid& solid) override;
    void simulate(float seconds, std::vector<Touching>& touching) override;
    void close() override;
    void tell(Behaviour& receiver, int phase, const Touching& t, bool isA) override;
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override;

    void open();
    void follow(Collider3D& carrier);
    void build(Collider3D& collider);
    void assemble(Collider3D& carrier);
    void put(Collider3D& carrier);
    void placeZone(Collider3D& collider);
    void stopAtWalls(Body3D& body);
    void writeBack();
    void findContacts(std::vector<Touching>& into);
    void findTriggers(std::vector<Touching>& into);
    void seek(btCollisionObject& mover, const btTransform& before, std::vector<Touching>& into);

    std::unique_ptr<btDefaultCollisionConfiguration> configuration;
    std::unique_ptr<btCollisionDispatcher> dispatcher;
    std::unique_ptr<btDbvtBroadphase> broadphase;
    std::unique_ptr<btSequentialImpulseConstraintSolver> solver;
    std::unique_ptr<btDiscreteDynamicsWorld> world;
    std::vector<Collider3D*> toAssemble;
    Vec3 lastGravity;
    int zones = 0;
};

World3D& world3D();

}  // namespace engine
