/*
 * Holds the shapes of the seven types and deals the tray's pieces. Each piece gets a type that no
 * piece in the tray has, then a random colour and rotation. The list's order is that of the hints,
 * not of the slots, so pieces are found by their index.
 */
#include "games/eliminate/tetromino/pieces.h"

#include <algorithm>

namespace Tovani::Game::Eliminate::TT {

// The tables are built on the first call and shared afterwards. The order of all must match
// TetrominoType, whose value is the index.
const std::vector<std::vector<Index>>& TetrominoData::tetrominoMap(TetrominoType type) {
    using Rotations = std::vector<std::vector<Index>>;
    static const Rotations tetrominoMapJ{{{1, 1}, {2, 1}, {2, 2}, {2, 3}},
                                         {{1, 1}, {1, 2}, {2, 1}, {3, 1}},
                                         {{1, 1}, {1, 2}, {1, 3}, {2, 3}},
                                         {{1, 2}, {2, 2}, {3, 1}, {3, 2}}};
    static const Rotations tetrominoMapL{{{1, 2}, {2, 0}, {2, 1}, {2, 2}},
                                         {{0, 1}, {1, 1}, {2, 1}, {2, 2}},
                                         {{1, 1}, {1, 2}, {1, 3}, {2, 1}},
                                         {{1, 1}, {1, 2}, {2, 2}, {3, 2}}};
    static const Rotations tetrominoMapS{{{1, 2}, {1, 3}, {2, 1}, {2, 2}}, {{1, 1}, {2, 1}, {2, 2}, {3, 2}}};
    static const Rotations tetrominoMapZ{{{1, 2}, {2, 1}, {2, 2}, {3, 1}}, {{1, 1}, {1, 2}, {2, 2}, {2, 3}}};
    static const Rotations tetrominoMapT{{{1, 2}, {2, 1}, {2, 2}, {2, 3}},
                                         {{0, 1}, {1, 1}, {1, 2}, {2, 1}},
                                         {{1, 1}, {1, 2}, {1, 3}, {2, 2}},
                                         {{0, 2}, {1, 1}, {1, 2}, {2, 2}}};
    static const Rotations tetrominoMapI{{{0, 2}, {1, 2}, {2, 2}, {3, 2}}, {{1, 0}, {1, 1}, {1, 2}, {1, 3}}};
    static const Rotations tetrominoMapO{{{1, 1}, {1, 2}, {2, 1}, {2, 2}}};
    static const Rotations* const all[]{&tetrominoMapJ, &tetrominoMapL, &tetrominoMapS, &tetrominoMapZ,
                                        &tetrominoMapT, &tetrominoMapI, &tetrominoMapO};
    return *all[static_cast<int>(type)];
}

// Draws until the type is free. That ends because at most four of the seven types are taken.
// During replace the old piece is still listed, so its type is ruled out as well.
TetrominoBlockDrag Tray::createTetrominoBlockDrag(int slot) {
    TetrominoType type;
    do type = static_cast<TetrominoType>(random.range(0, 7));
    while (std::ranges::count(dicTetrominoBlock, type, &TetrominoBlockDrag::tetrominoType) > 0);
    auto color = static_cast<TetrominoBlockType>(random.range(0, 5));
    auto& rotations = TetrominoData::tetrominoMap(type);
    return {slot, type, color, rotations[static_cast<size_t>(random.range(0, static_cast<int>(rotations.size())))]};
}

// Clearing first frees all types for the new pieces.
void Tray::fill() {
    dicTetrominoBlock.clear();
    vacant = slots;
    for (int slot = 0; slot < slots; ++slot) dicTetrominoBlock.push_back(createTetrominoBlockDrag(slot));
}

// The slot must be on offer: the result of the search is used without a test.
const TetrominoBlockDrag& Tray::at(int slot) const {
    return *std::ranges::find(dicTetrominoBlock, slot, &TetrominoBlockDrag::index);
}

void Tray::replace(int slot) {
    // The new piece takes the place that the one replaced before left; the first goes to the end.
    const TetrominoBlockDrag next = createTetrominoBlockDrag(slot);
    // Looked up before the insertion, when just one piece has this slot. From slots 0 1 2 3,
    // replacing 1 gives 0 2 3 1 and vacant 1; replacing 3 then puts the new one at place 1, giving
    // 0 3 2 1 and vacant 3.
    auto old = std::ranges::find(dicTetrominoBlock, slot, &TetrominoBlockDrag::index) - dicTetrominoBlock.begin();
    dicTetrominoBlock.insert(dicTetrominoBlock.begin() + vacant, next);
    // An insertion at or before the old piece has pushed it one place on.
    if (vacant <= old) ++old;
    dicTetrominoBlock.erase(dicTetrominoBlock.begin() + old);
    vacant = old;
}

}  // namespace Tovani::Game::Eliminate::TT
