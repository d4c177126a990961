#include <box2d/b2_time_of_impact.h>

#include "engine/physics/world2d.h"

// Who touches whom in the flat world.
namespace engine {

namespace {

constexpr float leap = 2.5f;  // metres: whoever is put further away than this within a step was not in between

/// In the gentle bend of a curve only the nearer of two edges throws a ball back: both together would speed it up.
bool nearerToNeighbour(const b2EdgeShape& edge, Vec2 point) {
    auto beyond = [&](b2Vec2 start, b2Vec2 end, b2Vec2 next) {
        Vec2 own = vec(end - start).normalized(), onward = vec(next - end).normalized();
        return dot(own, onward) > 0.9f && dot(point - vec(end), own + onward) > 0;
    };
    return beyond(edge.m_vertex1, edge.m_vertex2, edge.m_vertex3) ||
           beyond(edge.m_vertex2, edge.m_vertex1, edge.m_vertex0);
}

}  // namespace

bool World2D::ShouldCollide(b2Fixture* a, b2Fixture* b) {
    return !a->IsSensor() && !b->IsSensor() && !ignores(colliderOf(*a), colliderOf(*b));
}

/// What a body ignores, its parts ignore too.
bool World2D::ignores(const Collider& a, const Collider& b) {
    for (auto one : {&a, static_cast<const Collider*>(a.carrier)})
        for (auto& other : one->ignored)
            if (other.get() == &b || other.get() == b.carrier) return true;
    return false;
}

/// A line is one surface: an edge's end stops nothing that lies over the next edge. (Box2D's own chains do the same,
/// but have only one side.)
void World2D::PreSolve(b2Contact* contact, const b2Manifold*) {
    auto fixture = contact->GetFixtureA();  // of a pair the edge is always the first
    if (fixture->GetType() != b2Shape::e_edge) return;
    auto& edge = *static_cast<b2EdgeShape*>(fixture->GetShape());
    contact->ResetRestitution();
    if (auto ball = contact->GetFixtureB(); ball->GetType() == b2Shape::e_circle) {
        b2Vec2 centre = ball->GetBody()->GetWorldPoint(static_cast<b2CircleShape*>(ball->GetShape())->m_p);
        if (nearerToNeighbour(edge, vec(fixture->GetBody()->GetLocalPoint(centre)))) contact->SetRestitution(0);
    }
    b2WorldManifold m;
    contact->GetWorldManifold(&m);
    Vec2 normal = vec(fixture->GetBody()->GetLocalVector(m.normal));
    float along = dot(normal, vec(edge.m_vertex2 - edge.m_vertex1).normalized());
    if (std::fabs(along) < 1e-4f) return;
    Vec2 onward = vec(along > 0 ? edge.m_vertex3 - edge.m_vertex2 : edge.m_vertex0 - edge.m_vertex1).normalized();
    if (dot(normal, onward) > 0.01f) contact->SetEnabled(false);
}

World2D::Touching World2D::touchOf(b2Contact& contact) const {
    b2WorldManifold m;
    contact.GetWorldManifold(&m);
    auto fa = contact.GetFixtureA(), fb = contact.GetFixtureB();
    b2Vec2 p = m.points[0];
    if (contact.GetManifold()->pointCount > 1) p = 0.5f * (p + m.points[1]);
    b2Vec2 v = fb->GetBody()->GetLinearVelocityFromWorldPoint(p) - fa->GetBody()->GetLinearVelocityFromWorldPoint(p);
    Touching t{side(colliderOf(*fa)), side(colliderOf(*fb)), false};
    t.point = out(p);
    t.normal = vec(m.normal);
    t.velocity = out(v);
    return t;
}

// Here the bodies still move as they did before the impact.
void World2D::BeginContact(b2Contact* contact) { begun.push_back(touchOf(*contact)); }

void World2D::findContacts(std::vector<Touching>& into) {
    for (auto& t : begun) add(into, t);
    for (auto c = world->GetContactList(); c; c = c->GetNext())
        if (c->IsTouching()) add(into, touchOf(*c));
}

/// Whether two shapes met on the way from where they were after the last step.
bool World2D::met(b2Fixture& a, b2Fixture& b) const {
    auto sweep = [](b2Fixture& f) {
        auto& c = static_cast<Collider&>(*colliderOf(f).carrier);
        bool leapt = !within(c.place, c.placeBefore, leap);
        b2Sweep s;
        s.localCenter.SetZero();
        s.c0 = b2(leapt ? c.place : c.placeBefore);
        s.a0 = leapt ? c.angle : c.angleBefore;
        s.c = b2(c.place);
        s.a = c.angle;
        s.alpha0 = 0;
        return s;
    };
    b2TOIInput input;
    input.sweepA = sweep(a);
    input.sweepB = sweep(b);
    Vec2 way = vec(input.sweepA.c - input.sweepA.c0 - input.sweepB.c + input.sweepB.c0);
    float turn = std::fabs(input.sweepA.a - input.sweepA.a0) + std::fabs(input.sweepB.a - input.sweepB.a0);
    if (way.length() + turn < b2_linearSlop) return false;
    input.proxyA.Set(a.GetShape(), 0);
    input.proxyB.Set(b.GetShape(), 0);
    input.tMax = 1;
    b2TOIOutput found;
    b2TimeOfImpact(&found, &input);
    return found.state == b2TOIOutput::e_touching || found.state == b2TOIOutput::e_overlapped;
}

// Box2D itself sees triggers only where one side is dynamic, and not between two steps.
void World2D::findTriggers(std::vector<Touching>& into) {
    if (sensors == 0) return;
    for (auto& t : touches())
        if (t.trigger && !t.passing && !t.a.solid->carrier->shifted && !t.b.solid->carrier->shifted) into.push_back(t);

    struct Search : b2QueryCallback {
        const World2D* w;
        b2Fixture* mover;
        std::vector<Touching>* into;
        bool ReportFixture(b2Fixture* f) override {
            if (f->GetBody() == mover->GetBody() || !(f->IsSensor() || mover->IsSensor())) return true;
            Collider &a = colliderOf(*mover), &b = colliderOf(*f);
            if (!w->mayTrigger(a, b) || ignores(a, b)) return true;
            bool overlap = b2TestOverlap(mover->GetShape(), 0, f->GetShape(), 0, mover->GetBody()->GetTransform(),
                                         f->GetBody()->GetTransform());
            if (overlap || w->met(*mover, *f)) add(*into, {side(a), side(b), true, !overlap});
            return true;
        }
    } search;
    search.w = this;
    search.into = &into;
    for (auto s : solids) {
        auto& c = static_cast<Collider&>(*s);
        if (!c.shifted || !c.solid) continue;
        b2Transform before{b2(c.placeBefore), b2Rot(c.angleBefore)};
        bool leapt = !within(c.place, c.placeBefore, leap);
        for (auto f = c.solid->GetFixtureList(); f; f = f->GetNext()) {
            b2AABB box, start;
            f->GetShape()->ComputeAABB(&box, c.solid->GetTransform(), 0);
            f->GetShape()->ComputeAABB(&start, leapt ? c.solid->GetTransform() : before, 0);
            box.Combine(start);
            search.mover = f;
            world->QueryAABB(&search, box);
        }
    }
}

void World2D::tell(Behaviour& receiver, int phase, const Touching& t, bool isA) {
    auto& other = isA ? t.b : t.a;
    if (t.trigger) return tellTrigger(receiver, phase, *other.part);
    float sign = isA ? 1.0f : -1.0f;
    Contact c{{*other.body, *other.part, t.point.xy(), t.normal.xy() * -sign, t.velocity.xy() * sign}};
    if (phase == Begins) receiver.onContact(c);
    else if (phase == Stays) receiver.onContactStay(c);
    else receiver.onContactEnd(c);
}

}  // namespace engine
