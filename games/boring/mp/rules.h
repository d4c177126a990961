/*
 * Holds the rules' state and constants, free of drawing and input. Pool owns the racket, the
 * optional main ball and the resize balls; the caller feeds it time and a pointer through advance,
 * then collects events with takeEvents. Clock, mode and settings stay from run to run, while
 * PlayGame starts score and lives afresh.
 */
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Boring::MP {

using engine::Rect, engine::Vec2;

enum class GameStates : uint8_t { PLAYING, DEATH, RESTART, IDLE };
enum class GameTypes : uint8_t { NoResizing, ResizeOverTime, PlusMinusBalls };

constexpr Vec2 SpawnPoint{0, -2};  ///< also the centre of the racket's arc
// Turned 172 degrees from straight up, the launch goes almost straight down, 8 degrees to the
// left: about (-0.7, -4.95) at speed 5.
constexpr float spawnRotation = 172, launchDelay = 3, fixedStep = 0.02f;

/// Degrees: 0 straight down, growing clockwise.
float GetAngleDirection(Vec2 a, Vec2 b);
// Undoes GetAngleDirection: angle 90 and magnitude 1 give (-1, 0).
Vec2 GetXYDirection(float angle, float magnitude);

struct RacketController {
    // At MaxSize neighbouring pieces are 0.29 apart, less than their width of 0.38, so the racket
    // has no gaps.
    static constexpr float DefaultSize = 4, MaxSize = 6, ResizeSpeed = 1, Radius = 2.78f, pieceRadius = 0.19f;
    std::array<Vec2, 9> RacketPieces;
    // Size is the aim and shownSize eases towards it; pieces and contacts follow shownSize.
    float Size = DefaultSize, shownSize = 1;  ///< degrees a piece
    bool IsMaxSize = false;

    void ResetSize() { Size = DefaultSize; }
    void update(float seconds, Vec2 pointer);
    struct Contact {
        Vec2 at, normal;
        bool atEnd;
    };
    std::optional<Contact> contact(Vec2 ball, float radius) const;
};

struct MoveBall {
    // A bounciness above 1 makes the ball faster with each rebound, until holdSpeed caps it.
    static constexpr float speed = 5, MaxSpeed = 15, radius = 0.4f, bounciness = 1.025f;
    Vec2 at = SpawnPoint, velocity = {};
    // LastBounceTime starts far in the past so that the first bounce scores.
    float age = 0, speedPrev = 0, LastBounceTime = -100;
    int SlowDownCheckCount = 0, ColorIndex = 0;
    static constexpr int colorCount = 4;

    void LaunchBall() { velocity = Vec2{0, speed}.rotated(spawnRotation); }
    void holdSpeed();  ///< once a step
    void nextColor() { ColorIndex = (ColorIndex + 1) % colorCount; }
};

struct ReSizeBall {
    static constexpr float speed = 2.5f, LifeTime = 30, radius = 0.25f;
    Vec2 at, velocity;
    float DeltaSizeChange, CreatedTime;
};

struct ResizeOverTimeVars {
    float StartTime = 0, SecondsToZero = 60;
    bool ResetAfterEachLife = false;
    // Falls evenly from 1 to 0.3 and stays there once share passes 1.
    static float ResizeCurve(float share) { return engine::mix(1.0f, 0.3f, engine::clamp01(share)); }
};

struct PlusMinusBallsVars {
    float LastAppearTime = 0, MPBallAppearRate = 3, MPBallAppearFlux = 1;
};

struct Event {
    enum Kind : uint8_t { hit, lateSave, lost, gameOver, appeared, widened, narrowed, removed } kind;
    Vec2 at = {};
};

/// The racket, the balls and the borders round them. It outlasts its runs.
class Pool {
public:
    // Only a pointer to the dice is kept, so they must outlive the pool.
    Pool(engine::Random& dice, Rect borders) : borders(borders), dice(&dice) {}

    Rect borders;
    GameStates State = GameStates::IDLE;
    GameTypes GameType = GameTypes::ResizeOverTime;
    int Lives = 1, DefaultLives = 1, score = 0;
    RacketController racketController;
    // Empty except in PLAYING, countdown included.
    std::optional<MoveBall> Ball;
    std::vector<ReSizeBall> resizeBalls;
    ResizeOverTimeVars resizeOverTimeVars;
    PlusMinusBallsVars plusMinusBallsVars;
    // now also runs while idle, so times are compared with it and never taken as the length of a
    // run.
    float now = 0, sinceStep = 0;

    void PlayGame();
    void SetState(GameStates next);
    void advance(float seconds, Vec2 pointer);
    // Hands the events over and leaves the queue empty, so each is shown once.
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    std::vector<Event> events;

    void Playing();
    void Death();
    void CreateResizeBall();
    void removeResizeBalls();
    void step();
    void moveBall(float seconds);
    bool moveResizeBall(ReSizeBall& ball, float seconds);
};

}  // namespace Tovani::Game::Boring::MP
