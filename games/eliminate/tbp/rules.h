#pragma once

#include <limits>
#include <optional>
#include <span>
#include <vector>

#include "engine/core/random.h"
#include "games/eliminate/tbp/board.h"
#include "games/eliminate/tbp/level.h"

namespace Tovani::Game::Eliminate::TBP {

enum class GameMode { CLASSIC_MODE, CHALLENGE_MODE };
enum class GameState { PLAYING, PAUSED, ENDGAME };

/// What happened since the last look, for the screen and the sounds.
struct Event {
    enum Kind {
        moved,
        rotated,
        dropped,
        held,
        cantHold,
        struck,   ///< a dropped brick hit what is below it; it can still be moved
        landed,   ///< a brick came to rest and shines up
        stopped,  ///< its rows are looked at
        cleared,  ///< `rows` went, with `parts`
        closed,   ///< what was above these `rows` came down, `MainManager::clearTime` later
        lifted,   ///< `count` rows
        levelUp,
        warningTime,
        ended,
    } kind;
    std::vector<int> rows = {};
    std::vector<Board::Row> parts = {};
    int count = 0;
};

/// Seconds a brick takes for one row.
float calculateSpeed(int difficulty);

/// One game from the first brick to its end. Call `advance` once a frame: a brick falls at most a row each time.
class MainManager {
public:
    static constexpr float clearTime = 0.4f, landTime = 0.2f, spawnTime = 0.2f;

    MainManager(engine::Random& random, int difficulty);
    MainManager(engine::Random& random, const Level& level);

    void advance(float seconds);

    // The player's hand. A move that is started repeats until it is stopped; the others are one column, if there is
    // room.
    void startMoveLeft() { startMove(left); }
    void startMoveRight() { startMove(right); }
    void stopMoveLeft() { left = {-1}; }
    void stopMoveRight() { right = {1}; }
    bool moveLeft() { return slide(-1); }
    bool moveRight() { return slide(1); }
    void startMoveFast();
    void stopMoveFast();
    void moveFlash();
    void rotate();
    void onHoldClick();
    bool isPlaying() const { return gameState == GameState::PLAYING; }
    bool isPaused() const { return gameState == GameState::PAUSED; }
    void onPauseClick();
    void onResumeClick();
    void continueRun(float seconds);  ///< a level whose time ran out gets more

    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

    const GameMode gameMode;
    GameState gameState = GameState::PLAYING;
    Board board;
    std::optional<Brick> currentBrick;  ///< none between two bricks
    int landedBrick = 0;                ///< its number on the board
    int nextBrick = 0, next2Brick = 0;
    std::optional<int> holdBrick;
    bool holdable = false;
    bool flashed = false;  ///< the current brick was dropped

    int score = 0, line = 0;
    int difficulty = 1;
    int continueCount = 0;
    int goal = 0, levelGoal = 0;  ///< classic: points since the last step, and to the next
    float passTime = 0, totalTime = 0;
    bool timeUp = false;
    bool completed = false;  ///< the level's block is gone
    bool isClassicMode() const { return gameMode == GameMode::CLASSIC_MODE; }
    Brick shadowBrick() const { return currentBrick->moved(0, -board.dropOf(*currentBrick)); }  ///< where it would land
    bool isToppedOut() const { return board.top(landedBrick) >= Board::rows; }
    int stars() const { return std::max(1, 3 - continueCount); }
    float remainTime() const { return std::max(0.f, totalTime - passTime); }

private:
    struct Task {
        float left;
        void (MainManager::*step)();
    };
    struct Side {
        int dx;
        bool press = false, first = true;
        double lastMoveTime = 0;
        float speed = 0;
    };
    struct Falling {
        int brick;
        double last;
    };
    static constexpr double never = -std::numeric_limits<double>::infinity();

    void begin();
    void after(float seconds, void (MainManager::*step)()) { tasks.push_back({seconds, step}); }
    void runTasks(float seconds);
    void tell(Event event) { events.push_back(std::move(event)); }

    int randomType() { return random.range(0, brickTypes); }
    void spawnABrick(int brickType, bool allowHold);
    void spawnNextBrick();
    void randomNextBrick();

    void moveBrick();
    void moveDown();
    void startMove(Side& side);
    void repeatMove(Side& side);
    bool slide(int dx);
    void letGo();  ///< a held side doesn't move the next brick
    void land();
    void moveFallingBricks();

    void onBrickStopped();
    void onBrickStoppedFall();
    bool checkAndClear();
    void clearRows();
    int checkAndFallBricks();  ///< how many fall now
    void checkLiftUp();
    void liftUp();
    void addScoreClassic(int points);
    void addScoreChallenge(int points) { score += points; }
    void updateTime();
    void onTimeUp();
    void showEndGame(bool complete);

    engine::Random& random;
    std::vector<Event> events;
    std::vector<Task> tasks;

    double now = 0;  ///< stands still while paused
    double lastMoveDownTime = never, lastMoveTime = never;
    float speed = 0, normalSpeed = 0;
    Side left{-1}, right{1};

    std::vector<Falling> falling;
    std::vector<int> clearing;
    int topRow = 0;
    bool checking = false;  ///< from a brick's landing until the next one is due: time doesn't end the run
    bool warningTime = false;
};

}  // namespace Tovani::Game::Eliminate::TBP
