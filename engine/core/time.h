#pragma once
#include <cstdint>

namespace engine {

/// The clocks of the running frame. Logic runs at exactly `frameRate` frames a second, whatever the display does.
struct Time {
    static inline double now = 0;       ///< scaled seconds of this process's play
    static inline double real = 0;      ///< the same, unscaled
    static inline float delta = 0;      ///< scaled length of this frame
    static inline float realDelta = 0;  ///< unscaled
    static inline uint64_t frame = 0;
    static inline double sinceSceneLoad = 0;  ///< scaled seconds in this scene

    // These belong to the process; a scene of another game or of the platform finds them at their defaults.
    static inline float scale = 1;     ///< 0 stops steps, waits and tweens; frame callbacks go on
    static inline float step = 0.02f;  ///< length of a physics step in scaled seconds
    static inline int frameRate = 60;
};

}  // namespace engine
