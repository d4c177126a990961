#include "games/eliminate/tbp/rules.h"

namespace Tovani::Game::Eliminate::TBP {

float calculateSpeed(int difficulty) {
    float speed = 1;
    for (int i = 0; i < difficulty; ++i) speed -= std::max(0.01f, 0.1f - 0.005f * float(i));
    return std::max(0.02f, speed);
}

MainManager::MainManager(engine::Random& random, int difficulty)
    : gameMode(GameMode::CLASSIC_MODE), difficulty(std::max(1, difficulty)), random(random) {
    levelGoal = this->difficulty * 2 + 8;
    begin();
}

MainManager::MainManager(engine::Random& random, const Level& level)
    : gameMode(GameMode::CHALLENGE_MODE),
      board(Board::spawnStaticBrick(level.bricks)),
      difficulty(level.difficulty),
      totalTime(float(level.time)),
      random(random) {
    begin();
}

void MainManager::begin() {
    spawnABrick(randomType(), true);
    next2Brick = randomType();
    randomNextBrick();
}

void MainManager::advance(float seconds) {
    runTasks(seconds);
    if (!isPlaying()) return;
    now += seconds;
    passTime += seconds;
    if (!isClassicMode()) updateTime();
    if (!isPlaying()) return;
    moveFallingBricks();
    moveBrick();
}

void MainManager::runTasks(float seconds) {
    for (Task& task : tasks) task.left -= seconds;
    const auto due = [](const Task& task) { return task.left <= 0; };
    for (auto task = std::ranges::find_if(tasks, due); task != tasks.end(); task = std::ranges::find_if(tasks, due)) {
        const auto step = task->step;
        tasks.erase(task);
        (this->*step)();
    }
}

// Bricks: the next ones

void MainManager::spawnABrick(int brickType, bool allowHold) {
    currentBrick = Brick::spawnBrick(brickType).moved(5, std::max(topRow + 2, Board::rows - 1));
    normalSpeed = speed = calculateSpeed(difficulty);
    lastMoveDownTime = lastMoveTime = never;
    flashed = false;
    holdable = allowHold;
}

void MainManager::spawnNextBrick() {
    spawnABrick(nextBrick, true);
    randomNextBrick();
}

void MainManager::randomNextBrick() {
    nextBrick = next2Brick;
    next2Brick = randomType();
}

void MainManager::onHoldClick() {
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

void MainManager::moveBrick() {
    if (!currentBrick) return;
    if (currentBrick->bottom() > 0 && board.canMove(*currentBrick, 0, -1)) {
        if (now - lastMoveDownTime > speed) moveDown();
    } else if (now - lastMoveTime > 0.5) {
        return land();
    }
    repeatMove(left);
    repeatMove(right);
}

void MainManager::moveDown() {
    --currentBrick->brickPos.y;
    lastMoveDownTime = lastMoveTime = now;
    if (flashed && board.dropOf(*currentBrick) == 0) tell({Event::struck});
}

void MainManager::startMove(Side& side) {
    side.press = true;
    repeatMove(side);
}

void MainManager::repeatMove(Side& side) {
    if (!side.press || (!side.first && now - side.lastMoveTime <= side.speed) || !slide(side.dx)) return;
    side.speed = side.first ? 0.2f : 0.1f;
    side.first = false;
    side.lastMoveTime = now;
}

bool MainManager::slide(int dx) {
    if (!isPlaying() || !currentBrick) return false;
    const Brick moved = currentBrick->moved(dx, 0);
    if (moved.left() < 0 || moved.right() >= Board::NUM_COL || !board.canMove(moved, 0, 0)) return false;
    currentBrick = moved;
    lastMoveTime = now;
    tell({Event::moved});
    return true;
}

void MainManager::letGo() { stopMoveLeft(), stopMoveRight(); }
void MainManager::startMoveFast() { speed = normalSpeed * 0.05f; }
void MainManager::stopMoveFast() { speed = normalSpeed; }

void MainManager::moveFlash() {
    if (!isPlaying() || !currentBrick || flashed) return;
    flashed = true;
    speed = 0.0005f;
    tell({Event::dropped});
}

void MainManager::rotate() {
    if (!isPlaying() || !currentBrick || !board.canRotate(*currentBrick)) return;
    currentBrick = board.rotate(*currentBrick);
    lastMoveTime = now;
    tell({Event::rotated});
}

void MainManager::land() {
    landedBrick = board.add(*currentBrick);
    topRow = std::max(topRow, currentBrick->top());
    currentBrick.reset();
    letGo();
    holdable = false;
    checking = true;
    tell({Event::landed});
    after(landTime, &MainManager::onBrickStopped);
}

// Rows

void MainManager::onBrickStopped() {
    tell({Event::stopped});
    checkAndClear();
}

bool MainManager::checkAndClear() {
    clearing = board.getClearRows();
    if (!clearing.empty()) {
        Event event{Event::cleared, clearing};
        for (const int y : clearing) event.parts.push_back(board.row(y));
        tell(std::move(event));
        board.removePart(clearing);
        after(clearTime, &MainManager::clearRows);
        return true;
    }
    if (isToppedOut()) showEndGame(false);
    else after(spawnTime, &MainManager::spawnNextBrick);
    checking = false;
    return false;
}

void MainManager::clearRows() {
    board.close(clearing);
    tell({Event::closed, clearing});
    line += int(clearing.size());
    constexpr int points[] = {1, 3, 5, 8};
    const int won = points[std::min<size_t>(clearing.size(), 4) - 1];
    if (isClassicMode()) {
        addScoreClassic(won);
    } else {
        addScoreChallenge(won);
        if (board.top(Board::staticBrick) == Board::gone) return showEndGame(true);
        if (checkAndFallBricks() > 0) return;
        checkLiftUp();
    }
    checking = false;
    after(spawnTime, &MainManager::spawnNextBrick);
}

int MainManager::checkAndFallBricks() {
    for (const int brick : board.looseBricks()) falling.push_back({brick, now});
    return int(falling.size());
}

void MainManager::moveFallingBricks() {
    if (falling.empty()) return;
    std::erase_if(falling, [&](Falling& brick) {
        if (board.checkAndFall(brick.brick)) brick.last = now;
        return now - brick.last > 0.05;
    });
    if (falling.empty()) onBrickStoppedFall();
}

void MainManager::onBrickStoppedFall() {
    if (checkAndFallBricks() == 0 && !checkAndClear()) checkLiftUp();
}

void MainManager::checkLiftUp() {
    if (board.liftRows() > 0) after(0.2f, &MainManager::liftUp);
}

void MainManager::liftUp() {
    const int rows = board.liftRows();
    board.lift(rows);
    if (currentBrick) currentBrick->brickPos.y += rows;
    tell({.kind = Event::lifted, .count = rows});
}

// Points, time and the end

void MainManager::addScoreClassic(int points) {
    score += points;
    goal += points;
    if (goal < levelGoal) return;
    goal -= levelGoal;
    ++difficulty;
    levelGoal = difficulty * 2 + 8;
    tell({Event::levelUp});
}

void MainManager::updateTime() {
    if (remainTime() <= 5 && !warningTime) {
        warningTime = true;
        tell({Event::warningTime});
    }
    timeUp = remainTime() == 0;
    if (timeUp) onTimeUp();
}

void MainManager::onTimeUp() {
    if (!checking) showEndGame(false);
}

void MainManager::onPauseClick() {
    if (isPlaying()) gameState = GameState::PAUSED;
}

void MainManager::onResumeClick() {
    if (isPaused()) gameState = GameState::PLAYING;
}

void MainManager::continueRun(float seconds) {
    ++continueCount;
    totalTime = passTime + seconds;
    warningTime = timeUp = false;
    gameState = GameState::PLAYING;
}

void MainManager::showEndGame(bool complete) {
    gameState = GameState::ENDGAME;
    completed = complete;
    tell({Event::ended});
}

}  // namespace Tovani::Game::Eliminate::TBP
