#pragma once
#include <optional>
#include <string>

#include "engine/core/math.h"
#include "platform/kit/grid.h"

/// Cells are flat-topped hexagons; odd columns stand half a cell higher.
namespace Tovani::Game::Brain::HP {

using Cells = std::vector<Index>;

namespace Const {
constexpr int WORLDS = 4, MAX_LEVEL = 60, MOST_PIECES = 12;
constexpr const char* WORLD_NAME[WORLDS] = {"Beginner", "Advanced", "Master", "Expert"};
constexpr float SCALED_TILE = 0.53f;
}  // namespace Const

constexpr float EDGE_SIZE = 42, WIDTH = 84, HEIGHT = 72.744f;
constexpr float shellRadius = 372;          ///< in screen units; the board lies within it
constexpr engine::Vec2 traySize{930, 430};  ///< the same for the tray

engine::Vec2 GetLocalPosition(Index cell);
engine::Rect boundsOf(const Cells& cells);
/// The cells of a shape when its first one lies on `anchor`.
Cells GetMatchPositions(const Cells& shape, Index anchor);

std::string textOf(Index cell);  ///< "2,1"
std::optional<Index> cellOf(std::string_view text);

struct Piece {
    Cells defaultPositions;  ///< in the solution
    Index bottomPosition;    ///< of the first of them, in the tray
    bool isExtra = false;
    Cells boardPositions = {};  ///< none while it is off the board

    Index center() const { return defaultPositions.front(); }
    bool onBoard() const { return !boardPositions.empty(); }
    Cells trayCells() const { return GetMatchPositions(defaultPositions, bottomPosition); }
};

struct GameLevel {
    Cells slots, stones;
    std::vector<Piece> pieces;

    /// None when a text doesn't parse, or the solution doesn't cover every slot once.
    static std::optional<GameLevel> read(std::string_view positions, std::string_view pieces);
    static std::optional<GameLevel> load(int world, int level);

    Cells field() const;  ///< slots and stones
    float zoom() const;   ///< screen units for one of the board's
};

}  // namespace Tovani::Game::Brain::HP
