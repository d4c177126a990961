#pragma once
#include <vector>

#include "engine/core/random.h"
#include "games/casual/pinball/table.h"

namespace Tovani::Game::Casual::Pinball {

enum class GameState : uint8_t { Prepare, Playing, GameOver };

struct Diamond {
    static constexpr float radius = 0.4f, lifetime = 10;
    Vec2 at;
    int level;
    float timeToEnd = lifetime;
    float shown = 0;  ///< for so many seconds
};

struct Event {
    enum Kind : uint8_t { Knock, BouncerHit, Collected, DiamondGone, NewBall, BallGone, LevelUp, Drained, TimeUp } kind;
    Vec2 at;
    int value = 0;  ///< a diamond's level, a bouncer's index, a knock's speed
};

class Rules {
public:
    static constexpr int firstTheme = 8;
    static constexpr size_t mostBalls = 5;  ///< more would keep each other in play
    explicit Rules(uint64_t seed) : random(seed) {}

    void StartGame();
    /// `touches`: how many fingers are on the left and on the right.
    void advance(float seconds, std::array<int, 2> touches);
    /// After one was collected, or at the start.
    void NewDiamond(const Diamond* prevDiamond);
    bool CheckOverlap(Vec2 position) const;  ///< true where a diamond has room
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

    GameState gameState = GameState::Prepare;
    bool waiting = false;  ///< all stands still until the first finger comes
    int score = 0, level = 1, theme = firstTheme;
    std::array<bool, 3> Bouncers{};
    std::array<Flipper, 2> flippers{{{-1}, {1}}};
    std::vector<Diamond> listDiamonds;
    std::vector<Ball> listBalls;

private:
    engine::Random random;
    std::vector<Event> events;
    float time = 0;
    int ballsMade = 0;

    void step(float seconds);
    void collect();
    Vec2 GetRandomPosition();
    void InstantiateDiamond() { listDiamonds.push_back({GetRandomPosition(), level}); }
    void ChangeBackgroundColor();
    void NewBall();
    void GameOver(Event why);
};

}  // namespace Tovani::Game::Casual::Pinball
