#include "games/eliminate/tbp/rules.h"

namespace Tovani::Game::Eliminate::TBP {

float calculateSpeed(int difficulty) {
    float speed = 1;
    for (int i = 0; i < difficulty; ++i) speed -= std::max(0.01f, 0.1f - 0.005f * float(i));
    return std::max(0.02f, speed);
}

Round::Round(engine::Random& random, int difficulty)
    : gameMode(GameMode::CLASSIC_MODE), difficulty(std::max(1, difficulty)), random(random) {
    levelGoal = this->difficulty * 2 + 8;
    begin();
}

Round::Round(engine::Random& random, const Level& level)
    : gameMode(GameMode::CHALLENGE_MODE),
      board(level.bricks),
      difficulty(level.difficulty),
      totalTime(float(level.time)),
      random(random) {
    begin();
}

void Round::begin() {
    spawnABrick(randomType(), true);
    next2Brick = randomType();
    randomNextBrick();
}

void Round::advance(float seconds) {
    runTasks(seconds);
    if (!isPlaying()) return;
    now += seconds;
    passTime += seconds;
    if (gameMode == GameMode::CHALLENGE_MODE) updateTime();
    if (!isPlaying()) return;
    moveFallingBricks();
    moveBrick();
}

void Round::runTasks(float seconds) {
    for (Task& task : tasks) task.left -= seconds;
    const auto due = [](const Task& task) { return task.left <= 0; };
    for (auto task = std::ranges::find_if(tasks, due); task != tasks.end(); task = std::ranges::find_if(tasks, due)) {
        const auto step = task->step;
        tasks.erase(task);
        (this->*step)();
    }
}

// Bricks: the next ones

void Round::spawnABrick(int brickType, bool allowHold) {
    currentBrick = Brick::spawnBrick(brickType).moved(5, std::max(topRow + 2, Board::rows - 1));
    normalSpeed = speed = calculateSpeed(difficulty);
    lastMoveDownTime = lastMoveTime = never;
    flashed = false;
    holdable = allowHold;
}

void Round::spawnNextBrick() {
    spawnABrick(nextBrick, true);
    randomNextBrick();
}

void Round::randomNextBrick() {
    nextBrick = next2Brick;
    next2Brick = randomType();
}

void Round::onHoldClick() {
    if (!isPlaying() || !holdable || holdBrick == currentBrick->brickType) return tell({Event::cantHold});
    tell({Event::held});
    const bool first = !holdBrick;
    const int brickType = holdBrick.value_or(nextBrick);
    holdBrick = currentBrick->brickType;
    letGo();
    spawnABrick(brickType, false);
    if (first) randomNextBrick();
}

// Bricks: falling and moving

void Round::moveBrick() {
    if (!currentBrick) return;
    Brick& brick = *currentBrick;
    if (brick.bottom() > 0 && board.canMove(brick, 0, -1)) {
        if (now - lastMoveDownTime > speed) {
            --brick.y;
            lastMoveDownTime = lastMoveTime = now;
            if (flashed && board.dropOf(brick) == 0) tell({Event::struck});
        }
    } else if (now - lastMoveTime > 0.5) {
        return land();
    }
    for (const int side : {-1, 1})
        if (sides[side > 0].pressed) repeatMove(side);
}

void Round::repeatMove(int side) {
    Side& move = sides[side > 0];
    if ((!move.first && now - move.last <= move.speed) || !slide(side)) return;
    move.speed = move.first ? 0.2f : 0.1f;
    move.first = false;
    move.last = now;
}

bool Round::canSlide(int side) const {
    if (!isPlaying() || !currentBrick) return false;
    const bool free = side < 0 ? currentBrick->left() > 0 : currentBrick->right() < Board::NUM_COL - 1;
    return free && board.canMove(*currentBrick, side, 0);
}

bool Round::slide(int side) {
    if (!canSlide(side)) return false;
    currentBrick->x += side;
    lastMoveTime = now;
    tell({Event::moved});
    return true;
}

void Round::startMove(int side) {
    sides[side > 0].pressed = true;
    repeatMove(side);
}
void Round::stopMove(int side) { sides[side > 0] = {}; }
void Round::letGo() { sides[0] = sides[1] = {}; }
void Round::startMoveFast() { speed = normalSpeed * 0.05f; }
void Round::stopMoveFast() { speed = normalSpeed; }

void Round::moveFlash() {
    if (!isPlaying() || !currentBrick || flashed) return;
    flashed = true;
    speed = 0.0005f;
    tell({Event::dropped});
}

void Round::rotate() {
    if (!isPlaying() || !currentBrick || !board.canRotate(*currentBrick)) return;
    currentBrick = board.rotate(*currentBrick);
    lastMoveTime = now;
    tell({Event::rotated});
}

void Round::land() {
    landedBrick = board.add(*currentBrick);
    topRow = std::max(topRow, currentBrick->top());
    currentBrick.reset();
    letGo();
    holdable = false;
    checking = true;
    tell({Event::landed});
    after(landTime, &Round::onBrickStopped);
}

// Rows

void Round::onBrickStopped() {
    tell({Event::stopped});
    checkAndClear();
}

bool Round::checkAndClear() {
    clearing = board.getClearRows();
    if (!clearing.empty()) {
        Event event{Event::cleared, clearing};
        for (const int y : clearing) event.parts.push_back(board.row(y));
        tell(std::move(event));
        board.empty(clearing);
        after(clearTime, &Round::clearRows);
        return true;
    }
    if (board.top(landedBrick) >= Board::rows) endGame(false);
    else after(spawnTime, &Round::spawnNextBrick);
    checking = false;
    return false;
}

void Round::clearRows() {
    board.close(clearing);
    tell({Event::closed, clearing});
    line += int(clearing.size());
    constexpr int points[] = {1, 3, 5, 8};
    const int won = points[std::min<size_t>(clearing.size(), 4) - 1];
    if (gameMode == GameMode::CLASSIC_MODE) {
        addScoreClassic(won);
    } else {
        addScoreChallenge(won);
        if (board.top(Board::staticBrick) == Board::gone) return endGame(true);
        if (checkAndFallBricks()) return;
        checkLiftUp();
    }
    checking = false;
    after(spawnTime, &Round::spawnNextBrick);
}

bool Round::checkAndFallBricks() {
    for (const int brick : board.looseBricks()) falling.push_back({brick, now});
    return !falling.empty();
}

void Round::moveFallingBricks() {
    if (falling.empty()) return;
    std::erase_if(falling, [&](Falling& brick) {
        if (board.fall(brick.brick)) brick.last = now;
        return now - brick.last > 0.05;
    });
    if (falling.empty()) onBrickStoppedFall();
}

void Round::onBrickStoppedFall() {
    if (!checkAndFallBricks() && !checkAndClear()) checkLiftUp();
}

void Round::checkLiftUp() {
    if (board.liftRows() > 0) after(0.2f, &Round::liftUp);
}

void Round::liftUp() {
    const int rows = board.liftRows();
    board.lift(rows);
    if (currentBrick) currentBrick->y += rows;
    tell({.kind = Event::lifted, .count = rows});
}

// Points, time and the end

void Round::addScoreClassic(int points) {
    score += points;
    goal += points;
    if (goal < levelGoal) return;
    goal -= levelGoal;
    ++difficulty;
    levelGoal = difficulty * 2 + 8;
    tell({Event::levelUp});
}

void Round::updateTime() {
    if (remainTime() <= 5 && !warningTime) {
        warningTime = true;
        tell({Event::warningTime});
    }
    if (remainTime() == 0 && !checking) endGame(false);
}

void Round::onPauseClick() {
    if (isPlaying()) gameState = GameState::PAUSED;
}

void Round::onResumeClick() {
    if (isPaused()) gameState = GameState::PLAYING;
}

void Round::continueRun(float seconds) {
    ++continueCount;
    totalTime = passTime + seconds;
    warningTime = false;
    gameState = GameState::PLAYING;
}

void Round::endGame(bool complete) {
    gameState = GameState::ENDGAME;
    completed = complete;
    tell({Event::ended});
}

}  // namespace Tovani::Game::Eliminate::TBP
