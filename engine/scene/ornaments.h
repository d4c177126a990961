#pragma once

namespace engine {

/// The clock of what moves for its own sake: what sways, and tweens without an end. Where nothing is being played it
/// comes gently to rest when no finger has been there for a while, so that a phone that lies open has nothing to draw.
/// The next touch sets it going again.
struct Ornaments {
    static inline double now = 0;       ///< scaled seconds
    static inline float pace = 1;       ///< 1, or less while they rest
    static inline bool needed = false;  ///< to be set in every frame of play
    static void beginFrame();
};

}  // namespace engine
