#pragma once
#include <cstdint>
#include <optional>
#include <utility>

#include "platform/kit/grid.h"

namespace Tovani::Game::Eliminate::MG {

enum class PieceValue : int32_t { levelOne, levelTwo, levelThree, levelFour, levelFive, levelSix, levelSeven };
enum class PowerupType : int32_t { Bomb, ClearColumn, ClearRow, ClearRowAndColumn };
constexpr int levels = 7, powerupTypes = 4;
constexpr int indexOf(PieceValue value) { return static_cast<int>(value); }

struct GamePiece {
    PieceValue pieceValue = PieceValue::levelOne;
    int idNum = 0;         ///< a group merges onto its largest
    bool sliding = false;  ///< into the running merge; until it arrives it counts as lying on its tile
};
using Tile = std::optional<GamePiece>;

struct GameStats {
    static constexpr int SCORE_MULTIPLIER = 10;
    int score = 0;
    void IncrementPlayerScore(int amount) { score += amount * SCORE_MULTIPLIER; }
};

/// The 5 x 5 tiles and their merges, one group at a time. A cell's x is its column; its row, y, grows downwards.
class GameBoard {
public:
    static constexpr int NUM_OF_TILES_PER_LINE = 5;
    static constexpr float MERGE_TIME = 0.5f, LEVEL_UP = 0.7f, MERGE_DONE = 0.75f;  ///< seconds from a merge's start

    struct Merge {
        Index target;
        PieceValue value;
        int step = 1;  ///< of its chain
        float age = 0;
    };
    struct Event {
        enum Kind : uint8_t { arrived, levelledUp, destroyed, blasted, full } kind;
        Index cell = {};
        PieceValue value = {};  ///< of the pieces that have arrived or were destroyed
    };

    CellGrid<Tile> gameBoard{NUM_OF_TILES_PER_LINE, NUM_OF_TILES_PER_LINE};
    GameStats stats;
    int highestMergeLevelAchieved = 1;

    bool CanPlacePieceOnTile(Index cell) const { return gameBoard.contains(cell) && !gameBoard[cell]; }
    bool CheckForDoubleSpace() const;
    bool isGameOver() const;
    bool AreTilesMerging() const { return running.has_value(); }
    const std::optional<Merge>& merge() const { return running; }

    /// Starts to merge the lowest group; without one, a full board ends the game.
    void MatchAndClear(int step = 1);
    void advance(float seconds);
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

    std::vector<Index> SurroundingTiles(Index centre) const;
    std::vector<Index> tilesHitBy(PowerupType type, Index cell) const;
    bool UsePowerup(PowerupType type, Index cell);  ///< only on an empty tile; no merge and no end follow

private:
    std::vector<Index> lowestGroup() const;
    void StartMerging(const std::vector<Index>& group, int step);
    void endSlides();
    void MergingToFalse();
    void DestroyGamePiece(Index cell);
    void clear(const std::vector<Index>& cells);

    std::optional<Merge> running;
    std::vector<Merge> topLevelMerges;  // they blast a moment after they have stopped merging
    std::vector<Event> events;
};

}  // namespace Tovani::Game::Eliminate::MG
