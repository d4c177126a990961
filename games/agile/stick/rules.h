#pragma once
#include "engine/core/random.h"

namespace Tovani::Game::Agile::SH {

/// The view is so wide, with 0 in its middle.
constexpr float screenWidth = 5.6f;

struct Stand {
    static constexpr float plainWidth = 1.6f;  ///< before chance makes it narrower or wider
    float x, width;
};

/// The stand under the player, the one to reach, and the one that waits out of sight.
class StandSpawner {
    engine::Random& random;

public:
    static constexpr float nearest = -0.8f, farthest = 1.8f;                ///< of a new stand's middle
    static constexpr float edge = Stand::plainWidth / 2 - screenWidth / 2;  ///< where every stick stands

    explicit StandSpawner(engine::Random& random) : random(random) {}

    Stand currentStand{-screenWidth / 2, Stand::plainWidth};
    Stand nextStand = SpawnStand(0), pendingStand = SpawnStand(screenWidth);

    Stand SpawnStand(float offset);
    void MoveStands();  ///< each takes the place of the one before it
};

/// One stand after another: a stick grows while the finger holds, tips over, and its far end decides.
class GameManager {
public:
    static constexpr float goOffset = 0.3f;  ///< so far behind the edge the player waits
    static constexpr float growth = 3;       ///< of the stick, in a second
    static constexpr float tipSeconds = 0.3f, walkSeconds = 1, fallSeconds = 0.5f, scrollSeconds = 0.5f;

    enum class Event : uint8_t { None, Down, Crossed, Missed, Over };

    explicit GameManager(engine::Random& random) : standSpawner(random) {}

    bool ToScale();    ///< false while the last stick still decides
    bool StopScale();  ///< false when none grows
    Event advance(float seconds);

    bool isGrowable() const { return state == Ready; }
    bool isScaling() const { return state == Growing; }
    float length() const { return stick; }
    /// After a crossing this is where they will stand; they take `scrollSeconds` to get there.
    const StandSpawner& stands() const { return standSpawner; }

private:
    enum State : uint8_t { Ready, Growing, Tipping, Walking, Falling, Ended } state = Ready;
    StandSpawner standSpawner;
    float stick = 0, clock = 0;

    bool AliveCheck() const;
};

}  // namespace Tovani::Game::Agile::SH
