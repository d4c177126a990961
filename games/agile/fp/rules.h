#pragma once
#include <array>
#include <optional>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::FP {

/// Fifteen numbers and a gap. Cells count from the upper left; 0 is the gap.
class GameManager {
public:
    static constexpr int N = 4, size = N * N;
    using Cells = std::array<int, size>;

    GameManager();  ///< in order
    explicit GameManager(const Cells& cells) : cells(cells) {}
    const Cells& all() const { return cells; }
    int operator[](int cell) const { return cells[static_cast<size_t>(cell)]; }

    /// The gap at the lower right, and always solvable.
    void MatrixRand(engine::Random& random);
    static int GetI(int cell) { return cell / N; }              ///< its row
    static int GetJ(int cell) { return cell % N; }              ///< its column
    bool IsNull(int cell) const { return (*this)[cell] != 0; }  ///< a number stands there
    std::optional<int> GetTransform(int cell) const;            ///< the gap, if that is next to it
    bool move(int cell);                                        ///< into the gap; false when that isn't next to it
    bool inPlace(int number) const { return (*this)[number - 1] == number; }
    bool IsGameOver() const;

private:
    Cells cells;
};

}  // namespace Tovani::Game::Agile::FP
