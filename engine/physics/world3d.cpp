#include "engine/physics/world3d.h"

#include "engine/physics/layers.h"
#include "engine/physics/physics3d.h"

namespace engine {

namespace {
constexpr float leap3D = 2.5f;  // whoever is put further away than this within a step was not in between
constexpr float touchGap = 0.002f;
enum Role { Solidly, AsZone };  // user index of Bullet's objects

Quat quat(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }
btQuaternion bt(Quat q) { return {q.x, q.y, q.z, q.w}; }
btTransform frameOf(const Object& o) { return btTransform(bt(o.worldRotation()), engine::bt(o.worldPosition())); }
Vec3 scaleOf(const Object& o) {
    Quat q = o.worldRotation();
    const Affine& w = o.world();
    return {dot(w.x, q * Vec3{1, 0, 0}), dot(w.y, q * Vec3{0, 1, 0}), dot(w.z, q * Vec3{0, 0, 1})};
}
bool same(const btTransform& a, const btTransform& b, float tolerance) {
    if ((a.getOrigin() - b.getOrigin()).length2() > tolerance * tolerance) return false;
    for (int i = 0; i < 3; ++i)
        if ((a.getBasis()[i] - b.getBasis()[i]).length2() > tolerance * tolerance) return false;
    return true;
}
const bool registered3D = (world3D(), true);
}  // namespace

World3D& world3D() {
    static World3D& w = *new World3D;
    return w;
}

void World3D::resetDefaults() {
    PhysicsWorld::resetDefaults();
    Physics3D::gravity = {0, -9.81f, 0};
}

// --- the world itself: made for the first collider, gone with the scene ---

void World3D::open() {
    if (world) return;
    gDeactivationTime = 0.5f;
    gCalculateCombinedRestitutionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
        return std::max(a->getRestitution(), b->getRestitution());
    };
    configuration = std::make_unique<btDefaultCollisionConfiguration>();
    dispatcher = std::make_unique<btCollisionDispatcher>(configuration.get());
    broadphase = std::make_unique<btDbvtBroadphase>();
    solver = std::make_unique<btSequentialImpulseConstraintSolver>();
    world = std::make_unique<btDiscreteDynamicsWorld>(dispatcher.get(), broadphase.get(), solver.get(),
                                                      configuration.get());
    world->getPairCache()->setOverlapFilterCallback(this);
    world->setForceUpdateAllAabbs(false);
    lastGravity = Physics3D::gravity;
}
void World3D::close() {
    toAssemble.clear();
    meshes.clear();
    world.reset();
    solver.reset();
    broadphase.reset();
    dispatcher.reset();
    configuration.reset();
    zones = 0;
}

bool World3D::needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const {
    auto x = static_cast<btCollisionObject*>(a->m_clientObject), y = static_cast<btCollisionObject*>(b->m_clientObject);
    if (x->getUserIndex() == AsZone || y->getUserIndex() == AsZone) return false;
    if (x->isStaticOrKinematicObject() && y->isStaticOrKinematicObject()) return false;
    return Layers::meets(static_cast<Solid*>(x->getUserPointer())->layer,
                         static_cast<Solid*>(y->getUserPointer())->layer);
}

// --- objects to bodies ---

bool World3D::movable(const Solid& body) const { return static_cast<const Body3D&>(body).bodyKind != Body3D::Static; }

void World3D::enter(Collider3D& c) {
    open();
    auto& b = *c.built;
    b.frame = b.frameBefore = frameOf(c.object());
    b.whole = std::make_unique<btCompoundShape>();
    b.body = std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(0, nullptr, b.whole.get()));
    b.body->setUserPointer(static_cast<Solid*>(&c));
    b.body->setUserIndex(Solidly);
    b.body->setWorldTransform(b.frame);
    toAssemble.push_back(&c);
    if (!c.isBody) return world->addRigidBody(b.body.get());
    auto& body = static_cast<Body3D&>(c);
    changed(body);
    b.body->setLinearVelocity(engine::bt(body.ownVelocity));
    b.body->setAngularVelocity(engine::bt(body.ownSpin * (pi / 180)));
}

/// Bullet sorts its bodies by kind when they are added, so they come in anew.
void World3D::changed(Body3D& body) {
    auto& b = *body.built;
    if (!b.body) return;
    world->removeRigidBody(b.body.get());
    int flags =
        b.body->getCollisionFlags() & ~(btCollisionObject::CF_KINEMATIC_OBJECT | btCollisionObject::CF_STATIC_OBJECT);
    float mass = body.bodyKind == Body3D::Dynamic ? body.massValue : 0;
    btVector3 inertia(0, 0, 0);
    if (mass > 0) {
        // A single round shape rolls as it should; of several the box around them is near enough.
        if (body.load == 0 && b.solid.size() == 1) b.solid[0].shape->calculateLocalInertia(mass, inertia);
        else if (!b.owners.empty()) b.whole->calculateLocalInertia(mass, inertia);
        if (inertia.length2() < 1e-12f) inertia = btVector3(1, 1, 1) * (mass * 0.2f);
    }
    b.body->setMassProps(mass, inertia);
    if (body.bodyKind == Body3D::Kinematic) flags |= btCollisionObject::CF_KINEMATIC_OBJECT;
    if (body.bodyKind == Body3D::Static) flags |= btCollisionObject::CF_STATIC_OBJECT;
    b.body->setCollisionFlags(flags);
    b.body->setFlags(b.body->getFlags() | BT_DISABLE_WORLD_GRAVITY);
    b.body->setGravity(engine::bt(Physics3D::gravity * body.gravityScale));
    b.body->setDamping(1 - std::exp(-body.dragSpeed), 1 - std::exp(-body.dragTurning));
    b.body->setSleepingThresholds(0.05f, 0.05f);
    int f = body.frozen;
    auto free = [&](int axis) { return f & axis ? 0.0f : 1.0f; };
    b.body->setLinearFactor({free(Body3D::X), free(Body3D::Y), free(Body3D::Z)});
    b.body->setAngularFactor(btVector3{free(Body3D::TurnX), free(Body3D::TurnY), free(Body3D::TurnZ)});
    b.body->updateInertiaTensor();
    world->addRigidBody(b.body.get());
    b.body->activate(true);
    body.shifted = true;
}

void World3D::put(Collider3D& c) {
    auto& b = *c.built;
    btTransform t = b.frame * btTransform(btQuaternion::getIdentity(), b.centre);
    b.body->setWorldTransform(t);
    // A kinematic body moved a little by hand pushes and carries: Bullet takes its speed from the difference.
    if (!b.body->isKinematicObject() ||
        (t.getOrigin() - b.body->getInterpolationWorldTransform().getOrigin()).length() > leap3D)
        b.body->setInterpolationWorldTransform(t);
    b.body->activate(true);
    world->updateSingleAabb(b.body.get());
    c.shifted = true;
}

void World3D::follow(Collider3D& c) {
    auto& b = *c.built;
    btTransform now = frameOf(c.object());
    if (same(now, b.frame, 1e-6f)) return;
    for (int i = 0; i < dispatcher->getNumManifolds(); ++i) {
        auto m = dispatcher->getManifoldByIndexInternal(i);
        if (m->getNumContacts() == 0 || (m->getBody0() != b.body.get() && m->getBody1() != b.body.get())) continue;
        m->getBody0()->activate();
        m->getBody1()->activate();
    }
    b.frame = now;
    put(c);
}

void World3D::place(Solid& solid) {
    auto& c = static_cast<Collider3D&>(solid);
    auto& carrier = static_cast<Collider3D&>(*solid.carrier);
    if (!carrier.built->body) enter(carrier);
    if (&carrier == &c) follow(c);
    auto& b = *c.built;
    btTransform relative = btTransform::getIdentity();
    if (&carrier != &c) relative = frameOf(carrier.object()).inverseTimes(frameOf(c.object()));
    Vec3 scale = scaleOf(c.object());
    if (c.reshaped || !same(relative, b.relative, 1e-4f) || (scale - b.scale).length() > 1e-4f * b.scale.length()) {
        b.relative = relative;
        b.scale = scale;
        build(c, carrier.isBody && static_cast<Body3D&>(carrier).bodyKind == Body3D::Dynamic);
        toAssemble.push_back(&carrier);
    }
    placeZone(c);
}

namespace {
struct TriangleShape : btBvhTriangleMeshShape {
    explicit TriangleShape(std::unique_ptr<btTriangleMesh> t)
        : btBvhTriangleMeshShape(t.get(), true), triangles(std::move(t)) {}
    std::unique_ptr<btTriangleMesh> triangles;
};
uint64_t mixed(uint64_t seed, const void* data, size_t size) {
    std::string_view bytes(static_cast<const char*>(data), size);
    return (seed ^ std::hash<std::string_view>()(bytes)) * 1099511628211u;
}
}  // namespace

std::shared_ptr<btCollisionShape> World3D::meshOf(const Collider3D::Shape& shape, Vec3 scale, bool asHull) {
    if (shape.points.empty() || (!asHull && shape.triangles.size() < 3)) return nullptr;
    uint64_t key = mixed(asHull, &scale, sizeof scale);
    key = mixed(key, shape.points.data(), shape.points.size() * sizeof(Vec3));
    if (!asHull) key = mixed(key, shape.triangles.data(), shape.triangles.size() * sizeof(uint32_t));
    auto& known = meshes[key];
    if (auto made = known.lock()) return made;
    std::shared_ptr<btCollisionShape> made;
    if (asHull) {
        auto hull = std::make_shared<btConvexHullShape>();
        for (auto p : shape.points) hull->addPoint(engine::bt(p * scale), false);
        hull->optimizeConvexHull();
        hull->recalcLocalAabb();
        made = hull;
    } else {
        auto triangles = std::make_unique<btTriangleMesh>();
        for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3) {
            btVector3 corner[3];
            for (size_t k = 0; k < 3; ++k) corner[k] = engine::bt(shape.points[shape.triangles[i + k]] * scale);
            triangles->addTriangle(corner[0], corner[1], corner[2]);
        }
        made = std::make_shared<TriangleShape>(std::move(triangles));
    }
    made->setMargin(0.002f);
    known = made;
    return made;
}

void World3D::build(Collider3D& c, bool dynamic) {
    auto& b = *c.built;
    std::vector<Collider3D::Built::Part> solid, zone;
    Vec3 s = b.scale, size{std::fabs(s.x), std::fabs(s.y), std::fabs(s.z)};
    float widest = std::max({size.x, size.y, size.z});
    using Shape = Collider3D::Shape;
    for (auto& shape : c.shapes) {
        Collider3D::Built::Part part;
        Vec3 half = shape.size * size / 2;
        float thinnest = std::max(1e-4f, std::min({half.x, half.y, half.z}));
        if (widest < 1e-5f) continue;  // shrunk to nothing
        if (shape.kind == Shape::Box) {
            part.shape = std::make_shared<btBoxShape>(engine::bt(half));
        } else if (shape.kind == Shape::Sphere) {
            part.shape = std::make_shared<btSphereShape>(shape.size.x * widest / 2);
        } else if (shape.kind == Shape::Capsule) {
            float r = shape.size.x / 2 * std::max(size.x, size.z);
            part.shape = std::make_shared<btCapsuleShape>(r, std::max(0.0f, shape.size.y * size.y - 2 * r));
        } else if (shape.kind == Shape::Cylinder) {
            part.shape = std::make_shared<btCylinderShape>(engine::bt(half));
        } else {
            part.shape = meshOf(shape, s, shape.kind == Shape::Hull || dynamic);
            if (!part.shape) continue;
        }
        if (shape.kind == Shape::Box || shape.kind == Shape::Cylinder)
            part.shape->setMargin(std::min(0.04f, thinnest * 0.2f));
        part.at = btTransform(bt(shape.turned), engine::bt(shape.centre * s));
        if (!shape.trigger) part.at = b.relative * part.at;
        (shape.trigger ? zone : solid).push_back(std::move(part));
    }
    b.solid.swap(solid);
    // The old solid parts are still in use until the carrier is assembled anew.
    auto& carrier = static_cast<Collider3D&>(*c.carrier);
    for (int i = carrier.built->whole->getNumChildShapes(); i-- > 0;)
        if (carrier.built->owners[static_cast<size_t>(i)] == &c) {
            carrier.built->whole->removeChildShapeByIndex(i);
            carrier.built->owners[static_cast<size_t>(i)] = carrier.built->owners.back();
            carrier.built->owners.pop_back();
        }
    world->getPairCache()->cleanProxyFromPairs(carrier.built->body->getBroadphaseHandle(), dispatcher.get());

    if (b.zoneObject) {
        world->removeCollisionObject(b.zoneObject.get());
        b.zoneObject.reset();
        --zones;
    }
    b.zone.swap(zone);
    if (b.zone.empty()) return;
    b.zoneShape = std::make_unique<btCompoundShape>();
    for (auto& p : b.zone) b.zoneShape->addChildShape(p.at, p.shape.get());
    b.zoneObject = std::make_unique<btCollisionObject>();
    b.zoneObject->setCollisionShape(b.zoneShape.get());
    b.zoneObject->setCollisionFlags(btCollisionObject::CF_NO_CONTACT_RESPONSE | btCollisionObject::CF_STATIC_OBJECT);
    b.zoneObject->setUserPointer(static_cast<Solid*>(&c));
    b.zoneObject->setUserIndex(AsZone);
    b.zoneObject->setWorldTransform(frameOf(c.object()));
    world->addCollisionObject(b.zoneObject.get());
    ++zones;
    c.carrier->shifted = true;
}

void World3D::placeZone(Collider3D& c) {
    if (!c.built->zoneObject) return;
    c.built->zoneObject->setWorldTransform(frameOf(c.object()));
    world->updateSingleAabb(c.built->zoneObject.get());
}

void World3D::synced() {
    auto due = std::move(toAssemble);
    toAssemble.clear();
    std::sort(due.begin(), due.end(), [](auto a, auto b) { return a->serial < b->serial; });
    due.erase(std::unique(due.begin(), due.end()), due.end());
    for (auto c : due) assemble(*c);
}

void World3D::assemble(Collider3D& carrier) {
    auto& b = *carrier.built;
    if (!b.body) return;
    std::vector<Collider3D*> members{&carrier};
    if (carrier.load > 0)
        for (auto s : solids)
            if (s && s != &carrier && s->carrier == &carrier) members.push_back(static_cast<Collider3D*>(s));
    float weight = 0;
    btVector3 centre(0, 0, 0), low, high;
    for (auto m : members)
        for (auto& p : m->built->solid) {
            p.shape->getAabb(p.at, low, high);
            btVector3 size = high - low;
            float volume = std::max(1e-9f, size.x() * size.y() * size.z());
            centre += (low + high) * (0.5f * volume);
            weight += volume;
        }
    b.centre = weight > 0 ? centre / weight : btVector3(0, 0, 0);
    auto whole = std::make_unique<btCompoundShape>();
    b.owners.clear();
    for (auto m : members)
        for (auto& p : m->built->solid) {
            whole->addChildShape(btTransform(btQuaternion::getIdentity(), -b.centre) * p.at, p.shape.get());
            b.owners.push_back(m);
        }
    b.body->setCollisionShape(whole.get());
    b.whole = std::move(whole);
    b.body->setRestitution(carrier.bounceShare);
    b.body->setFriction(carrier.frictionAmount);
    b.body->setRollingFriction(0);
    world->getPairCache()->cleanProxyFromPairs(b.body->getBroadphaseHandle(), dispatcher.get());
    put(carrier);
    if (carrier.isBody) changed(static_cast<Body3D&>(carrier));
}

void World3D::take(Solid& solid) {
    auto& c = static_cast<Collider3D&>(solid);
    auto& carrier = static_cast<Collider3D&>(*solid.carrier);
    auto& b = *c.built;
    std::erase(toAssemble, &c);
    if (b.zoneObject) {
        world->removeCollisionObject(b.zoneObject.get());
        b.zoneObject.reset();
        --zones;
    }
    b.zone.clear();
    auto old = std::move(b.solid);
    b.solid.clear();
    if (&carrier != &c && carrier.built->body) assemble(carrier);
    if (!b.body) return;
    for (int i = 0; i < dispatcher->getNumManifolds(); ++i) {
        auto m = dispatcher->getManifoldByIndexInternal(i);
        if (m->getBody0() == b.body.get()) m->getBody1()->activate();
        if (m->getBody1() == b.body.get()) m->getBody0()->activate();
    }
    world->removeRigidBody(b.body.get());
    b.body.reset();
    b.whole.reset();
    b.owners.clear();
    if (c.isBody) static_cast<Body3D&>(c).ownVelocity = static_cast<Body3D&>(c).ownSpin = {};
}

void World3D::refilter(Solid& solid) {
    auto& carrier = static_cast<Collider3D&>(*solid.carrier);
    if (carrier.built->body) world->refreshBroadphaseProxy(carrier.built->body.get());
    carrier.shifted = true;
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
            b.body->setGravity(engine::bt(Physics3D::gravity * body.gravityScale));
            b.body->activate(true);
        }
        if (body.bodyKind == Body3D::Kinematic && (body.ownVelocity != Vec3{} || body.ownSpin != Vec3{})) {
            btTransform next;
            btTransformUtil::integrateTransform(b.body->getWorldTransform(), engine::bt(body.ownVelocity),
                                                engine::bt(body.ownSpin * (pi / 180)), seconds, next);
            b.body->setWorldTransform(next);
            b.body->activate(true);
        }
        if (float spin = b.body->getAngularVelocity().length(); body.fastestSpin > 0 && spin > body.fastestSpin)
            b.body->setAngularVelocity(b.body->getAngularVelocity() * (body.fastestSpin / spin));
        b.speed = b.body->getLinearVelocity();
        b.turning = b.body->getAngularVelocity();
    }
    world->stepSimulation(seconds, 0);
    for (auto s : solids)
        if (s->isBody && static_cast<Body3D&>(*s).bodyKind == Body3D::Dynamic) stopAtWalls(static_cast<Body3D&>(*s));
    writeBack();
    findContacts(touching);
    findTriggers(touching);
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
            float sunk = normal.dot(m_convexFromWorld - m_convexToWorld) * (1 - hit.m_hitFraction);
            return sunk > deep && hit.m_hitFraction > 0 ? ClosestConvexResultCallback::addSingleResult(hit, inWorld)
                                                        : 1;
        }
    };
    auto& b = *body.built;
    btTransform now = b.body->getWorldTransform();
    const btVector3 from = b.frame * b.centre, way = now.getOrigin() - from;
    float share = 1;
    for (int i = 0; i < b.whole->getNumChildShapes(); ++i) {
        auto shape = b.whole->getChildShape(i);
        btVector3 low, high;
        shape->getAabb(btTransform::getIdentity(), low, high);
        const float deep = (high - low)[(high - low).minAxis()] / 4;
        if (!shape->isConvex() || way.length() <= deep) continue;
        btTransform end = now * b.whole->getChildTransform(i), start(end.getBasis(), end.getOrigin() - way);
        Sweep sweep(start.getOrigin(), end.getOrigin());
        sweep.w = this, sweep.mover = b.body->getBroadphaseHandle(), sweep.deep = deep;
        world->convexSweepTest(static_cast<btConvexShape*>(shape), start, end, sweep);
        share = std::min(share, sweep.m_closestHitFraction);
    }
    if (share == 1) return;
    now.setOrigin(from + way * std::min(1.0f, share + touchGap / way.length()));
    b.body->setWorldTransform(now);
    b.body->setInterpolationWorldTransform(now);
    world->updateSingleAabb(b.body.get());
}

void World3D::writeBack() {
    std::vector<std::pair<int, Collider3D*>> moved;
    for (auto s : solids) {
        auto& c = static_cast<Collider3D&>(*s);
        auto& b = *c.built;
        if (!c.isBody || !b.body) continue;
        bool dynamic = static_cast<Body3D&>(c).bodyKind == Body3D::Dynamic;
        btTransform now = b.body->getWorldTransform() * btTransform(btQuaternion::getIdentity(), -b.centre);
        bool still = same(now, b.frame, 1e-6f);
        if (still && !(dynamic && c.object().parent())) continue;
        if (!still) b.frame = now, c.shifted = true;
        int depth = 0;
        for (auto o = c.object().parent(); o; o = o->parent()) ++depth;
        moved.emplace_back(depth, &c);
    }
    // Parents first: their move takes the children along, which then go where their own bodies are.
    std::stable_sort(moved.begin(), moved.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (auto [depth, c] : moved) {
        Object& o = c->object();
        if (!c->shifted && c->seen == o.placeVersion()) continue;
        btTransform was = frameOf(o);
        o.setWorldPosition(vec(c->built->frame.getOrigin()));
        was.setOrigin(c->built->frame.getOrigin());
        if (!same(was, c->built->frame, 1e-6f)) o.setWorldRotation(quat(c->built->frame.getRotation()));
    }
    for (auto [depth, c] : moved) c->seen = c->object().placeVersion();
    for (auto s : solids)
        if (s->carrier->shifted) {
            s->seen = s->object().placeVersion();
            placeZone(static_cast<Collider3D&>(*s));
        }
}

// --- who touches whom ---

Collider3D& World3D::hit(const btCollisionObject& object, int part) {
    auto& c = static_cast<Collider3D&>(*static_cast<Solid*>(object.getUserPointer()));
    auto& owners = c.built->owners;
    if (object.getUserIndex() == AsZone || owners.empty()) return c;
    return *owners[part >= 0 && part < static_cast<int>(owners.size()) ? static_cast<size_t>(part) : 0];
}

void World3D::findContacts(std::vector<Touching>& into) {
    for (int i = 0; i < dispatcher->getNumManifolds(); ++i) {
        auto m = dispatcher->getManifoldByIndexInternal(i);
        if (m->getNumContacts() == 0) continue;
        int deepest = 0;
        float impulse = 0;
        for (int k = 0; k < m->getNumContacts(); ++k) {
            impulse += m->getContactPoint(k).getAppliedImpulse();
            if (m->getContactPoint(k).getDistance() < m->getContactPoint(deepest).getDistance()) deepest = k;
        }
        auto& p = m->getContactPoint(deepest);
        Collider3D &a = hit(*m->getBody0(), p.m_index0), &b = hit(*m->getBody1(), p.m_index1);
        Touching t{side(a), side(b), false};
        t.point = vec((p.getPositionWorldOnA() + p.getPositionWorldOnB()) / 2);
        t.normal = -vec(p.m_normalWorldOnB);
        t.impulse = impulse;
        auto speedAt = [&](Collider3D& c) {
            auto& carrier = *static_cast<Collider3D&>(*c.carrier).built;
            return carrier.speed +
                   carrier.turning.cross(engine::bt(t.point) - carrier.body->getWorldTransform().getOrigin());
        };
        t.velocity = vec(speedAt(b) - speedAt(a));
        // Bullet knows neighbours before they touch, and for a while after.
        if (p.getDistance() <= touchGap || impulse > 0 || touched(t)) add(into, t);
    }
}

void World3D::seek(btCollisionObject& mover, const btTransform& before, std::vector<Touching>& into) {
    struct Near : btBroadphaseAabbCallback {
        std::vector<btCollisionObject*> found;
        bool process(const btBroadphaseProxy* p) override {
            return found.push_back(static_cast<btCollisionObject*>(p->m_clientObject)), true;
        }
    } near;
    const btTransform now = mover.getWorldTransform();
    float way = (now.getOrigin() - before.getOrigin()).length();
    btVector3 low, high, lowBefore, highBefore;
    mover.getCollisionShape()->getAabb(now, low, high);
    btVector3 size = high - low;
    int places = 1;
    if (way < leap3D && way > 0.01f) {
        mover.getCollisionShape()->getAabb(before, lowBefore, highBefore);
        low.setMin(lowBefore);
        high.setMax(highBefore);
        float thin = std::max(0.02f, std::min({size.x(), size.y(), size.z()}) / 2);
        places = std::min(64, static_cast<int>(std::ceil(way / thin)));
    }
    broadphase->aabbTest(low, high, near);

    struct Overlap : btCollisionWorld::ContactResultCallback {
        World3D* w;
        std::vector<Touching>* into;
        bool passing = false, any = false;
        btScalar addSingleResult(btManifoldPoint& p, const btCollisionObjectWrapper* x, int, int i,
                                 const btCollisionObjectWrapper* y, int, int k) override {
            Collider3D &a = hit(*x->getCollisionObject(), i), &b = hit(*y->getCollisionObject(), k);
            if (p.getDistance() <= 0 && w->mayTrigger(a, b)) {
                add(*into, {side(a), side(b), true, passing});
                any = true;
            }
            return 0;
        }
    };
    for (auto other : near.found) {
        if (other == &mover || (other->getUserIndex() != AsZone && mover.getUserIndex() != AsZone)) continue;
        auto carrierOf = [](btCollisionObject& o) { return static_cast<Solid*>(o.getUserPointer())->carrier; };
        if (carrierOf(*other) == carrierOf(mover)) continue;
        Overlap overlap;
        overlap.w = this;
        overlap.into = &into;
        for (int i = places; i > 0 && !overlap.any; --i) {
            btTransform t = now;
            t.setOrigin(before.getOrigin().lerp(now.getOrigin(), static_cast<float>(i) / static_cast<float>(places)));
            mover.setWorldTransform(t);
            overlap.passing = i < places;
            world->contactPairTest(&mover, other, overlap);
        }
        mover.setWorldTransform(now);
    }
}

void World3D::findTriggers(std::vector<Touching>& into) {
    if (zones == 0) return;
    for (auto& t : touches())
        if (t.trigger && !t.passing && !t.a.solid->carrier->shifted && !t.b.solid->carrier->shifted) into.push_back(t);
    for (auto s : solids) {
        if (!s->carrier->shifted) continue;
        auto& c = static_cast<Collider3D&>(*s);
        auto& carrier = *static_cast<Collider3D&>(*s->carrier).built;
        btTransform way = carrier.frameBefore * carrier.frame.inverse();
        if (&c == s->carrier && !carrier.owners.empty())
            seek(*carrier.body, way * carrier.body->getWorldTransform(), into);
        if (c.built->zoneObject) seek(*c.built->zoneObject, way * c.built->zoneObject->getWorldTransform(), into);
    }
}

void World3D::tell(Behaviour& receiver, int phase, const Touching& t, bool isA) {
    auto& other = isA ? t.b : t.a;
    if (t.trigger) return tellTrigger(receiver, phase, *other.part);
    float sign = isA ? 1.0f : -1.0f;
    Contact3D c{{*other.body, *other.part, t.point, t.normal * -sign, t.velocity * sign}, t.impulse};
    if (phase == Begins) receiver.onContact(c);
    else if (phase == Stays) receiver.onContactStay(c);
    else receiver.onContactEnd(c);
}

}  // namespace engine
