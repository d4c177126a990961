#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/ref.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/tween.h"

namespace engine {

/// A thing in a scene: a place in the world, a spot in the tree, and the behaviours that make it do something.
/// Interface elements are the same, with a size, and an anchor on the parent that their position counts from.
class Object final : public Living {
public:
    // --- building; each returns the object, so that a scene reads like a description ---
    Object& child(std::string_view name = {});
    Object& at(Vec3 local) { return setPosition(local), *this; }
    Object& at(float x, float y, float z = 0) { return at(Vec3{x, y, z}); }
    Object& turned(float degrees) { return setAngle(degrees), *this; }
    Object& scaled(float s) { return setScale({s, s, s}), *this; }
    Object& sized(Vec2 size);  ///< makes it an interface element
    Object& sized(float w, float h) { return sized({w, h}); }
    Object& anchored(Vec2 onParent);         ///< (0,0) lower left of the parent … (1,1) upper right
    Object& pivoted(Vec2 onSelf);            ///< the point of itself that stands at its position
    Object& stretched(Vec2 share = {1, 1});  ///< size counts on top of this share of the parent's size
    Object& tagged(std::string_view tag);
    Object& layered(int layer);  ///< 0 to 31: which cameras see it, which rays hit it; children too
    Object& ordered(int order);  ///< drawn later and above; the tree's order decides among equals

    /// Attaches a behaviour. Inside a scene's builder it wakes when the whole is built, else at once.
    template <class T, class... Args>
    T& add(Args&&... args) {
        auto owned = std::make_unique<T>(std::forward<Args>(args)...);
        T& b = *owned;
        b.uses = detail::usesOf<T>();
        attach(std::move(owned));
        return b;
    }
    template <class T, class... Args>
    Object& with(Args&&... args) {
        return add<T>(std::forward<Args>(args)...), *this;
    }
    template <class T>
    T* find() const {  ///< first behaviour of this type
        for (auto& b : behaviours)
            if (auto t = dynamic_cast<T*>(b.get()); t && t->alive()) return t;
        return nullptr;
    }
    template <class T>
    T* findBelow() const {
        if (auto t = find<T>()) return t;
        for (auto c : kids)
            if (auto t = c->template findBelow<T>()) return t;
        return nullptr;
    }
    template <class T>
    T* findAbove() const {
        for (auto o = this; o; o = o->up)
            if (auto t = o->template find<T>()) return t;
        return nullptr;
    }
    template <class T>
    std::vector<T*> allBelow() const {
        std::vector<T*> out;
        collect(out);
        return out;
    }
    void remove(Behaviour& behaviour);
    /// Calls `action` for each living behaviour of this object; some may come or go meanwhile.
    template <class F>
    void each(F&& action) const {
        for (size_t i = 0; i < behaviours.size(); ++i)
            if (behaviours[i]->alive()) action(*behaviours[i]);
    }

    // --- who ---
    const std::string& name() const { return title; }
    bool is(std::string_view tag) const { return label == tag; }
    int layer() const { return layerIndex; }
    int order() const { return drawOrder; }

    // --- tree ---
    Object* parent() const { return up; }
    std::vector<Object*> children() const { return kids; }
    int childCount() const { return static_cast<int>(kids.size()); }
    Object* childAt(int index) const { return kids[static_cast<size_t>(index)]; }
    Object* find(std::string_view name) const;  ///< anywhere below
    void setParent(Object& parent, bool keepWorldPlace = true);
    int siblingIndex() const;
    void setSiblingIndex(int index);  ///< 0: drawn first among its siblings
    void toFront() { setSiblingIndex(1 << 30); }

    // --- place, relative to the parent (to the anchor point, when the parent has a size) ---
    Vec3 position() const { return localPosition; }
    void setPosition(Vec3 p);
    float angle() const;  ///< degrees about z, counter-clockwise
    void setAngle(float degrees);
    Quat rotation() const;
    void setRotation(Quat q);
    Vec3 scale() const { return localScale; }
    void setScale(Vec3 s);
    void setScale(float s) { setScale({s, s, s}); }
    Vec3 worldPosition() const { return world().origin; }
    void setWorldPosition(Vec3 p);
    Quat worldRotation() const;
    void setWorldRotation(Quat q);
    const Affine& world() const;
    uint32_t placeVersion() const;  ///< changes whenever the place in the world does

    // --- interface elements ---
    bool hasSize() const { return sizedElement; }
    Vec2 size() const;
    Rect rect() const;  ///< own box in own coordinates

    // --- looks shared with everything below ---
    float alpha() const { return ownAlpha; }
    void setAlpha(float a);
    float worldAlpha() const;  ///< with all parents'

    // --- life ---
    bool activeSelf() const { return on; }
    bool active() const { return live; }
    void setActive(bool on);
    /// Not drawn and not touchable, with everything below, but still running and in its place: a parked stage.
    void setHidden(bool hidden);
    bool hidden() const;
    /// Drawn as it is, with everything below, but neither updated nor told of touches and contacts. Routines end.
    void setStill(bool still);
    bool still() const { return stands || (up && up->still()); }
    void destroy();  ///< gone for everybody at once; memory goes at the end of the frame
    void destroy(float afterSeconds);
    Object& keep();  ///< survives scene loads
    bool kept() const;

    // --- motion; all stop with the object ---
    Tween moveTo(Vec3 local, float seconds, Ease ease = ease::standard);
    Tween moveBy(Vec3 delta, float seconds, Ease ease = ease::standard);  ///< adds up with other running moves
    Tween moveAlong(std::vector<Vec3> path, float seconds, bool turn = false, Ease ease = ease::linear);
    Tween turnTo(float degrees, float seconds, Ease ease = ease::standard);  ///< the short way
    Tween turnBy(float degrees, float seconds, Ease ease = ease::standard);
    Tween scaleTo(float scale, float seconds, Ease ease = ease::standard);
    Tween scaleTo(Vec3 scale, float seconds, Ease ease = ease::standard);
    Tween fadeTo(float alpha, float seconds, Ease ease = ease::standard);  ///< with all children
    Tween shake(float strength, float seconds, int swings = 8);            ///< sideways and up, dying away
    Tween punch(float scale, float seconds);                               ///< swells by `scale` and comes back
    void stopTweens();

    ~Object();

private:
    friend class Stage;  // and what it keeps, Stage::Impl
    friend class Behaviour;
    Object() = default;
    void attach(std::unique_ptr<Behaviour> behaviour);
    void touchPlace();
    void refreshLive();
    template <class T>
    void collect(std::vector<T*>& out) const {
        for (auto& b : behaviours)
            if (auto t = dynamic_cast<T*>(b.get()); t && t->alive()) out.push_back(t);
        for (auto c : kids) c->collect(out);
    }

    Vec3 localPosition;
    Quat localRotation;
    Vec3 localScale{1, 1, 1};
    float flatAngle = 0;
    mutable bool stale = true;
    bool flat = true;  // turned about z only
    bool sizedElement = false;
    bool on = true, live = false, parked = false, stands = false, survives = false, dying = false;
    mutable uint32_t version = 0;
    mutable Affine worldPlace;
    float ownAlpha = 1;
    Object* up = nullptr;
    std::vector<Object*> kids;
    std::vector<std::unique_ptr<Behaviour>> behaviours;
    Vec2 ownSize, anchorPoint{0.5f, 0.5f}, pivot{0.5f, 0.5f}, stretch;
    int layerIndex = 0, drawOrder = 0;
    std::string title, label;
};

}  // namespace engine
