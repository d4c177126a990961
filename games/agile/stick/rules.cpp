/*
 * Decides the game without drawing anything. ToScale() and StopScale() start and end the growth,
 * and advance() leads through tipping and walking, back to Ready after a crossing or through
 * Falling to Ended, from where no way leads back. It reports at most one event per call.
 */
#include "games/agile/stick/rules.h"

#include <cmath>

namespace Tovani::Game::Agile::SH {

Stand StandSpawner::SpawnStand(float offset) {
    // These ranges keep a stand between edge and the right of the view: at most 1.92 wide, it
    // reaches from -1.76 to 2.76, within -2 and 2.8.
    const float x = random.range(neareast, farthest) + offset;
    return {x, Stand::plainWidth * (1 + random.range(-0.8f, 0.2f))};
}

void StandSpawner::MoveStands() {
    // The reached stand is set with its right side on edge, where the next stick begins. The order
    // matters, as each line reads what the next one overwrites.
    currentStand = {edge - nextStand.width / 2, nextStand.width};
    nextStand = {pendingStand.x - screenWidth, pendingStand.width};
    pendingStand = SpawnStand(screenWidth);
}

bool GameManager::ToScale() {
    if (!isGrowable()) return false;
    state = Growing;
    stick.Reset();
    return true;
}

bool GameManager::StopScale() {
    if (!isScaling()) return false;
    state = Tipping;
    clock = 0;
    return true;
}

bool GameManager::takeBack() {
    if (!isScaling()) return false;
    state = Ready;
    stick.Reset();
    return true;
}

// An end exactly on the side of the stand misses.
bool PlayerController::AliveCheck(float x, const Stand& next) { return std::fabs(x - next.x) < next.width / 2; }

GameManager::Event GameManager::advance(float seconds) {
    if (isScaling()) stick.scale += StickController::growth * seconds;
    clock += seconds;
    if (state == Tipping && clock >= Rotator::tipSeconds) {
        state = Walking;
        // What is left over counts for the walk, so slow frames don't lengthen the game.
        clock -= Rotator::tipSeconds;
        return Event::Down;
    }
    if (state == Walking && clock >= PlayerController::walkSeconds) {
        clock -= PlayerController::walkSeconds;
        // Checked after the walk, not on landing, so the player goes to the end of the stick
        // either way.
        if (PlayerController::AliveCheck(StandSpawner::edge + length(), standSpawner.nextStand)) {
            state = Ready;
            standSpawner.MoveStands();
            return Event::Crossed;
        }
        state = Falling;
        return Event::Missed;
    }
    if (state == Falling && clock >= PlayerController::fallSeconds) {
        state = Ended;
        return Event::Over;
    }
    return Event::None;
}

}  // namespace Tovani::Game::Agile::SH
