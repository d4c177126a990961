/*
 * Keeps the board as a list of cells in which 0 marks the gap. The constructor builds the solved
 * order, which IsGameOver compares with; MatrixRand deals a solvable one, and move slides a
 * neighbour into the gap.
 */
#include "games/agile/fp/rules.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>

namespace Tovani::Game::Agile::FP {

GameManager::GameManager() {
    std::iota(cells.begin(), cells.end(), 1);
    cells.back() = 0;
}

void GameManager::MatrixRand(engine::Random& random) {
    constexpr int gap = size - 1;
    cells = {};
    for (int number = 1; number < size; ++number) {
        // A taken cell passes the number on to the next free one, wrapping round: from 14 past the
        // gap at 15 to 0.
        int cell = random.range(0, N) * N + random.range(0, N);
        while (cell == gap || IsNull(cell)) cell = (cell + 1) % size;
        cells[static_cast<size_t>(cell)] = number;
    }
    // With the gap in its corner, half of all orders can't be reached: those with an odd number of wrong pairs.
    int wrongPairs = 0;
    for (int i = 0; i < gap; ++i)
        for (int j = i + 1; j < gap; ++j) wrongPairs += (*this)[i] > (*this)[j];
    // Swapping two numbers turns an odd count into an even one, and the gap stays in its corner.
    if (wrongPairs % 2) std::iter_swap(std::ranges::find(cells, size - 2), std::ranges::find(cells, size - 1));
}

std::optional<int> GameManager::GetTransform(int cell) const {
    int gap = static_cast<int>(std::ranges::find(cells, 0) - cells.begin());
    // Counting rows and columns keeps row ends apart: cells 3 and 4 are 1 + 3 = 4 steps from each
    // other.
    int steps = std::abs(GetI(gap) - GetI(cell)) + std::abs(GetJ(gap) - GetJ(cell));
    return steps == 1 ? std::optional(gap) : std::nullopt;
}

// Leaves the board untouched and returns false if the cell isn't beside the gap.
bool GameManager::move(int cell) {
    auto gap = GetTransform(cell);
    if (gap) std::swap(cells[static_cast<size_t>(cell)], cells[static_cast<size_t>(*gap)]);
    return gap.has_value();
}

bool GameManager::IsGameOver() const { return cells == GameManager().cells; }

}  // namespace Tovani::Game::Agile::FP
