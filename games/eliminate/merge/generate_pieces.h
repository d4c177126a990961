#pragma once
#include <array>

#include "engine/core/random.h"
#include "games/eliminate/merge/board.h"

namespace Tovani::Game::Eliminate::MG {

/// A single piece, or a pair whose second piece is the higher.
struct Offer {
    PieceValue piece1;
    std::optional<PieceValue> piece2 = {};
    int turns = 0;  ///< quarters, clockwise

    Index toPiece2() const;  ///< the step from the first piece to the second
    /// The tiles of the first and the second piece.
    std::vector<Index> cells(Index first) const;
};

/// What waits beside the board: the offer, and a slot for each kind of power-up.
class GeneratePieces {
public:
    explicit GeneratePieces(engine::Random& random) : random(&random) {}

    std::optional<Offer> offer;
    std::array<bool, powerupTypes> powerups{};  ///< by `PowerupType`

    /// Fills the empty start slot, unless tiles are merging. True when it did.
    bool generate(const GameBoard& board);
    bool fits(const GameBoard& board, Index first) const;
    /// Of a pair, the piece that wasn't held counts as the newer one.
    bool drop(GameBoard& board, Index first, bool heldPiece2 = false);
    std::optional<PowerupType> GeneratePowerup();  ///< none when every slot is taken

private:
    PieceValue draw(int allMergeLevelIndex, int lowest = 0);

    engine::Random* random;
    int totalPieces = 0;
};

}  // namespace Tovani::Game::Eliminate::MG
