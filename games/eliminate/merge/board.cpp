/*
 * Keeps the rules of the grid and runs merges by time. MatchAndClear() picks a group and starts
 * it; advance() removes the slid pieces at MERGE_TIME, raises the target at LEVEL_UP and searches
 * again, which makes a chain. Merges of levelSeven are also listed apart and clear the tiles round
 * them at MERGE_DONE. What happens on the way is queued in events until takeEvents() fetches it.
 */
#include "games/eliminate/merge/board.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Eliminate::MG {

// Looking right and down is enough, as a pair is found from its left or upper tile. Tiles beyond
// the edge count as not free.
bool GameBoard::CheckForDoubleSpace() const {
    return std::ranges::any_of(gameBoard.cells(), [&](Index cell) {
        return !gameBoard[cell] && (CanPlacePieceOnTile(cell + Index{1, 0}) || CanPlacePieceOnTile(cell + Index{0, 1}));
    });
}

bool GameBoard::isGameOver() const {
    return std::ranges::all_of(gameBoard.cells(), [&](Index cell) { return gameBoard[cell].has_value(); });
}

std::vector<Index> GameBoard::lowestGroup() const {
    constexpr Index order[]{{0, -1}, {-1, 0}, {0, 1}, {1, 0}};
    std::vector<Index> lowest;
    for (int column = 0; column < NUM_OF_TILES_PER_LINE; ++column)
        for (int row = 0; row < NUM_OF_TILES_PER_LINE; ++row) {
            const Tile& start = gameBoard[{column, row}];
            // Only a strictly lower value can replace the group found so far, so of two equal ones
            // the first in column order stays.
            if (!start || (!lowest.empty() && gameBoard[lowest[0]]->pieceValue <= start->pieceValue)) continue;
            const auto alike = [&](const Tile& tile) { return tile && tile->pieceValue == start->pieceValue; };
            auto group = WaveAlgorithm::GetAreaDepthFirst(gameBoard, {column, row}, alike, order);
            if (group.size() >= 3) lowest = std::move(group);
        }
    return lowest;
}

// Call this only while no merge is running, since StartMerging() overwrites the current one.
void GameBoard::MatchAndClear(int step) {
    if (const auto group = lowestGroup(); !group.empty()) StartMerging(group, step);
    else if (isGameOver()) events.push_back({Event::full});
}

void GameBoard::StartMerging(const std::vector<Index>& group, int step) {
    const Index target = std::ranges::max(group, {}, [&](Index cell) { return gameBoard[cell]->idNum; });
    const PieceValue value = gameBoard[target]->pieceValue;
    highestMergeLevelAchieved = std::max(highestMergeLevelAchieved, indexOf(value) + 1);
    for (Index cell : group) gameBoard[cell]->sliding = cell != target;
    running = Merge{target, value, step};
    // The target scores here and the others when their slide ends: three levelTwo pieces give 20,
    // then 2 * 20. A levelSeven target scores only when its blast destroys it.
    if (value == PieceValue::levelSeven) topLevelMerges.push_back(*running);
    else stats.IncrementPlayerScore(indexOf(value) + 1);
}

void GameBoard::advance(float seconds) {
    for (Merge& top : topLevelMerges) top.age += seconds;
    if (running) {
        // The age before the step makes endSlides() run once, on crossing MERGE_TIME. A long step
        // from 0.4 to 0.75 crosses both marks and still ends the slides first.
        const float before = std::exchange(running->age, running->age + seconds);
        if (before < MERGE_TIME && running->age >= MERGE_TIME) endSlides();
        if (running->age >= LEVEL_UP) MergingToFalse();
    }
    // The front is the oldest, and at most one blasts per call.
    if (topLevelMerges.empty() || topLevelMerges.front().age < MERGE_DONE) return;
    const Index centre = topLevelMerges.front().target;
    topLevelMerges.erase(topLevelMerges.begin());
    clear(SurroundingTiles(centre));
    events.push_back({Event::blasted, centre});
}

void GameBoard::endSlides() {
    for (Index cell : gameBoard.cells())
        if (gameBoard[cell] && gameBoard[cell]->sliding) DestroyGamePiece(cell);
    events.push_back({Event::arrived, running->target, running->value});
}

// The next merge of a chain starts in the same step, so that no piece is offered in between.
void GameBoard::MergingToFalse() {
    const Merge done = *std::exchange(running, {});
    // A blast or power-up may have emptied the target meanwhile. levelSeven has no successor and
    // stays for its blast.
    if (Tile& tile = gameBoard[done.target]; tile && done.value < PieceValue::levelSeven) {
        tile->pieceValue = static_cast<PieceValue>(indexOf(done.value) + 1);
        events.push_back({Event::levelledUp, done.target, tile->pieceValue});
    }
    MatchAndClear(done.step + 1);
}

void GameBoard::DestroyGamePiece(Index cell) {
    stats.IncrementPlayerScore(indexOf(gameBoard[cell]->pieceValue) + 1);
    gameBoard[cell].reset();
}

void GameBoard::clear(const std::vector<Index>& cells) {
    for (Index cell : cells)
        if (gameBoard[cell]) {
            // Queued before the piece is destroyed, as its value is gone afterwards.
            events.push_back({Event::destroyed, cell, gameBoard[cell]->pieceValue});
            DestroyGamePiece(cell);
        }
}

std::vector<Index> GameBoard::SurroundingTiles(Index centre) const {
    auto block = WaveAlgorithm::GetAdjacentOnes(gameBoard, centre, allEightRound);
    block.push_back(centre);
    return block;
}

std::vector<Index> GameBoard::tilesHitBy(PowerupType type, Index cell) const {
    if (type == PowerupType::Bomb) return SurroundingTiles(cell);
    std::vector<Index> hit;
    // One test per tile, so the crossing isn't listed twice: ClearRowAndColumn hits 5 + 5 - 1 = 9
    // tiles.
    for (Index other : gameBoard.cells())
        if ((other.y == cell.y && type != PowerupType::ClearColumn) ||
            (other.x == cell.x && type != PowerupType::ClearRow))
            hit.push_back(other);
    return hit;
}

bool GameBoard::UsePowerup(PowerupType type, Index cell) {
    if (!CanPlacePieceOnTile(cell)) return false;
    clear(tilesHitBy(type, cell));
    return true;
}

}  // namespace Tovani::Game::Eliminate::MG
