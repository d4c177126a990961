/*
 * Moves the LC ball, camera and saws and decides on points and the end of a run. advance is the
 * single step: saws, camera, ball, then contact with each row, the lower edge, and last the
 * exchange of the lowest row. Chance is passed in, so flight can try a shot on a copy without
 * disturbing the run's own random numbers.
 */
#include "games/agile/lc/rules.h"

namespace Tovani::Game::Agile::LC {

void Saw::advance(float seconds) {
    at.x += speed * seconds * direction;
    // Multiplying by the direction measures the way towards the wall ahead, so one test serves
    // both sides. Through a portal, a saw 0.45 beyond the right edge comes back 0.85 beyond the
    // left one.
    if (at.x * direction <= halfWidth + 0.4f) return;
    if (withPortal) at.x = -0.4f * direction - at.x;
    else direction = -direction;
}

void CameraController::advance(float seconds) {
    if (!isMoving) return;
    timer += seconds / accelerationTime;
    y += engine::mix(minSpeed, maxSpeed, engine::clamp01(timer)) * seconds;
}

Vec2 Player::impulse(Vec2 pointer) const {
    const Vec2 pull = (at - pointer) * powerful;
    return pull.length() > maxPower ? pull.normalized() * maxPower : pull;
}

void GameController::StartGame(engine::Random& random) {
    buffer.clear();
    player = {};
    camera = {};
    started = true, end = End::none, score = 0, stepPosition = 0;
    // advance later drops one row for each it adds, so there stay seven, lowest first.
    for (int i = 0; i < 7; ++i) addRow(Template::plain, random);
}

void GameController::NextStep(engine::Random& random) {
    // After any other kind comes a plain row, so two rows with saws never follow each other.
    previouslyStep = previouslyStep == Template::plain ? static_cast<Template>(random.range(0, 4)) : Template::plain;
    addRow(previouslyStep, random);
}

void GameController::addRow(Template kind, engine::Random& random) {
    Row row{{random.range(1.2f - halfWidth, halfWidth - 1.2f), stepPosition}};
    const float side = random.chance(0.5f) ? 1 : -1;
    if (kind == Template::sideSaw) row.saw = Saw{{(halfWidth - 0.2f) * side, stepPosition - 1.5f}, 0.6f};
    if (kind == Template::movingSaw) row.saw = Saw{{-side * halfWidth, stepPosition - 1.5f}, 0.36f, 2, side};
    if (kind == Template::portalSaw) row.saw = Saw{{-side * halfWidth, stepPosition - 1.2f}, 0.36f, 2.4f, side, true};
    buffer.push_back(row);
    stepPosition += rowGap;
}

void GameController::launch(Vec2 impulse) {
    if (started) player.velocity += impulse;
}

std::vector<Vec2> GameController::flight(Vec2 impulse) const {
    GameController tried = *this;
    engine::Random random;
    std::vector<Vec2> way;
    tried.launch(impulse);
    // At most 149 frames, about 2.5 s. Each fourth position is kept, plus the one where the ball
    // rests or the run would end.
    for (int frame = 1; frame < 150; ++frame) {
        tried.advance(1 / 60.0f, random);
        const bool over = tried.player.resting || !tried.started;
        if (over || frame % 4 == 0) way.push_back(tried.player.at);
        if (over) break;
    }
    return way;
}

GameController::Events GameController::advance(float seconds, engine::Random& random) {
    Events events;
    // Ahead of the test for started, so the saws keep running after the end.
    for (Row& row : buffer)
        if (row.saw) row.saw->advance(seconds);
    if (!started) return events;
    camera.advance(seconds);
    moveBall(seconds, events);
    for (Row& row : buffer) visit(row, seconds, events);
    if (camera.isMoving && player.at.y - ballRadius < lowerEdge()) GameOver(End::edge);
    // Done after the loop, since changing the buffer would invalidate its row references.
    if (buffer.front().platform.y < camera.y - halfHeight - edgeHeight) {
        buffer.erase(buffer.begin());
        NextStep(random);
    }
    return events;
}

void GameController::moveBall(float seconds, Events& events) {
    constexpr float edgePush = 0.25f / 0.02f, grip = 22;
    Vec2 &at = player.at, &velocity = player.velocity;
    const float feet = at.y - ballRadius;
    const bool inUpperEdge = at.y + ballRadius > camera.y + halfHeight - edgeHeight;
    velocity.y -= (gravity + (inUpperEdge ? edgePush : 0)) * seconds;
    at += velocity * seconds;
    if (std::fabs(at.x) > wallX - ballRadius) {
        at.x = std::copysign(wallX - ballRadius, at.x);
        events.bounced = std::fabs(velocity.x) > 1;
        velocity.x *= -0.5f;
    }
    const bool wasResting = std::exchange(player.resting, false);
    const auto catchAt = [&](float top) {
        // Decks catch from above only: the feet must be at or above the top before the step and
        // not above it after. For a top at 3, falling from 3.05 to 2.95 lands; rising from 2.9 to
        // 3.1 passes through. The 0.001 absorbs rounding while resting.
        if (feet < top - 0.001f || at.y - ballRadius > top) return;
        at.y = top + ballRadius;
        // Friction takes up to 0.37 per frame at 60 per second; the clamp stops the ball at 0
        // instead of reversing it.
        velocity = {velocity.x - std::clamp(velocity.x, -grip * seconds, grip * seconds), 0};
        player.resting = true;
    };
    catchAt(floorY);
    for (const Row& row : buffer)
        if (std::fabs(at.x - row.platform.x) < deckHalf + 0.1f) catchAt(row.platform.y);
    events.landed = player.resting && !wasResting;
}

void GameController::visit(Row& row, float seconds, Events& events) {
    if (row.saw && distance(row.saw->at, player.at) < row.saw->radius + ballRadius - 0.05f) GameOver(End::saw);
    const Vec2 off = player.at - row.platform;
    // The box reaches 0.05 above the deck, so a resting ball, exactly one radius up, surely counts
    // as touching.
    const Vec2 nearest{std::clamp(off.x, -deckHalf, deckHalf), std::clamp(off.y, -deckThickness, 0.05f)};
    if (distance(off, nearest) > ballRadius) {
        row.timer = 0;
        return;
    }
    if (!std::exchange(row.used, true)) events.scored = true, events.coin = ++score % 5 == 0;
    // Half a second of unbroken contact with one deck starts the camera for good.
    if ((row.timer += seconds) > 0.5f) camera.isMoving = true;
}

void GameController::GameOver(End why) {
    // Only the first cause is kept.
    if (std::exchange(started, false)) end = why;
}

}  // namespace Tovani::Game::Agile::LC
