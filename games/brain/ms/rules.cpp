/*
 * Runs one level: aiming, the ball's flight and the result. press(), hold() and release() take the
 * shot through `state`, and tick() then moves platforms and ball one frame at a time. fly() tests
 * the ball against walls, platforms, box and ground, and rebound() settles each contact. What
 * happens is reported through `events`.
 */
#include "games/brain/ms/rules.h"

namespace Tovani::Game::Brain::MS {

GameManager::GameManager(LevelMap level, Rect view)
    : map(std::move(level)), view(view), boxWalls(map.box.walls()), boxFinish(map.box.finish()) {}

void GameManager::press(Vec2 point) {
    if (finished || !view.contains(point)) return;
    // A new press replaces the ball, even one still in flight. Outside the touch area the ball
    // stays inactive, and release() then shoots nothing.
    sphere = {{point}};
    sphere.active = map.touchArea.contains(point);
    state = sphere.active ? GameStare::InstanceSphere : GameStare::Move;
    if (sphere.active) startTouch = endTouch = point;
}

void GameManager::hold(Vec2 point) {
    if (state != GameStare::InstanceSphere || !view.contains(point)) return;
    const Rect area = map.touchArea;
    const Vec2 pull = point - startTouch;
    // Shortens the pull to end at the touch area's edge without changing its direction: with the
    // left edge 1 away, a pull of -2 gets a share of 0.5.
    float share = 1;
    if (pull.x != 0) share = std::min(share, ((pull.x < 0 ? area.x : area.right()) - startTouch.x) / pull.x);
    if (pull.y != 0) share = std::min(share, ((pull.y < 0 ? area.y : area.top()) - startTouch.y) / pull.y);
    endTouch = startTouch + pull * share;
}

void GameManager::release() {
    if (std::exchange(state, GameStare::Normal) != GameStare::InstanceSphere) return;
    sphere.kinematic = false;
    sphere.velocity = (startTouch - endTouch) * sphere.force;
    ++shootTotal;
}

void GameManager::cancel() {
    if (std::exchange(state, GameStare::Normal) == GameStare::InstanceSphere) sphere.active = false;
}

std::vector<Vec2> GameManager::UpdateParticle() const {
    std::vector<Vec2> points;
    for (int i = 0; i <= 100; ++i) points.push_back(mix(endTouch, startTouch, i / 100.0f));
    // Must use the same launch velocity as release(), or the dots would not show the real shot.
    // Walls are ignored.
    Ballistic flight{startTouch, (startTouch - endTouch) * sphere.force};
    const float t = std::sqrt(flight.velocity.length()) / timeEffect;
    while (std::ssize(points) < resolution) flight.step(t), points.push_back(flight.position);
    return points;
}

void GameManager::tick() {
    // Platforms move even before a shot, so the moment of release matters.
    for (PlatformMove& platform : map.platforms) platform.lateUpdate(map.paths[platform.path], frameTime);
    if (!sphere.active || sphere.kinematic) return;
    const float speed = sphere.velocity.length();
    // Keeps each step within half a radius, so a fast ball does not skip through thin walls. A
    // move of 1.2 radii gives 1 + 2 = 3 steps.
    const int steps = 1 + static_cast<int>(speed * frameTime / (sphere.radius / 2));
    for (int i = 0; i < steps && sphere.active; ++i) fly(frameTime / steps);
    if (!sphere.active || sphere.restingFrames >= 30) return;
    // One that rolls on the ground has missed as well, but is left to roll.
    const bool rolls = sphere.position.y < map.Ground + sphere.radius + 0.02f;
    sphere.restingFrames = speed < 0.3f || rolls ? sphere.restingFrames + 1 : 0;
    // Reported once, as the count stops at 30; the ball stays active and can still roll into the
    // box.
    if (sphere.restingFrames == 30) events.push_back({Event::lost, sphere.position});
}

void GameManager::fly(float seconds) {
    constexpr float rock = 0.62f, sand = 0.5f, leather = 0.3f;
    sphere.step(seconds);
    const auto meet = [this](const RoundShape& shape, float bounciness, Event::Kind kind) {
        if (const auto contact = shape.touches(sphere.position, sphere.radius)) rebound(*contact, bounciness, kind);
    };
    for (const RoundShape& wall : map.walls) meet(wall, rock, Event::bounced);
    for (const PlatformMove& platform : map.platforms) meet(platform.shape, rock, Event::bounced);
    for (const RoundShape& wall : boxWalls) meet(wall, leather, Event::triggerBox);
    if (const float gap = sphere.position.y - sphere.radius - map.Ground; gap < 0)
        rebound({gap, {0, 1}}, sand, Event::bounced);

    finished = boxFinish.touches(sphere.position, sphere.radius).has_value();
    // The view is grown by the radius, so a ball counts as out only when it has left entirely.
    if (!finished && view.grown(sphere.radius).contains(sphere.position)) return;
    if (finished || sphere.flies()) events.push_back({finished ? Event::finishBox : Event::lost, sphere.position});
    sphere.active = false;
}

void GameManager::rebound(RoundShape::Gap contact, float bounciness, Event::Kind kind) {
    // The width is negative in an overlap, so this pushes the ball out along the normal.
    sphere.position -= contact.normal * contact.width;
    const float closing = -dot(sphere.velocity, contact.normal);
    // A ball already moving away is only shifted; reversing its speed would pull it back in.
    if (closing <= 0) return;
    // Impacts of 1 or slower lose their whole normal part, so the ball rolls instead of jittering
    // and sends no event. An impact of 4 on rock leaves at 2.48.
    const bool bounces = closing > 1;
    const Vec2 along = sphere.velocity + contact.normal * closing;
    sphere.velocity = along * (bounces ? 0.94f : 0.995f) + contact.normal * (bounces ? closing * bounciness : 0);
    if (bounces) events.push_back({kind, sphere.position - contact.normal * sphere.radius, closing});
}

}  // namespace Tovani::Game::Brain::MS
