/*
 * Holds the state and the constants of the game round the orbit, without drawing or sound. Beads
 * and meteors live in fixed pools where active marks a slot in use, so starting one means filling
 * a free slot. The owner sets lesson, calls startShooting and stopShooting as the finger goes down
 * and up, calls step once per stepSeconds, and then collects the events.
 */
#pragma once
#include <array>
#include <utility>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::DederIzoreva {

using engine::Vec2;

constexpr float stepSeconds = 0.02f;
constexpr float orbitRadius = 2.4f, lessonHeight = 3.9f, shieldRadius = 1.15f, bulletRadius = 0.09f, spawnRadius = 7.4f;

struct BulletScript {
    // The share of the remaining way covered in one step, whereas a meteor's speed is a share per
    // second.
    static constexpr float speed = 0.4f;
    bool active = false;
    Vec2 at, target;
    // The press that fired it; beads of one press are taken back together.
    int group = 0;
};

struct MetiorScript : BulletScript {
    static constexpr float destroySeconds = 0.1f, firstSpeed = 0.25f;
    int type = 0;
    bool destroy = false;
    float age = 0, sinceHit = 0;
    float speed = BulletScript::speed;  ///< the share of its way in a second

    float radius() const { return type ? 0.33f : 0.26f; }
};

struct ShieldScript {
    static constexpr float destroySeconds = 0.5f;
    bool destroyed = false;
    float sinceHit = 0;
};

struct Event {
    enum Kind : uint8_t { shot, hit, returned, shieldHit, over } kind;
    Vec2 at = {};
};

/// The orbit, its bullets and the meteors, round (0, 0).
class GameLoop {
public:
    explicit GameLoop(engine::Random& dice);

    // Shooting stops below leastPower, so a full circle gives about 70 beads, 1.4 seconds of
    // holding.
    static constexpr float PowerCircleInflationRate = 0.01f, leastPower = 0.3f;
    static constexpr float playerTurnSpeed = 5, rotationSetp = 4;
    static constexpr int bulletCount = 70, metiorCount = 20, metrioSpawnPoints = 16, stepsALaunch = 150;

    std::array<BulletScript, bulletCount> bulletPool;
    std::array<MetiorScript, metiorCount> metiorPool;
    ShieldScript shield;
    float powerCircle = 1, playerAngle = 90;
    int score = 0;
    bool shoot = false, gameOver = true;
    bool lesson = false;  ///< one meteor waits above the orbit until beads lie in its way; others cost nothing

    void newGameInit();
    // A new group for each press keeps beads laid earlier out of its refund.
    void startShooting() { shoot = true, ++bulletGroup; }
    void stopShooting();
    void step();
    // Holds a meteor between orbit and spawn circle; once a bead's target lies in its way it moves
    // on.
    bool waits(const MetiorScript& metior) const {
        return lesson && metior.at.length() < lessonHeight && !meetsBead(metior);
    }
    // Empties the queue, so each event is handed out once.
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    float targetAngle = 90;
    int bulletGroup = 0, launchSteps = 0;
    bool startMetiors = false;
    std::vector<Event> events;

    void rotatePlayer();
    void shootCircles();
    void launchMetior();
    void moveMetior(MetiorScript& metior);
    bool meetsBead(const MetiorScript& metior) const;
    void takeBack(int group);
    void inflatePowerCircle(float rate) { powerCircle = std::min(1.0f, powerCircle + rate); }
    void doGameOver();
};

}  // namespace Tovani::Game::DederIzoreva
