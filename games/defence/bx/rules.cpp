/*
 * Runs a game of bricks that sink a row after each volley, and of balls shot from the line y = 0
 * to break them. A run opens with NextTurn; after that advance carries time, and EndFiring is
 * accepted only while aiming. The phase goes from moving to aiming to volley and back, or from
 * moving to over once a brick has come too low. A volley is played in fixed steps, and what
 * happens in it is queued in events until takeEvents collects it.
 */
#include "games/defence/bx/rules.h"

#include <optional>

#include "platform/kit/weighted_pick.h"

namespace Tovani::Game::Defence::BX {

using namespace engine;

namespace {

constexpr float brickProbability = 0.3f, powerUpProbability = 0.1f, emptyProbabilty = 0.2f, addBallProbability = 0.75f;
constexpr Cell::Kind brickTemplates[]{Cell::square, Cell::round};
constexpr float brickProbabilities[]{0.8f, 0.2f};
static_assert(std::size(brickTemplates) == std::size(brickProbabilities));
constexpr int nTurnToUpgradeMinCellCount = 4, upgradeMinCellCount = 1;
constexpr int nTurnToUpgradeMaxCellCount = 1, upgradeMaxCellCount = 2, colorStep = 10;
constexpr Color cellColors[]{rgb(0xFF9E45), rgb(0xFF7458), rgb(0xEE4C7C), rgb(0xC04CC4),
                             rgb(0x8558E4), rgb(0x4F6BEF), rgb(0x2399D6)};
constexpr float offsetRotation = 10, threshold = 0.1f, shooterReach = screenWidth / 2 - stepX;
constexpr float timeToConsiderBeingStuck = 15, longVolley = 30, pickReach = 0.3f;
constexpr Vec2 baseOffsetDirection{0, -0.1f};

struct Side {
    float distance;
    Vec2 normal;
};

// Gives the distance along way to the brick's edge and the normal there, or nothing when the ray
// misses or leads away. The way must have length 1. With the centre one unit straight ahead, both
// shapes give 1 - 0.3135 = 0.6865.
std::optional<Side> castAt(const Cell& brick, Vec2 from, Vec2 way) {
    constexpr float half = stepX / 2 + 0.001f;  // neighbours leave no seam
    const Vec2 off = from - brick.at();
    if (brick.kind == Cell::round) {
        // along is the distance to the point nearest the centre; a negative inside means the ray
        // passes the circle by.
        const float along = -dot(off, way), inside = half * half - off.lengthSquared() + along * along;
        if (along <= 0 || inside < 0) return {};
        const float length = along - std::sqrt(inside);
        return Side{length, (off + way * length).normalized()};
    }
    for (Vec2 normal : {Vec2{0, -1}, Vec2{0, 1}, Vec2{-1, 0}, Vec2{1, 0}}) {
        const float closing = -dot(way, normal), gap = dot(off, normal) - half;
        if (closing > 0 && gap >= 0 && std::fabs(cross(off + way * (gap / closing), normal)) <= half)
            return Side{gap / closing, normal};
    }
    return {};
}

}  // namespace

Vec2 GetPositionFromModel(int x, int y) {
    return {stepX * (x - (numberOfColumn - 1) / 2.0f), topWall - stepX * (y + 0.5f)};
}

Color GetColorFromCount(int count) {
    const int band = std::min<int>(count / colorStep + 1, std::size(cellColors) - 1);
    return mix(cellColors[band - 1], cellColors[band], clamp01(1.0f * count / colorStep));
}

void GameManager::CreateLine() {
    for (int column = 0; column < numberOfColumn; ++column) {
        // The draw spans 0 to 0.6, so a column gets a brick half the time, a power-up one time in
        // six and otherwise stays empty.
        const float r = dice->range(0.0f, brickProbability + powerUpProbability + emptyProbabilty);
        if (r < brickProbability) {
            const Cell::Kind kind = brickTemplates[chooseRandomWithProbs(*dice, brickProbabilities)];
            cells.push_back({kind, column, 0, dice->range(currentMinCellCount, currentMaxCellCount + 1)});
        } else if (r < brickProbability + powerUpProbability) {
            cells.push_back({dice->chance(addBallProbability) ? Cell::AddBall : Cell::AddCoin, column});
        }
    }
}

// Comes after CreateLine, so a line is made with the limits of the turn before. The upper one
// grows by 2 on each call: 2 for the first line, 4 for the second.
void GameManager::UpgradeDifficulty() {
    if (nTurn % nTurnToUpgradeMinCellCount == 0) currentMinCellCount += upgradeMinCellCount;
    if (nTurn % nTurnToUpgradeMaxCellCount == 0) currentMaxCellCount += upgradeMaxCellCount;
}

void GameManager::NextTurn() {
    CreateLine();
    UpgradeDifficulty();
    // Asked before the rows move. Row 10 lies at y = 1.25, below the limit of about 1.33, so a
    // brick there loses; row 9, at 1.875, may still come down.
    lost = std::ranges::any_of(cells, &Cell::nearFloor);
    for (Cell& cell : cells) ++cell.row;
    phase = moving;
    sincePhase = 0;
    if (lost) events.push_back({Event::lost, player});
}

void GameManager::StartTurn() {
    // A low brick ends the run before this is reached, so what goes here are power-ups on row 12,
    // at y = 0. Those on row 11, at 0.625, stay for one more volley.
    std::erase_if(cells, [](const Cell& cell) { return cell.at().y < stepX / 2; });
    balls += std::exchange(ballToAddCount, 0);
    player.x = std::clamp(player.x, -shooterReach, shooterReach);
    phase = aiming;
}

bool GameManager::accepts(Vec2 movement) const {
    // Leaves aims from 10 to 170 degrees; the 0.001 lets the limits themselves through despite
    // rounding.
    if (movement == Vec2{} || std::fabs(angleOf(movement) - 90) > 90 - offsetRotation + 0.001f) return false;
    return std::fabs(player.x) <= shooterReach - threshold || movement.x * player.x <= 0;
}

bool GameManager::EndFiring(Vec2 movement) {
    if (phase != aiming || !accepts(movement)) return false;
    aim = movement.normalized();
    // The first ball to land moves player, so the balls still to be launched need a start of their
    // own.
    launchPoint = player;
    flying.clear();
    stopedBallsCount = 0;
    sincePhase = sinceStep = 0;
    phase = volley;
    return true;
}

int GameManager::remainingBalls() const {
    if (phase == aiming) return balls;
    // Landed balls stay in flying, so its size is the number launched. With 3 balls the count
    // shows for the first 1.25 seconds.
    return phase == volley && sincePhase < (balls + 2) * spawnFrequency ? balls - static_cast<int>(flying.size()) : -1;
}

void GameManager::advance(float seconds) {
    for (Cell& cell : cells) cell.sinceHit += seconds;
    if (phase == volley) {
        for (sinceStep += seconds; sinceStep >= stepLength && phase == volley; sinceStep -= stepLength) step();
    } else if (phase == moving && (sincePhase += seconds) >= moveTime) {
        if (!lost) return StartTurn();
        phase = over;
        events.push_back({Event::over});
    }
}

void GameManager::step() {
    if (std::ssize(flying) < balls && sincePhase >= flying.size() * spawnFrequency) {
        flying.push_back({launchPoint, aim});
        events.push_back({Event::launched, launchPoint});
    }
    sincePhase += stepLength;
    for (Ball& ball : flying)
        if (!ball.landed) fly(ball);
    if (stopedBallsCount < balls) return;
    ++nTurn;
    NextTurn();
}

void GameManager::fly(Ball& ball) {
    ball.at += ball.Direction * (stepLength * speed);
    ball.timer += stepLength;
    if (ball.at.y <= 0 && ball.Direction.y < 0) return OnBallHitWall(ball);
    std::erase_if(cells, [&](const Cell& cell) {
        if (!cell.pickable() || distance(cell.at(), ball.at) > pickReach) return false;
        ball.timer = 0;
        ballToAddCount += cell.kind == Cell::AddBall;
        events.push_back({cell.kind == Cell::AddBall ? Event::ring : Event::coin, cell.at()});
        return true;
    });
    // In a corner the new direction is blocked as well.
    for (int tries = 0; tries < 4 && bounce(ball);) ++tries;
}

// Finds the nearest wall or brick along way, which must have length 1; the normal stays zero if
// none is nearer than reach. The floor is not among the walls because fly() lands balls there.
GameManager::Hit GameManager::cast(Vec2 from, Vec2 way, float reach) const {
    Hit nearest{reach, {}};
    for (auto [normal, wall] : {std::pair{Vec2{1, 0}, sideWall}, {{-1, 0}, sideWall}, {{0, -1}, topWall}}) {
        // At x = -2.6 the left wall is 2.75 - 2.6 = 0.15 away. Past a wall the gap is negative, so
        // a ball heading further out turns at once.
        const float closing = -dot(way, normal), gap = wall + dot(from, normal);
        if (closing > 0 && gap / closing < nearest.distance) nearest = {gap / closing, normal};
    }
    for (int i = 0; i < std::ssize(cells); ++i) {
        if (cells[i].pickable() || distance(cells[i].at(), from) > reach + stepX) continue;
        if (auto side = castAt(cells[i], from, way); side && side->distance < nearest.distance)
            nearest = {side->distance, side->normal, i};
    }
    return nearest;
}

Vec2 GameManager::firstTouch(Vec2 movement) const {
    const Vec2 way = movement.normalized();
    return player + way * cast(player, way, 2 * screenHeight).distance;
}

bool GameManager::bounce(Ball& ball) {
    // Looks 0.24 ahead at length 1 while a step covers 0.2, so a ball turns before a surface
    // instead of crossing it. The length must be counted in, as the nudge below changes it.
    const Hit hit = cast(ball.at, ball.Direction.normalized(), speed * stepLength * 1.2f * ball.Direction.length());
    if (hit.normal == Vec2{}) return false;
    ball.Direction -= hit.normal * (2 * dot(ball.Direction, hit.normal));
    if (hit.cell >= 0) {
        ball.timer = 0;
        BallHit(cells[hit.cell]);
    } else if (ball.timer >= timeToConsiderBeingStuck || sincePhase >= longVolley) {
        ball.timer = 0;
        ball.Direction += baseOffsetDirection;
    }
    return true;
}

void GameManager::BallHit(Cell& cell) {
    cell.sinceHit = 0;
    // The event needs the cell's place, so it is queued before the erase, which leaves the
    // reference unusable for this brick.
    events.push_back({--cell.Count > 0 ? Event::hitBrick : Event::broke, cell.at()});
    if (cell.Count <= 0) cells.erase(cells.begin() + (&cell - cells.data()));
}

void GameManager::OnBallHitWall(Ball& ball) {
    ball.landed = true;
    if (stopedBallsCount++ == 0) player.x = ball.at.x;
    events.push_back({Event::landed, {ball.at.x, 0}});
}

}  // namespace Tovani::Game::Defence::BX
