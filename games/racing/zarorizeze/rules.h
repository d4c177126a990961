#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::ZarorIzeze {

using engine::Vec2;

enum class GameState { idle, ready, playing, pause, gameOver };

/// The ship. Angles are radians from the top of the orbit, clockwise.
struct PlayerController {
    static constexpr float orbitRadius = 2.75f, rotationSpeed = 0.5f, radius = 0.23f;
    static Vec2 onOrbit(float angle) { return Vec2{std::sin(angle), std::cos(angle)} * orbitRadius; }

    int dir = 1;
    bool canMove = false;
    float rotationBaseTime = 0;
    float sinceTap = 1;
    bool canTap() const { return sinceTap >= 0.049f; }
};

struct LauncherController {
    static constexpr float missileCreationBaseDelay = 0.75f;
    static float missileCreationDelay(int level) { return std::max(missileCreationBaseDelay - level / 12.0f, 0.35f); }

    float waited = 0;
    float rotationZ = 0;  ///< degrees
    Vec2 lead;            ///< seconds by which the next missile foresees the ship's x and y
};

struct MissileController {
    static constexpr float missileSpeed = 0.1f, radius = 0.06f, stuckSeconds = 2, outOfView = 9;

    Vec2 moveDirection, position{};  ///< of its nose
    std::optional<float> stuck{};    ///< seconds left at a coin, where it is as dangerous as in flight
    bool passed = false;             ///< the orbit
};

struct Event {
    enum Kind { collected, fired, stuck, fizzled, passed, cleared, exploded } kind;
    Vec2 position;
};

/// One level, at sixty frames a second.
class GameController {
public:
    GameController(int level, engine::Random random);
    static constexpr int totalCoins = 30;
    static constexpr float positionPrecision = totalCoins / 19.0f, coinRadius = 0.1f, frameTime = 1 / 60.0f;
    static Vec2 coinPosition(int number) {
        return PlayerController::onOrbit(number / (positionPrecision * engine::pi));
    }

    int level;
    GameState state = GameState::idle;
    bool isGameStarted = false, isGameFinished = false, isGameOver = false;
    bool hitAStuckOne = false;
    PlayerController ship;
    LauncherController launcher;
    std::vector<MissileController> missiles;
    std::vector<int> coins;  ///< the numbers, 1 to 30, of those that are left

    int remainingCoins() const { return static_cast<int>(coins.size()); }
    float shipAngle(float secondsAhead = 0) const;
    Vec2 shipPosition() const { return PlayerController::onOrbit(shipAngle()); }

    int missileStepFactor() const { return level / 5 + 1; }
    Vec2 nextAim() const;  ///< where the next missile will fly, unless the ship turns about before

    void StartGame() { state = GameState::playing; }
    bool tap();  ///< starts the ship or turns it about; false: not taken
    void advance();
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random random;
    std::vector<Event> events;

    Vec2 aimIn(float seconds) const;
    void load();
    void launch();
    bool fly(MissileController& missile);  ///< false: it is gone
    void PlayGameover();
};

}  // namespace Tovani::Game::ZarorIzeze
