#pragma once
#include "engine/core/time.h"
#include "platform/look/age_curves.h"

namespace look {

/// When something last happened, for drawings that follow from its age. Until it is marked, that was long ago.
class Stamp {
public:
    static Stamp now() {
        Stamp stamp;
        return stamp.mark(), stamp;
    }
    void mark() { at = engine::Time::now; }
    void clear() { at = never; }
    bool marked() const { return at != never; }

    float since() const { return static_cast<float>(engine::Time::now - at); }  ///< seconds of game time
    /// How far a motion of that length has come: 0 at the mark, 1 when it is over.
    float share(float seconds) const { return engine::clamp01(since() / seconds); }
    float left(float seconds) const { return 1 - share(seconds); }
    /// A swing between −1 and 1 that dies away within `seconds`; `pace` is radians a second.
    float wobble(float seconds, float pace) const { return left(seconds) * std::sin(since() * pace); }
    /// The same from full stretch: the squash after a knock.
    float recoil(float seconds, float pace) const { return left(seconds) * std::cos(since() * pace); }
    float hump(float seconds) const { return look::hump(since(), seconds); }

private:
    static constexpr double never = -1e4;
    double at = never;
};

}  // namespace look
