/*
 * Reads a level from JSON and plays it by the rules of sliding tiles. Level::read() checks the
 * tiles, and Board then keeps their positions, the history and the joined path in step. A slide
 * has two halves: beginSlide() reserves the target cell, and OnMoveTileComplete() arrives, records
 * the move and judges the level. Undo and redo walk the same history, and CheckComplete() rebuilds
 * the path after a change of position.
 */
#include "games/brain/urb/rules.h"

namespace Tovani::Game::Brain::URB {

std::optional<Level> Level::read(const engine::Json& node) {
    Level level{node["mode"].toInt() == 1 ? LevelMode::Star : LevelMode::Classic,
                node["size"].toInt(4),
                node["targetMove"].toInt(),
                {},
                {}};
    if (level.size < 2 || level.size > 10) return {};
    for (const engine::Json& cell : node["maps"].items()) {
        // Cells past the square are ignored unread; with fewer, the rest of the board stays empty.
        if (std::ssize(level.maps) == level.size * level.size) break;
        const int type = cell["type"].toInt(-1);
        if (type < 0 || type > 4) return {};
        TileP tile{static_cast<Tile::Type>(type), {}, cell["hasStar"].toBool()};
        for (const engine::Json& opening : cell["paths"].items()) {
            const int path = opening.toInt(-1);
            if (path < 0 || path > 3) return {};
            tile.paths.push_back(static_cast<Tile::Path>(path));
        }
        // CheckComplete() takes the first of the start's openings, so there must be one.
        if (tile.paths.empty() && tile.type < Tile::Type::Fixed) return {};
        level.maps.push_back(tile);
    }
    for (const engine::Json& cell : node["hintPath"].items())
        level.hintPath.push_back({cell[0].toInt(), cell[1].toInt()});
    for (Tile::Type end : {Tile::Type::Start, Tile::Type::Goal})
        if (std::ranges::count(level.maps, end, &TileP::type) != 1) return {};
    return level;
}

Board::Board(const Level& level) : size(level.size), targetMove(level.targetMove), mode(level.mode) {
    int numStarLoaded = 0;
    for (int k = 0; k < std::ssize(level.maps); ++k) {
        TileP p = level.maps[k];
        if (p.type == Tile::Type::None) continue;
        if (p.type == Tile::Type::Start) start = static_cast<int>(all.size());
        if (p.type == Tile::Type::Goal) goal = static_cast<int>(all.size());
        // The count rises only on star tiles: the first three keep their star, and stars() stays
        // within 3.
        p.hasStar = p.hasStar && ++numStarLoaded <= 3;
        all.push_back({std::make_shared<TileP>(p), {k % size, k / size}});
    }
    CheckComplete();
}

int Board::stars() const {
    if (mode == Level::LevelMode::Star)
        return static_cast<int>(std::ranges::count_if(path, [this](int tile) { return all[tile].p->hasStar; }));
    // A target of 6 gives 3 stars up to 6 moves, 2 at 8 (0.75) and 1 at 9. max() keeps 0 moves
    // from dividing by zero.
    const float ratio = static_cast<float>(targetMove) / static_cast<float>(std::max(1, currentMove()));
    return ratio >= 1 ? 3 : ratio >= 0.75f ? 2 : 1;
}

std::optional<int> Board::GetTile(Index cell) const {
    const auto found = std::ranges::find(all, cell, &Tile::position);
    if (found == all.end()) return {};
    return static_cast<int>(found - all.begin());
}

// A sliding tile blocks both its old cell and its new one, so two tiles can't end in the same
// cell. Cells further along aren't tested, so `direction` is meant as one step.
bool Board::CanMove(int tile, Index direction) const {
    const Index to = all[tile].position + direction;
    return !complete && all[tile].p->type == Tile::Type::Normal && !all[tile].slidingTo && to.x >= 0 && to.x < size &&
           to.y >= 0 && to.y < size &&
           std::ranges::none_of(all, [&](const Tile& other) { return other.position == to || other.slidingTo == to; });
}

bool Board::beginSlide(int tile, Index direction) {
    if (!CanMove(tile, direction)) return false;
    all[tile].slidingTo = all[tile].position + direction;
    return true;
}

void Board::OnMoveTileComplete(int tile) {
    // Slides dropped when the board was completed end here, unrecorded.
    if (!all[tile].slidingTo) return;
    // Cuts off what could be redone: after 3 moves and one undo the cursor goes from 1 to 2, the
    // third entry is dropped and the new one takes its place.
    moves.resize(++moveCursor);
    moves.push_back({tile, all[tile].position, *all[tile].slidingTo});
    all[tile].position = *all[tile].slidingTo;
    all[tile].slidingTo.reset();
    complete = CheckComplete();
    if (complete)
        for (Tile& other : all) other.slidingTo.reset();
}

bool Board::isSliding() const {
    return std::ranges::any_of(all, [](const Tile& tile) { return tile.slidingTo.has_value(); });
}

std::optional<int> Board::UndoMove() {
    // A sliding tile may be bound for the cell that the history needs.
    if (!canUndo() || isSliding()) return {};
    const AMove move = moves[moveCursor--];
    return ChangeTilePosition(move.tile, move.fromPosition);
}

std::optional<int> Board::RedoMove() {
    if (!canRedo() || isSliding()) return {};
    const AMove move = moves[++moveCursor];
    return ChangeTilePosition(move.tile, move.toPosition);
}

int Board::ChangeTilePosition(int tile, Index cell) {
    all[tile].position = cell;
    CheckComplete();  // only for the path: a position of the history has been judged already
    return tile;
}

// Follows an opening to the next tile, which must have the opposite one, so that the two vectors
// sum to (0, 0). Going right, a tile with Left and Up is entered by Left and left by Up. A gap or
// a tile already on the path ends the walk, so a ring can't go on forever, and `path` keeps what
// was joined.
bool Board::CheckComplete() {
    path = {start};
    for (Tile::Path dir = all[start].p->paths.front();;) {
        const auto next = GetTile(all[path.back()].position + GetPathVector(dir));
        if (!next || std::ranges::find(path, *next) != path.end()) return false;
        bool entered = false;
        Tile::Path exit = Tile::Path::Down;
        for (Tile::Path opening : all[*next].p->paths) {
            if (GetPathVector(opening) + GetPathVector(dir) == Index{}) entered = true;
            else exit = opening;
        }
        if (!entered) return false;
        path.push_back(*next);
        if (*next == goal) return true;
        dir = exit;
    }
}

}  // namespace Tovani::Game::Brain::URB
