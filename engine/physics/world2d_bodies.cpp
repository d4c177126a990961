/*
 * Moves places, shapes and masses from objects into Box2D, and body movement back to objects. On
 * the way in, place makes or moves the carrier's body, then rebuilds a collider's fixtures if its
 * shape relative to the carrier has changed; build ends by weighing the carrier again. On the way
 * out, writeBack picks the bodies that moved and write sets their objects, parents before
 * children. Both directions share place and angle, the last state agreed between object and body,
 * and shifted, which marks carriers whose triggers need a new test.
 */
#include "engine/physics/joints.h"
#include "engine/physics/outline.h"
#include "engine/physics/world2d.h"

// Keeps the bodies of the flat world and their objects alike, in both directions.
namespace engine {

namespace {

// Half of what Box2D lets shapes sink into each other, so that resting ones touch exactly where they are drawn.
constexpr float skin = b2_linearSlop / 2;

}  // namespace

// --- objects to bodies ---

World2D::Frame World2D::frameOf(const Object& object) const {
    const Affine& w = object.world();
    // A mirrored object has its x axis flipped, which atan2 alone would read as half a turn. With
    // scale.x at -1 and no rotation the axis is (-1, 0); times side it is (1, 0), so the angle is
    // 0. The mirroring itself reaches the shapes through relX and relY in place.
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
        // The cast needs the values of bodyKind to match those of b2BodyType.
        def.type = static_cast<b2BodyType>(body.bodyKind);
        def.gravityScale = body.gravityScale;
        def.linearDamping = body.dragSpeed;
        def.angularDamping = body.dragTurning;
        def.fixedRotation = body.frozen & Body::Turn;
        def.linearVelocity = in(body.firstVelocity);
        def.angularVelocity = toRadians(body.firstSpin);
    }
    c.solid = world->CreateBody(&def);
    // Before and now start out equal, so met finds no path from somewhere else in the first step.
    c.place = c.placeBefore = f.at;
    c.angle = c.angleBefore = f.angle;
    if (c.isBody) weigh(static_cast<Body&>(c));
}

void World2D::follow(Collider& c) {
    Frame f = frameOf(c.object());
    // frameOf gives an angle within one turn, while c.angle keeps counting turns. The remainder is
    // the shortest way between them: from 7.0 to a frame angle of 0.8168 the difference is
    // -6.1832, which becomes 0.1, and the body goes on to 7.1 instead of spinning back.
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
    // The rail is anchored at the old place and would pull the body back there; hold can make a
    // new one where the body is now.
    if (c.isBody) destroy(static_cast<Body&>(c).rail);
}

void World2D::place(Solid& solid) {
    auto& c = static_cast<Collider&>(solid);
    auto& carrier = static_cast<Collider&>(*solid.carrier);
    // A body just entered already has the object's frame, so follow finds nothing to do for it.
    if (!carrier.solid) enter(carrier);
    if (&carrier == &c) follow(c);

    Frame f = frameOf(carrier.object());
    const Affine& w = c.object().world();
    float back = -toDegrees(f.angle);
    // The collider's axes and origin as seen from the carrier, in metres, with scale still in
    // them. A carrier at (1, 0) turned by 90 degrees sees a part at (1, 2) at (2, 0). Moving or
    // turning both together changes none of this, so the fixtures stay.
    Vec2 x = (w.x.xy() / metre).rotated(back), y = (w.y.xy() / metre).rotated(back);
    Vec2 at = &carrier == &c ? Vec2{} : (w.origin.xy() / metre - f.at).rotated(back);
    Vec2 fits = c.object().hasSize() ? c.object().size() : Vec2{};
    if (!c.reshaped && within(x, c.relX, 1e-4f * c.relX.length()) && within(y, c.relY, 1e-4f * c.relY.length()) &&
        within(at, c.relAt, 1e-4f) && fits == c.fittedTo)
        return;
    c.relX = x;
    c.relY = y;
    c.relAt = at;
    c.fittedTo = fits;
    build(c, carrier);
}

void World2D::build(Collider& c, Collider& carrier) {
    // IsSensor has to be read before the fixture is destroyed, or the count in sensors can't be
    // kept right.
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
        // Box2D copies the shape into the fixture, so the local shapes below may go out of scope.
        // No density is set, which leaves it at 0: the mass comes from weigh alone.
        auto add = [&](const b2Shape& shape) {
            def.shape = &shape;
            c.fixtures.push_back(carrier.solid->CreateFixture(&def));
            sensors += s.trigger;
        };
        if (s.kind == Collider::Shape::Circle) {
            b2CircleShape circle;
            circle.m_p = b2(placed(s.points[0]));
            // Box2D has no ellipses, so the longer axis decides: a radius of 50 with axes of 0.01
            // and 0.02 gives 1 metre.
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
            if (apart.empty() || !within(p, apart.back(), b2_linearSlop)) apart.push_back(p);
        if (s.kind == Collider::Shape::Line) {
            // Written as i + 1 because size() - 1 would wrap around to a huge number for an empty
            // line.
            for (size_t i = 0; i + 1 < apart.size(); ++i) {
                b2EdgeShape edge;
                edge.SetTwoSided(b2(apart[i]), b2(apart[i + 1]));
                // Its neighbours, for PreSolve; at an open end the end itself.
                bool closed = within(apart.front(), apart.back(), b2_linearSlop);
                // In a closed line the first and last points coincide, so the neighbour lies one
                // further in. For A B C A, the edge A-B gets C before it and the edge C-A gets B
                // after it.
                edge.m_vertex0 = b2(i > 0 ? apart[i - 1] : closed ? apart[apart.size() - 2] : apart[i]);
                edge.m_vertex3 = b2(i + 2 < apart.size() ? apart[i + 2] : closed ? apart[1] : apart[i + 1]);
                edge.m_radius = skin;
                add(edge);
            }
            continue;
        }
        while (apart.size() > 1 && within(apart.front(), apart.back(), b2_linearSlop)) apart.pop_back();
        // Box2D's polygons must be convex and have a limited number of corners, so an outline may
        // become several fixtures.
        for (auto& piece : convexPieces(std::move(apart), b2_maxPolygonVertices)) {
            b2PolygonShape polygon;
            // Relies on Vec2 having the same memory layout as b2Vec2: two floats, x then y.
            polygon.Set(reinterpret_cast<const ::b2Vec2*>(piece.data()), static_cast<int32>(piece.size()));
            polygon.m_radius = skin;
            add(polygon);
        }
    }
    carrier.shifted = true;
    if (carrier.isBody) weigh(static_cast<Body&>(carrier));
}

// Adds up the shapes as if their density were 1, then scales the result to massValue. Two shapes
// of area 1 on a body of mass 4 give a sum of 2, so the inertia is doubled and the centre lies
// midway between theirs. Does nothing before the body exists or unless it is dynamic.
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
            // Inertias can simply be added, since ComputeMass gives each about the body's origin,
            // which is also what SetMassData expects.
            all.I += part.I;
        }
    }
    if (all.mass > 0) {
        all.center *= 1 / all.mass;
        all.I *= body.massValue / all.mass;
    } else {
        // Without any area, as with lines alone, there is nothing to scale. An inertia of 0 would
        // keep the body from ever turning.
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
    // Must follow SetType, which makes Box2D work out the mass anew from the fixtures.
    weigh(body);
    body.shifted = true;
}

// Frozen axes are a rail: unlike a velocity set to 0, it also takes the push of what hits the body.
void World2D::hold(Body& body) {
    if (body.rail || !(body.frozen & (Body::X | Body::Y)) || body.bodyKind != Body::Dynamic) return;
    // writeBack sets the frozen coordinates to exactly these, so the joint's small errors don't
    // add up to a drift.
    body.railAt = body.place;
    if ((body.frozen & Body::X) && (body.frozen & Body::Y)) {
        // Holds the position but leaves turning free; Body::Turn is dealt with by fixedRotation in
        // enter.
        b2RevoluteJointDef def;
        def.Initialize(&ground(), body.solid, body.solid->GetPosition());
        body.rail = world->CreateJoint(&def);
    } else {
        // A wheel joint lets the body slide along its axis and turn. With X frozen the axis is (0,
        // 1), so only movement along y is left.
        b2WheelJointDef def;
        def.Initialize(&ground(), body.solid, body.solid->GetPosition(),
                       body.frozen & Body::X ? b2Vec2{0, 1} : b2Vec2{1, 0});
        body.rail = world->CreateJoint(&def);
    }
    // The address of the field, not of the joint: whoever is handed only the b2Joint can clear the
    // pointer through it. The body must therefore stay where it is in memory while it has a rail.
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
        // What is left on the carrier weighs differently without this part. A carrier that is
        // itself taken needs no weighing, as its body goes below.
        if (&carrier != &c && carrier.isBody) weigh(static_cast<Body&>(carrier));
    }
    c.fixtures.clear();
    if (!c.solid) return;
    // The pointer is cleared first, so code called during the destruction no longer finds the
    // body.
    world->DestroyBody(std::exchange(c.solid, nullptr));
    if (c.isBody) {
        auto& body = static_cast<Body&>(c);
        // enter starts a body with these, so one that comes back later starts at rest.
        body.firstVelocity = {};
        body.firstSpin = 0;
        body.goal.reset();
    }
}

void World2D::refilter(Solid& solid) {
    if (auto body = static_cast<Collider&>(*solid.carrier).solid)
        for (auto f = body->GetFixtureList(); f; f = f->GetNext()) f->Refilter();
    // Makes findTriggers test the pairs anew instead of carrying over those of the last step.
    solid.carrier->shifted = true;
}

b2Body* World2D::bodyOf(const Object& object) {
    world2D().sync();
    auto c = object.findAbove<Collider>();
    return c && c->carrier ? static_cast<Collider&>(*c->carrier).solid : nullptr;
}

// --- bodies to objects ---

void World2D::write(Collider& c) {
    Object& o = c.object();
    Vec2 at = c.place * metre;
    o.setWorldPosition({at.x, at.y, o.worldPosition().z});
    Vec3 ahead{std::cos(c.angle), std::sin(c.angle)};
    // Under a parent the direction goes through the inverse of the parent's transform, which takes
    // out its turning and mirroring: 120 degrees in the world under a parent at 90 becomes 30. An
    // angle that already fits is left alone, so rounding doesn't creep in.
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
        // A dynamic body stays put in the world when its parent moves, but its object is dragged
        // along. It is therefore kept in the list even when the body itself is still.
        bool nested = c.object().parent() && body.bodyKind == Body::Dynamic;
        bool still = at == c.place && c.solid->GetAngle() == c.angle;
        if (still && !nested) continue;
        int depth = 0;
        for (auto o = c.object().parent(); o; o = o->parent()) ++depth;
        c.place = at;
        c.angle = c.solid->GetAngle();
        // A mark set earlier by follow or build must survive, even if the body has not moved
        // since.
        c.shifted = c.shifted || !still;
        moved.emplace_back(depth, &c);
    }
    // Parents first: their move takes the children along, which then go where their own bodies are.
    std::stable_sort(moved.begin(), moved.end(), [](auto& a, auto& b) { return a.first < b.first; });
    // For a still body, a changed version means that a parent written just before took its object
    // along.
    for (auto [depth, c] : moved)
        if (c->shifted || c->seen != c->object().placeVersion()) write(*c);
    for (auto [depth, c] : moved) c->seen = c->object().placeVersion();
    // Parts without a body of their own moved with their carrier's object; their new version is
    // noted as well, as a result of this write-back.
    for (auto s : solids)
        if (s->carrier != s && s->carrier->shifted) s->seen = s->object().placeVersion();
}

}  // namespace engine
