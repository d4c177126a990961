#include "games/agile/stick/rules.h"

#include <cmath>

namespace Tovani::Game::Agile::SH {

Stand StandSpawner::SpawnStand(float offset) {
    const float x = random.range(nearest, farthest) + offset;
    return {x, Stand::plainWidth * (1 + random.range(-0.8f, 0.2f))};
}

void StandSpawner::MoveStands() {
    currentStand = {edge - nextStand.width / 2, nextStand.width};
    nextStand = {pendingStand.x - screenWidth, pendingStand.width};
    pendingStand = SpawnStand(screenWidth);
}

bool GameManager::ToScale() {
    if (!isGrowable()) return false;
    state = Growing;
    stick = 0;
    return true;
}

bool GameManager::StopScale() {
    if (!isScaling()) return false;
    state = Tipping;
    clock = 0;
    return true;
}

bool GameManager::AliveCheck() const {
    const Stand& next = standSpawner.nextStand;
    return std::fabs(StandSpawner::edge + stick - next.x) < next.width / 2;
}

GameManager::Event GameManager::advance(float seconds) {
    if (isScaling()) stick += growth * seconds;
    clock += seconds;
    if (state == Tipping && clock >= tipSeconds) {
        state = Walking;
        clock -= tipSeconds;
        return Event::Down;
    }
    if (state == Walking && clock >= walkSeconds) {
        clock -= walkSeconds;
        if (AliveCheck()) {
            state = Ready;
            standSpawner.MoveStands();
            return Event::Crossed;
        }
        state = Falling;
        return Event::Missed;
    }
    if (state == Falling && clock >= fallSeconds) {
        state = Ended;
        return Event::Over;
    }
    return Event::None;
}

}  // namespace Tovani::Game::Agile::SH
