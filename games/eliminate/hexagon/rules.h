#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace Tovani::Game::Eliminate::SH {

/// Rows of bricks, from the top, separated by '.'. Each row has five tokens: a brick's id for a full cell, two ids
/// joined by '-' for two half cells. Equal ids are one brick.
extern const std::array<std::string_view, 27> brickResources;

constexpr char SEPARATOR = '.';
constexpr int columns = 5;
constexpr float lostSideways = 4.5f;  ///< the hexagon is off the stack when it is further from its middle
constexpr float liveBelow = 7;        ///< bricks nearer below the hexagon than this are loose
constexpr float lastBelow = 10;       ///< the last brick stays at least this far below it
constexpr float lostBelow = 20;       ///< loose bricks further below it are gone

struct CellInfo {
    char key;
    engine::Vec2 pos;  ///< upper left corner; one unit a column and row, rows go down
    float size = 1;    ///< its width: 0.5 for a half cell
};

struct BrickInfo {
    char key;
    engine::Vec2 pos;  ///< upper left corner of the box around all cells
    std::vector<CellInfo> listCells;
};

int rowsOf(std::string_view pattern);
/// The pattern turned by 180 degrees.
std::string reverse(std::string_view pattern);
/// A pattern's bricks in reading order.
std::vector<BrickInfo> getBricks(std::string_view pattern);

/// The outline of connected cells, clockwise, without the sides they share. Each side can be moved inwards by its own
/// amount: top, right, bottom, left.
std::vector<engine::Vec2> outline(const std::vector<CellInfo>& cells, const std::array<float, 4>& inwards = {});

/// The hexagon's scale after another brick.
constexpr float startScale = 0.5f;
constexpr float grown(float scale) { return std::min(scale + scale * 0.01f, 5.0f); }

}  // namespace Tovani::Game::Eliminate::SH
