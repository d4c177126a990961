#include "engine/physics/physics2d.h"

#include <box2d/b2_distance.h>

#include "engine/physics/world2d.h"
#include "engine/scene/camera.h"
#include "engine/scene/surface.h"

namespace engine {

namespace {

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

/// In the order of appearance, each once.
std::vector<Object*> objectsTouching(const b2Shape& shape, b2Transform at, uint32_t layers) {
    auto world = synced();
    if (!world) return {};
    std::vector<Object*> found;
    b2AABB box;
    shape.ComputeAABB(&box, at, 0);
    search(*world, box, [&](b2Fixture& f) {
        if (!among(f, layers) || !b2TestOverlap(&shape, 0, f.GetShape(), 0, at, f.GetBody()->GetTransform())) return;
        auto o = &World2D::colliderOf(f).object();
        if (std::find(found.begin(), found.end(), o) == found.end()) found.push_back(o);
    });
    return found;
}

void eachAt(b2World& world, Vec2 point, uint32_t layers, auto action) {
    b2Vec2 p = world2D().in(point);
    search(world, {p, p}, [&](b2Fixture& f) {
        if (among(f, layers) && f.TestPoint(p)) action(f);
    });
}

}  // namespace

std::vector<Hit> Physics2D::rayAll(Vec2 from, Vec2 direction, float length, uint32_t layers) {
    auto world = synced();
    direction = direction.normalized();
    if (!world || direction == Vec2{}) return {};
    std::vector<Hit> hits;
    eachAt(*world, from, layers, [&](b2Fixture& f) {
        hits.push_back({&World2D::colliderOf(f).object(), from, -direction, 0});
    });
    struct Callback : b2RayCastCallback {
        std::vector<Hit>& hits;
        uint32_t layers;
        float length;
        Callback(std::vector<Hit>& h, uint32_t l, float length) : hits(h), layers(l), length(length) {}
        float ReportFixture(b2Fixture* f, const b2Vec2& point, const b2Vec2& normal, float fraction) override {
            if (among(*f, layers))
                hits.push_back(
                    {&World2D::colliderOf(*f).object(), world2D().out(point), {normal.x, normal.y}, fraction * length});
            return 1;
        }
    } callback(hits, layers, length);
    if (length > 0) world->RayCast(&callback, world2D().in(from), world2D().in(from + direction * length));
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
std::vector<Object*> Physics2D::inCircle(Vec2 centre, float radius, uint32_t layers) {
    synced();
    b2CircleShape circle;
    circle.m_radius = radius / world2D().unit();
    return objectsTouching(circle, {world2D().in(centre), b2Rot(0)}, layers);
}
std::vector<Object*> Physics2D::inBox(Vec2 centre, Vec2 size, float degrees, uint32_t layers) {
    synced();
    b2PolygonShape box;
    b2Vec2 half = world2D().in(size / 2);
    box.SetAsBox(std::max(half.x, b2_linearSlop), std::max(half.y, b2_linearSlop));
    return objectsTouching(box, {world2D().in(centre), b2Rot(toRadians(degrees))}, layers);
}

Vec2 Physics2D::closest(const Object& object, Vec2 from) {
    if (!synced()) return from;
    b2Vec2 p = world2D().in(from), best = p;
    float nearest = std::numeric_limits<float>::max();
    object.each([&](Behaviour& b) {
        auto c = dynamic_cast<Collider*>(&b);
        if (!c || !c->active()) return;
        for (auto f : World2D::shapesOf(*c)) {
            if (f->TestPoint(p)) {
                nearest = 0;
                best = p;
                return;
            }
            b2DistanceInput input;
            input.proxyA.Set(f->GetShape(), 0);
            input.proxyB.Set(&p, 1, 0);
            input.transformA = f->GetBody()->GetTransform();
            input.transformB.SetIdentity();
            input.useRadii = true;
            b2SimplexCache cache{};
            b2DistanceOutput out;
            b2Distance(&out, &cache, &input);
            if (out.distance < nearest) {
                nearest = out.distance;
                best = out.pointA;
            }
        }
    });
    return world2D().out(best);
}

// --- what lies under a finger ---

namespace {

/// Below a surface everything is drawn in the surface's place.
int drawnOrder(const Object& object) {
    int order = object.order();
    for (auto o = &object; o; o = o->parent())
        if (o->find<Surface>()) order = o->order();
    return order;
}
std::vector<int> treePath(const Object& object) {
    std::vector<int> path;
    for (auto o = &object; o; o = o->parent()) path.push_back(o->siblingIndex());
    std::reverse(path.begin(), path.end());
    return path;
}
bool drawnAfter(const Object& a, const Object& b) {
    int x = drawnOrder(a), y = drawnOrder(b);
    return x != y ? x > y : treePath(a) > treePath(b);
}
bool onScreen(const Object& object) {
    auto surface = object.findAbove<Surface>();
    return surface && (surface->onScreen || (surface->object().parent() && onScreen(*surface->object().parent())));
}

}  // namespace

System::Pick World2D::pick(Vec2 screen, const Accepts& accepts) {
    sync();
    if (!world) return {};
    auto topmost = [&](Vec2 point, uint32_t layers, bool canvas) {
        Object* best = nullptr;
        for (auto o : Physics2D::at(point, layers))
            if (!o->hidden() && onScreen(*o) == canvas && accepts(*o) && (!best || drawnAfter(*o, *best))) best = o;
        return best;
    };
    if (auto o = topmost(screen, ~0u, true)) return {o, screen, 0};
    auto& cameras = Camera::all();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        auto& c = **camera;
        Vec2 share = {screen.x / stage().screen().x, screen.y / stage().screen().y};
        if (!c.viewport.contains(share)) continue;
        if (auto o = topmost(c.toWorldAtZ(screen, 0).xy(), c.layers, false)) {
            Vec3 at = c.toWorldAtZ(screen, o->worldPosition().z);
            return {o, at, c.view().worldToScreen(at).z};
        }
    }
    return {};
}

}  // namespace engine
