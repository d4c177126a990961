#pragma once
#include "engine/data/json.h"
#include "games/brain/hp/level.h"

namespace Tovani::Game::Brain::HP {

/// The rules: which piece covers what, and the hints. Pieces are named by their place in the level's list.
class TileRegion : public GameLevel {
public:
    /// With the pieces of a saved placement on the board, if all of them fit it.
    explicit TileRegion(GameLevel level, const engine::Json& levelPrefs = {});

    bool isFree(Index cell) const;
    /// The cells that a piece would take with its first cell let go there; none when it doesn't fit.
    Cells CheckMatch(int id, engine::Vec2 anchorAt) const;
    void place(int id, Cells matches) { pieces[id].boardPositions = std::move(matches); }
    void ClearCovers(int id) { pieces[id].boardPositions.clear(); }
    bool CheckGameComplete() const;
    engine::Json SavePrefs() const;
    Cells GetTileOnBoard() const;  ///< in the order in which they fade

    struct Hint {
        int id;
        Cells cells;
    };
    std::vector<Hint> hintPieces;
    bool ShowHint();  ///< whether one more has appeared

private:
    bool ShowHint(int id);
    std::vector<const Piece*> FindSamePieces(int id) const;
};

}  // namespace Tovani::Game::Brain::HP
