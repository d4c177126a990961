/*
 * Collects solid contacts and trigger overlaps as Touching records and passes them to behaviours.
 * findContacts() reads Bullet's manifolds, while findTriggers() keeps the overlaps of carriers at
 * rest and lets seek() test the shifted ones along their way. Both rely on hit(), which finds the
 * collider behind a compound's child through the owners list kept in step with it. tell() turns a
 * record round to the receiver's point of view.
 */
#include "engine/physics/world3d.h"

// Who touches whom in the deep world.
namespace engine {

// A zone belongs to one collider. For a body the part is an index into owners; an index out of
// range, such as -1, falls back to the first owner.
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
        // The impulses of all points are summed, while place and normal come from the deepest one,
        // the point with the smallest distance.
        for (int k = 0; k < m->getNumContacts(); ++k) {
            impulse += m->getContactPoint(k).getAppliedImpulse();
            if (m->getContactPoint(k).getDistance() < m->getContactPoint(deepest).getDistance()) deepest = k;
        }
        auto& p = m->getContactPoint(deepest);
        Collider3D &a = hit(*m->getBody0(), p.m_index0), &b = hit(*m->getBody1(), p.m_index1);
        Touching t{side(a), side(b), false};
        t.point = vec((p.getPositionWorldOnA() + p.getPositionWorldOnB()) / 2);
        // Bullet's normal points from B towards A; the record holds it from A to B.
        t.normal = -vec(p.m_normalWorldOnB);
        t.impulse = impulse;
        // Speed of the carrier at the contact point: its own plus turning cross arm. Turning (0,
        // 0, 2) with arm (1, 0, 0) adds (0, 2, 0).
        auto speedAt = [&](Collider3D& c) {
            auto& carrier = *static_cast<Collider3D&>(*c.carrier).built;
            return carrier.speed +
                   carrier.turning.cross(engine::bt(t.point) - carrier.body->getWorldTransform().getOrigin());
        };
        t.velocity = vec(speedAt(b) - speedAt(a));
        // Bullet knows neighbours before they touch, and for a while after.
        if (p.getDistance() <= touchGap3D || impulse > 0 || touched(t)) add(into, t);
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
    // A way of leap3D or more counts as a jump and is tested at its end only. Otherwise the steps
    // are at most half the thinnest side, up to 64 places: a side of 0.5 and a way of 1 give 4.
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
            // Bullet also reports points that are merely near, with a positive distance.
            if (p.getDistance() <= 0 && w->mayTrigger(a, b)) {
                add(*into, {side(a), side(b), true, passing});
                any = true;
            }
            return 0;
        }
    };
    for (auto other : near.found) {
        // Two solids are left to findContacts(); at least one of the pair must be a zone.
        if (other == &mover || (other->getUserIndex() != AsZone && mover.getUserIndex() != AsZone)) continue;
        auto carrierOf = [](btCollisionObject& o) { return static_cast<Solid*>(o.getUserPointer())->carrier; };
        if (carrierOf(*other) == carrierOf(mover)) continue;
        Overlap overlap;
        overlap.w = this;
        overlap.into = &into;
        // Goes from the end of the way backwards, so an overlap that still holds there is recorded
        // as lasting, and only one found earlier on the way as passing.
        for (int i = places; i > 0 && !overlap.any; --i) {
            btTransform t = now;
            t.setOrigin(before.getOrigin().lerp(now.getOrigin(), static_cast<float>(i) / static_cast<float>(places)));
            mover.setWorldTransform(t);
            overlap.passing = i < places;
            world->contactPairTest(&mover, other, overlap);
        }
        // The tests moved the real object, so it's put back before the next one.
        mover.setWorldTransform(now);
    }
}

void World3D::findTriggers(std::vector<Touching>& into) {
    if (zones == 0) return;
    // Pairs at rest aren't searched again, so they are carried over; passing ones are dropped.
    for (auto& t : touches())
        if (t.trigger && !t.passing && !t.a.solid->carrier->shifted && !t.b.solid->carrier->shifted) into.push_back(t);
    for (auto s : solids) {
        if (!s->carrier->shifted) continue;
        auto& c = static_cast<Collider3D&>(*s);
        auto& carrier = *static_cast<Collider3D&>(*s->carrier).built;
        // Leads from the present frame to the former one. Applied from the left, it suits the body
        // at its mass centre and the zone alike.
        btTransform way = carrier.frameBefore * carrier.frame.inverse();
        if (&c == s->carrier && !carrier.owners.empty())
            seek(*carrier.body, way * carrier.body->getWorldTransform(), into);
        if (c.built->zoneObject) seek(*c.built->zoneObject, way * c.built->zoneObject->getWorldTransform(), into);
    }
}

void World3D::tell(Behaviour& receiver, int phase, const Touching& t, bool isA) {
    auto& other = isA ? t.b : t.a;
    if (t.trigger) return tellTrigger(receiver, phase, *other.part);
    // For either side the normal points from the other towards the receiver, and the velocity is
    // the other's relative to the receiver.
    float sign = isA ? 1.0f : -1.0f;
    Contact3D c{{*other.body, *other.part, t.point, t.normal * -sign, t.velocity * sign}, t.impulse};
    if (phase == Begins) receiver.onContact(c);
    else if (phase == Stays) receiver.onContactStay(c);
    else receiver.onContactEnd(c);
}

}  // namespace engine
