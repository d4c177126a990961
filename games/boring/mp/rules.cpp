/*
 * Runs the pool by its own clock: advance handles the state, turns the racket to the pointer and
 * then moves the balls in fixed steps. A lost ball only sets DEATH; the next advance takes a life
 * and goes to RESTART or IDLE, and RESTART needs one more advance to bring a new ball. SetState is
 * the one place where the main ball is made or dropped, so code holding a reference to it must not
 * use it afterwards. What happened is queued as events for the scene to take.
 */
#include "games/boring/mp/rules.h"

#include "platform/kit/rebound.h"

namespace Tovani::Game::Boring::MP {

using namespace engine;

// The direction from a to b. From the origin, (0, -1) gives 0 and (-1, 0) gives 90.
float GetAngleDirection(Vec2 a, Vec2 b) { return toDegrees(std::atan2(a.x - b.x, a.y - b.y)); }
Vec2 GetXYDirection(float angle, float magnitude) { return Vec2{magnitude, 0}.rotated(-90 - angle); }

void RacketController::update(float seconds, Vec2 pointer) {
    // Caught resize balls change Size without a limit of their own; it is brought back into 0 to
    // MaxSize here.
    Size = std::clamp(Size, 0.0f, MaxSize);
    shownSize = mix(shownSize, Size, clamp01(seconds * ResizeSpeed));
    // Starts half the spread before the pointer's direction, so the middle piece faces it: at 4
    // degrees a piece they run from -16 to 16.
    float angle = GetAngleDirection(SpawnPoint, pointer) - shownSize * (RacketPieces.size() - 1) / 2;
    for (Vec2& piece : RacketPieces)
        piece = SpawnPoint + GetXYDirection(std::exchange(angle, angle + shownSize), Radius);
    // An exact comparison works because the clamp yields MaxSize itself.
    IsMaxSize = Size == MaxSize;
}

// Only the piece nearest to the ball is tested, and a ball that just touches it is not yet a
// contact.
std::optional<RacketController::Contact> RacketController::contact(Vec2 ball, float radius) const {
    const auto piece = std::ranges::min_element(RacketPieces, {}, [=](Vec2 at) { return distance(at, ball); });
    if (distance(*piece, ball) >= radius + pieceRadius) return {};
    // The pieces are flattened: they scatter the ball, but less than round ones would.
    const Vec2 round = (ball - *piece).normalized(), outwards = (*piece - SpawnPoint).normalized();
    // The sign puts the normal on the ball's side, inside or outside the arc. A ball 45 degrees
    // off the inward line gets a normal only about 18 degrees off it.
    const Vec2 normal = (round + outwards * (dot(round, outwards) > 0 ? 1.5f : -1.5f)).normalized();
    return Contact{*piece + round * pieceRadius, normal,
                   *piece == RacketPieces.front() || *piece == RacketPieces.back()};
}

// Lets a slowed ball be slow for four steps and gives it back speedPrev on the fifth: 3 after 6
// stays 3 four times, then becomes 6. Before the launch both speeds are 0, so nothing is restored.
void MoveBall::holdSpeed() {
    const float measured = velocity.length();
    if (measured >= speedPrev) {
        SlowDownCheckCount = 0;
    } else if (++SlowDownCheckCount == 5) {
        velocity = GetXYDirection(GetAngleDirection({}, velocity), speedPrev);
        SlowDownCheckCount = 0;
        return;  // the speed to hold is the restored one
    }
    if (measured >= MaxSpeed) velocity = velocity.normalized() * MaxSpeed;
    // Skipped while slow steps are being counted, so the higher speed from before stays the one to
    // restore.
    if (SlowDownCheckCount == 0) speedPrev = std::min(measured, MaxSpeed);
}

void Pool::PlayGame() {
    // Lives at 0 tells SetState that a new run begins, not just the next life.
    score = Lives = 0;
    SetState(GameStates::PLAYING);
}

void Pool::SetState(GameStates next) {
    State = next;
    Ball.reset();
    if (next == GameStates::IDLE) removeResizeBalls();
    if (next != GameStates::PLAYING) return;
    Ball = MoveBall{.ColorIndex = dice->range(0, MoveBall::colorCount - 1)};
    // Set ahead of the clock, so the wait for the first resize ball starts when the countdown
    // ends.
    plusMinusBallsVars.LastAppearTime = now + launchDelay;
    // Must come before Lives is refilled below, since 0 is what marks the new run.
    if (resizeOverTimeVars.ResetAfterEachLife || Lives == 0) resizeOverTimeVars.StartTime = now;
    if (Lives > 0) return;
    Lives = DefaultLives;
    racketController.ResetSize();
}

void Pool::advance(float seconds, Vec2 pointer) {
    now += seconds;
    switch (State) {
        case GameStates::PLAYING: Playing(); break;
        case GameStates::DEATH: Death(); break;
        case GameStates::RESTART: SetState(GameStates::PLAYING); break;
        case GameStates::IDLE: break;
    }
    racketController.update(seconds, pointer);
    // Whole steps are taken and the rest is kept: 0.05 s gives two steps and leaves 0.01 for the
    // next call.
    for (sinceStep += seconds; sinceStep >= fixedStep; sinceStep -= fixedStep) step();
}

void Pool::Playing() {
    const ResizeOverTimeVars& shrink = resizeOverTimeVars;
    // Written anew on each advance in this mode, over whatever ResetSize left. Half of the 60
    // seconds gives 6 * 0.65 = 3.9 degrees a piece.
    if (GameType == GameTypes::ResizeOverTime)
        racketController.Size =
            RacketController::MaxSize * shrink.ResizeCurve((now - shrink.StartTime) / shrink.SecondsToZero);
    auto& [last, rate, flux] = plusMinusBallsVars;
    if (GameType != GameTypes::PlusMinusBalls || now - last <= rate) return;
    CreateResizeBall();
    // With a flux of 1 the wait changes by -0.5 to 1 second after each ball.
    rate = std::clamp(rate + dice->range(-flux / 2, flux), 0.5f, 30.0f);
    last = now;
}

void Pool::Death() {
    removeResizeBalls();
    // From one life the count drops to 0, so the pool goes idle and gameOver follows; SetState
    // leaves Lives alone on that way.
    SetState(--Lives > 0 ? GameStates::RESTART : GameStates::IDLE);
    if (Lives == 0) events.push_back({Event::gameOver});
}

void Pool::CreateResizeBall() {
    // About one in three is a plus, and none while the racket is at its full size.
    const bool plus = dice->range(-10.0f, 5.0f) > 0 && !racketController.IsMaxSize;
    resizeBalls.push_back(
        {SpawnPoint, Vec2{0, ReSizeBall::speed}.rotated(dice->range(0.0f, 360.0f)), plus ? 2.0f : -2.0f, now});
    events.push_back({Event::appeared, SpawnPoint});
}

void Pool::removeResizeBalls() {
    for (const ReSizeBall& ball : std::exchange(resizeBalls, {})) events.push_back({Event::removed, ball.at});
}

void Pool::step() {
    if (Ball) {
        const bool waited = Ball->age < launchDelay;
        // True in just one step, the one in which age crosses launchDelay, so the ball is launched
        // once.
        if ((Ball->age += fixedStep) >= launchDelay && waited) Ball->LaunchBall();
        Ball->holdSpeed();
    }
    constexpr int slices = 4;
    // At the top speed of 15 a step covers 0.3 units; quarters of 0.075 keep the ball from jumping
    // over the racket. A loss drops the ball, so the loop checks for it before each slice.
    for (int i = 0; i < slices && Ball; ++i) moveBall(fixedStep / slices);
    for (auto ball = resizeBalls.begin(); ball != resizeBalls.end();)
        ball = moveResizeBall(*ball, fixedStep) ? ball + 1 : resizeBalls.erase(ball);
}

void Pool::moveBall(float seconds) {
    MoveBall& ball = *Ball;
    ball.at += ball.velocity * seconds;
    if (auto touch = racketController.contact(ball.at, ball.radius);
        touch && rebound(ball.velocity, touch->normal, ball.bounciness)) {
        ball.nextColor();
        // Each rebound changes the colour, but those within 0.05 s score once. The clock stands
        // still between the steps of one advance, so these count as the same moment.
        if (now - ball.LastBounceTime >= 0.05f) {
            ++score;
            ball.LastBounceTime = now;
            events.push_back({touch->atEnd ? Event::lateSave : Event::hit, mix(touch->at, ball.at, 0.5f)});
        }
    }
    if (borders.grown(-ball.radius).contains(ball.at)) return;
    // The place is taken before SetState destroys the ball.
    events.push_back({Event::lost, ball.at});
    SetState(GameStates::DEATH);
}

// False: it is gone.
bool Pool::moveResizeBall(ReSizeBall& ball, float seconds) {
    ball.at += ball.velocity * seconds;
    const Rect room = borders.grown(-ball.radius);
    // The normal points back into the room on whichever side was passed.
    if (ball.at.x < room.x || ball.at.x > room.right()) rebound(ball.velocity, {ball.at.x < room.x ? 1.0f : -1.0f, 0});
    if (ball.at.y < room.y || ball.at.y > room.top()) rebound(ball.velocity, {0, ball.at.y < room.y ? 1.0f : -1.0f});
    if (Ball && distance(Ball->at, ball.at) < Ball->radius + ball.radius) {
        Vec2 relative = ball.velocity - Ball->velocity;  // it is too light to turn the ball aside
        if (rebound(relative, (ball.at - Ball->at).normalized())) {
            // Back from the main ball's frame of motion to the pool's, then set to the fixed
            // speed, since a push from a fast ball would otherwise speed it up.
            ball.velocity = (relative + Ball->velocity).normalized() * ball.speed;
            Ball->nextColor();
        }
    }
    const auto touch = racketController.contact(ball.at, ball.radius);
    // Age matters only without a contact: a ball caught at the end of its life still counts.
    if (!touch) return now - ball.CreatedTime < ball.LifeTime;
    racketController.Size += ball.DeltaSizeChange;
    events.push_back({ball.DeltaSizeChange > 0 ? Event::widened : Event::narrowed, mix(touch->at, ball.at, 0.5f)});
    return false;
}

}  // namespace Tovani::Game::Boring::MP
