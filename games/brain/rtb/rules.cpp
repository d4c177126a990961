/*
 * Decides what a roll does, and reads, writes and solves boards by the same rules. A turn rolls
 * the block, then follows the tiles under it until it rests, falls or passes; the search for the
 * shortest way is built on those turns. A board is not changed by play: whether the switch is
 * pressed travels with the block, so a position is the block alone.
 */
#include "games/brain/rtb/rules.h"

#include <array>
#include <cmath>
#include <utility>

namespace Tovani::Game::Brain::RTB {

Index slideOf(Tile tile) {
    return {(tile == Tile::SlideRight) - (tile == Tile::SlideLeft),
            (tile == Tile::SlideForward) - (tile == Tile::SlideBackward)};
}

Index stepOf(Roll roll) {
    return {(roll == Roll::Right) - (roll == Roll::Left), (roll == Roll::Up) - (roll == Roll::Down)};
}

std::optional<Roll> rollOfSwipe(float x, float y, float aside) {
    constexpr float tapReach = 24;
    const float length = std::hypot(x, y);
    if (length < tapReach) return {};
    // With 0.75 a swipe of 100,100 is 141 long and may stray by 106, so it counts as sideways. An
    // aside below about 0.71 leaves diagonals that are no roll.
    if (std::fabs(y) < aside * length) return x < 0 ? Roll::Left : Roll::Right;
    if (std::fabs(x) < aside * length) return y < 0 ? Roll::Down : Roll::Up;
    return {};
}

// The side along the roll and the height change places.
Block Block::rolled(Roll roll) const {
    Block next = *this;
    const Index step = stepOf(roll);
    int& along = step.x ? next.width : next.depth;
    // As at is the near, left cell, going up or right moves it by the block's own extent, and
    // going down or left by its height. Standing at x 3, a roll right gives cells 4 and 5, a roll
    // left gives 1 and 2.
    const int way = step.x + step.y > 0 ? along : height;
    next.at = at + Index{step.x * way, step.y * way};
    std::swap(along, next.height);
    return next;
}

std::optional<Level> Level::read(std::string_view line) {
    // Without a slash the whole line is one row.
    const int width = static_cast<int>(std::min(line.find('/'), line.size()));
    const int depth = static_cast<int>(line.size() + 1) / (width + 1);
    // A row takes width + 1 signs if the last is lent a slash. "S#H/#" has width 3 and depth 1,
    // and 4 is not 6, so it is refused.
    if (depth * (width + 1) != std::ssize(line) + 1) return {};
    Level level{{width, depth}};
    for (Index cell : level.tiles.cells()) {
        const char sign = line[(depth - 1 - cell.y) * (width + 1) + cell.x];
        // A slash in the wrong place is caught here too, since it is no tile.
        if (std::string_view(".#SHbk=IO-+^v<>WE").find(sign) == std::string_view::npos) return {};
        level.tiles[cell] = static_cast<Tile>(sign);
    }
    const bool hasGoal = level.find(Tile::Hole) || level.find(Tile::End);
    // playerPos and turn use the start and the exit without asking whether they exist, so a board
    // lacking them must not get through.
    if (!level.find(Tile::Start) || !hasGoal || (level.find(Tile::In) && !level.find(Tile::Out))) return {};
    return level;
}

std::string Level::text() const {
    std::string line;
    for (int y = tiles.height() - 1; y >= 0; --y) {
        for (int x = 0; x < tiles.width(); ++x) line += static_cast<char>(at({x, y}));
        if (y > 0) line += '/';
    }
    return line;
}

// Nearest row first, then from the left. This order settles which wall the switch takes away.
std::optional<Index> Level::find(Tile tile) const {
    for (int y = 0; y < tiles.height(); ++y)
        for (int x = 0; x < tiles.width(); ++x)
            if (at({x, y}) == tile) return Index{x, y};
    return {};
}

bool Level::carries(Index cell, bool switched) const {
    return at(cell) != Tile::Die && (switched || at(cell) != Tile::Hidden);
}

bool Level::hidesGap() const {
    const Index behind = playerPos().at + Index{0, 1};
    return at(behind) == Tile::Die && at(behind + Index{0, 1}) != Tile::Die;
}

bool Level::isWalled(const Block& block) const {
    return std::ranges::any_of(std::array{block.at, block.far()}, [&](Index cell) {
        return at(cell) == Tile::Wall && !(block.switched && cell == find(Tile::Wall));
    });
}

// Gives the block's end, its fate and the effects on the way, each with the block as it was after
// it.
Turn Level::turn(const Block& from, Roll roll) const {
    // In "S##><H" the block is pushed to and fro 16 times and comes to rest at x 3, where it
    // began.
    constexpr std::size_t longestChain = 16;  // arrows may point at each other
    Turn turn{from.rolled(roll)};
    // A roll into a wall leaves the block as it was, and presses no switch.
    if (isWalled(turn.block)) return {from, Fate::stays};
    Block& block = turn.block;
    while (turn.effects.size() < longestChain) {
        const Tile under = at(block.at);
        // Comes before the test for support, so a switch under one end lays the bridge under the
        // other in time.
        if (!block.switched && (under == Tile::Feature1 || at(block.far()) == Tile::Feature1)) {
            block.switched = true;
            turn.effects.push_back({Tile::Feature1, block});
        }
        if (!carries(block.at, block.switched) || !carries(block.far(), block.switched)) turn.fate = Fate::falls;
        // A block across two tiles is done here; what follows is for one that rests on a single
        // tile.
        if (turn.fate == Fate::falls || !block.onOneTile()) break;

        const bool full = block.height == 2;
        if (under == Tile::Hole && full) turn.fate = Fate::sinks;
        if (under == Tile::End) turn.fate = Fate::isLowered;
        if (under == Tile::Breakable) turn.fate = Fate::breaksThrough;
        Block pushed = block;
        pushed.at = block.at + slideOf(under);
        // The block leaves the exit at full height, even if it went in short.
        if (under == Tile::In) block.at = *find(Tile::Out), block.height = 2;
        else if (under == (full ? Tile::ScaleDown : Tile::ScaleUp)) block.height = full ? 1 : 2;
        else if (pushed.at != block.at && !isWalled(pushed)) block = pushed;
        else break;
        turn.effects.push_back({under, block});
    }
    return turn;
}

// Searches breadth first, so the first pass found has the fewest rolls.
std::vector<Roll> Level::shortestWay(const Block& from) const {
    struct Visit {
        Block block;
        int before;
        Roll by;
    };
    std::vector<char> seen(tiles.width() * tiles.height() * 8);
    const auto isNew = [&](const Block& b) {
        // Shape is 0 or 1 for lying across or along, 2 for short and 3 for full height; with the
        // switch that makes the 8 states of a cell.
        const int shape = b.width == 2 ? 0 : b.depth == 2 ? 1 : 1 + b.height;
        return !std::exchange(seen[(b.at.y * tiles.width() + b.at.x) * 8 + shape * 2 + b.switched], true);
    };
    isNew(from);
    std::vector<Visit> visits{{from, -1, {}}};
    for (int i = 0; i < std::ssize(visits); ++i)
        for (Roll roll : allRolls) {
            const Turn next = turn(visits[i].block, roll);
            if (next.fate == Fate::rests && tiles.contains(next.block.at) && isNew(next.block))
                visits.push_back({next.block, i, roll});
            if (!isPass(next.fate)) continue;
            std::vector<Roll> way{roll};
            // Visit 0 is the starting place, which no roll led to, so the walk back stops there.
            for (int back = i; back > 0; back = visits[back].before) way.push_back(visits[back].by);
            std::ranges::reverse(way);
            return way;
        }
    return {};
}

}  // namespace Tovani::Game::Brain::RTB
