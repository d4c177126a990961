/*
 * Turns presses and time into the moves, the win and the loss of one level. A press waits until
 * the figure rests and is then read once; a step into an open cell costs its move at once, while
 * the drawn position glides after it. Buttons walk directly, without the waiting. What happened
 * goes back to the caller as events.
 */
#include "games/brain/sm/rules.h"

namespace Tovani::Game::Brain::SM {

Index PlayerMove::directionOfTap(float degreesFromFigure) {
    const float angle = degreesFromFigure < 0 ? degreesFromFigure + 360 : degreesFromFigure;
    // Left and right get 120 degrees each, up and down only 60; −60 becomes 300 and so means
    // right.
    return angle < 60 || angle >= 300 ? right : angle < 120 ? up : angle < 240 ? left : down;
}

bool PlayerMove::isPressed(Index direction) {
    if (gestureSwipe != direction && pressOf(direction) <= 0) return false;
    gestureSwipe.reset();
    pressOf(direction) = 0;
    return true;
}

void PlayerMove::advance(float seconds) {
    for (float& press : presses) press = std::max(0.0f, press - seconds);
}

GameManager::Events GameManager::advance(float seconds) {
    Events events;
    age += seconds;
    player.inPlay = age >= flyInSeconds && !endOfLevel;
    if (player.inPlay && player.atRest()) step(events);
    // Presses age after the reading, so a fresh tap can count once even in a frame longer than its
    // 0.1 seconds.
    input.advance(seconds);
    player.position =
        engine::mix(player.position, placeOf(player.pos), engine::clamp01(seconds * PlayerController::moveSpeed));
    if (!endOfLevel && distance(player.position, placeOf(levelGenerator.goal())) <= 0.5f) {
        clearLevel();
        events.won = true;
    }
    return events;
}

void GameManager::step(Events& events) {
    // While keyDown is set, isPressed still uses the press up but nothing walks: what was asked
    // for during a glide is dropped in the first frame at rest.
    for (Index direction : directions)
        if (input.isPressed(direction) && !player.keyDown && walk(direction, events)) return;
    player.keyDown = false;
}

GameManager::Events GameManager::PlayerMoved(Index direction) {
    Events events;
    if (player.inPlay && player.atRest()) walk(direction, events);
    return events;
}

bool GameManager::walk(Index direction, Events& events) {
    if (!levelGenerator.isOpen(player.pos + direction)) {
        events.refused = direction;
        return false;
    }
    player.pos = player.pos + direction;
    player.keyDown = true;
    events.walked = direction;
    playerMoved(events);
    return true;
}

void GameManager::playerMoved(Events& events) {
    // With a budget of 9 the ninth step leaves 0 and is still fine; the tenth makes −1 and loses.
    if (--movesRemaining >= 0) return;
    clearLevel();
    events.lost = true;
}

bool GameManager::hasStrayed() const {
    const auto& route = levelGenerator.route;
    const auto here = std::ranges::find(route, player.pos);
    // On a route of 9 cells the start has 9 steps to go, route[0] has 8 and the goal none.
    const auto left = player.pos == LevelGen::start ? std::ssize(route) : route.end() - here - 1;  // −1 off the route
    return !bombed && (left < 0 || movesRemaining < left);
}

std::vector<Index> GameManager::useBomb() {
    if (!player.inPlay) return {};
    bombed = true;
    // Rounds the drawn position, so in mid-step the bomb works on the cell the figure is nearest
    // to.
    return levelGenerator.explodeBomb(
        {static_cast<int>(std::lrint(player.position.x)), static_cast<int>(std::lrint(player.position.y))});
}

}  // namespace Tovani::Game::Brain::SM
