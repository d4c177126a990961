#pragma once
#include <utility>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Defence::BX {

using engine::Vec2;

// World units, from the middle of the shooter's line.
constexpr int numberOfRow = 8, numberOfColumn = 7;
constexpr float screenWidth = 5.625f, screenHeight = 10, stepX = screenWidth / (numberOfColumn + 2);
constexpr float topWall = (screenHeight + stepX * (numberOfRow + 1)) / 2, sideWall = 2.75f, bottomWall = -stepX / 8;
constexpr float speed = 10, spawnFrequency = 0.25f, stepLength = 0.02f, moveTime = 0.5f;

Vec2 GetPositionFromModel(int x, int y);
engine::Color GetColorFromCount(int count);

struct Cell {
    enum Kind : uint8_t { square, round, AddBall, AddCoin } kind = square;
    int column = 0, row = 0, Count = 0;
    float sinceHit = 1;

    bool pickable() const { return kind >= AddBall; }
    Vec2 at() const { return GetPositionFromModel(column, row); }
    /// From here the next move brings a brick down on the shooter.
    bool nearFloor() const { return !pickable() && at().y - bottomWall <= 2.25f * stepX; }
};

struct Ball {
    Vec2 at, Direction;
    float timer = 0;  ///< since it last touched a brick or power-up
    bool landed = false;
};

struct Event {
    enum Kind : uint8_t { launched, hitBrick, broke, ring, coin, landed, lost, over } kind;
    Vec2 at = {};
};

/// One run: the grid, the shooter and its volley.
class GameManager {
public:
    explicit GameManager(engine::Random& dice) : dice(&dice) {}

    enum Phase : uint8_t { waiting, moving, aiming, volley, over } phase = waiting;
    std::vector<Cell> cells;
    std::vector<Ball> flying;
    Vec2 player, launchPoint;
    int nTurn = 1, balls = 1, ballToAddCount = 0, stopedBallsCount = 0;
    int currentMinCellCount = 1, currentMaxCellCount = 2;
    float sincePhase = 0, sinceStep = 0;
    bool lost = false;

    void NextTurn();
    bool accepts(Vec2 movement) const;
    bool EndFiring(Vec2 movement);         ///< false: refused, and the turn stays open
    Vec2 firstTouch(Vec2 movement) const;  ///< where a volley so aimed meets the first pot or wall
    int remainingBalls() const;            ///< below 0 while the count is hidden
    void advance(float seconds);
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    Vec2 aim;
    std::vector<Event> events;

    void CreateLine();
    void UpgradeDifficulty();
    void StartTurn();
    struct Hit {
        float distance;
        Vec2 normal;  ///< none: nothing within reach
        int cell = -1;
    };
    Hit cast(Vec2 from, Vec2 way, float reach) const;
    void step();
    void fly(Ball& ball);
    bool bounce(Ball& ball);
    void BallHit(Cell& cell);
    void OnBallHitWall(Ball& ball);
};

}  // namespace Tovani::Game::Defence::BX
