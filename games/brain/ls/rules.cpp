/*
 * Runs one level of turning blocks. A press sets the new angle at once and starts a timer,
 * `advance` runs the timers down, and the end of a turn or a hint has the win checked. `listHints`
 * holds the cells of all blocks in random order and serves both the hints and that check.
 */
#include "games/brain/ls/rules.h"

namespace Tovani::Game::Brain::LS {

// `currentLevelData` is declared before `listBlocks`, so it already holds the level when its size
// makes the grid.
LoopGameplayControl::LoopGameplayControl(RudirDataModule level, engine::Random& random)
    : currentLevelData(std::move(level)), listBlocks(currentLevelData.w, currentLevelData.h) {
    StartNewGame(random);
}

void LoopGameplayControl::StartNewGame(engine::Random& random) {
    listHints.clear();
    for (Index cell : listBlocks.cells()) {
        const auto& goal = currentLevelData.goal(cell);
        listBlocks[cell] = {.type = goal.type, .angle = goal.initDirection};
        if (goal.type != Noone) listHints.push_back(cell);
    }
    random.shuffle(listHints);
    gameState = GameState::PLAYING;
}

bool LoopGameplayControl::press(Index cell) {
    LoopBlock& block = listBlocks[cell];
    if (gameState != GameState::PLAYING || block.isHint || block.type == Noone) return false;
    block.angle = (block.angle + 90) % 360;
    block.turnLeft = LoopBlock::turnSeconds;
    return true;
}

bool LoopGameplayControl::advance(float seconds) {
    if (gameState == GameState::PAUSING) return false;
    bool ended = false;
    // Blocks at rest are passed over, or they would report an end on each call.
    for (Index cell : listBlocks.cells())
        if (float& left = listBlocks[cell].turnLeft; left > 0) ended |= (left = std::max(0.0f, left - seconds)) == 0;
    if (ended) CheckWin();
    return ended;
}

// Openings are compared, not angles: a straight block is right at 90 and at 270. A turning block
// has none, Point_4 excepted, so it isn't right yet.
bool LoopGameplayControl::isRight(Index cell) const {
    const auto& goal = currentLevelData.goal(cell);
    return listBlocks[cell].openings() == openingsOf(goal.type, goal.direction);
}

void LoopGameplayControl::CheckWin() {
    if (!isLevelEditor && std::ranges::all_of(listHints, [this](Index cell) { return isRight(cell); }))
        gameState = GameState::WIN;
}

int LoopGameplayControl::blocksOfNextHint() const {
    // With 12 blocks the counts are 3, 9 and then 11, as `hintCount` grows by 2; the last block is
    // left to the player.
    return std::min(hintStep * (hintCount + 1), static_cast<int>(listHints.size()) - 1);
}

bool LoopGameplayControl::hasHintLeft() const {
    return blocksOfNextHint() > 0 && !listBlocks[listHints[blocksOfNextHint() - 1]].isHint;
}

std::vector<Index> LoopGameplayControl::Hint() {
    std::vector<Index> added;
    for (int i = 0; i < blocksOfNextHint(); ++i) {
        LoopBlock& block = listBlocks[listHints[i]];
        if (!block.isHint) added.push_back(listHints[i]);
        // Leaving out `turnLeft` sets it to 0, which stops a turn under way.
        block = {.type = block.type, .angle = currentLevelData.goal(listHints[i]).direction, .isHint = true};
    }
    hintCount += 2;
    CheckWin();
    return added;
}

bool LoopGameplayControl::meets(Index cell, int side) const {
    const Index next = cell + sideSteps[side];
    return listBlocks.contains(next) && opensTo(listBlocks[next].openings(), oppositeSide(side));
}

std::vector<Index> LoopGameplayControl::closedBlocks() const {
    auto closed = listBlocks.cells();
    std::erase_if(closed, [this](Index cell) { return listBlocks[cell].openings() == 0; });
    // An open end spoils its block, and that its neighbours.
    for (bool spoilt = true; spoilt;) {
        // A copy, because `closed` changes while its cells are being tested. In a row open at its
        // right end, the first pass drops that block, the next one its neighbour.
        const std::set<Index> sound(closed.begin(), closed.end());
        spoilt = std::erase_if(closed, [&](Index cell) {
            for (int side = 0; side < 4; ++side)
                if (opensTo(listBlocks[cell].openings(), side) &&
                    !(meets(cell, side) && sound.contains(cell + sideSteps[side])))
                    return true;
            return false;
        });
    }
    return closed;
}

}  // namespace Tovani::Game::Brain::LS
