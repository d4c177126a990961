/*
 * Holds the maze's rules, without any drawing. The constructor links the cells once; StartGame
 * then places the bot and the first walls, and a turn is a wall that wall() accepts, followed by
 * one NextStep. NextStep takes the distances from weights(), an exit from nearestExit and the way
 * there from GetPath. The bot's place is kept only in the cells' states.
 */
#include "games/agile/ch/rules.h"

#include <algorithm>

namespace Tovani::Game::Agile::CH {

namespace {

constexpr int middleColumn = GameController::columns / 2, middleRow = GameController::rows / 2;

template <class Accept>
std::vector<int> cellsWhere(const Accept& accept) {
    std::vector<int> found;
    for (int i = 0; i < GameController::size; ++i)
        if (accept(i)) found.push_back(i);
    return found;
}

}  // namespace

GameController::GameController() : cells(size) {
    at(gate).gameOver = true;
    for (int i = 0; i < gate; ++i) {
        int row = i / columns, column = i % columns, shift = row % 2;
        Cell& cell = at(i);
        int down = std::abs(row - middleRow), across = std::abs(column - middleColumn);
        cell.gameOver = (row == rows - 1 && across <= 2) || (across == middleColumn && down <= 2);
        cell.forSpawn = down <= 1 && across <= 1;
        // Left, upper left, upper right, right, lower right, lower left. Odd rows are shifted:
        // cell 40 (row 4) touches 30 and 31 above it, cell 49 (row 5) touches 40 and 41.
        const int around[6][2]{{0, -1}, {-1, shift - 1}, {-1, shift}, {0, 1}, {1, shift}, {1, shift - 1}};
        for (auto [below, right] : around) {
            int r = row + below, c = column + right;
            if (r >= 0 && r < rows && c >= 0 && c < columns) cell.cells.push_back(r * columns + c);
        }
        if (row == 0 && across <= 3) {
            cell.cells.push_back(gate);
            at(gate).cells.push_back(i);
        }
    }
}

// Gives size when no cell holds the bot, as after an escape, so weights() must not be called then.
int GameController::bot() const {
    return static_cast<int>(std::ranges::find(cells, State::bot, &Cell::state) - cells.begin());
}

void GameController::StartGame(engine::Random& random) {
    inGame = true;
    failed = false;
    step = 0;
    for (auto& cell : cells)
        if (!cell.gameOver) cell.state = State::empty;
    auto spawns = cellsWhere([&](int i) { return (*this)[i].forSpawn; });
    at(random.pick(spawns)).state = State::bot;
    // The bot is placed before the walls, so none can take its cell; the free cells are listed
    // anew each time, so no wall is drawn twice.
    for (int i = 0; i < firstWalls; ++i) {
        auto free = cellsWhere([&](int c) { return (*this)[c].state == State::empty && !(*this)[c].gameOver; });
        at(random.pick(free)).state = State::wall;
    }
}

bool GameController::wall(int cell) {
    if (!inGame || at(cell).state != State::empty) return false;
    ++step;
    at(cell).state = State::wall;
    return true;
}

std::vector<int> GameController::weights() const {
    std::vector<int> weight(size, -1), reached{bot()};
    weight[static_cast<size_t>(reached[0])] = 0;
    // Breadth first: reached grows while it is read, hence the index, and the first distance a
    // cell gets is its shortest.
    for (size_t next = 0; next < reached.size(); ++next)
        for (int n : (*this)[reached[next]].cells) {
            auto& d = weight[static_cast<size_t>(n)];
            if (d >= 0 || (*this)[n].state != State::empty) continue;
            d = weight[static_cast<size_t>(reached[next])] + 1;
            reached.push_back(n);
        }
    return weight;
}

int GameController::OpenArea() const {
    const auto weight = weights();
    int open = 0;
    for (int i = 0; i < size; ++i) open += (*this)[i].gameOver && weight[static_cast<size_t>(i)] > 0;
    return open;
}

std::optional<int> GameController::nearestExit(const std::vector<int>& weight) const {
    std::optional<int> nearest;
    for (int i = 0; i < size; ++i) {
        int d = weight[static_cast<size_t>(i)];
        // The strict < keeps the lowest index among equals, so the gate, being the last cell,
        // loses every tie.
        if ((*this)[i].gameOver && d >= 0 && (!nearest || d < weight[static_cast<size_t>(*nearest)])) nearest = i;
    }
    return nearest;
}

// Back from the exit to the cell beside the bot, always through the first neighbour that is one nearer.
std::vector<int> GameController::GetPath(const std::vector<int>& weight, int finish) const {
    const auto weightOf = [&](int cell) { return weight[static_cast<size_t>(cell)]; };
    std::vector<int> path{finish};
    // A finish at distance 3 adds the cells at 2 and 1. The search always hits: weights() reached
    // each cell from a neighbour one nearer, and neighbours are mutual.
    for (int k = weightOf(finish) - 1; k > 0; --k)
        path.push_back(*std::ranges::find((*this)[path.back()].cells, k, weightOf));
    return path;
}

GameController::Step GameController::NextStep(engine::Random& random) {
    Step move{bot(), bot()};
    auto weight = weights();
    if (auto goal = nearestExit(weight)) {
        move.to = GetPath(weight, *goal).back();
    } else {
        auto free = cellsWhere([&](int i) { return weight[static_cast<size_t>(i)] == 1; });
        // Being shut in with room left is not the end yet: the bot wanders until no neighbour is
        // empty.
        if (free.empty()) {
            move.end = End::caught;
            GameOver(false);
            return move;
        }
        move.to = random.pick(free);
    }
    at(move.from).state = State::empty;
    // An exit never takes the state bot: StartGame leaves exits as they are, so it would stay
    // there into the next run.
    if ((*this)[move.to].gameOver) {
        move.end = End::escaped;
        ++step;
        GameOver(true);
    } else {
        at(move.to).state = State::bot;
    }
    return move;
}

void GameController::GameOver(bool escaped) {
    failed = escaped;
    inGame = false;
}

}  // namespace Tovani::Game::Agile::CH
