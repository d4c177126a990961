/*
 * Turns finger movement into walking and blows: onDrag stores each finger's way, update walks by
 * the stored ways, and onRelease decides between swipe and tap.
 */
#include "games/miner/miner/player_control.h"

#include "engine/scene/camera.h"

namespace Tovani::Game::Miner {

using namespace engine;

void PlayerControl::onDrag(const Touch& touch) {
    constexpr float shortestSwipe = 44;
    const Vec2 way = touch.position - touch.start;
    // Once a finger has passed 44 it stays a swipe: going back to 20 still updates its way and
    // doesn't end as a tap.
    if (way.length() >= shortestSwipe || swipes.contains(touch.finger)) swipes[touch.finger] = way;
}

void PlayerControl::update() {
    for (const auto& [finger, way] : swipes)
        if (listens()) walk(directionOf(way));
}

void PlayerControl::onRelease(const Touch& touch) {
    // Erased before listens is asked, or a finger lifted meanwhile would walk on later.
    const bool swiped = swipes.erase(touch.finger);
    if (!listens()) return;
    if (!swiped) return game.attack(game.player.toward(Camera::main()->toWorld(touch.position).xy()));
    const Direction direction = directionOf(touch.position - touch.start);
    if (direction == Direction::Up) game.attack(SwordToward::up);
    else if (direction == Direction::Down) game.attack(SwordToward::down);
    else walk(direction);
}

void PlayerControl::walk(Direction direction) {
    if (direction == Direction::Left) game.walk(PlayerDirection::left);
    if (direction == Direction::Right) game.walk(PlayerDirection::right);
}

}  // namespace Tovani::Game::Miner
