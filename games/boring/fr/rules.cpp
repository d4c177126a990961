/*
 * Moves the ball in fixed steps, so that the frame rate does not change the physics, and lays
 * platforms ahead of it. A press gives the first kick; after that each landing kicks again until
 * the ball drops below the view. What happened waits in `events` until takeEvents empties it.
 */
#include "games/boring/fr/rules.h"

namespace Tovani::Game::Boring::FR {

using namespace engine;

void Climb::press(Vec2 at) {
    if (start || at.y < -1) return;
    start = true;
    kick(platforms.front());
}

void Climb::kick(const Platform& from) {
    // Gives 8.4 upwards, which carries the ball about 3.5 high, enough for the 3 between
    // platforms.
    constexpr float force = 420;
    velocity = force * fixedStep;
    events.push_back({Event::kicked, {ball.x, from.at.y + platformTop}, from.at.y});
}

void Climb::spawn() {
    const float x = dice->range(-2.4f, 2.4f);
    const auto kind = static_cast<Platform::Kind>(dice->range(0, 3));
    platforms.push_back({kind, {kind == Platform::platform3 ? 0 : x, lastSpawnPlatformYPosition += 3}});
    time += 0.01f;
}

void Climb::advance(float seconds, float pointerX) {
    if (over) return;
    // The remainder stays in sinceStep, from which shownHeight and stepShare fill in the motion
    // between steps.
    for (sinceStep += seconds; sinceStep >= fixedStep && !over; sinceStep -= fixedStep) step();
    if (start) ball.x = mix(ball.x, pointerX, 0.5f);
    score = std::max(score, static_cast<int>(ball.y));
    // At most one a frame: with the ball at 0.65 the first five frames lay platforms up to 15, and
    // then it waits.
    if (ball.y > lastSpawnPlatformYPosition - 12) spawn();
    // Only a new greatest height moves the camera, so a falling ball comes nearer to the lower
    // edge.
    if (shownHeight() > posY) cameraY = mix(cameraY, posY = shownHeight(), 0.5f);
}

void Climb::step() {
    if (start) ball.y += (velocity -= 9.81f * fixedStep) * fixedStep;
    const float bottom = cameraY - halfHeight;
    std::erase_if(platforms, [=](const Platform& platform) { return platform.at.y + platformTop < bottom; });
    for (Platform& platform : platforms) {
        platform.at.x += platform.slide();
        if (std::fabs(platform.at.x) > 2.4f) platform.left = platform.at.x > 0;
        const Vec2 off = ball - platform.at;
        const float sunk = platformTop + ballRadius - off.y;
        const bool touching = std::fabs(off.x) < platform.halfWidth() + ballRadius * 0.8f && sunk > 0 && sunk < icing;
        // The platform's own flag lets one contact kick only once, and a rising ball passes
        // through.
        if (touching && !platform.touching && velocity < 0) kick(platform);
        platform.touching = touching;
    }
    if (ball.y >= bottom) return;
    over = true;
    velocity = 0;
    events.push_back({Event::fell, ball});
}

}  // namespace Tovani::Game::Boring::FR
