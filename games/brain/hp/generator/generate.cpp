/*
 * Makes the levels of all worlds and writes them as JSON. For each level a mirrored field is drawn
 * at random, cut into pieces and laid out on the tray, and a search then confirms that it can be
 * solved and measures how hard that is. A step that fails returns nothing and the attempt is
 * dropped, so generate() keeps trying until it has enough different levels, and puts them in order
 * before writing.
 */
#include <cstdio>
#include <map>
#include <set>

#include "engine/data/json.h"
#include "games/brain/hp/level.h"
#include "tools/levels/generator.h"
#include "tools/levels/harvest.h"
#include "tools/levels/naive_search.h"

namespace Tovani::Game::Brain::HP {
namespace {

using namespace engine;

struct World {
    int fewest;  // pieces of the solution; later levels have up to two more
    int stones, extras;
};
// The last world has at most 8 + 2 pieces and one extra, 11 in all, within the twelve colours of
// glassOf().
constexpr World worlds[Const::WORLDS]{{3, 0, 0}, {5, 2, 0}, {6, 2, 1}, {8, 3, 1}};

// Neighbours lie HEIGHT apart, and the 1 absorbs rounding. A cell also touches itself, so overlap
// counts as touching.
bool touches(const Cells& cells, Index cell) {
    return std::ranges::any_of(
        cells, [&](Index own) { return distance(GetLocalPosition(own), GetLocalPosition(cell)) < HEIGHT + 1; });
}

// A roundish patch whose halves mirror each other.
Cells fieldOf(int size, Random& random) {
    const Vec2 middle = GetLocalPosition({4, 4}) + Vec2{0, random.chance(0.5f) ? HEIGHT / 2 : 0};
    std::multimap<float, Index> nearest;
    // Only columns 0 to 4 are ranked: a cell left of column 4 brings its mirror image, 8 - x, and
    // the axis itself is added once. The random part roughens the edge.
    for (Index cell : CellGrid<char>(5, 9).cells())
        nearest.emplace(distance(GetLocalPosition(cell), middle) + random.range(0.0f, 60.0f), cell);
    Cells field;
    for (auto [away, cell] : nearest) {
        // Tested before a pair is added, so the field can end up one cell larger than asked.
        if (std::ssize(field) >= size) break;
        field.push_back(cell);
        if (cell.x < 4) field.push_back({8 - cell.x, cell.y});
    }
    return field;
}

// Pieces grow from seeds, a cell each in turn, until nothing is left.
std::vector<Cells> cut(Cells left, int count, Random& random) {
    random.shuffle(left);
    std::vector<Cells> shapes;
    for (; std::ssize(shapes) < count; left.pop_back()) shapes.push_back({left.back()});
    // The seed and five rounds make six cells at most. A cell that no shape reaches in that time
    // stays over, and the cutting is then refused.
    for (int round = 0; round < 5; ++round)
        for (Cells& shape : shapes)
            if (auto next = std::ranges::find_if(left, [&](Index c) { return touches(shape, c); }); next != left.end())
                shape.push_back(*next), left.erase(next);
    if (!left.empty() || std::ranges::any_of(shapes, [](const Cells& shape) { return shape.size() < 3; })) return {};
    for (Cells& shape : shapes) std::ranges::sort(shape);
    return shapes;
}

// Each piece takes the free place nearest to its own in even rows, touching no other.
bool layTray(GameLevel& level) {
    const Vec2 room = traySize / (level.zoom() * Const::SCALED_TILE);
    const int count = static_cast<int>(level.pieces.size()), rows = count > 3 ? 2 : 1;
    Cells taken;
    for (int id = 0; id < count; ++id) {
        // Five pieces in two rows: ids 0, 2 and 4 share row 0 with inRow = (5 - 0 + 1) / 2 = 3,
        // and 1 and 3 share row 1 with (5 - 1 + 1) / 2 = 2.
        const int row = id % rows, inRow = (count - row + rows - 1) / rows;
        const Vec2 wanted{room.x * (static_cast<float>(id / rows) + 0.5f) / static_cast<float>(inRow),
                          room.y * (static_cast<float>(row) + 0.5f) / static_cast<float>(rows)};
        Piece& piece = level.pieces[id];
        float nearest = 1e9f;
        for (Index anchor : CellGrid<char>(24, 10).cells()) {
            const Cells cells = GetMatchPositions(piece.defaultPositions, anchor);
            const Rect box = boundsOf(cells);
            const float away = distance(box.centre(), wanted);
            if (away >= nearest || box.y < -1 || box.right() > room.x || box.top() > room.y ||
                std::ranges::any_of(cells, [&](Index cell) { return touches(taken, cell); }))
                continue;
            nearest = away, piece.bottomPosition = anchor;
        }
        // Still 1e9: no anchor was free, and one piece without a place spoils the tray.
        if (nearest == 1e9f) return false;
        std::ranges::copy(piece.trayCells(), std::back_inserter(taken));
    }
    return true;
}

// Fills the first free cell with every piece that fits. A position is a sign for each slot, then one for each piece.
levels::Search search(const GameLevel& level) {
    const std::size_t slots = level.slots.size();
    return levels::naiveSearch(
        std::string(slots + level.pieces.size(), '.'), 50000, std::identity{}, [&](const std::string& now, auto visit) {
            for (std::size_t id = 0; id < level.pieces.size(); ++id) {
                std::string next = now;
                bool fits = std::exchange(next[slots + id], '#') == '.';
                for (Index cell : GetMatchPositions(level.pieces[id].defaultPositions, level.slots[now.find('.')])) {
                    // A cell outside the slots gives at == slots; the test before the exchange
                    // keeps that from overwriting a piece's sign.
                    const std::size_t at = std::ranges::find(level.slots, cell) - level.slots.begin();
                    fits = fits && at < slots && std::exchange(next[at], '#') == '.';
                }
                // Won when the first free sign lies behind the slots. An extra piece may stay
                // unused, and if all are used, npos is larger still.
                if (fits) visit(next, next.find('.') >= slots);
            }
        });
}

struct Made {
    std::string positions, pieces;
    double difficulty;
};

std::optional<Made> make(const World& world, int count, Random& random) {
    const int stones = random.range(0, world.stones + 1);
    GameLevel level{fieldOf(std::min(38, count * 4 - random.range(0, 3) + stones), random), {}, {}};
    random.shuffle(level.slots);
    for (; std::ssize(level.stones) < stones; level.slots.pop_back()) level.stones.push_back(level.slots.back());
    std::ranges::sort(level.slots);
    for (const Cells& shape : cut(level.slots, count, random)) level.pieces.push_back({shape, {}});
    if (level.pieces.empty()) return {};
    if (world.extras && random.chance(0.5f)) {
        // The extra comes from another cutting of the same field, so its shape is as plausible as
        // the true ones.
        const std::vector<Cells> others = cut(level.slots, count, random);
        if (others.empty()) return {};
        level.pieces.push_back({others.front(), {}, true});
    }
    // Done before layTray(), which places by id; otherwise an extra would always be laid last.
    random.shuffle(level.pieces);
    if (!layTray(level)) return {};
    const levels::Search found = search(level);
    if (!found.moves) return {};

    Made made{.difficulty = 2.0 * static_cast<double>(level.pieces.size()) + std::log2(found.positions)};
    for (Index cell : level.slots) made.positions += textOf(cell) + "|";
    for (Index cell : level.stones) made.positions += textOf(cell) + ",1|";
    for (const Piece& piece : level.pieces) {
        for (Index cell : piece.defaultPositions) made.pieces += textOf(cell) + "-";
        made.pieces += textOf(piece.bottomPosition) + (piece.isExtra ? "-r|" : "|");
    }
    return made;
}

}  // namespace
}  // namespace Tovani::Game::Brain::HP

void levels::generate(const std::filesystem::path& assets) {
    using namespace Tovani::Game::Brain::HP;
    std::set<std::string> known;
    for (int w = 0; w < Const::WORLDS; ++w) {
        engine::Random random(w + 1);
        std::vector<Made> made;
        for (int i = 0; i < Const::MAX_LEVEL;) {
            const int count = worlds[w].fewest + (i >= 8) + (i >= 30);
            const auto level = make(worlds[w], count, random);
            // i moves on only for a level that came out and is new, in this world and the earlier
            // ones.
            if (level && known.insert(level->pieces).second) made.push_back(*level), ++i;
        }
        made = rising<Made>(made, Const::MAX_LEVEL, 5, &Made::difficulty);
        std::printf("world %d: difficulty %.1f to %.1f\n", w + 1, made.front().difficulty, made.back().difficulty);
        for (int i = 0; i < Const::MAX_LEVEL; ++i)
            writeText(assets / engine::concat("Levels/World_", w + 1, "/Level_", i + 1, ".json"),
                      engine::Json().set("positions", made[i].positions).set("pieces", made[i].pieces).toText() + "\n");
    }
}
