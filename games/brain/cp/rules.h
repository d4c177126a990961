#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/kit/openings.h"

namespace Tovani::Game::Brain::CP {

inline constexpr int StandartMode_maxPacks = 3, StandartMode_maxLevels = 40;

struct Node {
    static constexpr int directions = 4, notEntered = 10;

    std::vector<int> connections;  ///< open sides; none: the cell has no tile
    bool isStartNode = false, isGoalNode = false, isFixed = false;
    int angle = 0;  ///< degrees, counter-clockwise. A shipped board is solved when all are 0
    bool connected = false;
    int parentPoint = notEntered;  ///< the direction in which the water came in

    bool exists() const { return !connections.empty(); }
    Openings openings() const;
    void Rotate();
};

/// A level's text is its columns and rows, then a word for each cell: "." for none, else S (start), G (goal) and F
/// (fixed) as they apply, the open sides in their order, and "@" with the angle: "SF1@0", "03@270".
using Board = CellGrid<Node>;
std::optional<Board> readBoard(std::string_view text);
std::string textOf(const Board& board);

/// One level: a tile turns at a time, and then the water is traced anew.
class GameManager {
public:
    static constexpr float rotationSpeed = 900;  ///< degrees a second

    explicit GameManager(Board board);

    void press(std::optional<Index> cell);
    bool release(std::optional<Index> cell);  ///< true: a move begins
    bool advance(float seconds);              ///< true: a move is finished
    bool isMoving() const { return boardState == ROTATE; }
    float degreesToGo(Index cell) const { return targetTile == cell ? rotation : 0; }
    std::optional<Index> getNextNode(Index cell, int direction) const;

    Board graph;
    Index startNode;
    std::vector<Index> goalNodes;
    bool levelCompleted = false;

private:
    void FinishMove();
    void CheckPathCompleted();
    bool CheckNextNodeConnected(Index cell, int direction);

    enum { NO_MOVE, ROTATE } boardState = NO_MOVE;
    std::optional<Index> targetTile;
    float rotation = 0;
};

}  // namespace Tovani::Game::Brain::CP
