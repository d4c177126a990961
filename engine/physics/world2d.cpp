#include "engine/physics/world2d.h"

#include <box2d/b2_time_of_impact.h>

#include "engine/physics/joints.h"
#include "engine/physics/layers.h"
#include "engine/physics/outline.h"
#include "engine/physics/physics2d.h"

namespace engine {

namespace {
constexpr int velocityRounds = 24, positionRounds = 2;
// Half of what Box2D lets shapes sink into each other, so that resting ones touch exactly where they are drawn.
constexpr float skin = b2_linearSlop / 2;
constexpr float leap = 2.5f;  // metres: whoever is put further away than this within a step was not in between

b2Vec2 b2(Vec2 v) { return {v.x, v.y}; }
Vec2 vec(b2Vec2 v) { return {v.x, v.y}; }
bool near(Vec2 a, Vec2 b, float tolerance) { return (a - b).lengthSquared() <= tolerance * tolerance; }
/// In the gentle bend of a curve only the nearer of two edges throws a ball back: both together would speed it up.
bool nearerToNeighbour(const b2EdgeShape& edge, Vec2 point) {
    auto beyond = [&](b2Vec2 start, b2Vec2 end, b2Vec2 next) {
        Vec2 own = vec(end - start).normalized(), onward = vec(next - end).normalized();
        return dot(own, onward) > 0.9f && dot(point - vec(end), own + onward) > 0;
    };
    return beyond(edge.m_vertex1, edge.m_vertex2, edge.m_vertex3) ||
           beyond(edge.m_vertex2, edge.m_vertex1, edge.m_vertex0);
}
const bool registered = (world2D(), true);
}  // namespace

World2D& world2D() {
    static World2D& w = *new World2D;
    return w;
}

void World2D::resetDefaults() {
    PhysicsWorld::resetDefaults();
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

// --- objects to bodies ---

World2D::Frame World2D::frameOf(const Object& object) const {
    const Affine& w = object.world();
    float side = object.scale().x < 0 ? -1.0f : 1.0f;
    return {w.origin.xy() / metre, std::atan2(side * w.x.y, side * w.x.x)};
}

bool World2D::movable(const Solid& body) const { return static_cast<const Body&>(body).bodyKind != Body::Static; }

void World2D::enter(Collider& c) {
    open();
    Frame f = frameOf(c.object());
    b2BodyDef def;
    def.position = b2(f.at);
    def.angle = f.angle;
    def.userData.pointer = reinterpret_cast<uintptr_t>(&c);
    if (c.isBody) {
        auto& body = static_cast<Body&>(c);
        def.type = static_cast<b2BodyType>(body.bodyKind);
        def.gravityScale = body.gravityScale;
        def.linearDamping = body.dragSpeed;
        def.angularDamping = body.dragTurning;
        def.fixedRotation = body.frozen & Body::Turn;
        def.linearVelocity = in(body.firstVelocity);
        def.angularVelocity = toRadians(body.firstSpin);
    }
    c.solid = world->CreateBody(&def);
    c.place = c.placeBefore = f.at;
    c.angle = c.angleBefore = f.angle;
    if (c.isBody) weigh(static_cast<Body&>(c));
}

void World2D::follow(Collider& c) {
    Frame f = frameOf(c.object());
    float turned = std::remainder(f.angle - c.angle, 2 * pi);
    if (std::fabs(turned) < 1e-5f) turned = 0;
    if (f.at == c.place && turned == 0) return;
    // What leaned on it must notice.
    for (auto e = c.solid->GetContactList(); e; e = e->next) e->other->SetAwake(true);
    c.place = f.at;
    c.angle += turned;
    c.solid->SetTransform(b2(c.place), c.angle);
    c.solid->SetAwake(true);
    c.shifted = true;
    if (c.isBody) destroy(static_cast<Body&>(c).rail);
}

void World2D::place(Solid& solid) {
    auto& c = static_cast<Collider&>(solid);
    auto& carrier = static_cast<Collider&>(*solid.carrier);
    if (!carrier.solid) enter(carrier);
    if (&carrier == &c) follow(c);

    Frame f = frameOf(carrier.object());
    const Affine& w = c.object().world();
    float back = -toDegrees(f.angle);
    Vec2 x = (w.x.xy() / metre).rotated(back), y = (w.y.xy() / metre).rotated(back);
    Vec2 at = &carrier == &c ? Vec2{} : (w.origin.xy() / metre - f.at).rotated(back);
    Vec2 fits = c.object().hasSize() ? c.object().size() : Vec2{};
    if (!c.reshaped && near(x, c.relX, 1e-4f * c.relX.length()) && near(y, c.relY, 1e-4f * c.relY.length()) &&
        near(at, c.relAt, 1e-4f) && fits == c.fittedTo)
        return;
    c.relX = x;
    c.relY = y;
    c.relAt = at;
    c.fittedTo = fits;
    build(c, carrier);
}

void World2D::build(Collider& c, Collider& carrier) {
    for (auto f : c.fixtures) {
        sensors -= f->IsSensor();
        carrier.solid->DestroyFixture(f);
    }
    c.fixtures.clear();
    auto placed = [&](Vec2 p) { return c.relX * p.x + c.relY * p.y + c.relAt; };
    for (auto& s : c.shapes) {
        b2FixtureDef def;
        def.isSensor = s.trigger;
        def.restitution = s.bounce;
        def.friction = s.friction;
        def.userData.pointer = reinterpret_cast<uintptr_t>(&c);
        auto add = [&](const b2Shape& shape) {
            def.shape = &shape;
            c.fixtures.push_back(carrier.solid->CreateFixture(&def));
            sensors += s.trigger;
        };
        if (s.kind == Collider::Shape::Circle) {
            b2CircleShape circle;
            circle.m_p = b2(placed(s.points[0]));
            circle.m_radius = s.radius * std::max(c.relX.length(), c.relY.length());
            if (circle.m_radius > 1e-4f) add(circle);
            continue;
        }
        std::vector<Vec2> points = s.points;
        if (s.kind == Collider::Shape::Fitted) {
            Rect r = c.object().rect();
            points = {{r.x, r.y}, {r.right(), r.y}, {r.right(), r.top()}, {r.x, r.top()}};
        }
        for (auto& p : points) p = placed(p);
        // Box2D takes points closer than this for one, and can't make anything of what is left.
        std::vector<Vec2> apart;
        for (auto p : points)
            if (apart.empty() || !near(p, apart.back(), b2_linearSlop)) apart.push_back(p);
        if (s.kind == Collider::Shape::Line) {
            for (size_t i = 0; i + 1 < apart.size(); ++i) {
                b2EdgeShape edge;
                edge.SetTwoSided(b2(apart[i]), b2(apart[i + 1]));
                // Its neighbours, for PreSolve; at an open end the end itself.
                bool closed = near(apart.front(), apart.back(), b2_linearSlop);
                edge.m_vertex0 = b2(i > 0 ? apart[i - 1] : closed ? apart[apart.size() - 2] : apart[i]);
                edge.m_vertex3 = b2(i + 2 < apart.size() ? apart[i + 2] : closed ? apart[1] : apart[i + 1]);
                edge.m_radius = skin;
                add(edge);
            }
            continue;
        }
        while (apart.size() > 1 && near(apart.front(), apart.back(), b2_linearSlop)) apart.pop_back();
        for (auto& piece : convexPieces(std::move(apart), b2_maxPolygonVertices)) {
            b2PolygonShape polygon;
            polygon.Set(reinterpret_cast<const ::b2Vec2*>(piece.data()), static_cast<int32>(piece.size()));
            polygon.m_radius = skin;
            add(polygon);
        }
    }
    carrier.shifted = true;
    if (carrier.isBody) weigh(static_cast<Body&>(carrier));
}

void World2D::weigh(Body& body) {
    if (!body.solid || body.bodyKind != Body::Dynamic) return;
    b2MassData all{0, {0, 0}, 0};
    for (bool triggers : {false, true}) {
        if (all.mass > 0) break;  // triggers weigh only where nothing else does
        for (auto f = body.solid->GetFixtureList(); f; f = f->GetNext()) {
            if (f->IsSensor() != triggers) continue;
            b2MassData part;
            f->GetShape()->ComputeMass(&part, 1);
            all.mass += part.mass;
            all.center += part.mass * part.center;
            all.I += part.I;
        }
    }
    if (all.mass > 0) {
        all.center *= 1 / all.mass;
        all.I *= body.massValue / all.mass;
    } else {
        all.I = body.massValue * 0.2f;
    }
    all.mass = body.massValue;
    body.solid->SetMassData(&all);
    // Springs are as stiff as their bodies are heavy.
    for (auto j : joints)
        if (j->made && (j->made->GetBodyA() == body.solid || j->made->GetBodyB() == body.solid)) j->adjust();
}

void World2D::retype(Body& body) {
    destroy(body.rail);
    body.solid->SetType(static_cast<b2BodyType>(body.bodyKind));
    weigh(body);
    body.shifted = true;
}

// Frozen axes are a rail: unlike a velocity set to 0, it also takes the push of what hits the body.
void World2D::hold(Body& body) {
    if (body.rail || !(body.frozen & (Body::X | Body::Y)) || body.bodyKind != Body::Dynamic) return;
    body.railAt = body.place;
    if ((body.frozen & Body::X) && (body.frozen & Body::Y)) {
        b2RevoluteJointDef def;
        def.Initialize(&ground(), body.solid, body.solid->GetPosition());
        body.rail = world->CreateJoint(&def);
    } else {
        b2WheelJointDef def;
        def.Initialize(&ground(), body.solid, body.solid->GetPosition(),
                       body.frozen & Body::X ? b2Vec2{0, 1} : b2Vec2{1, 0});
        body.rail = world->CreateJoint(&def);
    }
    body.rail->GetUserData().pointer = reinterpret_cast<uintptr_t>(&body.rail);
}

void World2D::take(Solid& solid) {
    auto& c = static_cast<Collider&>(solid);
    auto& carrier = static_cast<Collider&>(*solid.carrier);
    if (carrier.solid) {
        for (auto f : c.fixtures) {
            sensors -= f->IsSensor();
            carrier.solid->DestroyFixture(f);
        }
        if (&carrier != &c && carrier.isBody) weigh(static_cast<Body&>(carrier));
    }
    c.fixtures.clear();
    if (!c.solid) return;
    world->DestroyBody(std::exchange(c.solid, nullptr));
    if (c.isBody) {
        auto& body = static_cast<Body&>(c);
        body.firstVelocity = {};
        body.firstSpin = 0;
        body.goal.reset();
        body.goalAngle.reset();
    }
}

void World2D::refilter(Solid& solid) {
    if (auto body = static_cast<Collider&>(*solid.carrier).solid)
        for (auto f = body->GetFixtureList(); f; f = f->GetNext()) f->Refilter();
    solid.carrier->shifted = true;
}

b2Body* World2D::bodyOf(const Object& object) {
    world2D().sync();
    auto c = object.findAbove<Collider>();
    return c && c->carrier ? static_cast<Collider&>(*c->carrier).solid : nullptr;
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
        float spin;
    };
    std::vector<Traveller> travellers;
    for (auto s : solids) {
        if (!s->isBody) continue;
        auto& body = static_cast<Body&>(*s);
        b2Body& b = *body.solid;
        if (body.goal || body.goalAngle) travellers.push_back({body, b.GetLinearVelocity(), b.GetAngularVelocity()});
        if (body.goal) b.SetLinearVelocity(1 / seconds * (in(*body.goal) - b.GetPosition()));
        if (body.goalAngle) {
            body.goalAngle = b.GetAngle() + std::remainder(*body.goalAngle - b.GetAngle(), 2 * pi);
            b.SetAngularVelocity((*body.goalAngle - b.GetAngle()) / seconds);
        }
        if (body.bodyKind == Body::Dynamic) b.SetBullet(fast(b, seconds));
    }
    world->Step(seconds, velocityRounds, positionRounds);
    for (auto& [body, velocity, spin] : travellers) {
        b2Body& b = *body.solid;
        if (body.bodyKind != Body::Dynamic)  // also when it was further than anything moves in a step
            b.SetTransform(body.goal ? in(*body.goal) : b.GetPosition(), body.goalAngle.value_or(b.GetAngle()));
        if (std::exchange(body.goal, {})) b.SetLinearVelocity(velocity);
        if (std::exchange(body.goalAngle, {})) b.SetAngularVelocity(spin);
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

// --- bodies to objects ---

void World2D::write(Collider& c) {
    Object& o = c.object();
    Vec2 at = c.place * metre;
    o.setWorldPosition({at.x, at.y, o.worldPosition().z});
    Vec3 ahead{std::cos(c.angle), std::sin(c.angle)};
    if (auto parent = o.parent()) {
        if (std::fabs(std::remainder(frameOf(o).angle - c.angle, 2 * pi)) > 1e-6f)
            o.setAngle(angleOf(parent->world().inverse().direction(ahead).xy()));
    } else if (float degrees = toDegrees(c.angle); std::fabs(o.angle() - degrees) > 1e-4f) {
        o.setAngle(degrees);
    }
}

void World2D::writeBack() {
    std::vector<std::pair<int, Collider*>> moved;
    for (auto s : solids) {
        auto& c = static_cast<Collider&>(*s);
        if (!c.isBody || !c.solid) continue;
        auto& body = static_cast<Body&>(c);
        Vec2 at = vec(c.solid->GetPosition());
        if (body.rail) {
            if (body.frozen & Body::X) at.x = body.railAt.x;
            if (body.frozen & Body::Y) at.y = body.railAt.y;
        }
        bool nested = c.object().parent() && body.bodyKind == Body::Dynamic;
        bool still = at == c.place && c.solid->GetAngle() == c.angle;
        if (still && !nested) continue;
        int depth = 0;
        for (auto o = c.object().parent(); o; o = o->parent()) ++depth;
        c.place = at;
        c.angle = c.solid->GetAngle();
        c.shifted = c.shifted || !still;
        moved.emplace_back(depth, &c);
    }
    // Parents first: their move takes the children along, which then go where their own bodies are.
    std::stable_sort(moved.begin(), moved.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (auto [depth, c] : moved)
        if (c->shifted || c->seen != c->object().placeVersion()) write(*c);
    for (auto [depth, c] : moved) c->seen = c->object().placeVersion();
    for (auto s : solids)
        if (s->carrier != s && s->carrier->shifted) s->seen = s->object().placeVersion();
}

// --- who touches whom ---

bool World2D::ShouldCollide(b2Fixture* a, b2Fixture* b) {
    return !a->IsSensor() && !b->IsSensor() && Layers::meets(colliderOf(*a).layer, colliderOf(*b).layer) &&
           !ignores(colliderOf(*a), colliderOf(*b));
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
        bool leapt = !near(c.place, c.placeBefore, leap);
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
        bool leapt = !near(c.place, c.placeBefore, leap);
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
