/*
 * Finds the object under a screen point, separately for the flat and the deep world. Both sync
 * first, then go through the cameras from the last in the list to the first and stop at the first
 * accepted object. The flat world asks the on-screen surfaces before any camera and prefers what
 * is drawn last; the deep world prefers what is nearest along the camera's ray.
 */
#include "engine/physics/physics2d.h"
#include "engine/physics/physics3d.h"
#include "engine/physics/world2d.h"
#include "engine/physics/world3d.h"
#include "engine/scene/camera.h"
#include "engine/scene/surface.h"

// What lies under a finger, in either world.
namespace engine {

namespace {

/// Below a surface everything is drawn in the surface's place.
int drawnOrder(const Object& object) {
    int order = object.order();
    // Goes on up to the root, so the outermost surface decides.
    for (auto o = &object; o; o = o->parent())
        if (o->find<Surface>()) order = o->order();
    return order;
}
std::vector<int> treePath(const Object& object) {
    std::vector<int> path;
    for (auto o = &object; o; o = o->parent()) path.push_back(o->siblingIndex());
    // Root first, so that paths compare like words: {0, 2} comes after {0, 1, 5}, and a child {0,
    // 1} after its parent {0}.
    std::reverse(path.begin(), path.end());
    return path;
}
bool drawnAfter(const Object& a, const Object& b) {
    int x = drawnOrder(a), y = drawnOrder(b);
    return x != y ? x > y : treePath(a) > treePath(b);
}
// A surface that isn't on screen itself still counts if one further up is. Without a surface the
// answer is false.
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
    // On-screen surfaces take the screen point as it is, with depth 0 and all layers.
    if (auto o = topmost(screen, ~0u, true)) return {o, screen, 0};
    auto& cameras = Camera::all();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        auto& c = **camera;
        // Viewports are in shares of the screen: 400 on a width of 800 is 0.5.
        Vec2 share = {screen.x / stage().screen().x, screen.y / stage().screen().y};
        if (!c.viewport.contains(share)) continue;
        if (auto o = topmost(c.toWorldAtZ(screen, 0).xy(), c.layers, false)) {
            // The search used the plane z = 0. The place reported lies at the object's own depth,
            // where a perspective camera sees the same screen point elsewhere.
            Vec3 at = c.toWorldAtZ(screen, o->worldPosition().z);
            return {o, at, c.view().worldToScreen(at).z};
        }
    }
    return {};
}

System::Pick World3D::pick(Vec2 screen, const Accepts& accepts) {
    sync();
    if (!world) return {};
    auto& cameras = Camera::all();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        auto& c = **camera;
        if (!c.viewport.contains({screen.x / stage().screen().x, screen.y / stage().screen().y})) continue;
        auto ray = c.ray(screen);
        // Sorted by distance, so the first hit that passes is the nearest; hidden and refused
        // objects let the ray through.
        for (auto& h : Physics3D::rayAll(ray.origin, ray.direction, c.farPlane, c.layers))
            if (!h.object->hidden() && accepts(*h.object))
                return {h.object, h.point, c.view().worldToScreen(h.point).z};
    }
    return {};
}

}  // namespace engine
