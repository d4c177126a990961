/*
 * Turns a level's two texts into slots, stones and pieces, and does the hexagon arithmetic for
 * them. load hands the texts to read, which parses cells with cellOf and gives nothing unless the
 * pieces that aren't extra tile the slots. GetLocalPosition places a cell in the board's units,
 * and boundsOf and zoom build on it, while GetMatchPositions moves a shape by cell indices alone.
 */
#include "games/brain/hp/level.h"

#include <charconv>
#include <ranges>

#include "engine/data/json.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::HP {

using namespace engine;

namespace {

// The entries are views into `text`, which must outlive them. Empty ones are dropped, so a doubled
// or trailing separator adds nothing.
std::vector<std::string_view> entriesOf(std::string_view text, char separator) {
    std::vector<std::string_view> entries;
    for (auto entry : std::views::split(text, separator))
        if (!entry.empty()) entries.emplace_back(entry.begin(), entry.end());
    return entries;
}

}  // namespace

Vec2 GetLocalPosition(Index cell) {
    return {(1.5f * static_cast<float>(cell.x) + 1) * EDGE_SIZE,
            (static_cast<float>(cell.y) + (cell.x % 2 ? 1 : 0.5f)) * HEIGHT};
}

// `cells` must not be empty, as minmax has no result for an empty range. The centres' extent is
// widened by half a hexagon on each side.
Rect boundsOf(const Cells& cells) {
    const auto x = std::ranges::minmax(cells | std::views::transform([](Index c) { return GetLocalPosition(c).x; }));
    const auto y = std::ranges::minmax(cells | std::views::transform([](Index c) { return GetLocalPosition(c).y; }));
    return {x.min - WIDTH / 2, y.min - HEIGHT / 2, x.max - x.min + WIDTH, y.max - y.min + HEIGHT};
}

Cells GetMatchPositions(const Cells& shape, Index anchor) {
    // Moving by an odd number of columns swaps high and low columns, so cells an odd offset from
    // the first need one row of correction. {2,1},{3,1} moved to 5,4 gets shift 1 and becomes
    // {5,4},{6,5}; without it the pair would lie in another direction.
    const int shift = (anchor.x - shape.front().x) % 2 == 0 ? 0 : anchor.x % 2 ? 1 : -1;
    Cells cells;
    for (Index cell : shape) {
        const Index offset = cell - shape.front();
        cells.push_back(anchor + offset + Index{0, offset.x % 2 ? shift : 0});
    }
    return cells;
}

std::string textOf(Index cell) { return concat(cell.x, ",", cell.y); }

// Takes two numbers from 0 to 99 and ignores further parts, so a stone's "2,1,1" reads as 2,1.
std::optional<Index> cellOf(std::string_view text) {
    const auto parts = entriesOf(text, ',');
    const auto read = [&](int part, int& value) {
        return std::from_chars(parts[part].data(), parts[part].data() + parts[part].size(), value).ec == std::errc() &&
               value >= 0 && value < 100;
    };
    Index cell;
    if (parts.size() < 2 || !read(0, cell.x) || !read(1, cell.y)) return {};
    return cell;
}

std::optional<GameLevel> GameLevel::read(std::string_view positions, std::string_view pieces) {
    GameLevel level;
    for (std::string_view entry : entriesOf(positions, '|')) {
        const auto cell = cellOf(entry);
        if (!cell) return {};
        (entriesOf(entry, ',').size() > 2 ? level.stones : level.slots).push_back(*cell);
    }
    Cells solution;
    for (std::string_view entry : entriesOf(pieces, '|')) {
        Piece piece;
        for (std::string_view element : entriesOf(entry, '-')) {
            if (element == "r") piece.isExtra = true;
            else if (const auto cell = cellOf(element)) piece.defaultPositions.push_back(*cell);
            else return {};
        }
        // The last cell is the place in the tray, so a piece needs at least one more before it.
        if (piece.defaultPositions.size() < 2) return {};
        piece.bottomPosition = piece.defaultPositions.back();
        piece.defaultPositions.pop_back();
        if (!piece.isExtra) std::ranges::copy(piece.defaultPositions, std::back_inserter(solution));
        level.pieces.push_back(piece);
    }
    // A permutation means equal counts too: slots "0,0|0,1" with the single piece "0,0-0,0" are
    // refused.
    if (solution.empty() || !std::ranges::is_permutation(solution, level.slots) ||
        std::ssize(level.pieces) > Const::MOST_PIECES)
        return {};
    return level;
}

std::optional<GameLevel> GameLevel::load(int world, int level) {
    const Json asset = levelJson(concat("Levels/World_", world, "/Level_", level));
    return read(asset["positions"].text(), asset["pieces"].text());
}

Cells GameLevel::field() const {
    Cells all = slots;
    std::ranges::copy(stones, std::back_inserter(all));
    return all;
}

float GameLevel::zoom() const {
    const Vec2 middle = boundsOf(field()).centre();
    float reach = 0;
    // EDGE_SIZE is also a hexagon's radius, so the reach includes the outermost corners. A reach
    // below about 177 runs into the cap of 2.1.
    for (Index cell : field()) reach = std::max(reach, distance(GetLocalPosition(cell), middle) + EDGE_SIZE);
    return std::min(2.1f, shellRadius / reach);
}

}  // namespace Tovani::Game::Brain::HP
