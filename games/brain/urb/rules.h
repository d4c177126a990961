#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/data/json.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::Brain::URB {

struct Tile {
    enum class Type : uint8_t { Start, Goal, Fixed, Normal, None };
    enum class Path : uint8_t { Up, Down, Left, Right };
    struct P {
        Type type = Type::None;
        std::vector<Path> paths;  ///< its openings
        bool hasStar = false;
    };

    std::shared_ptr<const P> p;  ///< shared, so that a search can copy boards cheaply
    Index position;
    std::optional<Index> slidingTo = {};  ///< it holds both cells until it has arrived
};
using TileP = Tile::P;

constexpr Index GetPathVector(Tile::Path path) { return aboveBelowLeftRight[static_cast<int>(path)]; }

struct Level {
    enum class LevelMode : uint8_t { Classic, Star };
    LevelMode mode = LevelMode::Classic;
    int size = 4, targetMove = 0;
    std::vector<TileP> maps;  ///< row by row from the bottom
    std::vector<Index> hintPath;

    /// None unless it has one start and one goal, each with an opening.
    static std::optional<Level> read(const engine::Json& node);
};

/// Tiles are named by their place in `tiles`.
class Board {
public:
    explicit Board(const Level& level);

    const int size, targetMove;
    const Level::LevelMode mode;
    const std::vector<Tile>& tiles() const { return all; }
    /// From the start as far as the pipes join; to the goal once the level is complete.
    const std::vector<int>& pathTiles() const { return path; }
    int startTile() const { return start; }
    int goalTile() const { return goal; }
    int currentMove() const { return moveCursor + 1; }
    bool isComplete() const { return complete; }
    int stars() const;  ///< that the moves made so far, or the stars on the path, are worth

    std::optional<int> GetTile(Index cell) const;
    bool CanMove(int tile, Index direction) const;
    bool beginSlide(int tile, Index direction);
    void OnMoveTileComplete(int tile);

    bool canUndo() const { return !complete && moveCursor >= 0; }
    bool canRedo() const { return !complete && moveCursor + 1 < std::ssize(moves); }
    /// Both give the tile that has moved, and are refused while one is sliding.
    std::optional<int> UndoMove();
    std::optional<int> RedoMove();

private:
    struct AMove {
        int tile;
        Index fromPosition, toPosition;
    };
    bool isSliding() const;
    bool CheckComplete();
    int ChangeTilePosition(int tile, Index cell);

    std::vector<Tile> all;
    std::vector<AMove> moves;
    std::vector<int> path;
    int moveCursor = -1, start = 0, goal = 0;
    bool complete = false;
};

}  // namespace Tovani::Game::Brain::URB
