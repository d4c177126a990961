#pragma once
#include "engine/core/math.h"

namespace engine {

class Object;

/// What one side of a touch hears. `other` and `part` can be read during the call even if just destroyed.
template <class V>
struct ContactOf {
    Object& other;  ///< the other body's object; without a body the collider's
    Object& part;   ///< the object of the very collider that was touched, when `other` has several
    V point;
    V normal;    ///< towards the receiver
    V velocity;  ///< of the other, as the receiver saw it coming
};
struct Contact : ContactOf<Vec2> {};
struct Contact3D : ContactOf<Vec3> {
    float impulse;  ///< how hard, in mass times speed
};

/// What a ray or a question for a place found.
template <class V>
struct HitOf {
    Object* object = nullptr;  ///< the collider's
    V point, normal;
    float distance = 0;
    explicit operator bool() const { return object; }
};
using Hit = HitOf<Vec2>;
using Hit3D = HitOf<Vec3>;

}  // namespace engine
