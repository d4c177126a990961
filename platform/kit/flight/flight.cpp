/*
 * Runs the rules of a flying game and reports what happened as events. advance() takes one frame:
 * it steers and moves the bird, adds and shifts columns, lets a living bird collide or a dead one
 * fall, and last looks for columns passed. OnPlay() leads from ready to running, a collision to
 * gameOver, and revive() to a hover whose first flap sets running again.
 */
#include "platform/kit/flight/flight.h"

#include <optional>

namespace Tovani::Game::Flight {

using engine::Rect, engine::Vec2;

namespace {

// Measures from the bird's centre to the nearest point of the box, which is the centre itself when
// that lies inside. Exactly one radius away is no touch.
bool birdTouches(const Bird& bird, Rect box) {
    const Vec2 nearest{std::clamp(Bird::x, box.x, box.right()), std::clamp(bird.y, box.y, box.top())};
    return distance(nearest, bird.at()) < Bird::radius;
}

Bird freshBird() { return {{.y = 1.2f, .gravityScale = 1}}; }

}  // namespace

GameControl::GameControl(const Setup& setup, uint64_t seed)
    : setup(setup), bird(freshBird()), scrollSpeed(setup.scrollSpeed), random(seed) {
    SetEnvironment();
    pool.distance = setup.distance;
    pool.nextHeight = random.range(ColumnPool::columnMin, ColumnPool::columnMax);
}

void GameControl::OnPlay() {
    if (gameState == GameState::ready) gameState = GameState::running;
}

void GameControl::revive() {
    gameState = GameState::revive;
    bird = freshBird();
    // Old columns could stand where the new bird starts. With the timer at zero, the next one
    // comes after a full spawnRate.
    pool.columns.clear();
    pool.timeSinceLastSpawned = 0;
    SetEnvironment();
}

std::vector<Event> GameControl::advance(float seconds, bool tapped) {
    std::vector<Event> events;
    steer(seconds, tapped, events);
    bird.advance(seconds);
    spawn(seconds);
    // A negative scrollSpeed moves the columns left: -2 over 0.1 seconds gives a step of 0.2,
    // taken from each x. A dead bird stops them.
    const float step = bird.isDead ? 0 : -scrollSpeed * seconds;
    scrolled += step;
    for (Column& column : pool.columns) column.at.x -= step;
    if (bird.isDead) fall();
    else collide(events);
    pass(step, events);
    return events;
}

void GameControl::steer(float seconds, bool tapped, std::vector<Event>& events) {
    if (gameState == GameState::ready || gameState == GameState::revive) {
        // Taps don't count while the bird hovers; it flaps by itself when a check finds it below
        // 1.
        if ((bird.refreshTimeLeft -= seconds) > 0) return;
        bird.refreshTimeLeft = Bird::hoverCheck;
        if (bird.y >= 1) return;
        bird.flap(Bird::hoverForce);
        events.push_back({Event::hovered, bird.at()});
        if (gameState == GameState::revive) gameState = GameState::running;
    } else if (tapped && !bird.isDead) {
        bird.flap(setup.upForce);
        events.push_back({Event::flapped, bird.at()});
    }
}

void GameControl::spawn(float seconds) {
    // Time also counts while ready, so after a long wait the first column comes as soon as the run
    // starts.
    pool.timeSinceLastSpawned += seconds;
    if (gameState != GameState::running && gameState != GameState::revive) return;
    if (pool.timeSinceLastSpawned < ColumnPool::spawnRate) return;
    pool.timeSinceLastSpawned = 0;
    if (pool.columns.size() >= setup.mostColumns) pool.columns.erase(pool.columns.begin());
    pool.columns.push_back({{ColumnPool::spawnXPosition, pool.nextHeight}, setup.halfGap, ++pool.index});
    pool.columns.back().increase(pool.distance += setup.widening);
    pool.nextHeight = random.range(ColumnPool::columnMin, ColumnPool::columnMax);
}

void GameControl::collide(std::vector<Event>& events) {
    std::optional<Solid> hit;
    // Later tests overwrite earlier ones, so a column wins over the ground. fall() goes by the
    // result.
    if (bird.y - Bird::radius < groundHeight) hit = Solid::ground;
    for (const Column& column : pool.columns) {
        if (birdTouches(bird, column.top())) hit = Solid::top;
        if (birdTouches(bird, column.bottom())) hit = Solid::bottom;
    }
    if (!hit) return;
    events.push_back({Event::struck, bird.at()});
    struck = *hit;
    gameState = GameState::gameOver;
    bird.isDead = true;
    if (setup.rushes) return;
    bird.hop(0, 0);
    bird.y = -2.1f;
}

// What the bird has struck holds it no longer; all else does.
void GameControl::fall() {
    if (struck == Solid::ground) return;
    // After striking a top part, the bird can also land on the lower part of a column close to it;
    // after a bottom part, only on the ground.
    float floor = groundHeight;
    for (const Column& column : pool.columns)
        if (struck == Solid::top && std::fabs(column.at.x - Bird::x) < Column::width / 2)
            floor = std::max(floor, column.bottom().top());
    if (bird.y >= floor + Bird::radius) return;
    bird.y = floor + Bird::radius;
    bird.hop(0, 0);
}

void GameControl::pass(float step, std::vector<Event>& events) {
    for (Column& column : pool.columns) {
        Rect zone = Rect::centred(column.at + Vec2{setup.zoneX, 0}, {0.5f, 2 * column.halfGap - 0.2f});
        // Grown to the right, where the column came from: a step of 0.2 makes the zone 0.7 wide,
        // so a long frame can't carry it past the bird unseen.
        zone.w += step;  // all that it has swept in this frame
        if (column.passed || !birdTouches(bird, zone)) continue;
        BirdScored(column, events);
        scrollSpeed -= setup.speedUp;
        if (setup.rushes) events.push_back({Event::burst, column.at, column.halfGap});
    }
    // Removed after the loop, since erasing inside it would upset the walk through the columns.
    if (setup.rushes) std::erase_if(pool.columns, [](const Column& column) { return column.passed; });
}

void GameControl::BirdScored(Column& column, std::vector<Event>& events) {
    column.passed = true;
    if (bird.isDead) return;
    ++score;
    events.push_back({Event::scored, column.at, column.halfGap});
}

}  // namespace Tovani::Game::Flight
