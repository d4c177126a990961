#include "games/eliminate/tetromino/pieces.h"

#include <algorithm>

namespace Tovani::Game::Eliminate::TT {

const std::vector<std::vector<Index>>& rotationsOf(TetrominoType type) {
    static const std::vector<std::vector<Index>> all[]{
        {{{1, 1}, {2, 1}, {2, 2}, {2, 3}},
         {{1, 1}, {1, 2}, {2, 1}, {3, 1}},
         {{1, 1}, {1, 2}, {1, 3}, {2, 3}},
         {{1, 2}, {2, 2}, {3, 1}, {3, 2}}},
        {{{1, 2}, {2, 0}, {2, 1}, {2, 2}},
         {{0, 1}, {1, 1}, {2, 1}, {2, 2}},
         {{1, 1}, {1, 2}, {1, 3}, {2, 1}},
         {{1, 1}, {1, 2}, {2, 2}, {3, 2}}},
        {{{1, 2}, {1, 3}, {2, 1}, {2, 2}}, {{1, 1}, {2, 1}, {2, 2}, {3, 2}}},
        {{{1, 2}, {2, 1}, {2, 2}, {3, 1}}, {{1, 1}, {1, 2}, {2, 2}, {2, 3}}},
        {{{1, 2}, {2, 1}, {2, 2}, {2, 3}},
         {{0, 1}, {1, 1}, {1, 2}, {2, 1}},
         {{1, 1}, {1, 2}, {1, 3}, {2, 2}},
         {{0, 2}, {1, 1}, {1, 2}, {2, 2}}},
        {{{0, 2}, {1, 2}, {2, 2}, {3, 2}}, {{1, 0}, {1, 1}, {1, 2}, {1, 3}}},
        {{{1, 1}, {1, 2}, {2, 1}, {2, 2}}},
    };
    return all[static_cast<int>(type)];
}

Piece Tray::draw(int slot) {
    TetrominoType type;
    do type = static_cast<TetrominoType>(random.range(0, 7));
    while (std::ranges::count(pieces, type, &Piece::type) > 0);
    auto color = static_cast<TetrominoBlockType>(random.range(0, 5));
    auto& rotations = rotationsOf(type);
    return {slot, type, color, rotations[static_cast<size_t>(random.range(0, static_cast<int>(rotations.size())))]};
}

void Tray::fill() {
    pieces.clear();
    vacant = slots;
    for (int slot = 0; slot < slots; ++slot) pieces.push_back(draw(slot));
}

const Piece& Tray::at(int slot) const { return *std::ranges::find(pieces, slot, &Piece::slot); }

void Tray::replace(int slot) {
    // The new piece takes the place that the one replaced before left; the first goes to the end.
    const Piece next = draw(slot);
    auto old = std::ranges::find(pieces, slot, &Piece::slot) - pieces.begin();
    pieces.insert(pieces.begin() + vacant, next);
    if (vacant <= old) ++old;
    pieces.erase(pieces.begin() + old);
    vacant = old;
}

}  // namespace Tovani::Game::Eliminate::TT
