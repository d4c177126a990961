#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Casual::ColorCatch {

constexpr int colors = 4;

struct Enemy {
    static constexpr float radius = 0.4f;
    engine::Vec2 position;
    int color = 0;
    float speed = 0;
};

/// A square with round corners. Colour 0 starts at the top, and the others follow clockwise.
class PlayerController {
public:
    static constexpr engine::Vec2 centre{0, -1.6f};
    static constexpr float half = 2.75f, corner = 0.9f, turnTime = 0.2f;

    void LeftButton() { turn(90); }
    void RightButton() { turn(-90); }
    void advance(float seconds) { sinceTurn += seconds; }

    float angle() const;                      ///< where it stands now
    int colorOnTop(int leftTurns = 0) const;  ///< once it has come to rest, after so many more turns
    bool touches(const Enemy& enemy) const;
    int colorTowards(engine::Vec2 place) const;

    float rotation = 0;  ///< where it is turning to

private:
    void turn(float degrees);
    float from = 0, sinceTurn = turnTime;
};

class GameController {
public:
    static constexpr float startWait = 0.8f, spawnWait = 1.35f, IncreaseInSpeed = 0.09f, spawnHeight = 6.5f;
    static constexpr float XPosition[]{2, 0, -2};

    struct Event {
        enum Kind { spawned, caught, missed } kind;
        Enemy enemy;
    };

    explicit GameController(engine::Random& random) : random(random) {}
    std::vector<Event> advance(float seconds);

    PlayerController player;
    std::vector<Enemy> enemies;  ///< the oldest first
    float StartSpeed = 2.6f;
    bool over = false;

private:
    engine::Random& random;
    float untilSpawn = startWait;
};

}  // namespace Tovani::Game::Casual::ColorCatch
