/*
 * Holds the state and tuning of a run, in world units and seconds. The owner calls `PlayingGame`,
 * then `advance` with the time passed, reads the public lists to draw them and collects the
 * events. Balls, bullets and items are plain values in vectors, so pointers into them do not
 * survive a step that adds or erases.
 */
#pragma once
#include <array>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "games/defence/bs/data_controller.h"

namespace Tovani::Game::Defence::BS {

using engine::Rect, engine::Vec2;

enum class GameState : uint8_t { Prepare, Playing, GameOver };
// The weapons must stay last and in the order of `BoostUpType`, as the index is found by
// subtracting `MISSILE`.
enum class ItemType : uint8_t { COIN, HIDDEN_GUNS, MISSILE, BOMB, LASER };

constexpr float seaWidth = 24.75f, ballRadius = 2.5f, itemRadius = 1.1f, bulletRadius = 0.36f;
constexpr float minBallScale = 0.3f;
constexpr int ballColors = 5;

struct BallNumberConfig {
    float MinScale, MaxScale;
    int MinNumber, MaxNumber;
};
// The scale ranges join without gaps and reach past 1, so every scale from 0.3 to 1 finds a row.
constexpr BallNumberConfig ballNumberConfig[]{
    {0.3f, 0.55f, 3, 7}, {0.55f, 0.7f, 6, 12}, {0.7f, 0.88f, 11, 18}, {0.88f, 1.1f, 17, 28}};

struct BallController {
    Vec2 at;
    float scale = 1, scaleDownFactor = 0;
    // The number is the hits still needed; 0 marks a ball that is dead and about to be erased.
    int number = 1, color = 0;
    // Starts well past the short flash of a hit, so a new ball does not look struck.
    float sinceHit = 1;

    float radius() const { return ballRadius * scale; }
};

struct BulletController {
    Vec2 at, movingDirection;
};

struct ItemController {
    Vec2 at;
    ItemType itemType;
};

struct BoostUpController {
    Vec2 at;
    // `nextBurst` is measured on the same clock as `age`; only the bomb uses it.
    float age = 0, nextBurst = 0;
};

struct PlayerController {
    static constexpr float limitBottom = -20, limitTop = -5, gunReach = 2.2f;
    static constexpr Vec2 leftGun{-0.75f, 0}, rightGun{0.75f, 0};
    Vec2 at{0, -17};
    Vec2 outline{1.7f, 1.7f};  ///< half of its width and height
    int gunCount = 1;
    float extraGunsLeft = 0;

    void move(Vec2 by);
    std::vector<Vec2> guns() const;  ///< those in use, from `at`
};

struct Event {
    enum Kind : uint8_t { bulletHit, ballExplode, coin, item, faster, over } kind;
    Vec2 at = {};
    int color = 0;
};

/// One run: the cannon, what it fires and what falls towards it.
class GameController {
public:
    // Keeps a pointer to the dice, which must outlive the controller.
    GameController(engine::Random& dice, Rect view) : view(view), dice(&dice) {}

    static constexpr float originalBallFallingSpeed = 1.5f, maxBallFallingSpeed = 15;
    static constexpr float ballFallingSpeedIncreaseFactor = 1;
    static constexpr int scoreToIncreaseBallFallingSpeed = 500;
    static constexpr float missileMovingSpeed = 30, bombMovingSpeed = 5, laserMovingSpeed = 25;
    static constexpr float doubleGunsTime = 10, tripleGunsTime = 5;
    static constexpr float coinFequency = 0.1f, hiddenGunsFrequency = 0.1f, boostUpFrequency = 0.05f;
    static constexpr Vec2 missileSize{4, 4}, laserSize{13, 1.2f};

    Rect view;
    GameState gameState = GameState::Prepare;
    PlayerController player;
    std::vector<BallController> listBallControl;
    std::vector<BulletController> listBulletControl;
    std::vector<ItemController> items;
    // An empty slot means that this weapon is not in flight.
    std::array<std::optional<BoostUpController>, 3> launchers;  ///< by `BoostUpType`
    float currentBallFallingSpeed = originalBallFallingSpeed;
    int score = 0;

    void PlayingGame();  ///< from 0 points, at the speed that was reached
    void GameOver();
    bool launch(BoostUpType type);
    void advance(float seconds);
    // Hands over the queue and leaves it empty, so each event is seen once.
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    std::vector<Event> events;
    // Empty means not drawn yet, true a coin and false a ball.
    std::optional<bool> placingCoin;  // what waits for room on the spawn line
    float nextVolley = 0;
    // Speed steps already taken for the present score.
    int rampSteps = 0;

    void spawn();
    void fire(float seconds);
    bool fly(BulletController& bullet, float seconds);
    void flyLauncher(BoostUpType type, float seconds);
    void destroy(BallController& ball);
    void CreateBoostUp(Vec2 position);
    bool catchItem(const ItemController& item);
    void ramp();
};

}  // namespace Tovani::Game::Defence::BS
