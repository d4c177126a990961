#pragma once
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "games/defence/stair/weapon.h"

namespace Tovani::Game::Defence::MG {

using engine::Rect, engine::Vec2;

constexpr float townWidth = 5.6f, gunHeight = 0.36f, gunLength = 0.5f;

/// One flight. Its step 0 is the landing that it starts from; `side` is +1 when it rises to the right.
struct Stairs {
    static constexpr float Step = 0.4f;
    int steps = 3;
    float side = 1, y = 0;
    float shade = 0;  ///< how much darker than the start colour
    int decor = 0;
    float decorOffset = 1;

    float edge(int step) const;  ///< where that step begins, from the middle towards `side`
    float top() const { return y + Step * (steps - 1); }
    bool solidAt(Vec2 point) const;
};

struct Enemy {
    static constexpr float moveSpeed = 2, turnSpeed = 40;
    static constexpr int looks = 4;
    Vec2 at;  ///< its feet
    int look = 0, ShootCount = 0;
    float aim = 0;  ///< degrees below the horizontal
    bool stop = false, canShoot = false;
    std::optional<float> aiming = {};  ///< seconds since its line met something

    Rect body() const { return {at.x - 0.22f, at.y, 0.44f, 0.5f + 0.03f * look}; }
    Rect head() const { return {at.x - 0.28f, body().top(), 0.56f, 0.44f}; }
};

struct Bullet {
    static constexpr float BulletSpeed = 15, lifeSeconds = 1.5f;
    Vec2 at, velocity;
    bool hostile = false, spent = false;
    float age = 0;
};

struct Player {
    static constexpr float moveSpeed = 5;
    Vec2 at;  ///< its feet
    float facing = 1;
    bool isMoving = false, alive = true;

    Rect box() const { return {at.x - 0.25f, at.y, 0.5f, 0.95f}; }
};

struct Event {
    enum Kind : uint8_t {
        shot,
        reload,
        enemyShot,
        footStep,
        ricochet,
        head,
        body,
        levelPassed,
        heroHit,
        sixthShot
    } kind;
    Vec2 at = {};
    int look = 0;  ///< of the enemy that fell
};

/// One level: the staircase, the hero with the aim, and the enemy on the flight that the hero faces.
class GameManager {
public:
    GameManager(engine::Random& dice, int storedLevel, Weapon weapon);

    static constexpr float highestAim = 47.16f;
    static constexpr int StartColors = 3, decors = 7;
    Weapon weapon;
    std::vector<Stairs> StairsList;
    int MissionKillsCount, currentKills = 0, currentStairs = 0, startColor;
    Player player;
    std::optional<Enemy> enemy;
    std::vector<Bullet> bullets;
    float aim = 0, cameraY = 0;
    bool IsStartGame = false, IsGameOver = false, Wait = false, CameraIsMove = false;

    bool mayShoot() const { return IsStartGame && !IsGameOver && !sinceShot && !player.isMoving; }
    void Shoot();
    void advance(float seconds);
    Vec2 gunPivot() const { return player.at + Vec2{0, gunHeight}; }
    Vec2 aimDirection() const { return Vec2{1, 0}.rotated(aim) * Vec2{player.facing, 1}; }
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    std::vector<Event> events;
    std::optional<float> sinceShot, sinceTop;
    int fired = 0;
    bool upAiming = true;
    float footStep = 0;

    void EnableEnemy();
    void swing(float seconds);
    void resolveShot(float seconds);
    void climb(float seconds);
    void Flip();
    void moveEnemy(float seconds);
    bool fly(Bullet& bullet, float seconds);
    bool solidAt(Vec2 point) const;
    void ChangeKills(Event::Kind where, Vec2 at);
    void GameOver(Event::Kind why);
    void followWithCamera();
};

}  // namespace Tovani::Game::Defence::MG
