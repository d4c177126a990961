/*
 * Steps through the walkthrough: a completed line starts a praise step, and advance ends that step
 * when its time is up. PlaceObject is called after each step change, because the tray depends on
 * the step.
 */
#include "games/puzzles/blockpuzzle/classic_help.h"

namespace Tovani::Game::BlockPuzzle {

void ClassicHelp_Gameplay::PlaceObject(BlockTrayManager& tray) const {
    if (usableSlot() < 0) return tray.closeGap(tray.blockList[2]);
    for (int slot = 0; slot < BlockTrayManager::slots; ++slot)
        tray.blockContainer[slot] = &tray.blockList[slot + (horizontal() ? 0 : 2)];
}

void ClassicHelp_Gameplay::OnLineComplete() {
    next();
    praise = 1;
}

bool ClassicHelp_Gameplay::advance(float seconds) {
    // Once praise has run out it stays at or below zero, so a pause moves the step on once.
    if (praise <= 0 || (praise -= seconds) > 0) return false;
    next();
    return true;
}

const char* ClassicHelp_Gameplay::text() const {
    switch (step) {
        case Step::row: return "把积木拖上来，填满这一行";
        case Step::rowComplete: return "真棒！填满的一行收走了";
        case Step::column: return "竖着也可以，填满这一列";
        default: return "你学会啦！";
    }
}

}  // namespace Tovani::Game::BlockPuzzle
