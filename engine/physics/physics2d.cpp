/*
 * Answers ray and point questions about the flat world. Each question first syncs the world with
 * the objects, then collects fixtures through Box2D's callbacks, keeps those whose object is on a
 * wanted layer, and reduces them to one entry per object. A ray joins a point query at its origin
 * with a cast, because Box2D's cast doesn't report a polygon or circle that the ray begins in.
 */
#include "engine/physics/physics2d.h"

#include <box2d/b2_distance.h>

#include "engine/physics/world2d.h"

namespace engine {

namespace {

// May return null, which the questions answer with an empty list.
b2World* synced() {
    world2D().sync();
    return world2D().get();
}
bool among(b2Fixture& f, uint32_t layers) { return layers >> World2D::colliderOf(f).object().layer() & 1; }

/// Calls `action` for every shape that may lie in a box; it returns false to stop.
template <class F>
void search(const b2World& world, b2AABB box, F action) {
    struct Callback : b2QueryCallback {
        F& action;
        explicit Callback(F& a) : action(a) {}
        bool ReportFixture(b2Fixture* f) override { return action(*f), true; }
    } callback(action);
    world.QueryAABB(&callback, box);
}

void eachAt(b2World& world, Vec2 point, uint32_t layers, auto action) {
    b2Vec2 p = world2D().in(point);
    // The box without size finds candidates by their bounds; TestPoint then checks the real shape.
    search(world, {p, p}, [&](b2Fixture& f) {
        if (among(f, layers) && f.TestPoint(p)) action(f);
    });
}

}  // namespace

std::vector<Hit> Physics2D::rayAll(Vec2 from, Vec2 direction, float length, uint32_t layers) {
    auto world = synced();
    // With a direction of length 1, `length` is a distance in world units. A zero direction has no
    // ray and gives no hits.
    direction = direction.normalized();
    if (!world || direction == Vec2{}) return {};
    std::vector<Hit> hits;
    eachAt(*world, from, layers,
           [&](b2Fixture& f) { hits.push_back({&World2D::colliderOf(f).object(), from, -direction, 0}); });
    struct Callback : b2RayCastCallback {
        std::vector<Hit>& hits;
        uint32_t layers;
        float length;
        Callback(std::vector<Hit>& h, uint32_t l, float length) : hits(h), layers(l), length(length) {}
        float ReportFixture(b2Fixture* f, const b2Vec2& point, const b2Vec2& normal, float fraction) override {
            if (among(*f, layers))
                hits.push_back(
                    {&World2D::colliderOf(*f).object(), world2D().out(point), {normal.x, normal.y}, fraction * length});
            // Going on with fraction 1 leaves the ray unclipped, so farther fixtures are reported
            // too, in no fixed order.
            return 1;
        }
    } callback(hits, layers, length);
    // Box2D asserts that a ray has a length, so with length 0 just the hits at the origin remain.
    if (length > 0) world->RayCast(&callback, world2D().in(from), world2D().in(from + direction * length));
    // Nearest first, so the loop below keeps an object's first hit: of fixtures at 2 and 5, the
    // one at 2.
    std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
    std::vector<Hit> once;
    for (auto& h : hits)
        if (std::none_of(once.begin(), once.end(), [&](auto& o) { return o.object == h.object; })) once.push_back(h);
    return once;
}
Hit Physics2D::ray(Vec2 from, Vec2 direction, float length, uint32_t layers) {
    auto all = rayAll(from, direction, length, layers);
    return all.empty() ? Hit{} : all.front();
}

std::vector<Object*> Physics2D::at(Vec2 point, uint32_t layers) {
    auto world = synced();
    std::vector<Object*> found;
    if (world)
        eachAt(*world, point, layers, [&](b2Fixture& f) {
            auto o = &World2D::colliderOf(f).object();
            if (std::find(found.begin(), found.end(), o) == found.end()) found.push_back(o);
        });
    return found;
}

}  // namespace engine
