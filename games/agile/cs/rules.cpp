/*
 * Holds the rules of the climb, apart from any drawing. start() fills the weighted list and places
 * the first section; each advance() then moves the obstacles and the ball, adds and drops sections
 * around the camera, and lets meet() compare the ball with what it touches. Events are returned
 * for one step, while the end of the run stays in `end`.
 */
#include "games/agile/cs/rules.h"

namespace Tovani::Game::Agile::CS {

void Player::advance(float seconds) {
    body.advance(seconds);
    // The floor at 0: the body goes back to its default state, so the ball can rest there before
    // the first jump.
    if (body.y < 0) body = {};
}

void Player::RandomColor(std::span<const int> values, engine::Random& random) {
    const int count = static_cast<int>(values.size()), k = random.range(0, count);
    // `values` may not be empty. If the pick is the present colour, the next one is taken: with 0
    // to 3 and colour 3 picked again, it becomes 0. A switch thus changes the colour as long as
    // the values differ.
    colorIndex = values[values[k] == colorIndex ? (k + 1) % count : k];
}

void GameController::start(engine::Random& random) {
    // Each section is listed `spawnChance` times, so an even pick follows the weights, and 0 keeps
    // a section out. The list holds pointers, so the patterns must stay where they are.
    for (const Section& section : sections()) sectionList.insert(sectionList.end(), section.spawnChance, &section);
    SpawnObject(sections().front(), 0.3f, random);
    // The first switch counts as used, so the ball keeps its colour at the start.
    placed.back().switcher.isTouched = true;
}

void GameController::SpawnObject(const Section& pattern, float y, engine::Random& random) {
    // A copy of the pattern, so slowed speeds and used items don't carry over to its next
    // appearance. The pace is 0.5 when `spawned` is 0 and reaches 1 at 10.
    Section& section = placed.emplace_back(pattern);
    section.y = y;
    // The first gates turn and slide slowly.
    const float pace = std::min(1.0f, 0.5f + 0.05f * static_cast<float>(spawned++));
    for (MovingObject& obstacle : section.obstacles) {
        obstacle.start(y, random);
        obstacle.rotateSpeed *= pace, obstacle.moveSpeed *= pace;
    }
}

bool GameController::jump() {
    if (startDelay > 0 || isGameOver()) return false;
    player.Jump();
    return true;
}

GameController::Events GameController::advance(float seconds, double clock, engine::Random& random) {
    Events events;
    for (Section& section : placed) {
        section.switcher.age += seconds;
        for (MovingObject& obstacle : section.obstacles) obstacle.advance(seconds, clock);
    }
    startDelay -= seconds;
    if (isGameOver()) return events;
    player.advance(seconds);
    // The camera never goes down, which is what lets a falling ball sink out of view.
    cameraY = std::max(cameraY, player.body.y);
    // Adds at most one section per step, when its place comes within 10 of the camera. The rules
    // draw on `placed.back()`, so start() must have run before.
    if (const float next = placed.back().y + placed.back().sectionGap; cameraY > next - 10)
        SpawnObject(*random.pick(sectionList), next, random);
    if (placed.front().y + placed.front().sectionGap < cameraY - 10) placed.pop_front();
    for (Section& section : placed) meet(section, random, events);
    // Tested last, so sinking wins if both ends fall in one step.
    if (player.body.y < cameraY - halfHeight) end = End::sunk;
    return events;
}

void GameController::meet(Section& section, engine::Random& random, Events& events) {
    const Vec2 ball{0, player.body.y};
    for (const MovingObject& obstacle : section.obstacles)
        obstacle.eachBlock([&](Vec2 at, int colorIndex) {
            // Beads are compared before the switch below, so a step that touches both still counts
            // with the old colour.
            if (distance(at, ball) >= ballRadius + blockRadius) return;
            if (colorIndex == player.colorIndex) events.passing = true;
            else end = End::wrongColor, fatal = {at, colorIndex};
        });
    // The exchange runs just within reach, and its old value lets each switch work once; items
    // follow the same pattern.
    if (std::fabs(ball.y - section.y) < pickupReach && !std::exchange(section.switcher.isTouched, true)) {
        player.RandomColor(possibleColors, random);
        events.switched = true;
    }
    for (Item& item : section.items)
        if (std::fabs(ball.y - section.y - item.y) < pickupReach && !std::exchange(item.isPickedUp, true))
            touch(item.touchFunction, events);
}

void GameController::touch(TouchFunction function, Events& events) {
    switch (function.functionName) {
        case TouchFunction::ChangeScore: events.item = true; return ChangeScore(function.functionParameter);
        case TouchFunction::SetScoreMultiplier: return SetScoreMultiplier(static_cast<int>(function.functionParameter));
        case TouchFunction::NextColor: events.switched = true; return player.NextColor();
    }
}

}  // namespace Tovani::Game::Agile::CS
