#pragma once
#include <array>
#include <deque>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::VUZ {

using engine::Vec2;

constexpr float boundsX = 0.85f, boundsY = 0.715f / 0.74f;  ///< of a cube
constexpr float treeFrequency = 0.1f, refillCubeFrequency = 0.02f, springFrequency = 0.1f;

/// A cube's place: `x` counts half cubes from the start, so it is odd in odd rows.
struct Place {
    int row = 0, x = 0;
    Vec2 flag() const { return {x * boundsX / 2, -row * boundsY * 0.74f}; }  ///< the middle of its top
    Place below(int direction, int rows) const { return {row + rows, x + direction * rows}; }
    bool operator==(const Place&) const = default;
};

struct VUZTheTerrian {
    bool vacant = false, tree = false, refill = false, isOwningASpring = false;
    bool trodden = false, refilled = false;
    bool safe() const { return !vacant && !tree; }
    int reach() const { return isOwningASpring ? 2 : 1; }  ///< rows of the hop that leaves it
};

struct VUZCubeWave {
    static constexpr int count = 7;
    int index = 0;
    bool has5Cubes = false, isStartingWaves = false, isBeingReduced = false;
    std::array<VUZTheTerrian, count> myCubes = {};

    Place place(int cube) const { return {index, 2 * (cube - count / 2) - index % 2}; }
    void PunchHolesOnANewWave(engine::Random& random);
    void DeleteCube(int cube) { myCubes[cube] = {.vacant = true}; }
    void Refill();
};

/// The endless wall of rows.
class VUZSpawnCubes {
public:
    static constexpr int length = 20, keptAbove = 6;
    explicit VUZSpawnCubes(engine::Random random);

    std::deque<VUZCubeWave> myWaves;  ///< the oldest first
    VUZTheTerrian& at(Place place);
    void follow(Place ball);   ///< rows that have risen out of sight give way to new ones
    bool leadsOn(Place from);  ///< there is a way from this cube to the lower end

private:
    void InstantiateNewWave(Place ball);
    engine::Random random;
    int lastIndex = 0;
};

/// The ball and its hops.
class VUZPlayerController {
public:
    static constexpr float jumpTime = 0.35f;
    enum class Landing { none, ground, refill, vacant, tree };
    explicit VUZPlayerController(engine::Random random);

    void tap() { direction = -direction; }
    Landing Leap(float seconds);

    int rows() const { return isReadyToLeap ? 2 : 1; }
    float share() const { return t / (jumpTime * rows()); }
    Place target() const { return isJumping ? place.below(jumpDirection, rows()) : place; }

    VUZSpawnCubes spawner;
    Place place;
    int direction = -1, jumpDirection = -1, score = 0;
    bool isJumping = false, isReadyToLeap = false, dead = false;

private:
    Landing judge();
    float t = 0;
};

}  // namespace Tovani::Game::Agile::VUZ
