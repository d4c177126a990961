#pragma once
#include <deque>
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Casual::JumpGame {

/// Its position is the middle of its top.
struct BlockControl {
    static constexpr float speed = 1.7f, blockPopulateDelay = 2, width = 2.6f;
    engine::Vec2 position;
    bool isBlue = true;
    std::optional<float> sinceTouch = {};  ///< a touched block drops out of the row
};

class BlockManager {
public:
    static constexpr float blocksDistance = 2.8f;
    explicit BlockManager(engine::Random& random);
    void advance(float seconds);
    /// The block that a player at x = 0 would meet so many seconds from now.
    BlockControl* below(float later = 0);

    std::deque<BlockControl> blockFamily;  ///< the oldest first

private:
    void append();
    void RePopulate();
    engine::Random& random;
};

/// Bounces at x = 0; heights are those of its lower edge over the row.
struct Player {
    static constexpr float bounceForce = 400, bounceSpeed = bounceForce * 0.02f;
    /// One bounce lasts just as long as the row takes to bring the next block, so that it never drifts off them.
    static constexpr float airTime = BlockManager::blocksDistance / BlockControl::speed;
    static constexpr float gravity = 2 * bounceSpeed / airTime, apex = bounceSpeed * airTime / 4;
    static constexpr float swapTime = 0.3f;

    float y = apex, velocity = 0;
    bool isBlue = true;  ///< what counts: it follows the look by half a swap
    bool looksBlue = true;
    float sinceTap = swapTime;

    bool rotating() const { return sinceTap < swapTime; }
    float untilLanding() const;
};

class Bouncing {
public:
    enum class Event { none, bounced, wrongColor, fell };
    explicit Bouncing(engine::Random& random) : blocks(random) {}

    bool tap();  ///< false while a swap is under way
    Event advance(float seconds);

    BlockManager blocks;
    Player player;
    bool over = false;

private:
    void move(float seconds);
};

/// The time scale after one more bounce.
inline float spedUp(float scale) { return scale < 3 ? scale + 0.06f : scale; }

}  // namespace Tovani::Game::Casual::JumpGame
