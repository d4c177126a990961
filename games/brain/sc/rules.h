/*
 * Models a game in which a clock shoots along its hand and the clock it hits shoots next, until
 * the last one is hit. The caller passes on the button and the time to a GameController and reads
 * clocks, bullet, state and events from it. A Quest takes its clocks from a level; an Endless run
 * draws them at random and scores each hit. StarTime has to be advanced by the caller as well.
 */
#pragma once
#include "engine/core/random.h"
#include "games/brain/sc/level_data.h"

/// The shooting clocks, in a plane 10 units high.
namespace Tovani::Game::Brain::SC {

enum class GameMode : uint8_t { Quest, Endless };
enum class GameState : uint8_t { Playing, LevelCompleted, GameOver };

inline constexpr float bulletSpeed = 10, bigBulletScaleUp = 3, showWallsTime = 10;
inline constexpr int bigBulletTime = 5, maxClockNumber = 15;
inline constexpr float minClockScale = 0.4f, maxClockScale = 0.7f, minRotatingSpeed = 50, maxRotatingSpeed = 300;
inline constexpr float clockScaleUpTime = 0.3f, clockScaleDownTime = 0.3f, clockScaleBounceTime = 0.1f;
inline constexpr float unNormalClockFrequency = 0.5f, specialClockFrequency = 0.5f;
// Spans x from -2.72 to 2.72 and y from -3.75 to 3.4.
inline constexpr Rect walls{-2.72f, -3.75f, 5.44f, 7.15f};

inline constexpr int gridPoints = 20;
// Four columns and five rows, counted from the lower left: index 5 is the second column of the
// second row, at (-0.66, -1.58).
constexpr Vec2 gridPoint(int index) { return {-1.98f + 1.32f * (index % 4), -2.95f + 1.37f * (index / 4)}; }

struct ClockController : ClockData {
    float angle = 0;  ///< of its arrow, from straight up
    int color = 0;
    // By default a clock is full-grown and at rest, as 9 s is long past the 0.2 s of a bounce.
    float sinceMade = clockScaleUpTime, sinceHit = 9;

    bool isScalingUp() const { return sinceMade < clockScaleUpTime; }
    float size() const;  ///< as a share of its radius, while it grows or bounces
    // In degrees a second. The angle grows counter-clockwise, so a clockwise hand gets a negative
    // speed.
    float turning() const {
        return arrowRoratingDirection == ArrowRotatingDirection::CLOCKWISE ? -arrowRotatingSpeed : arrowRotatingSpeed;
    }
    Vec2 ShootingDirection() const { return Vec2{0, 1}.rotated(angle); }
    // At a scale of 0.5 the radius is 0.425, and the bullet starts 0.34 from the centre.
    Vec2 BulletPosition() const { return position + ShootingDirection() * (0.8f * radius()); }
};

struct BulletController {
    static constexpr float normalRadius = 0.09f;
    Vec2 bulletPos, movingDirection;
    float radius = normalRadius;
};

struct Event {
    enum Kind : uint8_t { shot, hit, bounced, missed, passed } kind;
    ClockController clock = {};  ///< the one that shot or was hit
    Vec2 at = {};
};

class GameController {
public:
    GameController(engine::Random& random, const LevelData& level);
    explicit GameController(engine::Random& random);  ///< endless

    GameMode gameMode;
    GameState state = GameState::Playing;
    // Decides when a bullet is lost, so it has to match what the player sees.
    Rect viewport = Rect::centred({}, {5.625f, 10});
    std::vector<ClockController> clocks;
    std::optional<BulletController> bullet;
    // The controller only adds to these; emptying the list is left to the caller.
    std::vector<Event> events;
    int score = 0;

    const ClockController* shooter() const;
    bool wallsShown() const { return wallsLeft() > 0; }
    // front() is there whenever wallsOn is set: a hit sets it along with a new timer, and it is
    // unset as soon as one runs out. All start at 10 s, so the first is also the shortest.
    float wallsLeft() const { return wallsOn ? wallTimers.front() : 0; }
    int bigBulletsLeft() const { return isBigBulletClock ? bigBulletTimeTemp : 0; }

    void HandleShootButton();
    void advance(float seconds);
    void RetryLastShoot();

private:
    void CreateClockByPosition(Vec2 position, ClockType type);
    void CreateClockByClockData(const ClockData& data);
    ClockType randomType();
    void addRandomClock();
    void RandomAShootingClock();
    void fly(float seconds);
    void hit(ClockController& clock);
    void HandleFillGridEvent();
    void HandleChangeSpeedEvent(bool isTurnDown);

    engine::Random* random;
    // Not set again later, so it holds back only the start of a run.
    float untilShooting = clockScaleUpTime;
    std::optional<float> untilNewShooter;
    bool isBigBulletClock = false, wallsOn = false;
    int bigBulletTimeTemp = 0;
    std::vector<float> wallTimers;  // the first to run out takes the walls away
    // Only the data of the shooter is kept; its angle and colour are cut off in the copy.
    ClockData lastShootingClock;
};

/// The countdown that decides a level's stars.
class StarTime {
public:
    // The countdown is twice the level's time: 10 gives 20 s, with three stars above 13.2 s left
    // and two above 6.6 s.
    explicit StarTime(float getStarTime = 0) { CountDownGetStarTime(2 * getStarTime); }
    void advance(float seconds);
    void RetryLastShoot();  ///< what is left is the whole time now; time that has run out isn't counted again

    bool ranOut() const { return over; }
    int level_star() const {
        return over ? (continued ? 3 : 0) : secondsLeft > 0.66f * start ? 3 : secondsLeft > 0.33f * start ? 2 : 1;
    }
    std::string text() const;

private:
    void CountDownGetStarTime(float from);
    float start = 0, secondsLeft = 0, t = 0;
    bool over = false, continued = false;
};

}  // namespace Tovani::Game::Brain::SC
