/*
 * Keeps the numbers in one row-by-row list in which 0 is the empty square, and changes it only by
 * dealing or by swapping a piece with the empty square.
 */
#include "platform/kit/sliding/board.h"

#include <algorithm>
#include <cstdlib>
#include <numeric>
#include <span>

namespace Tovani::Game {

SlidingBoard::SlidingBoard(int size) : side(size), numbers(static_cast<size_t>(size * size)) {
    std::iota(numbers.begin(), numbers.end() - 1, 1);
}

int SlidingBoard::squareOf(int number) const {
    return static_cast<int>(std::ranges::find(numbers, number) - numbers.begin());
}

void SlidingBoard::addTiles(engine::Random& random) {
    *this = SlidingBoard(side);
    // The last entry, the 0, is left out of the shuffle, which is what solvable() relies on.
    std::span pieces(numbers.data(), numbers.size() - 1);
    random.shuffle(pieces);
}

void SlidingBoard::deal(engine::Random& random) {
    // Needs a side of 2 or more: a lone square is done at once, and the loop would never end.
    do addTiles(random);
    while (!solvable() || done());
}

bool SlidingBoard::solvable() const {
    int inversions = 0;
    for (int later = 1; later < totalLength() - 1; ++later)
        for (int earlier = 0; earlier < later; ++earlier) inversions += (*this)[later] < (*this)[earlier];
    // In order but for 7 and 8 swapped there is one inversion, and no moves can mend that.
    return inversions % 2 == 0;
}

std::optional<int> SlidingBoard::emptyPosition(int square) const {
    const int empty = squareOf(0);
    // Rows and columns are compared apart, since squares 2 and 3 of a 3 by 3 board follow each
    // other but don't touch.
    if (std::abs(empty / side - square / side) + std::abs(empty % side - square % side) != 1) return {};
    return empty;
}

bool SlidingBoard::move(int square) {
    const auto empty = emptyPosition(square);
    if (empty) std::iter_swap(numbers.begin() + square, numbers.begin() + *empty);
    return empty.has_value();
}

int SlidingBoard::atHome() const {
    int count = 0;
    for (int square = 0; square < totalLength(); ++square) count += (*this)[square] == square + 1;
    return count;
}

}  // namespace Tovani::Game
