/*
 * Runs the life of objects and behaviours, one frame at a time. attached() files each behaviour by
 * the calls it overrides, wake() and flushStarts() bring it to life in two stages, and runFrame()
 * then walks those lists in a fixed order. Death has two stages as well: bury() takes an object
 * out of play at once, while sweep() frees its memory later, so that code still running on it can
 * finish.
 */
#include "engine/scene/stage.h"

#include "engine/core/time.h"
#include "engine/draw/renderer.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/scene_switch.h"
#include "engine/scene/stage_impl.h"

namespace engine {

Stage::Stage() : impl(std::make_unique<Impl>()) {}
Stage::~Stage() = default;
Stage& stage() {
    static Stage& s = *new Stage;  // outlives every static that may still hold an object
    return s;
}

// --- finding ---

namespace {
template <class Test>
Object* search(Object& o, const Test& fits) {
    if (!o.active()) return nullptr;
    if (fits(o)) return &o;
    for (int i = 0; i < o.childCount(); ++i)
        if (auto f = search(*o.childAt(i), fits)) return f;
    return nullptr;
}
template <class Test>
Object* search(const std::vector<Object*>& roots, const Test& fits) {
    for (auto o : roots)
        if (auto f = search(*o, fits)) return f;
    return nullptr;
}
void collectTag(Object& o, std::string_view tag, std::vector<Object*>& out) {
    if (!o.active()) return;
    if (o.is(tag)) out.push_back(&o);
    for (int i = 0; i < o.childCount(); ++i) collectTag(*o.childAt(i), tag, out);
}
}  // namespace

Object* Stage::find(std::string_view name) const {
    return search(impl->roots, [&](Object& o) { return o.name() == name; });
}
Object* Stage::findByTag(std::string_view tag) const {
    return search(impl->roots, [&](Object& o) { return o.is(tag); });
}
std::vector<Object*> Stage::allByTag(std::string_view tag) const {
    std::vector<Object*> out;
    for (auto r : impl->roots) collectTag(*r, tag, out);
    return out;
}
std::vector<Object*> Stage::roots() const { return impl->roots; }

Object& Stage::create(std::string_view name) {
    auto o = new Object;
    o->title = name;
    o->live = true;
    impl->roots.push_back(o);
    return *o;
}

// Never less than 1920 high, so that every layout fits: what is wider than that keeps dark sides.
void Stage::setScreen(Vec2 shape) { screenSize = {1080, std::max(1920.0f, 1080 * shape.y / shape.x)}; }
void Stage::addSystem(System& system) { parts.push_back(&system); }

// --- waking and starting ---

void Stage::Impl::attached(Behaviour& b) {
    if (b.uses & (Behaviour::UsesDraw | Behaviour::UsesMeshes | Behaviour::UsesSurface)) redraw = true;
    for (auto& list : lists)
        if (b.uses & list.use) list.items.push_back(&b);
    if (building) toWake.emplace_back(b);
    else if (b.object().active()) wake(b);
}

// Does nothing on a second call or while the object is inactive. awake() may destroy the
// behaviour, switch it off or enable it, so everything is checked again before onEnable().
void Stage::Impl::wake(Behaviour& b) {
    if (b.awoken || !b.object().active()) return;
    b.awoken = true;
    b.awake();
    if (b.alive() && b.on && b.object().active() && !b.live) {
        b.live = true;
        b.onEnable();
    }
    if (b.alive()) toStart.emplace_back(b);
}

void Stage::Impl::finishBuilding() {
    // awake() may open a BuildScope of its own, whose end calls this again; with the queue moved
    // out first, that call finds only the newcomers.
    auto due = std::move(toWake);
    toWake.clear();
    for (auto& b : due)
        if (b) wake(*b);
}

void Stage::Impl::flushStarts() {
    // start() may add behaviours and so move the vector, hence the index and the copied reference;
    // newcomers are reached in the same pass. One that is not live stays queued for a later flush.
    for (size_t i = 0; i < toStart.size(); ++i) {
        auto b = toStart[i];
        if (!b || b->started || !b->live) continue;
        b->started = true;
        b->start();
    }
    std::erase_if(toStart, [](auto& b) { return !b || b->started; });
}

BuildScope::BuildScope() { ++stage().impl->building; }
BuildScope::~BuildScope() {
    if (--stage().impl->building == 0) stage().impl->finishBuilding();
}

// --- dying ---

void Stage::Impl::forget(Behaviour& b) {
    // Emptied, not erased: each() may be walking this list by index, and a shift would make it
    // skip a behaviour.
    for (auto& list : lists)
        if (b.uses & list.use)
            if (auto it = std::find(list.items.begin(), list.items.end(), &b); it != list.items.end())
                *it = nullptr, holes = true;
    if (b.uses & (Behaviour::UsesDraw | Behaviour::UsesMeshes | Behaviour::UsesSurface)) redraw = true;
}

void Stage::Impl::bury(Object& o) {
    if (o.dying) return;
    // Set before any callback, so that a second bury() from onDisable() or onDestroy() returns at
    // once. Those calls come while the object is still in the tree; it is unlinked only
    // afterwards.
    o.dying = true;
    for (auto k : o.children()) bury(*k);
    for (size_t i = 0; i < o.behaviours.size(); ++i) {
        auto& b = *o.behaviours[i];
        if (b.live) b.live = false, b.onDisable();
        if (b.awoken) b.onDestroy();
        forget(b);
    }
    for (auto k : o.children()) bury(*k);  // what was made in farewell
    routines.stopAllOf(o);
    tweens.stopAllOf(o);
    o.live = false;
    for (auto& b : o.behaviours) b->die();
    o.die();
    std::erase(o.up ? o.up->kids : roots, &o);
    buried.push_back(&o);
    redraw = true;
}

void Stage::Impl::sweep() {
    if (holes)
        for (auto& list : lists) std::erase(list.items, nullptr);
    holes = false;
    auto gone = std::move(buried);
    buried.clear();
    for (auto o : gone) delete o;
    removed.clear();
}

void Stage::clear() {
    for (auto r : roots()) r->destroy();
    impl->routines.clear();
    impl->tweens.clear();
    impl->toWake.clear();
    impl->toStart.clear();
    impl->sweep();
}

// --- a frame ---

void Stage::runFrame(Renderer* screen) {
    auto& s = *impl;
    // Takes up a load asked for outside a frame, such as the first; the call at the end takes
    // those asked for within it.
    switchScene();
    Time::realDelta = 1.0f / static_cast<float>(Time::frameRate);
    Time::delta = Time::realDelta * Time::scale;
    ++Time::frame;
    Time::real += Time::realDelta;
    Time::now += Time::delta;
    Time::sinceSceneLoad += Time::delta;

    for (auto part : parts) part->beginFrame();
    Ornaments::beginFrame();

    s.owedSteps += Time::delta;
    // Steps have a fixed length whatever the frame's. At 60 frames a second and a step of 0.02,
    // each frame adds about 0.0167: the first owes too little, the next five run one step each,
    // and the debt is back at 0. The small tolerance keeps rounding from putting that last step
    // off.
    while (s.owedSteps >= Time::step - 1e-6) {
        s.owedSteps -= Time::step;
        // While a step runs, Time::delta reads as the step's length; the frame's own value is put
        // back after it.
        float frame = std::exchange(Time::delta, Time::step);
        s.flushStarts();
        s.each(Behaviour::UsesFixed, [](Behaviour& b) {
            if (b.begun()) b.fixedUpdate();
        });
        for (auto part : parts) part->step(Time::step);
        Time::delta = frame;
    }

    s.flushStarts();
    s.each(Behaviour::UsesUpdate, [](Behaviour& b) {
        if (b.begun()) b.update();
    });
    s.routines.wake(Wait::Frames);
    s.tweens.update();
    // Comes after updates, routines and tweens, so lateUpdate() sees where they have put things in
    // this frame.
    s.each(Behaviour::UsesLate, [](Behaviour& b) {
        if (b.begun()) b.lateUpdate();
    });
    for (auto part : parts) part->afterFrame();
    if (screen && screen->isDue(s.tweens.moving(), Ornaments::pace == 0)) draw(*screen);
    s.routines.wake(Wait::EndOfFrame);
    s.sweep();
    switchScene();
}

bool Stage::pressBack() {
    for (auto& list : impl->lists)
        if (list.use == Behaviour::UsesBack)
            for (size_t i = list.items.size(); i-- > 0;)
                if (auto b = list.items[i]; b && b->active() && b->onBack()) return true;
    return false;
}
void Stage::pressKey(int key, bool down) {
    impl->each(Behaviour::UsesKeys, [&](Behaviour& b) { b.onKey(key, down); });
}
void Stage::pauseApp(bool paused) {
    impl->each(Behaviour::UsesAppPause, [&](Behaviour& b) { b.onAppPause(paused); });
}

}  // namespace engine
