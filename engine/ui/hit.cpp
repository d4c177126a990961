/*
 * Finds the element under a point of the screen. controlAt() goes through the canvases from the
 * front, and for each a Search walks down the tree, turning the point into every sized element's
 * own coordinates by way of a Sight. An exact hit ends the search; a near miss of a small control
 * is remembered and used if nothing better turns up.
 */
#include "engine/ui/hit.h"

#include "engine/scene/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/control.h"

namespace engine {

namespace {

constexpr float faded = 0.01f;

Camera* cameraOf(const Object& object) {
    for (auto c : Camera::all())
        if (c->layers >> object.layer() & 1) return c;
    return nullptr;
}

/// A point of the screen as a line through the space of a canvas.
struct Sight {
    Vec3 origin, direction{0, 0, 1};
    // Moves the line into the element's space and cuts it with the plane z = 0, so tilted boards
    // work too. A line parallel to the plane falls back to its origin.
    Vec2 in(const Affine& place) const {
        Affine back = place.inverse();
        Vec3 o = back * origin, d = back.direction(direction);
        return (std::fabs(d.z) > 1e-9f ? o - d * (o.z / d.z) : o).xy();
    }
};

Sight sightOf(const Canvas* canvas, const Object& object, Vec2 screen) {
    if (canvas && canvas->onScreen) return {screen, {0, 0, 1}};
    auto camera = cameraOf(object);
    if (!camera) return {screen, {0, 0, 1}};
    auto ray = camera->ray(screen);
    return {ray.origin, ray.direction};
}

struct Search {
    Sight sight;
    const System::Accepts& accepts;
    Object* near = nullptr;  ///< a small control whose widened area was met first

    // Children come before their parent and the last child first, as later ones are drawn on top.
    // An element that is hidden, faded or in an untouchable group shuts out its whole subtree.
    Object* in(Object& o) {
        if (!o.active() || o.hidden() || o.alpha() < faded) return nullptr;
        bool clips = false, reachable = true;
        float least = 0;
        o.each([&](Behaviour& b) {
            if (!b.active()) return;
            if (b.uses & Behaviour::UsesSurface) clips |= static_cast<Surface&>(b).clips;
            if (auto group = dynamic_cast<Group*>(&b)) reachable &= group->touchable;
            if (auto control = dynamic_cast<Control*>(&b)) least = control->minimumTouch;
        });
        if (!reachable) return nullptr;

        bool inside = false, close = false;
        if (o.hasSize()) {
            Rect box = o.rect();
            Vec2 p = sight.in(o.world());
            inside = box.contains(p);
            // With a minimum of 112, a control of 60 by 40 also takes touches up to 26 beside it
            // and 36 above or below.
            Vec2 wide{std::max(box.w, least), std::max(box.h, least)};
            close = !inside && Rect::centred(box.centre(), wide).contains(p);
        }
        if (clips && !inside) return nullptr;
        for (int i = o.childCount(); i-- > 0;)
            if (auto found = in(*o.childAt(i))) return found;
        if (close && !near && accepts(o)) near = &o;
        if (!inside || !accepts(o)) return nullptr;
        // A panel hit exactly gives way to a near control, but a control hit exactly doesn't.
        return near && !o.find<Control>() ? near : &o;
    }
};

}  // namespace

Object* controlAt(Vec2 screen, const System::Accepts& accepts) {
    auto canvases = Canvas::all();
    for (size_t i = canvases.size(); i-- > 0;) {
        auto& root = canvases[i]->object();
        if (root.hidden()) continue;
        Search search{sightOf(canvases[i], root, screen), accepts};
        if (auto found = search.in(root)) return found;
        // A near miss here still goes before whatever lies on the canvases behind.
        if (search.near) return search.near;
    }
    return nullptr;
}

bool takesTouch(Object& object) {
    bool takes = false;
    object.each([&](Behaviour& b) { takes |= b.active() && (b.uses & Behaviour::UsesTouch); });
    return takes;
}

Vec2 toLocal(const Object& object, Vec2 screen) {
    return sightOf(object.findAbove<Canvas>(), object, screen).in(object.world());
}

}  // namespace engine
