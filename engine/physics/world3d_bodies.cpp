/*
 * Carries collider objects into Bullet rigid bodies and carries the simulated motion back. place()
 * makes the carrier's body if there is none, follows an object that was moved, rebuilds parts
 * whose scale or relative place changed and queues the carrier; synced() then assembles each
 * queued compound once. writeBack() goes the other way, for colliders that are bodies. A Bullet
 * body sits at its mass centre, not at the object's origin, so each crossing adds or takes off
 * b.centre. The shifted mark tells the trigger search and writeBack() which carriers need another
 * look.
 */
#include "engine/physics/physics3d.h"
#include "engine/physics/world3d.h"

// Keeps the bodies of the deep world and their objects alike, in both directions.
namespace engine {

namespace {

Quat quat(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

btQuaternion bt(Quat q) { return {q.x, q.y, q.z, q.w}; }

// Rotation and position only: a Bullet transform holds no scale, so that goes into the shapes in
// build().
btTransform frameOf(const Object& o) { return btTransform(bt(o.worldRotation()), engine::bt(o.worldPosition())); }

// Measures each world axis along the turned unit axis, which keeps the sign: an unturned y axis of
// (0, -2, 0) gives -2, where a length would give 2.
Vec3 scaleOf(const Object& o) {
    Quat q = o.worldRotation();
    const Affine& w = o.world();
    return {dot(w.x, q * Vec3{1, 0, 0}), dot(w.y, q * Vec3{0, 1, 0}), dot(w.z, q * Vec3{0, 0, 1})};
}

// Compares matrix rows and not quaternions, since q and -q are the same turn.
bool same(const btTransform& a, const btTransform& b, float tolerance) {
    if ((a.getOrigin() - b.getOrigin()).length2() > tolerance * tolerance) return false;
    for (int i = 0; i < 3; ++i)
        if ((a.getBasis()[i] - b.getBasis()[i]).length2() > tolerance * tolerance) return false;
    return true;
}

}  // namespace

// --- objects to bodies ---

bool World3D::movable(const Solid& body) const { return static_cast<const Body3D&>(body).bodyKind != Body3D::Static; }

// The body begins without mass and with an empty compound; its parts arrive when synced()
// assembles it.
void World3D::enter(Collider3D& c) {
    open();
    auto& b = *c.built;
    b.frame = b.frameBefore = frameOf(c.object());
    b.whole = std::make_unique<btCompoundShape>();
    b.body = std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(0, nullptr, b.whole.get()));
    // The cast matters: hit() and carrierOf turn this untyped pointer back into a Solid*, so
    // exactly that type must go in.
    b.body->setUserPointer(static_cast<Solid*>(&c));
    b.body->setUserIndex(Solidly);
    b.body->setWorldTransform(b.frame);
    toAssemble.push_back(&c);
    // A plain collider is added here and stays static with mass 0; a Body3D is added by changed(),
    // once its mass and flags are set.
    if (!c.isBody) return world->addRigidBody(b.body.get());
    auto& body = static_cast<Body3D&>(c);
    changed(body);
    b.body->setLinearVelocity(engine::bt(body.ownVelocity));
    // The spin is kept in degrees a second and Bullet wants radians, so 180 becomes pi.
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
    // Zero inertia would make Bullet treat the body as unturnable. Without solid parts, or with
    // tiny ones, each axis gets a fifth of the mass: mass 2 gives 0.4.
    if (mass > 0) {
        // A single round shape rolls as it should; of several the box around them is near enough.
        if (body.load == 0 && b.solid.size() == 1) b.solid[0].shape->calculateLocalInertia(mass, inertia);
        else if (!b.owners.empty()) b.whole->calculateLocalInertia(mass, inertia);
        if (inertia.length2() < 1e-12f) inertia = btVector3(1, 1, 1) * (mass * 0.2f);
    }
    b.body->setMassProps(mass, inertia);
    // setMassProps marks a body of mass 0 as static by itself. Writing the flags afterwards lets a
    // kinematic body be kinematic only.
    if (body.bodyKind == Body3D::Kinematic) flags |= btCollisionObject::CF_KINEMATIC_OBJECT;
    if (body.bodyKind == Body3D::Static) flags |= btCollisionObject::CF_STATIC_OBJECT;
    b.body->setCollisionFlags(flags);
    // Without this flag addRigidBody would overwrite the body's own gravity with the world's.
    // setGravity needs the mass, so it follows setMassProps.
    b.body->setFlags(b.body->getFlags() | BT_DISABLE_WORLD_GRAVITY);
    b.body->setGravity(engine::bt(Physics3D::gravity * body.gravityScale));
    // Bullet multiplies speed by (1 - damping) to the power of the step time, so this form gives
    // decay by exp(-drag * time). A drag of 1 gives a damping of 0.632 and leaves about 37% of the
    // speed after a second.
    b.body->setDamping(1 - std::exp(-body.dragSpeed), 1 - std::exp(-body.dragTurning));
    b.body->setSleepingThresholds(0.05f, 0.05f);
    int f = body.frozen;
    auto free = [&](int axis) { return f & axis ? 0.0f : 1.0f; };
    b.body->setLinearFactor({free(Body3D::X), free(Body3D::Y), free(Body3D::Z)});
    b.body->setAngularFactor(btVector3{free(Body3D::TurnX), free(Body3D::TurnY), free(Body3D::TurnZ)});
    // setMassProps stores the inertia in the body's own axes; this turns it into the world's.
    b.body->updateInertiaTensor();
    world->addRigidBody(b.body.get());
    b.body->activate(true);
    body.shifted = true;
}

// The centre is turned along with the frame: a frame at (10, 0, 0), turned 90 degrees about z,
// with centre (1, 0, 0) puts the body at (10, 1, 0).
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
    // Wakes whatever touched the body in the last collision pass; a sleeping box would otherwise
    // hang in the air when its floor is moved away.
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
    // The carrier's body must exist first, because build() uses its compound and its broadphase
    // handle.
    if (!carrier.built->body) enter(carrier);
    if (&carrier == &c) follow(c);
    auto& b = *c.built;
    btTransform relative = btTransform::getIdentity();
    if (&carrier != &c) relative = frameOf(carrier.object()).inverseTimes(frameOf(c.object()));
    Vec3 scale = scaleOf(c.object());
    // Compares with the values of the last build, so slow drift adds up until it passes the
    // tolerance. A carried collider that moves along with its carrier keeps its relative place and
    // costs no rebuild.
    if (c.reshaped || !same(relative, b.relative, 1e-4f) || (scale - b.scale).length() > 1e-4f * b.scale.length()) {
        b.relative = relative;
        b.scale = scale;
        build(c);
        toAssemble.push_back(&carrier);
    }
    placeZone(c);
}

void World3D::build(Collider3D& c) {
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
            // The margin is at most a fifth of the thinnest half side: a plate with a half
            // thickness of 0.05 gets 0.01, a unit cube the full 0.04.
            part.shape->setMargin(std::min(0.04f, thinnest * 0.2f));
        } else if (shape.kind == Shape::Sphere) {
            // A sphere can't be stretched, so the largest scale counts: size 1 under scale (1, 3,
            // 1) gets radius 1.5.
            part.shape = std::make_shared<btSphereShape>(shape.size.x * widest / 2);
        } else {
            float r = shape.size.x / 2 * std::max(size.x, size.z);
            // Bullet's capsule height runs between the centres of the caps. Width 1 and height 3
            // give radius 0.5 and height 2; anything shorter than it is wide becomes a sphere.
            part.shape = std::make_shared<btCapsuleShape>(r, std::max(0.0f, shape.size.y * size.y - 2 * r));
        }
        part.at = btTransform(bt(shape.turned), engine::bt(shape.centre * s));
        // Solid parts are kept in the carrier's coordinates, as they join its compound. Trigger
        // parts stay in the collider's own, because the zone object is moved by the collider's
        // frame.
        if (!shape.trigger) part.at = b.relative * part.at;
        (shape.trigger ? zone : solid).push_back(std::move(part));
    }
    b.solid.swap(solid);
    // The old solid parts are still in use until the carrier is assembled anew.
    auto& carrier = static_cast<Collider3D&>(*c.carrier);
    for (int i = carrier.built->whole->getNumChildShapes(); i-- > 0;)
        if (carrier.built->owners[static_cast<size_t>(i)] == &c) {
            // Bullet fills the gap with the last child, and owners must do the same to keep its
            // indices equal to the child indices: removing 1 from A, B, C leaves A, C. Going
            // backwards, the child moved in was already checked.
            carrier.built->whole->removeChildShapeByIndex(i);
            carrier.built->owners[static_cast<size_t>(i)] = carrier.built->owners.back();
            carrier.built->owners.pop_back();
        }
    // Drops the collision data cached for the carrier's pairs, which was made for the old
    // children.
    world->getPairCache()->cleanProxyFromPairs(carrier.built->body->getBroadphaseHandle(), dispatcher.get());

    if (b.zoneObject) {
        world->removeCollisionObject(b.zoneObject.get());
        b.zoneObject.reset();
        --zones;
    }
    b.zone.swap(zone);
    if (b.zone.empty()) return;
    b.zoneShape = std::make_unique<btCompoundShape>();
    // The compound holds plain pointers; b.zone owns the shapes and must outlive its use.
    for (auto& p : b.zone) b.zoneShape->addChildShape(p.at, p.shape.get());
    b.zoneObject = std::make_unique<btCollisionObject>();
    b.zoneObject->setCollisionShape(b.zoneShape.get());
    b.zoneObject->setCollisionFlags(btCollisionObject::CF_NO_CONTACT_RESPONSE | btCollisionObject::CF_STATIC_OBJECT);
    b.zoneObject->setUserPointer(static_cast<Solid*>(&c));
    b.zoneObject->setUserIndex(AsZone);
    b.zoneObject->setWorldTransform(frameOf(c.object()));
    world->addCollisionObject(b.zoneObject.get());
    ++zones;
    // Makes findTriggers() search around the new zone even if nothing moved.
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
    // Sorting by serial makes the order independent of queueing and addresses, and brings
    // duplicates side by side, as unique() needs.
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
            // Each part weighs as much as its bounding box: volume 1 at x = 0 and volume 3 at x =
            // 4 put the centre at x = 3. The tiny least volume keeps flat parts from weighing
            // nothing.
            centre += (low + high) * (0.5f * volume);
            weight += volume;
        }
    b.centre = weight > 0 ? centre / weight : btVector3(0, 0, 0);
    auto whole = std::make_unique<btCompoundShape>();
    b.owners.clear();
    for (auto m : members)
        for (auto& p : m->built->solid) {
            // Bullet turns a body about its origin, so the children move by -centre to put the
            // mass centre there.
            whole->addChildShape(btTransform(btQuaternion::getIdentity(), -b.centre) * p.at, p.shape.get());
            b.owners.push_back(m);
        }
    // The body gets the new compound before the assignment below destroys the old one.
    b.body->setCollisionShape(whole.get());
    b.whole = std::move(whole);
    b.body->setRestitution(carrier.bounceShare);
    b.body->setFriction(carrier.frictionAmount);
    b.body->setRollingFriction(0);
    world->getPairCache()->cleanProxyFromPairs(b.body->getBroadphaseHandle(), dispatcher.get());
    put(carrier);
    // Comes last, since the inertia is worked out from the new compound.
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
    // Keeps the shapes alive until the carrier is assembled without them; its present compound
    // still points to them. With b.solid empty, assemble() adds nothing for this collider.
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
    // enter() reads both, so a body that comes back starts at rest unless they are set again.
    if (c.isBody) static_cast<Body3D&>(c).ownVelocity = static_cast<Body3D&>(c).ownSpin = {};
}

// --- bodies to objects ---

void World3D::writeBack() {
    std::vector<std::pair<int, Collider3D*>> moved;
    for (auto s : solids) {
        auto& c = static_cast<Collider3D&>(*s);
        auto& b = *c.built;
        if (!c.isBody || !b.body) continue;
        bool dynamic = static_cast<Body3D&>(c).bodyKind == Body3D::Dynamic;
        btTransform now = b.body->getWorldTransform() * btTransform(btQuaternion::getIdentity(), -b.centre);
        bool still = same(now, b.frame, 1e-6f);
        // A resting dynamic body under a parent stays in the list, because the parent's move may
        // drag its object off the body.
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
        // Asked only here, after objects higher in the tree were written, so that a change of
        // placeVersion() since the last write back is noticed.
        if (!c->shifted && c->seen == o.placeVersion()) continue;
        btTransform was = frameOf(o);
        o.setWorldPosition(vec(c->built->frame.getOrigin()));
        // With equal origins only the turn is compared, and an unchanged rotation isn't written.
        was.setOrigin(c->built->frame.getOrigin());
        if (!same(was, c->built->frame, 1e-6f)) o.setWorldRotation(quat(c->built->frame.getRotation()));
    }
    // Done after all writes, since a later one may still change the version of an object already
    // handled.
    for (auto [depth, c] : moved) c->seen = c->object().placeVersion();
    for (auto s : solids)
        if (s->carrier->shifted) {
            s->seen = s->object().placeVersion();
            placeZone(static_cast<Collider3D&>(*s));
        }
}

}  // namespace engine
