/*
 * Builds and maintains a tree of objects with their places, sizes, behaviours and life. Places are
 * lazy: the setters mark an object and everything below it stale, and world() recomputes on demand
 * from the parents. Whether an object is live follows from its own switch and its parent's, and
 * refreshLive() carries a change down the tree, waking, enabling or disabling behaviours on the
 * way. Changes to order, layer or visibility set the stage's redraw flag, and removed behaviours
 * and destroyed objects are handed to the stage.
 */
#include "engine/scene/object.h"

#include "engine/core/random.h"
#include "engine/scene/stage_impl.h"

namespace engine {

namespace {
Stage::Impl& impl() { return *stage().impl; }
}  // namespace

Object::~Object() {
    for (auto& b : behaviours)
        if (b->alive()) impl().forget(*b);  // attached after the object had died
    behaviours.clear();
    for (auto k : kids) delete k;
}

// --- building ---

Object& Object::child(std::string_view name) {
    auto o = new Object;
    o->title = name;
    o->up = this;
    o->layerIndex = layerIndex;
    // Copied straight in, since a new object has no behaviours to enable yet.
    o->live = live;
    kids.push_back(o);
    return *o;
}

Object& Object::sized(Vec2 size) {
    sizedElement = true;
    ownSize = size;
    touchPlace();
    return *this;
}
Object& Object::anchored(Vec2 onParent) { return anchorPoint = onParent, touchPlace(), *this; }
Object& Object::pivoted(Vec2 onSelf) { return pivot = onSelf, touchPlace(), *this; }
Object& Object::stretched(Vec2 share) {
    sizedElement = true;
    stretch = share;
    touchPlace();
    return *this;
}
Object& Object::tagged(std::string_view tag) { return label = tag, *this; }
Object& Object::layered(int layer) {
    layerIndex = layer;
    for (auto k : kids) k->layered(layer);
    impl().redraw = true;
    return *this;
}
Object& Object::ordered(int order) { return drawOrder = order, impl().redraw = true, *this; }

void Object::attach(std::unique_ptr<Behaviour> behaviour) {
    auto& b = *behaviour;
    b.host = this;
    behaviours.push_back(std::move(behaviour));
    impl().attached(b);
}

void Object::remove(Behaviour& behaviour) {
    auto it = std::find_if(behaviours.begin(), behaviours.end(), [&](auto& b) { return b.get() == &behaviour; });
    if (it == behaviours.end() || !behaviour.alive()) return;
    if (behaviour.live) behaviour.live = false, behaviour.onDisable();
    if (behaviour.awoken) behaviour.onDestroy();
    impl().routines.stopAllBy(&behaviour);
    impl().forget(behaviour);
    behaviour.die();
    // The callbacks above may have attached or removed others, so the earlier iterator can no
    // longer be used.
    it = std::find_if(behaviours.begin(), behaviours.end(), [&](auto& b) { return b.get() == &behaviour; });
    // Handed to the stage instead of freed here, since the behaviour may itself be the caller.
    impl().removed.push_back(std::move(*it));
    behaviours.erase(it);
}

// --- tree ---

Object* Object::find(std::string_view name) const {
    // Direct children come before anything deeper: a child called "door" wins over a "door" below
    // an earlier sibling.
    for (auto k : kids)
        if (k->title == name) return k;
    for (auto k : kids)
        if (auto f = k->find(name)) return f;
    return nullptr;
}

void Object::setParent(Object& parent, bool keepWorldPlace) {
    if (&parent == up) return;
    // Measured before the move, as all three depend on the old parent.
    Vec3 place = worldPosition();
    Quat turn = worldRotation();
    Affine before = world();
    std::erase(up ? up->kids : impl().roots, this);
    up = &parent;
    parent.kids.push_back(this);
    stale = false;
    touchPlace();
    if (keepWorldPlace) {
        // The lengths of the world axes hold the scale with all parents' included. The object gets
        // unit scale under the new parent first, then each axis gets its old length divided by the
        // new one: 6 before and 2 now gives 3.
        Vec3 grown{before.x.length(), before.y.length(), before.z.length()}, mine{1, 1, 1};
        setScale(mine);
        setWorldRotation(turn);
        const Affine& now = world();
        auto share = [](Vec3 was, Vec3 is, float length) {  // below 0: mirrored
            return std::copysign(length / std::max(is.length(), 1e-9f), dot(was, is));
        };
        setScale({share(before.x, now.x, grown.x), share(before.y, now.y, grown.y), share(before.z, now.z, grown.z)});
        setWorldPosition(place);
    }
    refreshLive();
    impl().redraw = true;
}

int Object::siblingIndex() const {
    auto& all = up ? up->kids : impl().roots;
    return static_cast<int>(std::find(all.begin(), all.end(), this) - all.begin());
}
void Object::setSiblingIndex(int index) {
    auto& all = up ? up->kids : impl().roots;
    std::erase(all, this);
    // The object is already out of the list, so the clamp's upper end is the last place and
    // toFront() may pass a huge index.
    all.insert(all.begin() + std::clamp(index, 0, static_cast<int>(all.size())), this);
    impl().redraw = true;
}

// --- place ---

// A stale object's children are always stale too, so the walk may stop there.
void Object::touchPlace() {
    if (stale) return;
    stale = true;
    for (auto k : kids) k->touchPlace();
}

void Object::setPosition(Vec3 p) {
    if (p == localPosition) return;
    localPosition = p;
    touchPlace();
}
void Object::setScale(Vec3 s) {
    if (s == localScale) return;
    localScale = s;
    touchPlace();
}
void Object::setAngle(float degrees) {
    // After setRotation() flatAngle is out of date, so equality counts only while flat.
    if (flat && degrees == flatAngle) return;
    flat = true;
    flatAngle = degrees;
    touchPlace();
}
float Object::angle() const { return flat ? flatAngle : localRotation.euler().z; }
Quat Object::rotation() const { return flat ? Quat::axis({0, 0, 1}, flatAngle) : localRotation; }
void Object::setRotation(Quat q) {
    flat = false;
    localRotation = q;
    touchPlace();
}

const Affine& Object::world() const {
    if (!stale) return worldPlace;
    Affine own;
    if (flat) {
        float s = 0, c = 1;
        if (flatAngle != 0) s = std::sin(toRadians(flatAngle)), c = std::cos(toRadians(flatAngle));
        own.x = {c * localScale.x, s * localScale.x, 0};
        own.y = {-s * localScale.y, c * localScale.y, 0};
        own.z = {0, 0, localScale.z};
        own.origin = localPosition;
    } else {
        own = Affine::of(localPosition, localRotation, localScale);
    }
    if (up) {
        if (up->sizedElement) {
            Rect r = up->rect();
            // A parent of 200 by 100 with its pivot in the middle has the box {-100, -50, 200,
            // 100}; anchor (1, 1) then shifts the origin by (100, 50), the upper right corner.
            own.origin += Vec3{r.x + r.w * anchorPoint.x, r.y + r.h * anchorPoint.y};
        }
        worldPlace = up->world() * own;
    } else {
        worldPlace = own;
    }
    stale = false;
    ++version;
    return worldPlace;
}
// world() runs first, so a pending change is counted before the number is read.
uint32_t Object::placeVersion() const { return world(), version; }

void Object::setWorldPosition(Vec3 p) {
    if (!up) return setPosition(p);
    // Undoes world(): into the parent's coordinates first, then less the anchor point.
    Vec3 local = up->world().inverse() * p;
    if (up->sizedElement) {
        Rect r = up->rect();
        local -= Vec3{r.x + r.w * anchorPoint.x, r.y + r.h * anchorPoint.y};
    }
    setPosition(local);
}
Quat Object::worldRotation() const {
    Quat q = rotation();
    for (auto o = up; o; o = o->up) q = o->rotation() * q;
    return q;
}
void Object::setWorldRotation(Quat q) { setRotation(up ? up->worldRotation().inverse() * q : q); }

Vec2 Object::size() const {
    // A parent 200 wide, a share of 1 and an own width of -20 give 180. With no parent, or no
    // share either way, ownSize stands alone.
    return up && (stretch.x != 0 || stretch.y != 0) ? up->size() * stretch + ownSize : ownSize;
}
Rect Object::rect() const {
    Vec2 s = size();
    return {-pivot.x * s.x, -pivot.y * s.y, s.x, s.y};
}

void Object::setAlpha(float a) { ownAlpha = a; }
float Object::worldAlpha() const {
    float a = ownAlpha;
    for (auto o = up; o; o = o->up) a *= o->ownAlpha;
    return a;
}

// --- life ---

void Object::setActive(bool active) {
    if (on == active) return;
    on = active;
    refreshLive();
}

void Object::refreshLive() {
    bool now = on && alive() && (!up || up->live);
    if (now == live) return;
    live = now;
    impl().redraw = true;
    if (!now) impl().routines.stopAllOf(*this);
    // Goes by index, as a callback may attach more behaviours and move the vector. If one switches
    // the object back, the nested call has dealt with the whole list, so this loop ends.
    for (size_t i = 0; i < behaviours.size() && live == now; ++i) {  // one of them may turn it back
        auto& b = *behaviours[i];
        if (now && !b.awoken) {
            if (impl().building) impl().toWake.emplace_back(b);
            else impl().wake(b);
        } else if (b.on && b.awoken && b.live != now) {
            b.live = now;
            now ? b.onEnable() : b.onDisable();
        }
    }
    // children() returns a copy, so callbacks may add or move children during the walk.
    for (auto k : children()) k->refreshLive();
}

void Object::setHidden(bool hidden) {
    if (parked == hidden) return;
    parked = hidden;
    impl().redraw = true;
}
bool Object::hidden() const { return parked || (up && up->hidden()); }

void Object::setStill(bool still) {
    stands = still;
    if (!still) return;
    for (Behaviour* b : allBelow<Behaviour>()) b->stopRoutines();
}

void Object::destroy() {
    if (alive()) impl().bury(*this);
}
void Object::destroy(float afterSeconds) {
    // An empty tween serves as the timer, and destroy() runs when it is through.
    Tween::start(this, afterSeconds, [](float) {}).then([this] { destroy(); }).state->lasting = true;
}
Object& Object::keep() { return survives = true, *this; }
bool Object::kept() const { return survives || (up && up->kept()); }

}  // namespace engine
