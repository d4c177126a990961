/*
 * Reads, writes and plays boards of turning pipes. readBoard and textOf share a format of one word
 * per cell, row by row. In play, press marks a tile, release turns it and advance runs the turn
 * down; at its end FinishMove traces the water afresh from the start. boardState makes calls out
 * of this order do nothing.
 */
#include "games/brain/cp/rules.h"

#include <sstream>

namespace Tovani::Game::Brain::CP {

Openings Node::openings() const {
    Openings all = 0;
    for (int side : connections) all |= 1 << side;
    return all;
}

void Node::Rotate() {
    for (int& side : connections) side = (side + 1) % directions;
    // A quarter turn clockwise takes 90 off the angle, so angle / 90 more turns lead back to the
    // solved place: after one turn the angle is 270, and three more close the circle.
    angle = (angle + 270) % 360;
}

// SF0@0 is a fixed start that opens to side 0, and 02@90 a straight pipe. Openings are given as
// the tile lies now, not as solved.
static std::optional<Node> readNode(const std::string& word) {
    Node node;
    if (word == ".") return node;
    std::istringstream letters(word);
    for (char letter; letters >> letter && letter != '@';) {
        if (letter == 'S') node.isStartNode = true;
        else if (letter == 'G') node.isGoalNode = true;
        else if (letter == 'F') node.isFixed = true;
        else if (letter >= '0' && letter <= '3') node.connections.push_back(letter - '0');
        else return {};
    }
    // A word without an angle fails here, and so does the empty word left when the text runs
    // short.
    if (!(letters >> node.angle) || !node.exists() || node.angle < 0 || node.angle > 270 || node.angle % 90) return {};
    return node;
}

std::optional<Board> readBoard(std::string_view text) {
    std::istringstream words{std::string(text)};
    int columns = 0, rows = 0, starts = 0;
    words >> columns >> rows;
    // Checked before the board is made; text without numbers leaves a 0 and is refused.
    if (std::min(columns, rows) < 1 || std::max(columns, rows) > 20) return {};
    Board board(columns, rows);
    for (Index cell : board.cells()) {
        std::string word;
        words >> word;
        const auto node = readNode(word);
        if (!node) return {};
        board[cell] = *node;
        starts += node->isStartNode;
    }
    // GameManager holds a single startNode, so no start or several are refused.
    return starts == 1 ? std::optional(board) : std::nullopt;
}

std::string textOf(const Board& board) {
    std::ostringstream text;
    text << board.width() << ' ' << board.height();
    for (Index cell : board.cells()) {
        const Node& node = board[cell];
        text << (cell.x == 0 ? '\n' : ' ') << (node.isStartNode ? "S" : "") << (node.isGoalNode ? "G" : "")
             << (node.isFixed ? "F" : "");
        for (int side : node.connections) text << side;
        if (node.exists()) text << '@' << node.angle;
        else text << '.';
    }
    return text.str() + '\n';
}

GameManager::GameManager(Board board) : graph(std::move(board)) {
    for (Index cell : graph.cells()) {
        if (graph[cell].isStartNode) startNode = cell;
        if (graph[cell].isGoalNode) goalNodes.push_back(cell);
    }
    graph[startNode].connected = true;
}

void GameManager::press(std::optional<Index> cell) {
    if (boardState == NO_MOVE && !levelCompleted) targetTile = cell && graph[*cell].exists() ? cell : std::nullopt;
}

bool GameManager::release(std::optional<Index> cell) {
    if (boardState != NO_MOVE || !targetTile || cell != targetTile) return false;
    boardState = ROTATE;
    // The openings change at once; rotation is just the part of the turn still to run. A fixed
    // tile adds none, so its move ends at the next advance.
    if (Node& node = graph[*cell]; !node.isFixed) {
        node.Rotate();
        rotation = 90;
    }
    return true;
}

// True just in the call that ends the turn.
bool GameManager::advance(float seconds) {
    if (boardState != ROTATE) return false;
    rotation = std::max(0.0f, rotation - seconds * rotationSpeed);
    if (rotation > 0) return false;
    FinishMove();
    return true;
}

void GameManager::FinishMove() {
    targetTile.reset();
    boardState = NO_MOVE;
    for (Index cell : graph.cells()) {
        // Cleared before tracing, or water would stay in tiles that have since been cut off.
        graph[cell].connected = cell == startNode;
        graph[cell].parentPoint = Node::notEntered;
    }
    CheckPathCompleted();
    // With no goals at all this holds after the first move.
    levelCompleted = std::ranges::all_of(goalNodes, [this](Index goal) { return graph[goal].connected; });
}

std::optional<Index> GameManager::getNextNode(Index cell, int direction) const {
    const Index next = cell + sideSteps[direction];
    return graph.contains(next) && graph[next].exists() ? std::optional(next) : std::nullopt;
}

bool GameManager::CheckNextNodeConnected(Index cell, int direction) {
    Node& node = graph[cell];
    // A tile already reached is refused, so rings in the pipes can't keep the search running.
    if (node.connected || !opensTo(node.openings(), oppositeSide(direction))) return false;
    node.connected = true;
    node.parentPoint = direction;
    return true;
}

void GameManager::CheckPathCompleted() {
    std::vector<Index> queue{startNode};
    for (std::size_t i = 0; i < queue.size(); ++i)
        for (int direction : graph[queue[i]].connections) {
            const auto next = getNextNode(queue[i], direction);
            if (next && CheckNextNodeConnected(*next, direction)) queue.push_back(*next);
            if (i == 0) break;  // only the start's first opening leads out
        }
}

}  // namespace Tovani::Game::Brain::CP
