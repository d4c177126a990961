#pragma once
#include <optional>

#include "games/crackpot/fd/items.h"

namespace Tovani::Game::Crackpot::FD {

enum class GameState : uint8_t { idle, playing, pause, gameOver };

struct DragonControl {
    static constexpr float speedMax = 10, spriteWidthHalf = 2.2f, radius = 0.55f, height = -2.7f;
    Vec2 at{-1.9f, height}, velocity{3, 0};
    float angle = 0;
    bool canPlay = false, tumbling = false, gone = false;

    /// Once a frame; `touch` is the x of a finger that is down.
    void MoveByMouse(std::optional<float> touch);
    void GameOver();
};

struct Event {
    enum Kind : uint8_t { dropped, touched, ate, timeAdded, exploded, ticked, timesUp, fell } kind;
    Item item{};
    int gain = 0;
};

/// One run, and the rain of items before it.
class GameManager {
public:
    static constexpr float offScreenY = -8, resultDelay = 4;

    GameState state = GameState::idle;
    bool playNormal = true;
    DragonControl dragon;
    Spawner spawner;
    std::vector<Item> items;
    const Sprite* formerFruit = nullptr;
    int score = 0, combo = 1, time = 45;

    void StartGame();
    std::vector<Event> advance(float seconds, std::optional<float> touch, engine::Random& dice);
    float untilResult() const { return resultDelay - sinceEnd; }  ///< seconds, once the dragon tumbles
    std::string_view timeColour() const { return time >= 10 ? "#FFFFFFFF" : time >= 3 ? "#FFFF00FF" : "#FF3000FF"; }

private:
    float age = 0, sinceTick = 0, sinceEnd = 0;
    std::vector<Event> events;

    void moveDragon(float seconds, std::optional<float> touch);
    void TimeTick(float seconds);
    bool meet(const Item& item);  // true: it is gone
    void ScoreUp(const Item& item, bool isMoney);
    void ScoreDown(const Item& item);
    void TimeAddUp(const Item& item);
};

}  // namespace Tovani::Game::Crackpot::FD
