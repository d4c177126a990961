/*
 * Plays the board on its own, without any picture. A move breaks each line into single slides and
 * merges towards one end, repeats them until none is possible, and joins the steps of one tile
 * into one entry for the caller. Flags on the tiles are cleared at the start of a move and stop a
 * merged tile from merging again.
 */
#include "games/eliminate/v2048/rules.h"

#include <algorithm>
#include <utility>

namespace Tovani::Game::Eliminate::V2048 {

GameManager::GameManager(const Cells& numbers) {
    std::ranges::transform(numbers, allTiles.begin(), [](int number) { return Tile{number}; });
}

GameManager::Cells GameManager::all() const {
    Cells numbers;
    std::ranges::transform(allTiles, numbers.begin(), &Tile::number);
    return numbers;
}

GameManager::Move GameManager::move(MoveDirection direction) {
    using enum MoveDirection;
    constexpr Line rows[]{{0, 1, 2, 3}, {4, 5, 6, 7}, {8, 9, 10, 11}, {12, 13, 14, 15}};
    constexpr Line columns[]{{0, 4, 8, 12}, {1, 5, 9, 13}, {2, 6, 10, 14}, {3, 7, 11, 15}};
    resetMergedFlags();
    Move move;
    // 2 2 4 0 to the left becomes 4 0 4 0, then 4 4 0 0; there it ends, as the first 4 has merged.
    for (const Line& line : direction == Left || direction == Right ? rows : columns)
        while (direction == Left || direction == Up ? makeOneMoveDownIndex(line, move)
                                                    : makeOneMoveUpIndex(line, move)) {
        }
    return move;
}

void GameManager::resetMergedFlags() {
    for (Tile& each : allTiles) each.mergedThisTurn = false;
}

bool GameManager::makeOneMoveDownIndex(const Line& line, Move& move) {
    for (size_t i = 0; i + 1 < line.size(); ++i) {
        Tile &to = tile(line[i]), &from = tile(line[i + 1]);
        const bool merges = to.number == from.number && !to.mergedThisTurn && !from.mergedThisTurn;
        // Two empty cells also count as equal above, so an empty from has to be ruled out first.
        if (from.number == 0 || (to.number != 0 && !merges)) continue;
        to = {to.number + std::exchange(from.number, 0), merges};
        if (merges) move.gained += to.number;
        // A tile's single steps are one for the picture.
        const auto begun = std::ranges::find(move.steps, line[i + 1], &Step::to);
        // A tile from cell 3 first goes to 2, then to 1: the entry 3 to 2 turns into 3 to 1.
        if (begun == move.steps.end()) move.steps.push_back({line[i + 1], line[i], merges});
        else *begun = {begun->from, line[i], merges};
        return true;
    }
    return false;
}

bool GameManager::makeOneMoveUpIndex(Line line, Move& move) {
    std::ranges::reverse(line);
    return makeOneMoveDownIndex(line, move);
}

std::vector<int> GameManager::emptyTiles() const {
    std::vector<int> empty;
    for (int i = 0; i < side * side; ++i)
        if ((*this)[i] == 0) empty.push_back(i);
    return empty;
}

std::optional<int> GameManager::generate(engine::Random& random) {
    const std::vector<int> free = emptyTiles();
    if (free.empty()) return {};
    int cell = random.pick(free);
    tile(cell).number = random.range(0, 10) == 0 ? 4 : 2;
    return cell;
}

void GameManager::revive(engine::Random& random) {
    for (int row = 0; row < side; ++row) reMove(row, random);
}

void GameManager::reMove(int row, engine::Random& random) { tile(row * side + random.range(0, side)).number = 0; }

bool GameManager::canMove() const {
    for (int i = 0; i < side * side; ++i) {
        if ((*this)[i] == 0) return true;
        // Right and lower neighbours are enough, as each pair is met once. The column check keeps
        // cell 3 from pairing with cell 4 of the next row.
        if (i % side + 1 < side && (*this)[i] == (*this)[i + 1]) return true;
        if (i + side < side * side && (*this)[i] == (*this)[i + side]) return true;
    }
    return false;
}

MoveDirection GameManager::likelyMove() const {
    using enum MoveDirection;
    MoveDirection likely = Right;
    for (MoveDirection direction : {Up, Left, Down, Right}) {
        // Tried on a copy, so the board stays as it is. Without a merge the last direction that
        // moves wins, and Right when none does.
        const Move made = GameManager(*this).move(direction);
        if (made.gained > 0) return direction;
        if (made.moveMade()) likely = direction;
    }
    return likely;
}

}  // namespace Tovani::Game::Eliminate::V2048
