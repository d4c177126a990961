/*
 * Moves the water level by a small creep and by queued moves that overlap, grades it into a
 * status, and picks the cat's animation from that status.
 */
#include "games/eliminate/tetromino/water.h"

#include <algorithm>

namespace Tovani::Game::Eliminate::TT {

void TetrominoWaterManager::creep() {
    if (level < 0) level += 0.001f;
}

void TetrominoWaterManager::flow(float seconds) {
    for (auto& move : moves) {
        // The last slice is cut to what is left, so a long frame can't overshoot: two cleared rows
        // sink the level by 4 in all, at 8 a second.
        float time = std::min(seconds, move.left);
        level += move.speed * time;
        move.left -= time;
    }
    std::erase_if(moves, [](auto& move) { return move.left <= 0; });
}

WaterStatus TetrominoWaterManager::getWaterStatus(bool snorkel) const {
    if (level <= -14 || level == -8) return WaterStatus::safety;
    if (level <= -12.5f) return WaterStatus::danger;
    if (level <= -10) return WaterStatus::breathhold;
    if (level < -8) return WaterStatus::stifle;
    return snorkel && level <= -2 ? WaterStatus::safety : WaterStatus::death;
}

bool TetrominoCatManager::playAnim(WaterStatus status) {
    switch (status) {
        case WaterStatus::danger: return playCry();
        case WaterStatus::breathhold: return playBreathhold();
        case WaterStatus::stifle: return playStifle();
        default: return playWink(), false;
    }
}

}  // namespace Tovani::Game::Eliminate::TT
