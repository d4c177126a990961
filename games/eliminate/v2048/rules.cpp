#include "games/eliminate/v2048/rules.h"

namespace Tovani::Game::Eliminate::V2048 {

GameManager::Move GameManager::move(MoveDirection direction) {
    Move move;
    Cells next{};
    for (int line = 0; line < side; ++line) {
        // Place 0 of a line is where its tiles travel to.
        auto cell = [&](int place) {
            int far = side - 1 - place;
            switch (direction) {
                case MoveDirection::Left: return line * side + place;
                case MoveDirection::Right: return line * side + far;
                case MoveDirection::Up: return place * side + line;
                default: return far * side + line;
            }
        };
        int free = 0;
        bool mergedThisTurn = true;  // of the last settled tile; as yet there is none
        for (int place = 0; place < side; ++place) {
            int from = cell(place), value = (*this)[from];
            if (value == 0) continue;
            bool merged = !mergedThisTurn && next[static_cast<size_t>(cell(free - 1))] == value;
            int to = cell(merged ? free - 1 : free++);
            next[static_cast<size_t>(to)] += value;
            if (merged) move.gained += 2 * value;
            mergedThisTurn = merged;
            if (from != to) move.steps.push_back({from, to, merged});
        }
    }
    allTiles = next;
    return move;
}

std::vector<int> GameManager::emptyTiles() const {
    std::vector<int> empty;
    for (int i = 0; i < side * side; ++i)
        if ((*this)[i] == 0) empty.push_back(i);
    return empty;
}

std::optional<int> GameManager::generate(engine::Random& random) {
    const std::vector<int> free = emptyTiles();
    if (free.empty()) return {};
    int cell = random.pick(free);
    allTiles[static_cast<size_t>(cell)] = random.range(0, 10) == 0 ? 4 : 2;
    return cell;
}

void GameManager::revive(engine::Random& random) {
    for (int row = 0; row < side; ++row) reMove(row, random);
}

void GameManager::reMove(int row, engine::Random& random) {
    allTiles[static_cast<size_t>(row * side + random.range(0, side))] = 0;
}

bool GameManager::canMove() const {
    for (int i = 0; i < side * side; ++i) {
        if ((*this)[i] == 0) return true;
        if (i % side + 1 < side && (*this)[i] == (*this)[i + 1]) return true;
        if (i + side < side * side && (*this)[i] == (*this)[i + side]) return true;
    }
    return false;
}

}  // namespace Tovani::Game::Eliminate::V2048
