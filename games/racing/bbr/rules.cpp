/*
 * Plays a run without drawing or sound. A tap sets the rocket's speed along its heading; each
 * advance then turns the course, moves the camera and the rocket, and reports wall, item and loss.
 * The rocket's age since its last power jump decides both the pause in its swing and its shield.
 */
#include "games/racing/bbr/rules.h"

namespace Tovani::Game::Racing::BBR {

// The hull is three discs in a row along the heading, 1.66 long in all.
bool Player::touches(const RoundShape& shape) const {
    const Vec2 nose = heading() * halfLength;
    return shape.touches(at, radius) || shape.touches(at + nose, radius) || shape.touches(at - nose, radius);
}

void Player::swing(float seconds) {
    if (isWaiting || isJumping()) return;
    angle += rotationSpeed * seconds;
    if (std::fabs(angle) <= angleLimit) return;
    // Without the clamp an angle still past the limit would turn the swing round again in the next
    // frame. A full sweep of 240 degrees takes 3 s.
    angle = std::copysign(angleLimit, angle);
    rotationSpeed = -rotationSpeed;
}

void FollowPlayer::follow(Vec2 player, float seconds) {
    const float lastYPosition = at.y;
    at = smooth(at, player + Vec2{0, yOffset}, smoothTime, seconds);
    // bottom() hangs on this height, so the line below which the rocket is lost doesn't sink
    // either.
    at.y = std::max(at.y, lastYPosition);
}

PlayManager::PlayManager(Vec2 view, uint64_t seed)
    : display(DisplayManager::CalcDisplayBound(view)),
      course(display, seed),
      hueValue(engine::Random(~seed).range(0.0f, 1.0f)) {
    changeBackgroundColor();
}

void PlayManager::changeBackgroundColor() {
    hueValue += 0.002f;
    if (hueValue >= 1) hueValue = 0;
}

bool PlayManager::tap() {
    if (state != GameState::playing || loss != Loss::none) return false;
    player.isWaiting = false;
    player.thrust(Player::normalJumpPower);
    changeBackgroundColor();
    return true;
}

PlayManager::Happened PlayManager::advance(float seconds) {
    if (seconds <= 0) return {};
    course.spin(seconds);
    camera.follow(player.at, seconds);
    // After a loss the obstacles still spin and the camera settles, but the rocket stays put.
    if (loss != Loss::none) return {};
    player.sincePowerJump += seconds;
    player.swing(seconds);
    player.damp();
    course.follow(player.at.y);
    if (player.isWaiting) return {};
    // The fields are filled in order: first the flight, then the item at the new place. The loss
    // is looked for last, so an item taken in this frame already shields.
    Happened happened{.hitWall = fly(seconds), .tookItem = takeItem()};
    loss = findLoss();
    happened.lost = loss != Loss::none;
    return happened;
}

// True when it has struck a wall with some force.
bool PlayManager::fly(float seconds) {
    player.velocity.y -= Player::gravity * seconds;
    for (const auto& group : course.groups)
        if (!player.shielded() && player.touches(group.areaEffector.shape))
            player.velocity += group.areaEffector.way() * (AreaEffector::force * seconds);
    player.at += player.velocity * seconds;

    // For a view 13.5 wide this is 17.75 - 0.38 - 0.45 = 16.92.
    const float room = WallManager::face(display) - Player::radius - Player::halfLength;
    if (std::fabs(player.at.x) <= room) return false;
    player.at.x = std::copysign(room, player.at.x);
    // The sideways speed is dropped in any case; only one above 3 is reported.
    return std::fabs(std::exchange(player.velocity.x, 0)) > 3;
}

bool PlayManager::takeItem() {
    if (player.shielded()) return false;
    const auto touched = [this](const Item& item) {
        return player.touches({RoundShape::disc, Vec2{2, 2} * Item::radius, item.at});
    };
    if (std::ranges::none_of(course.groups, [&](auto& group) { return std::erase_if(group.items, touched) > 0; }))
        return false;
    // The angle is cleared before the thrust, which therefore goes straight up.
    player.angle = player.sincePowerJump = 0;
    player.thrust(Player::specialJumpPower);
    return true;
}

Loss PlayManager::findLoss() const {
    // Checked before the shield, which doesn't help against falling.
    if (player.at.y < bottom()) return Loss::fell;
    if (player.shielded()) return Loss::none;
    for (const auto& group : course.groups)
        for (const Obstacle& obstacle : group.obstacles)
            if (player.touches(obstacle.shape))
                return obstacle.shape.kind == RoundShape::bar ? Loss::rectangle : Loss::circle;
    return Loss::none;
}

}  // namespace Tovani::Game::Racing::BBR
