#include "games/eliminate/tetromino/water.h"

#include <algorithm>

namespace Tovani::Game::Eliminate::TT {

void Water::creep() {
    if (level < 0) level += 0.001f;
}

void Water::flow(float seconds) {
    for (auto& move : moves) {
        float time = std::min(seconds, move.left);
        level += move.speed * time;
        move.left -= time;
    }
    std::erase_if(moves, [](auto& move) { return move.left <= 0; });
}

WaterStaus Water::staus(bool snorkel) const {
    if (level <= -14 || level == -8) return WaterStaus::safety;
    if (level <= -12.5f) return WaterStaus::danger;
    if (level <= -10) return WaterStaus::breathhold;
    if (level < -8) return WaterStaus::stifle;
    return snorkel && level <= -2 ? WaterStaus::safety : WaterStaus::death;
}

CatAnim animFor(WaterStaus staus) {
    switch (staus) {
        case WaterStaus::danger: return CatAnim::Cry;
        case WaterStaus::breathhold: return CatAnim::Breathhold;
        case WaterStaus::stifle: return CatAnim::Stifle;
        default: return CatAnim::Wink;
    }
}

}  // namespace Tovani::Game::Eliminate::TT
