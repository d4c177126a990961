/*
 * Builds the course one row at a time, from the bottom up. Each call of nextLine advances two
 * countdowns, one in rows to the next block line and one in block lines to the next barrage, and
 * the phase then decides what fills the columns. The snake's current length caps some blocks, so
 * that a way through stays affordable. Every choice is drawn from the shared random source, so
 * adding or reordering draws changes the whole course for a given seed.
 */
#include "games/eliminate/snake/spawner.h"

#include <algorithm>

namespace Tovani::Game::Eliminate::SS {
namespace SpawnManager {

constexpr int intervalHeightMin = 1, intervalHeightMax = 3;
constexpr int blockLineCountMin = 1, blockLineCountMax = 3;
constexpr int barragePeriodMin = 2, barragePeriodMax = 4;
constexpr int minBlockValue = 1, maxBlockValue = 20, minBallValue = 1, maxBallValue = 5;
constexpr float intervalBallProbability = 0.1f, barProbability = 0.25f;
// Shares of the snake's length that a way through may cost.
constexpr float minBarrageBlockValueFactor = 0.5f, minFirstAndLastBlockLineValueFactor = 0.25f;
constexpr struct {
    int ballCount, intervalHeight;
} startingPhase{3, 5}, secondPhase{0, 3};

}  // namespace SpawnManager

using namespace SpawnManager;

Spawner::Spawner(engine::Random& random) : random(random) {
    selectNextIntervalHeight(startingPhase.intervalHeight);
    // The set drops duplicates, so this repeats until three different cells are found among the
    // first five rows.
    while (startingPhaseBallCoordinates.size() < startingPhase.ballCount)
        startingPhaseBallCoordinates.insert({random.range(0, startingPhase.intervalHeight), random.range(0, column)});
}

void Spawner::selectNextIntervalHeight(int height) {
    currentIntervalHeight = height;
    // One more than the gap, because nextLine counts down before it tests: 3 gives three rows of
    // gap and the block line on the fourth call.
    lineRemainingBeforeNextBlockLine = height + 1;
}

void Spawner::selectNextBarrage() {
    currentBlockLineCountBetweenBarrage = draw(barragePeriodMin, barragePeriodMax);
    blockLineRemainingBeforeNextBarrage = currentBlockLineCountBetweenBarrage + 1;
}

/// One to three, none beside another.
std::vector<bool> Spawner::chooseColumns() {
    std::vector<bool> chosen(column);
    std::vector<int> free;
    for (int j = 0; j < column; ++j) free.push_back(j);
    for (int n = draw(blockLineCountMin, blockLineCountMax); n > 0 && !free.empty(); --n) {
        int picked = random.pick(free);
        chosen[static_cast<size_t>(picked)] = true;
        // Takes out the picked column and its neighbours. After 1 and 3 nothing is free, so a wish
        // for three can end with two.
        std::erase_if(free, [picked](int j) { return std::abs(j - picked) <= 1; });
    }
    return chosen;
}

std::vector<SpawnItem> Spawner::nextLine(int ballCount) {
    std::vector<SpawnItem> line;
    const float y = bottom() + cellSize / 2;
    const bool isBlockLine = --lineRemainingBeforeNextBlockLine <= 0;
    bool isBarrage = false;
    if (isBlockLine) {
        // Chosen before the items are placed, since the bars on this line take their height from
        // the gap above it.
        selectNextIntervalHeight(draw(intervalHeightMin, intervalHeightMax));
        // Starts at 0, so the very first block line is a barrage.
        isBarrage = --blockLineRemainingBeforeNextBarrage <= 0;
        if (isBarrage) selectNextBarrage();
    }

    // With 9 balls and a factor of 0.5 the cap is 4, giving 1 to 4. With one ball it is 0 and the
    // cell stays empty.
    auto addBlock = [&](float x, float factor) {  // 0: not capped
        int cap = factor > 0 ? static_cast<int>(factor * static_cast<float>(ballCount)) : maxBlockValue;
        int low = std::min(minBlockValue, cap), high = std::min(maxBlockValue, cap);
        if (high >= 1) line.push_back({SpawnItem::Block, {x, y}, draw(low, high)});
    };
    auto mayAddItem = [&](float x) {
        if (random.chance(intervalBallProbability))
            line.push_back({SpawnItem::BallItem, {x, y}, draw(minBallValue, maxBallValue)});
    };

    const int hole = isBarrage ? random.range(0, column) : -1;
    const std::vector<bool> chosen = isBlockLine && !isBarrage ? chooseColumns() : std::vector<bool>(column);
    // True for the first and last block line between barrages: with three between them the counter
    // reads 3, 2, 1, and only the middle line is uncapped.
    const bool besideBarrage = blockLineRemainingBeforeNextBarrage == 1 ||
                               blockLineRemainingBeforeNextBarrage == currentBlockLineCountBetweenBarrage;
    for (int j = 0; j < column; ++j) {
        float x = (static_cast<float>(j) - (column - 1) / 2.0f) * cellSize;
        if (isBarrage) {
            // One column is capped at half the snake; in the first barrage all of them are.
            addBlock(x, j == hole || phase == StartingPhase ? minBarrageBlockValueFactor : 0);
        } else if (phase == StartingPhase) {
            if (startingPhaseBallCoordinates.contains({currentLine, j}))
                line.push_back({SpawnItem::BallItem, {x, y}, draw(minBallValue, maxBallValue)});
        } else if (phase == Endless) {
            if (chosen[static_cast<size_t>(j)]) addBlock(x, besideBarrage ? minFirstAndLastBlockLineValueFactor : 0);
            else mayAddItem(x);
        }
        if (isBlockLine && phase == Endless && j < column - 1 && random.chance(barProbability)) {
            float height = static_cast<float>(currentIntervalHeight) * cellSize;
            // The centre is set so that the foot rests at this line's upper edge and the top
            // reaches the next block line.
            line.push_back({SpawnItem::Bar, {x + (cellSize + barWidth) / 2, y + (cellSize + height) / 2}, 0, height});
        }
    }

    // Changes only after the row is filled. The random gap chosen above gives way to 3, and the
    // block line that ends SecondPhase stays empty because no branch fills it.
    if (phase == StartingPhase && isBarrage) {
        phase = SecondPhase;
        selectNextIntervalHeight(secondPhase.intervalHeight);
    } else if (phase == SecondPhase && isBlockLine) {
        phase = Endless;
    }
    ++currentLine;
    return line;
}

}  // namespace Tovani::Game::Eliminate::SS
