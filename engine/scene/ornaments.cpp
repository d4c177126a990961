/*
 * Advances a clock for idle movement once per frame, slowing it to a halt over 3 seconds when 10
 * have passed without touch or play, and speeding it up again within 0.4.
 */
#include "engine/scene/ornaments.h"

#include <utility>

#include "engine/core/math.h"
#include "engine/core/time.h"
#include "engine/input/input.h"

namespace engine {

void Ornaments::beginFrame() {
    constexpr double goOnFor = 10;
    constexpr float stopWithin = 3, startWithin = 0.4f;
    static double lastTouch = 0;
    static float speed = 1;
    // Read and cleared together, so play must set it again before each call.
    const bool played = std::exchange(needed, false);
    const bool touched = Input::fingers() > 0 || Input::anyPress() || Input::wheel() != 0;
    if (played || touched || Time::sinceSceneLoad <= Time::delta) lastTouch = Time::real;
    const bool rest = Time::real - lastTouch > goOnFor;
    speed = played ? 1 : clamp01(speed + Time::realDelta / (rest ? -stopWithin : startWithin));
    pace = smoothstep(0, 1, speed);
    now += static_cast<double>(Time::delta * pace);
}

}  // namespace engine
