/*
 * Keeps a window of 20 consecutive rows and moves the ball down it. Leap() advances a hop and,
 * when it ends, judge() marks the cube, scores, takes a refill and lets the spawner replace rows
 * left behind. New rows are checked with leadsOn() from the ball's place, so a way down that
 * existed before is still there afterwards.
 */
#include "games/agile/vuz/rules.h"

#include <vector>

namespace Tovani::Game::Agile::VUZ {

void VUZCubeWave::PunchHolesOnANewWave(engine::Random& random) {
    // The chance of a hole falls with each one made: 0.45, then 0.10, then below zero. A row thus
    // gets at most two inner holes besides its vacant ends.
    float value = 0.45f;
    DeleteCube(0);
    DeleteCube(count - 1);
    for (int j = 1; j < count - 1; ++j) {
        // Assigning the whole cube wipes an earlier draw, which matters when the row is drawn
        // again.
        myCubes[j] = {.tree = random.chance(treeFrequency) && !isStartingWaves,
                      .refill = random.chance(refillCubeFrequency),
                      .isOwningASpring = random.chance(springFrequency)};
        if (has5Cubes || !random.chance(value)) continue;
        DeleteCube(j);
        value -= isBeingReduced ? 0.95f : 0.35f;
    }
}

void VUZCubeWave::Refill() {
    for (int j = 1; j < count - 1; ++j)
        if (myCubes[j].vacant) myCubes[j] = {.refilled = true};
}

VUZSpawnCubes::VUZSpawnCubes(engine::Random random) : random(random) {
    while (lastIndex < length) InstantiateNewWave({});
}

// Undoes VUZCubeWave::place(): {3, 1} gives (1 + 1) / 2 + 3 = 4. The row must be in the window.
// The vacant end cubes stop the ball before a hop could leave the array.
VUZTheTerrian& VUZSpawnCubes::at(Place place) {
    return myWaves[place.row - myWaves.front().index].myCubes[(place.x + place.row % 2) / 2 + VUZCubeWave::count / 2];
}

bool VUZSpawnCubes::leadsOn(Place from) {
    std::vector<Place> reached{from};
    for (size_t i = 0; i < reached.size(); ++i) {
        // Must come before at(), which can't look up a row not made yet. It also answers the very
        // first call, when there are no rows.
        if (reached[i].row >= lastIndex) return true;
        const VUZTheTerrian& cube = at(reached[i]);
        if (!cube.safe()) continue;
        for (int direction : {-1, 1})
            if (const Place next = reached[i].below(direction, cube.reach());
                std::ranges::find(reached, next) == reached.end())
                reached.push_back(next);
    }
    return false;
}

// A row that would close the ball's last way down is drawn again.
void VUZSpawnCubes::InstantiateNewWave(Place ball) {
    // Asked before the row is added. If the ball had no way down already, redrawing could go on
    // forever, so the row is then drawn once.
    const bool open = leadsOn(ball);
    const int i = lastIndex++;
    myWaves.push_back({.index = i, .has5Cubes = i < length && (i <= 7 || i % 11 == 0), .isStartingWaves = i <= 2});
    do myWaves.back().PunchHolesOnANewWave(random);
    while (open && !leadsOn(ball));
}

void VUZSpawnCubes::follow(Place ball) {
    while (myWaves.front().index < ball.row - keptAbove) {
        myWaves.pop_front();
        InstantiateNewWave(ball);
    }
}

// The starting cube is judged like a landing, so the score begins at 1.
VUZPlayerController::VUZPlayerController(engine::Random random) : spawner(random) { judge(); }

VUZPlayerController::Landing VUZPlayerController::Leap(float seconds) {
    if (dead) return Landing::none;
    if (!isJumping) {
        // Fixed at take-off, so a tap in mid-air turns the following hop.
        jumpDirection = direction;
        isReadyToLeap = spawner.at(place).isOwningASpring;
        isJumping = true;
    }
    t += seconds;
    if (share() < 1) return Landing::none;
    // target() must be read while `isJumping` is still set; afterwards it returns the old place.
    place = target();
    isJumping = false;
    t = 0;
    return judge();
}

VUZPlayerController::Landing VUZPlayerController::judge() {
    VUZTheTerrian& cube = spawner.at(place);
    dead = !cube.safe();
    if (dead) return cube.vacant ? Landing::vacant : Landing::tree;
    cube.trodden = true;
    ++score;
    const bool refill = std::exchange(cube.refill, false);
    // Done before follow(), so rows added by this landing keep their holes.
    if (refill)
        for (VUZCubeWave& wave : spawner.myWaves) wave.Refill();
    spawner.follow(place);
    return refill ? Landing::refill : Landing::ground;
}

}  // namespace Tovani::Game::Agile::VUZ
