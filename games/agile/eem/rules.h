#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "engine/scene/touch.h"

namespace Tovani::Game::Agile::EEM {

/// A black dot: it crosses the grid in a straight line, and ends the run of a player it touches.
struct DotEnemy {
    static constexpr float speed = 5;
    engine::Vec2 at, direction;
    int number;  ///< counts those of a run
    bool dodged = false;
};

/// The blue egg.
struct DotPoint {
    static constexpr float turnSpeed = 50;  ///< degrees a second
};

/// The "+1" that rises from an eaten egg.
struct PlusOne {
    static constexpr float seconds = 0.5f, speed = 2;  ///< in cells
};

/// Nine cells in a square: one blue egg at a time, a player who fetches it, and black dots that roll across.
/// A unit is the way from cell to cell; (0,0) is the middle one.
class GameController {
public:
    static constexpr float BlackSpawnRate = 1, firstBlueAfter = 1, moveSeconds = 0.1f;
    static constexpr engine::Vec2 startPosition{0, 0};
    static constexpr float horizontalValue = 1, verticalValue = 1;  ///< from lane to lane
    static constexpr float blackBegin = 11, blackEnd = 15;
    static constexpr engine::Vec2 positionsBlackSpawn[]{
        {0, blackBegin},  {1, blackBegin},  {-1, blackBegin},  {blackBegin, 1},   {blackBegin, 0},  {blackBegin, -1},
        {0, -blackBegin}, {1, -blackBegin}, {-1, -blackBegin}, {-blackBegin, -1}, {-blackBegin, 0}, {-blackBegin, 1}};
    static constexpr float reach = 0.5f;  ///< nearer than this the player touches an egg or a black dot

    struct Events {
        std::optional<engine::Vec2> eaten;   ///< where the egg lay
        std::optional<engine::Vec2> dodged;  ///< where a black dot just missed the player
        bool hit = false;
    };

    /// One cell further; false at the rim, and once a black dot has hit.
    bool move(engine::Direction direction);
    Events advance(float seconds, engine::Random& random);

    engine::Vec2 player() const { return {x.at, y.at}; }
    const std::optional<engine::Vec2>& dotPoint() const { return eggAt; }
    const std::vector<DotEnemy>& enemies() const { return rolling; }
    void SpawnBlack(engine::Vec2 from);  ///< it rolls from there towards the other side

private:
    struct Axis {
        float at = 0, from = 0, age = moveSeconds;
        int cell = 0;
        bool step(int by);
        void advance(float seconds);
    };
    Axis x, y;
    engine::Vec2 left;  // the cell the player was in before the last move
    float sinceLeft = 1;
    std::optional<engine::Vec2> eggAt;
    float blueIn = firstBlueAfter, blackIn = 0;
    std::vector<DotEnemy> rolling;
    int blackSoFar = 0;
    bool controlsON = true;

    void SpawnBlue(engine::Random& random);
};

}  // namespace Tovani::Game::Agile::EEM
