/*
 * Sets up the Bullet world, runs its steps and tears it down. open builds the world and the pieces
 * it needs, and close releases them in reverse. In a step, simulate applies changed gravity,
 * drives kinematic bodies and caps spins before Bullet runs. Afterwards stopAtWalls pulls back
 * bodies that went too deep, and only then do the objects take over the places and contacts and
 * triggers get collected. The shifted marks are cleared last, once the searches are done.
 */
#include "engine/physics/world3d.h"

#include "engine/physics/physics3d.h"

namespace engine {

namespace {

const bool registered3D = (world3D(), true);
}  // namespace

World3D& world3D() {
    // Made on the first call, so it is ready even while other statics are being set up, and never
    // deleted, so nothing can outlive it at exit.
    static World3D& w = *new World3D;
    return w;
}

void World3D::resetDefaults() { Physics3D::gravity = {0, -9.81f, 0}; }

// --- the world itself: made for the first collider, gone with the scene ---

void World3D::open() {
    if (world) return;
    // This and the callback below are Bullet globals and hold for every Bullet world in the
    // process.
    gDeactivationTime = 0.5f;
    // The bouncier of the two decides: 0 against 0.8 gives 0.8, where Bullet's own product would
    // give 0.
    gCalculateCombinedRestitutionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
        return std::max(a->getRestitution(), b->getRestitution());
    };
    // Bullet makes more when these are full. Its usual thousands take a frame's time.
    btDefaultCollisionConstructionInfo rooms;
    rooms.m_defaultMaxPersistentManifoldPoolSize = rooms.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    configuration = std::make_unique<btDefaultCollisionConfiguration>(rooms);
    dispatcher = std::make_unique<btCollisionDispatcher>(configuration.get());
    broadphase = std::make_unique<btDbvtBroadphase>();
    solver = std::make_unique<btSequentialImpulseConstraintSolver>();
    world = std::make_unique<btDiscreteDynamicsWorld>(dispatcher.get(), broadphase.get(), solver.get(),
                                                      configuration.get());
    world->getPairCache()->setOverlapFilterCallback(this);
    // Bullet now refreshes the bounds of active objects only, so whoever moves a sleeping or
    // static one must update its box.
    world->setForceUpdateAllAabbs(false);
    lastGravity = Physics3D::gravity;
}
void World3D::close() {
    toAssemble.clear();
    // The world goes first, as it holds plain pointers to the others.
    world.reset();
    solver.reset();
    broadphase.reset();
    dispatcher.reset();
    configuration.reset();
    zones = 0;
}

bool World3D::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const {
    auto x = static_cast<btCollisionObject*>(a->m_clientObject), y = static_cast<btCollisionObject*>(b->m_clientObject);
    // Zones never pair up inside Bullet. Of the rest, at least one side must be dynamic.
    if (x->getUserIndex() == AsZone || y->getUserIndex() == AsZone) return false;
    return !x->isStaticOrKinematicObject() || !y->isStaticOrKinematicObject();
}

// --- a step ---

void World3D::simulate(float seconds, std::vector<Touching>& touching) {
    if (!world) return;
    bool pulled = std::exchange(lastGravity, Physics3D::gravity) != Physics3D::gravity;
    for (auto s : solids) {
        if (!s->isBody) continue;
        auto& body = static_cast<Body3D&>(*s);
        auto& b = *body.built;
        if (pulled) {
            // Bullet keeps gravity per body, and a sleeping one would hang in the air without
            // being woken.
            b.body->setGravity(engine::bt(Physics3D::gravity * body.gravityScale));
            b.body->activate(true);
        }
        // Bullet doesn't move kinematic bodies by itself, so the step is made here. ownSpin is in
        // degrees per second: 90 over 1/60 second turns the body by 1.5 degrees.
        if (body.bodyKind == Body3D::Kinematic && (body.ownVelocity != Vec3{} || body.ownSpin != Vec3{})) {
            btTransform next;
            btTransformUtil::integrateTransform(b.body->getWorldTransform(), engine::bt(body.ownVelocity),
                                                engine::bt(body.ownSpin * (pi / 180)), seconds, next);
            b.body->setWorldTransform(next);
            b.body->activate(true);
        }
        if (float spin = b.body->getAngularVelocity().length(); body.fastestSpin > 0 && spin > body.fastestSpin)
            b.body->setAngularVelocity(b.body->getAngularVelocity() * (body.fastestSpin / spin));
        // Impacts within the step change the velocities, so these are noted beforehand.
        b.speed = b.body->getLinearVelocity();
        b.turning = b.body->getAngularVelocity();
    }
    // With 0 substeps Bullet takes a single step of exactly this length, instead of splitting time
    // into fixed pieces.
    world->stepSimulation(seconds, 0);
    for (auto s : solids)
        if (s->isBody && static_cast<Body3D&>(*s).bodyKind == Body3D::Dynamic) stopAtWalls(static_cast<Body3D&>(*s));
    writeBack();
    findContacts(touching);
    findTriggers(touching);
    // frameBefore may stay as it is for the others, whose frame has not changed.
    for (auto s : solids)
        if (std::exchange(s->shifted, false)) {
            auto& b = *static_cast<Collider3D&>(*s).built;
            b.frameBefore = b.frame;
        }
}

/// A body that has gone deep into a wall within this step, or through it, is put back to where it met the wall, and
/// hits it in the next. Bullet's own sweep passes over compound shapes, which all of ours are.
void World3D::stopAtWalls(Body3D& body) {
    struct Sweep : btCollisionWorld::ClosestConvexResultCallback {
        using ClosestConvexResultCallback::ClosestConvexResultCallback;
        World3D* w;
        btBroadphaseProxy* mover;
        float deep;
        bool needsCollision(btBroadphaseProxy* other) const override {
            return static_cast<btCollisionObject*>(other->m_clientObject)->isStaticOrKinematicObject() &&
                   w->needBroadphaseCollision(mover, other);
        }
        btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool inWorld) override {
            btVector3 normal = hit.m_hitNormalLocal;
            if (!inWorld) normal = hit.m_hitCollisionObject->getWorldTransform().getBasis() * normal;
            // How far the path leads on behind the surface, measured along its normal. A head-on
            // way of 1 metre with a hit at 0.4 gives 0.6; sliding along a floor gives almost 0 and
            // is let through. A hit at fraction 0 touched from the start and doesn't count either.
            // Returning 1 leaves the closest hit as it was.
            float sunk = normal.dot(m_convexFromWorld - m_convexToWorld) * (1 - hit.m_hitFraction);
            return sunk > deep && hit.m_hitFraction > 0 ? ClosestConvexResultCallback::addSingleResult(hit, inWorld)
                                                        : 1;
        }
    };
    auto& b = *body.built;
    btTransform now = b.body->getWorldTransform();
    // Bullet's body sits at the common centre of its parts, so the old frame is taken to that
    // point before comparing.
    const btVector3 from = b.frame * b.centre, way = now.getOrigin() - from;
    float share = 1;
    for (int i = 0; i < b.whole->getNumChildShapes(); ++i) {
        auto shape = b.whole->getChildShape(i);
        btVector3 low, high;
        shape->getAabb(btTransform::getIdentity(), low, high);
        // A quarter of the thinnest side: 0.1 for a box of 2 by 1 by 0.4. Shorter ways can't sink
        // in deeper, so they need no sweep.
        const float deep = (high - low)[(high - low).minAxis()] / 4;
        if (!shape->isConvex() || way.length() <= deep) continue;
        // The start takes over the rotation of the end, so the sweep is a straight shift.
        btTransform end = now * b.whole->getChildTransform(i), start(end.getBasis(), end.getOrigin() - way);
        Sweep sweep(start.getOrigin(), end.getOrigin());
        sweep.w = this, sweep.mover = b.body->getBroadphaseHandle(), sweep.deep = deep;
        world->convexSweepTest(static_cast<btConvexShape*>(shape), start, end, sweep);
        // The parts move as one, so the earliest hit stops them all.
        share = std::min(share, sweep.m_closestHitFraction);
    }
    if (share == 1) return;
    // Goes slightly past the hit, so that the next step finds a contact: a way of 1 metre stopped
    // at 0.4 ends at 0.402. The velocity is left alone.
    now.setOrigin(from + way * std::min(1.0f, share + touchGap3D / way.length()));
    b.body->setWorldTransform(now);
    b.body->setInterpolationWorldTransform(now);
    world->updateSingleAabb(b.body.get());
}

}  // namespace engine
