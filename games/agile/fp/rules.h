#pragma once
#include <array>
#include <optional>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::FP {

/// Fifteen numbers and a gap. Cells count from the upper left; 0 is the gap.
class Board {
public:
    static constexpr int side = 4, size = side * side;
    using Cells = std::array<int, size>;

    Board();  ///< in order
    explicit Board(const Cells& cells) : cells(cells) {}
    const Cells& all() const { return cells; }
    int operator[](int cell) const { return cells[static_cast<size_t>(cell)]; }

    /// The gap at the lower right, and always solvable.
    void shuffle(engine::Random& random);
    std::optional<int> gapBeside(int cell) const;
    bool move(int cell);  ///< into the gap; false when that isn't next to it
    bool inPlace(int number) const { return (*this)[number - 1] == number; }
    bool solved() const;

private:
    Cells cells;
};

}  // namespace Tovani::Game::Agile::FP
