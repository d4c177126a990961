#pragma once
#include <optional>
#include <vector>

#include "engine/core/random.h"

namespace Tovani::Game {

/// Numbered pieces and one empty square. Squares count row by row from the upper left; piece k + 1 belongs on square k.
class SlidingBoard {
public:
    explicit SlidingBoard(int size = 3);  ///< in order
    SlidingBoard(int size, std::vector<int> numbers) : side(size), numbers(std::move(numbers)) {}

    int size() const { return side; }
    int totalLength() const { return side * side; }
    int operator[](int square) const { return numbers[static_cast<size_t>(square)]; }  ///< 0: empty
    int squareOf(int number) const;
    bool hasMainTile(int square) const { return (*this)[square] != 0; }

    void deal(engine::Random& random);                   ///< solvable, not solved, and empty at the lower right
    bool solvable() const;                               ///< while the lower right square is the empty one
    std::optional<int> emptyPosition(int square) const;  ///< the empty square, if it borders this one
    bool move(int square);
    int atHome() const;
    bool done() const { return atHome() == totalLength() - 1; }

private:
    void addTiles(engine::Random& random);
    int side;
    std::vector<int> numbers;
};

}  // namespace Tovani::Game
