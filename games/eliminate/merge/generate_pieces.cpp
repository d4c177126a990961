/*
 * Makes the offers and puts them on the board. An offer stays until drop() takes it, and
 * generate() makes the next one only when there is none and no merge is running. Each piece is
 * counted in totalPieces, and the number it gets from there tells the board which piece is newer.
 */
#include "games/eliminate/merge/generate_pieces.h"

namespace Tovani::Game::Eliminate::MG {

namespace {

// The shares of the seven levels, for each highest level that a merge has made so far.
constexpr int allMergeLevels[][levels]{
    {3, 2}, {3, 2, 3}, {3, 2, 2, 2}, {2, 3, 4, 3, 3}, {12, 12, 15, 12, 4, 1}, {15, 15, 15, 15, 12, 4, 1},
};

}  // namespace

Index Offer::toPiece2() const {
    constexpr Index steps[]{{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    return steps[turns % 4];
}

std::vector<Index> Offer::cells(Index first) const {
    if (!piece2) return {first};
    return {first, first + toPiece2()};
}

// Enters each level as often as its share and picks one entry. With the row {3, 2, 3} the first
// level has 3 chances in 8; from the second level up, that level has 2 in 5. Some share from
// `lowest` on must be above zero.
PieceValue GeneratePieces::draw(int allMergeLevelIndex, int lowest) {
    std::vector<PieceValue> entries;
    for (int level = lowest; level < levels; ++level)
        entries.insert(entries.end(), allMergeLevels[allMergeLevelIndex][level], static_cast<PieceValue>(level));
    return random->pick(entries);
}

bool GeneratePieces::generate(const GameBoard& board) {
    if (offer || board.AreTilesMerging()) return false;
    // A highest level of 1 reads the first row, and both 6 and 7 read the last; it must be at
    // least 1.
    const int highest = board.highestMergeLevelAchieved, list = std::min(highest, 6) - 1;
    offer = Offer{draw(list)};
    ++totalPieces;
    // A pair needs two free neighbours. Its first piece is drawn again while it is the top of its
    // row, since nothing higher would be left for the second.
    if (random->chance(0.5f) || !board.CheckForDoubleSpace()) return true;
    while (indexOf(offer->piece1) == highest || offer->piece1 == PieceValue::levelSeven) offer->piece1 = draw(list);
    offer->piece2 = draw(list, indexOf(offer->piece1) + 1);
    ++totalPieces;
    return true;
}

bool GeneratePieces::fits(const GameBoard& board, Index first) const {
    return offer &&
           std::ranges::all_of(offer->cells(first), [&](Index cell) { return board.CanPlacePieceOnTile(cell); });
}

bool GeneratePieces::drop(GameBoard& board, Index first, bool heldPiece2) {
    if (!fits(board, first)) return false;
    const Offer placed = *std::exchange(offer, {});
    // Of pieces 9 and 10, the first gets 9 and the second 10; with heldPiece2 it is the other way
    // round.
    board.gameBoard[first] = GamePiece{placed.piece1, totalPieces - (placed.piece2 && !heldPiece2)};
    if (placed.piece2) board.gameBoard[first + placed.toPiece2()] = GamePiece{*placed.piece2, totalPieces - heldPiece2};
    board.MatchAndClear();
    return true;
}

std::optional<PowerupType> GeneratePieces::GeneratePowerup() {
    std::vector<int> free;
    for (int slot = 0; slot < powerupTypes; ++slot)
        if (!powerups[slot]) free.push_back(slot);
    if (free.empty()) return {};
    const int slot = random->pick(free);
    powerups[slot] = true;
    return static_cast<PowerupType>(slot);
}

}  // namespace Tovani::Game::Eliminate::MG
