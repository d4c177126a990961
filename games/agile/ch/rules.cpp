#include "games/agile/ch/rules.h"

#include <algorithm>

namespace Tovani::Game::Agile::CH {

namespace {

constexpr int middleColumn = Board::columns / 2, middleRow = Board::rows / 2;

template <class Accept>
std::vector<int> cellsWhere(const Accept& accept) {
    std::vector<int> found;
    for (int i = 0; i < Board::size; ++i)
        if (accept(i)) found.push_back(i);
    return found;
}

}  // namespace

Board::Board() : cells(size) {
    for (int i = 0; i < size; ++i) {
        int row = i / columns, column = i % columns, shift = row % 2;
        Cell& cell = at(i);
        int down = std::abs(row - middleRow), across = std::abs(column - middleColumn);
        cell.edge = (down == middleRow && across <= 2) || (across == middleColumn && down <= 2);
        cell.spawn = down <= 1 && across <= 1;
        const int around[6][2]{{0, -1}, {-1, shift - 1}, {-1, shift}, {0, 1}, {1, shift}, {1, shift - 1}};
        for (auto [below, right] : around) {
            int r = row + below, c = column + right;
            if (r >= 0 && r < rows && c >= 0 && c < columns) cell.neighbours.push_back(r * columns + c);
        }
    }
}

int Board::bot() const { return static_cast<int>(std::ranges::find(cells, State::bot, &Cell::state) - cells.begin()); }

void Board::start(engine::Random& random) {
    for (auto& cell : cells)
        if (!cell.edge) cell.state = State::empty;
    auto spawns = cellsWhere([&](int i) { return (*this)[i].spawn; });
    at(random.pick(spawns)).state = State::bot;
    for (int i = 0; i < firstWalls; ++i) {
        auto free = cellsWhere([&](int c) { return (*this)[c].state == State::empty && !(*this)[c].edge; });
        at(random.pick(free)).state = State::wall;
    }
}

bool Board::wall(int cell) {
    if (at(cell).state != State::empty) return false;
    at(cell).state = State::wall;
    return true;
}

std::vector<int> Board::distances() const {
    std::vector<int> distance(size, -1), reached{bot()};
    distance[static_cast<size_t>(reached[0])] = 0;
    for (size_t next = 0; next < reached.size(); ++next)
        for (int n : (*this)[reached[next]].neighbours) {
            auto& d = distance[static_cast<size_t>(n)];
            if (d >= 0 || (*this)[n].state != State::empty) continue;
            d = distance[static_cast<size_t>(reached[next])] + 1;
            reached.push_back(n);
        }
    return distance;
}

std::optional<int> Board::nearestExit(const std::vector<int>& distance) const {
    std::optional<int> nearest;
    for (int i = 0; i < size; ++i) {
        int d = distance[static_cast<size_t>(i)];
        if ((*this)[i].edge && d >= 0 && (!nearest || d < distance[static_cast<size_t>(*nearest)])) nearest = i;
    }
    return nearest;
}

Board::Step Board::moveBot(engine::Random& random) {
    Step step{bot(), bot()};
    auto distance = distances();
    if (auto goal = nearestExit(distance)) {
        // Back from the exit, always through the first neighbour that is one nearer to the bot.
        step.to = *goal;
        for (int d = distance[static_cast<size_t>(*goal)] - 1; d > 0; --d)
            step.to = *std::ranges::find((*this)[step.to].neighbours, d,
                                         [&](int n) { return distance[static_cast<size_t>(n)]; });
    } else {
        auto free = cellsWhere([&](int i) { return distance[static_cast<size_t>(i)] == 1; });
        if (free.empty()) {
            step.end = End::caught;
            return step;
        }
        step.to = random.pick(free);
    }
    at(step.from).state = State::empty;
    if ((*this)[step.to].edge) step.end = End::escaped;
    else at(step.to).state = State::bot;
    return step;
}

}  // namespace Tovani::Game::Agile::CH
