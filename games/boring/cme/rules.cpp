/*
 * Plays one run of a ball that the player keeps on the screen with fences. press, hold and release
 * turn a pointer into bufferLine and then currentLine; advance moves the ball, bounces it off the
 * fence and the obstacle, and ends the run once the ball is out. Bounces earn points through
 * AddPoint, which also brings and renews the obstacle. What happens is queued in events until the
 * caller collects it with takeEvents.
 */
#include "games/boring/cme/rules.h"

#include "platform/kit/geometry.h"
#include "platform/kit/rebound.h"

namespace Tovani::Game::Boring::CME {

using namespace engine;

bool PlayerController::touches(const Line& line) const {
    return distanceToSegment(at, line.EdgeL, line.EdgeR) < radius + Line::radius;
}

Meadow::Meadow(Random& dice, Rect screen) : dice(&dice), screen(screen) {
    player.velocity = Vec2{PlayerController::StartSpeed, 0}.rotated(dice.range(0, 360));
}

void Meadow::press(Vec2 at) {
    // The lowest 256 pixels, about 1.33 units, take no press. A refused press leaves a waiting
    // first dot alone, and the hold and release after it do nothing.
    drawing = inGame && at.y >= screen.y + 256 * pixel;
    // While a first dot waits, its line is kept, so this press becomes the far end of it.
    if (drawing && !waitSecondDot) bufferLine = Line{at, at};
    hold(at);
}

void Meadow::hold(Vec2 at) {
    if (!drawing) return;
    // A stroke of at most 0.3 from the first dot counts as a tap, and release then keeps
    // bufferLine for a second one.
    waitSecondDot = distance(bufferLine->EdgeL, at) <= Line::MinimalLineSize;
    if (!waitSecondDot) bufferLine->EdgeR = at;
}

void Meadow::release() {
    if (!std::exchange(drawing, false) || waitSecondDot) return;
    currentLine = std::exchange(bufferLine, {});
    // The new line has already replaced the old one here, so a discarded line costs the player the
    // old fence too.
    const bool inObject = player.touches(*currentLine);
    events.push_back({inObject ? Event::discarded : Event::fenced, mix(currentLine->EdgeL, currentLine->EdgeR, 0.5f)});
    if (inObject) currentLine.reset();
}

void Meadow::advance(float seconds) {
    if (!inGame || seconds <= 0) return;
    // Three short steps keep a fast ball from passing through a thin fence: at speed 7 and 1/60
    // second each moves it about 0.04.
    for (int i = 0; i < 3; ++i) step(seconds / 3);
    if (obstacle && (obstacle->timer += seconds * 0.5f) >= 1 && obstacle->fadingOut) AddObstacle();
    if (screen.grown(20 * pixel).contains(player.at)) return;
    inGame = false;
    dropBufferLine();
    currentLine.reset();
    obstacle.reset();
    events.push_back({Event::escaped, player.at});
}

void Meadow::step(float seconds) {
    player.at += player.velocity * seconds;
    if (currentLine && bounceOff(currentLine->EdgeL, currentLine->EdgeR, Line::radius)) AddPoint();
    if (!obstacle || obstacle->fadingOut) return;
    const auto [halfLength, radius] = Obstacle::Obstacles[obstacle->kind];
    const Vec2 half = Vec2{halfLength * obstacle->scale, 0}.rotated(obstacle->angle);
    if (!bounceOff(obstacle->at - half, obstacle->at + half, radius * obstacle->scale)) return;
    obstacle->DestroyObstacle();
    AddPoint();
}

bool Meadow::bounceOff(Vec2 from, Vec2 to, float radius) {
    const Vec2 nearest = Math3D::projectOnSegment(player.at, from, to), normal = (player.at - nearest).normalized();
    // When rebound reports false, there is no push, event or point.
    if (distance(player.at, nearest) >= player.radius + radius || !rebound(player.velocity, normal)) return false;
    // The limit is tested before the push, so 6.9 may still become 7.12, while 7.5 stays as it is.
    if (player.velocity.length() < player.MaxSpeed) player.velocity += normal * player.Step;
    events.push_back({Event::bounce, nearest + normal * radius});
    return true;
}

void Meadow::AddPoint() {
    if (++score % 5 == 0) {
        // The fifth point creates an obstacle; later multiples of five fade out a solid one, and
        // advance puts a new one in its place when the fade ends.
        if (!obstacle) AddObstacle();
        else if (!obstacle->fadingOut) obstacle->DestroyObstacle();
    }
    if (score % 10 == 0) events.push_back({Event::coin, player.at});
}

void Meadow::AddObstacle() {
    // Starting at the ball makes the loop draw at least once. More than 2 units is enough: the
    // largest bar reaches (0.5 + 0.19) * 1.5 = 1.035, and the ball adds 0.38.
    Vec2 at = player.at;
    while (distance(at, player.at) <= 2) at = {dice->range(-2.1f, 2.1f), dice->range(-4.3f, 4.3f)};
    obstacle = Obstacle{.kind = dice->range(0, static_cast<int>(std::size(Obstacle::Obstacles))),
                        .at = at,
                        .angle = static_cast<float>(dice->range(0, 360)),
                        .scale = dice->range(1.0f, 1.5f)};
}

}  // namespace Tovani::Game::Boring::CME
