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
    static constexpr float neareast = -0.8f, farthest = 1.8f;               ///< of a new stand's middle
    static constexpr float edge = Stand::plainWidth / 2 - screenWidth / 2;  ///< where every stick stands

    explicit StandSpawner(engine::Random& random) : random(random) {}

    Stand currentStand{-screenWidth / 2, Stand::plainWidth};
    Stand nextStand = SpawnStand(0), pendingStand = SpawnStand(screenWidth);

    Stand SpawnStand(float offset);
    void MoveStands();  ///< each takes the place of the one before it
};

struct StickController {
    static constexpr float length = 15;    ///< at a scale of 1
    static constexpr float growth = 0.2f;  ///< of the scale, in a second
    float scale = 0;
    void Reset() { scale = 0; }
};

/// The pivot at the stand's edge, which tips the stick over.
struct Rotator {
    static constexpr float tipSeconds = 0.3f;
};

struct PlayerController {
    static constexpr float goOffset = 0.3f;  ///< so far behind the edge the player waits
    static constexpr float walkSeconds = 1, fallSeconds = 0.5f;
    static bool AliveCheck(float x, const Stand& next);
};

/// One stand after another: a stick grows while the finger holds, tips over, and its far end decides.
class GameManager {
public:
    static constexpr float scrollSeconds = 0.5f;

    enum class Event : uint8_t { None, Down, Crossed, Missed, Over };

    explicit GameManager(engine::Random& random) : standSpawner(random) {}

    bool ToScale();    ///< false while the last stick still decides
    bool StopScale();  ///< false when none grows
    bool takeBack();   ///< the stick that grows; false when none does
    Event advance(float seconds);

    bool isGrowable() const { return state == Ready; }
    bool isScaling() const { return state == Growing; }
    float length() const { return StickController::length * stick.scale; }
    /// After a crossing this is where they will stand; they take `scrollSeconds` to get there.
    const StandSpawner& stands() const { return standSpawner; }

private:
    enum State : uint8_t { Ready, Growing, Tipping, Walking, Falling, Ended } state = Ready;
    StandSpawner standSpawner;
    StickController stick;
    float clock = 0;
};

}  // namespace Tovani::Game::Agile::SH
