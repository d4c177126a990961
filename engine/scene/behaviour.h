#pragma once
#include <functional>
#include <string_view>
#include <type_traits>

#include "engine/core/ref.h"
#include "engine/scene/routine.h"
#include "engine/scene/touch.h"

namespace engine {

class Object;
class Painter;
class Renderer;
struct Contact;  // engine/physics/contact.h
struct Contact3D;

/// Code attached to a scene object. Override what is needed: only what is overridden costs anything.
/// Overrides must be public. `object()` is the host.
class Behaviour : public Living {
public:
    virtual ~Behaviour() = default;
    Object& object() const { return *host; }

    // --- life: all objects of a scene wake before any starts; start comes before the first frame ---
    virtual void awake() {}
    virtual void start() {}
    virtual void onEnable() {}
    virtual void onDisable() {}
    virtual void onDestroy() {}

    // --- every frame ---
    virtual void fixedUpdate() {}  ///< before each physics step
    virtual void update() {}
    virtual void lateUpdate() {}
    virtual void draw(Painter&) {}         ///< in the object's own coordinates
    virtual void drawMeshes(Renderer&) {}  ///< 3D, before all flat things of the same camera

    // --- the finger: the topmost control or collider under it takes the press and hears all that follows ---
    virtual void onPress(const Touch&) {}
    virtual void onDrag(const Touch&) {}     ///< every frame in which the finger moved
    virtual void onRelease(const Touch&) {}  ///< wherever it happens
    virtual void onClick(const Touch&) {}    ///< released on the same object, not dragged away
    virtual void onCancel(const Touch&) {}   ///< a list took the finger over, or the object went
    virtual void onSwipe(const Swipe&) {}    ///< every swipe on the world, wherever it began
    virtual void onTap(const Touch&) {}      ///< every short tap on the world, not on a control
    virtual void onPinch(Vec2 /*centre*/, float /*scale*/, float /*degrees*/) {}  ///< changes since the last frame

    // --- physics ---
    virtual void onContact(const Contact&) {}
    virtual void onContactStay(const Contact&) {}  ///< every step
    virtual void onContactEnd(const Contact&) {}
    virtual void onContact(const Contact3D&) {}
    virtual void onContactStay(const Contact3D&) {}
    virtual void onContactEnd(const Contact3D&) {}
    virtual void onTrigger(Object& /*other*/) {}
    virtual void onTriggerStay(Object& /*other*/) {}
    virtual void onTriggerEnd(Object& /*other*/) {}

    // --- the app ---
    virtual void onAppPause(bool /*paused*/) {}
    virtual bool onBack() { return false; }  ///< the back key; true: taken. The youngest is asked first
    virtual void onKey(int /*key*/, bool /*down*/) {}

    // --- routines and delayed calls; all end with the object ---
    Running run(Routine routine);
    Running after(float seconds, std::function<void()> action);
    Running every(float first, float interval, std::function<void()> action);
    void stopRoutines();

    bool enabled() const { return on; }
    void setEnabled(bool on);
    bool present() const { return live; }   ///< enabled, on an active object
    bool active() const;                    ///< the same, on one that doesn't stand still
    bool begun() const { return started; }  ///< start() was called

    /// What a type overrides; found at compile time when it is added.
    enum Uses : uint32_t {
        UsesFixed = 1,
        UsesUpdate = 2,
        UsesLate = 4,
        UsesDraw = 8,
        UsesMeshes = 16,
        UsesTouch = 32,
        UsesGestures = 64,
        UsesBack = 128,
        UsesKeys = 256,
        UsesAppPause = 512,
        UsesSurface = 1024,
        UsesPinch = 2048,
    };
    uint32_t uses = 0;

private:
    friend class Object;
    friend class Stage;
    Object* host = nullptr;
    bool on = true;     // as set
    bool live = false;  // on, and the object active in its tree
    bool awoken = false;
    bool started = false;
};

namespace detail {
template <class M>
struct MemberClass;
template <class C, class F>
struct MemberClass<F C::*> {
    using type = C;
};
#define ENGINE_OVERRIDES(method)                                                                 \
    []<class B>(B*) {                                                                            \
        if constexpr (requires { &B::method; })                                                  \
            return !std::is_same_v<typename MemberClass<decltype(&B::method)>::type, Behaviour>; \
        else return true;                                                                        \
    }(static_cast<T*>(nullptr))
template <class T>
constexpr uint32_t usesOf() {
    uint32_t u = 0;
    if (ENGINE_OVERRIDES(fixedUpdate)) u |= Behaviour::UsesFixed;
    if (ENGINE_OVERRIDES(update)) u |= Behaviour::UsesUpdate;
    if (ENGINE_OVERRIDES(lateUpdate)) u |= Behaviour::UsesLate;
    if (ENGINE_OVERRIDES(draw)) u |= Behaviour::UsesDraw;
    if (ENGINE_OVERRIDES(drawMeshes)) u |= Behaviour::UsesMeshes;
    if (ENGINE_OVERRIDES(onPress) || ENGINE_OVERRIDES(onDrag) || ENGINE_OVERRIDES(onRelease) ||
        ENGINE_OVERRIDES(onClick))
        u |= Behaviour::UsesTouch;
    if (ENGINE_OVERRIDES(onSwipe) || ENGINE_OVERRIDES(onTap) || ENGINE_OVERRIDES(onPinch)) u |= Behaviour::UsesGestures;
    if (ENGINE_OVERRIDES(onPinch)) u |= Behaviour::UsesPinch;
    if (ENGINE_OVERRIDES(onBack)) u |= Behaviour::UsesBack;
    if (ENGINE_OVERRIDES(onKey)) u |= Behaviour::UsesKeys;
    if (ENGINE_OVERRIDES(onAppPause)) u |= Behaviour::UsesAppPause;
    if constexpr (requires { typename T::IsSurface; }) u |= Behaviour::UsesSurface;
    return u;
}
#undef ENGINE_OVERRIDES
}  // namespace detail

}  // namespace engine
