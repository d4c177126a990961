#pragma once
#include "games/brain/ls/rules.h"

namespace Tovani::Game::Brain::LS {

inline RudirDataModule CreateLevelEditorBoard(int w, int h) {
    return {0, std::vector<RudirBlockDataModule>(w * h), w, h};
}

/// Notes the board as it stands as a level's solution.
inline RudirDataModule BuildGoalData(const CellGrid<LoopBlock>& blocks, int skinID) {
    RudirDataModule level{skinID, {}, blocks.width(), blocks.height()};
    for (Index cell : blocks.cells()) level.goals.push_back({blocks[cell].type, blocks[cell].angle});
    return level;
}

/// Notes it as that level's start.
inline void BuildInitData(RudirDataModule& level, const CellGrid<LoopBlock>& blocks) {
    for (Index cell : blocks.cells()) level.goals[cell.y * level.w + cell.x].initDirection = blocks[cell].angle;
}

}  // namespace Tovani::Game::Brain::LS
