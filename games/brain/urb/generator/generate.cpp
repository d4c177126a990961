// A path is laid, spare pipes are strewn round it and all is shuffled by slides. A breadth-first search finds the
// shortest solution; the level begins at that point of it from which the moves wanted are left.
#include <array>
#include <bit>
#include <cstdio>
#include <set>
#include <stdexcept>
#include <utility>

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "games/brain/urb/generator/naive.h"
#include "tools/levels/generator.h"

namespace Tovani::Game::Brain::URB {

namespace {

using engine::concat, engine::Json, engine::Random;

// Four bits a cell for the tiles that slide: 0 for none, else which pipe it is, and a star.
__extension__ using Position = unsigned __int128;
// The bits stand for above, below, left and right, lowest first, so way ^ 1 is the opposite way.
// Entry 0 must stay empty: lay looks up the openings of a gap here and has to get piece 0.
constexpr int pipes[] = {0, 0b0011, 0b1100, 0b0101, 0b1001, 0b0110, 0b1010};  // a bit for each Tile::Path
// The pipe number, 1 to 6, fits in the three bits below, so pipe 5 with a star is 13.
constexpr int starBit = 8;

// A board of 25 cells takes 100 of the 128 bits.
int pieceAt(Position position, int cell) { return static_cast<int>(position >> 4 * cell) & 15; }
Position placed(int piece, int cell) { return static_cast<Position>(piece) << 4 * cell; }

// par is the number of slides the level must need, gaps the cells left empty, fixed the tiles
// nailed down besides the two ends.
struct Recipe {
    bool stars;
    int size, par, gaps, fixed, shortestPath;
};

// Holds what stays put while a Position holds what slides. A pipe stands in just one of the two,
// so openings can join them with a plain |.
struct Layout {
    int size, start = 0, goal = 0, starsWanted = 0;
    std::array<int, 25> fixed = {};  // openings of what never moves
    std::array<bool, 25> fixedStar = {};

    int beside(int cell, int way) const {
        const Index to = Index{cell % size, cell / size} + aboveBelowLeftRight[way];
        return to.x < 0 || to.y < 0 || to.x >= size || to.y >= size ? -1 : to.y * size + to.x;
    }
    int openings(Position position, int cell) const { return fixed[cell] | pipes[pieceAt(position, cell) & 7]; }
    bool hasStar(Position position, int cell) const { return fixedStar[cell] || pieceAt(position, cell) & starBit; }

    /// The stars on the path; none when it is not joined.
    std::optional<int> roll(Position position) const {
        // A pipe has two openings, so taking off the entry leaves the exit. The walk can't run in
        // a ring: the start has a single opening and so no way back into it.
        for (int cell = start, exits = fixed[start], stars = 0;;) {
            // Exits 0b1000 give way 3, right; the next cell must then open to the left, so entry
            // is 0b0100.
            const int way = std::countr_zero(static_cast<unsigned>(exits)), entry = 1 << (way ^ 1);
            cell = beside(cell, way);
            if (cell < 0 || !(openings(position, cell) & entry)) return {};
            if (cell == goal) return stars;
            stars += hasStar(position, cell);
            exits = openings(position, cell) ^ entry;
        }
    }

    template <class Visit>
    void eachSlide(Position position, Visit visit) const {
        // Goes by the gaps, as they are few. The way leads from gap to piece, so the piece itself
        // moves by way ^ 1. Nailed tiles have no bits in the position and are passed over. The
        // gap's four bits are 0, so the sum carries nothing into the next cell.
        for (int gap = 0; gap < size * size; ++gap)
            for (int way = 0; way < 4 && !openings(position, gap); ++way)
                if (const int from = beside(gap, way); from >= 0)
                    if (const int piece = pieceAt(position, from))
                        visit(position - placed(piece, from) + placed(piece, gap), from, way ^ 1);
    }
};

/// The positions from this one to the solved; empty when the search grows too large.
std::vector<Position> solve(const Layout& layout, Position from) {
    // At 120'000 of 262'144 slots the table stays under half full, which keeps the probing short.
    constexpr uint32_t slots = 1 << 18, most = 120'000;
    // The table holds indices into found. 0 can mark a free slot because the start, index 0, is
    // not entered.
    std::vector<uint32_t> table(slots), parent{0};
    std::vector<Position> found{from};
    bool won = false;
    // Positions are opened in the order found, nearest first, so the first solved one is reached
    // by a shortest way. eachSlide works on its own copy of the position, so found may grow
    // meanwhile.
    for (uint32_t i = 0; i < found.size() && found.size() < most && !won; ++i)
        layout.eachSlide(found[i], [&](Position next, int, int) {
            // Folds the upper half into the lower 64 bits; the shift by 46 leaves 18 bits, just
            // the range of the slots.
            auto slot = static_cast<uint32_t>(
                static_cast<uint64_t>(next ^ (next >> 64) * 0x2545F491) * 0x9E3779B97F4A7C15 >> 46);
            for (; table[slot]; slot = (slot + 1) % slots)
                if (found[table[slot]] == next) return;
            const auto stars = layout.roll(next);
            // A path joined with too few stars ends the game, so the search may not pass through
            // it. Nothing is added after a win, which keeps the solved position last in found.
            if (won || (stars && stars != layout.starsWanted)) return;
            won = stars.has_value();
            table[slot] = static_cast<uint32_t>(found.size());
            found.push_back(next);
            parent.push_back(i);
        });
    if (!won) return {};
    std::vector<Position> way;
    for (std::size_t i = found.size() - 1; i > 0; i = parent[i]) way.push_back(found[i]);
    way.push_back(from);
    std::ranges::reverse(way);
    return way;
}

/// A solved board; none when the walk has run into a corner.
std::optional<Position> lay(Layout& layout, const Recipe& recipe, Random& random) {
    const int cells = layout.size * layout.size;
    // The cap leaves room for the gaps: on a 3 by 3 board with 3 gaps the path gets 6 cells, even
    // if 7 were drawn.
    const int length = std::min(recipe.shortestPath + random.range(0, 3), cells - recipe.gaps);
    std::array<int, 25> openings = {};
    std::vector<int> path{random.range(0, cells)};
    for (int tries = 0; std::ssize(path) < length; ++tries) {
        // Refused steps count as tries too, so a walk shut in on each side gives up here and
        // makeLevel draws again.
        if (tries > 80) return {};
        const int way = random.range(0, 4), next = layout.beside(path.back(), way);
        if (next < 0 || openings[next]) continue;
        // Both sides of the crossed edge are opened. The ends of the path thus get one opening,
        // the cells between them two, which is always one of the pipes.
        openings[path.back()] |= 1 << way;
        openings[next] |= 1 << (way ^ 1);
        path.push_back(next);
    }
    layout.start = path.front(), layout.goal = path.back();
    std::vector<int> inner(path.begin() + 1, path.end() - 1), spare;
    for (int cell = 0; cell < cells; ++cell)
        if (!openings[cell]) spare.push_back(cell);
    random.shuffle(inner), random.shuffle(spare);
    // The cells cut off keep openings 0 and become the gaps.
    spare.resize(spare.size() - recipe.gaps);
    for (int cell : spare) openings[cell] = pipes[random.range(1, 7)];

    std::vector<int> nailed{layout.start, layout.goal};
    // Each third nail goes to a spare, the rest to path tiles from the back of inner. Four nails
    // take its last two tiles, spare[0] and then the tile at size - 4.
    for (int i = 0; i < recipe.fixed; ++i) {
        if (i % 3 == 2 && i / 3 < std::ssize(spare)) nailed.push_back(spare[i / 3]);
        else nailed.push_back(inner[inner.size() - 1 - i]);
    }
    for (int cell : nailed) layout.fixed[cell] = openings[cell];
    Position position = 0;
    for (int cell = 0; cell < cells; ++cell)
        if (!layout.fixed[cell])
            position |= placed(static_cast<int>(std::ranges::find(pipes, openings[cell]) - pipes), cell);
    // Stars go to the front of inner, which has at least three cells as the path has five or more.
    // A nailed tile has no bits in the position, so its star is kept in the layout.
    for (int i = 0; i < layout.starsWanted; ++i) {
        if (layout.fixed[inner[i]]) layout.fixedStar[inner[i]] = true;
        else position |= placed(starBit, inner[i]);
    }
    return position;
}

// A random walk that enters no position twice, so it doesn't just undo itself. It ends early when
// each slide leads to a place already visited.
Position shuffled(const Layout& layout, Position position, int slides, Random& random) {
    std::set<Position> visited{position};
    while (slides-- > 0) {
        std::vector<Position> fresh;
        layout.eachSlide(position, [&](Position next, int, int) {
            if (!visited.contains(next)) fresh.push_back(next);
        });
        if (fresh.empty()) break;
        visited.insert(position = random.pick(fresh));
    }
    return position;
}

/// The same for all turned and mirrored copies, with stars or without.
std::string likeness(const Layout& layout, Position position) {
    // Of the three bits of form, 1 mirrors x, 2 mirrors y and 4 swaps the axes. The least of the
    // eight keys stands for them all. Which end is the start isn't written down either.
    std::set<std::string> copies;
    for (int form = 0; form < 8; ++form) {
        std::string key;
        for (int i = 0; i < layout.size * layout.size; ++i) {
            int x = i % layout.size, y = i / layout.size;
            if (form & 1) x = layout.size - 1 - x;
            if (form & 2) y = layout.size - 1 - y;
            const int cell = form & 4 ? x * layout.size + y : y * layout.size + x;
            for (int way = 0; way < 4; ++way) {
                // Mirroring swaps opposite ways. Swapping the axes turns above into right and
                // below into left, hence 3 - way.
                const int mirrored = form & (way < 2 ? 2 : 1) ? way ^ 1 : way;
                key += layout.openings(position, cell) >> (form & 4 ? 3 - mirrored : mirrored) & 1 ? 'o' : '-';
            }
            key += layout.fixed[cell] ? '#' : ' ';
        }
        copies.insert(key);
    }
    return *copies.begin();
}

Json describe(const Layout& layout, const std::vector<Position>& way) {
    Json maps, hintPath, solution;
    for (int cell = 0; cell < layout.size * layout.size; ++cell) {
        const int openings = layout.openings(way[0], cell);
        // Start and goal must be asked for first, as they are in fixed too.
        const int type = cell == layout.start ? 0 : cell == layout.goal ? 1 : layout.fixed[cell] ? 2 : openings ? 3 : 4;
        Json tile = Json::Object{{"type", type}}, paths;
        for (int path = 0; path < 4; ++path)
            if (openings >> path & 1) paths.add(path);
        if (openings) tile.set("paths", paths);
        if (layout.hasStar(way[0], cell)) tile.set("hasStar", true);
        maps.add(tile);
    }
    Json node = Json::Object{{"mode", layout.starsWanted ? 1 : 0},
                             {"size", layout.size},
                             {"targetMove", layout.starsWanted ? 0 : way.size() - 1},
                             {"maps", maps}};
    Board board(Level::read(node).value());
    for (std::size_t i = 1; i < way.size(); ++i)
        layout.eachSlide(way[i - 1], [&](Position next, int from, int path) {
            if (next != way[i]) return;
            const Index cell{from % layout.size, from / layout.size};
            solution.add(Json::List{cell.x, cell.y, path});
            const int tile = board.GetTile(cell).value();
            board.beginSlide(tile, aboveBelowLeftRight[path]);
            board.OnMoveTileComplete(tile);
        });
    for (int tile : board.pathTiles())
        hintPath.add(Json::List{board.tiles()[tile].position.x, board.tiles()[tile].position.y});
    return node.set("hintPath", hintPath).set("solution", solution);
}

// Called afresh for each try. Braces are evaluated from left to right, so a seed gives the same
// draws in the same order.
Recipe recipeFor(bool stars, int world, int index, Random& random) {
    constexpr int pars[4][2] = {{1, 7}, {6, 10}, {9, 13}, {12, 17}};
    const int par = levels::parOf(index, 60, pars[world][0], pars[world][1]);
    constexpr int firstPars[] = {1, 3, 4, 2};  // after the lesson, none that chance would solve at once
    if (world == 0 && index < 4) return {stars, 3, firstPars[index], 3, 0, 5};
    if (world == 0) return {stars, 4, par, random.range(4, 8), random.range(0, 3), 6};
    // The larger board comes at levels 2, 6, 10 and so on in world 2, and at 2, 5, 8 in world 3.
    if (world >= 2 && index % (6 - world) == 2) return {stars, 5, par, random.range(2, 5), random.range(4, 8), 10};
    return {stars, 4, par, random.range(world == 1 ? 3 : 2, 7 - world), random.range(0, 4), 6 + world};
}

Json makeLevel(bool stars, int world, int index, std::set<std::string>& known) {
    // Each level has its own seed: Star, world 2, index 5 gives 1206. The outcome also hangs on
    // known, so on the levels made before.
    for (Random random(stars * 1000 + world * 100 + index + 1);;) {
        const Recipe recipe = recipeFor(stars, world, index, random);
        Layout layout{.size = recipe.size, .starsWanted = stars ? 3 : 0};
        const auto solved = lay(layout, recipe, random);
        if (!solved) continue;
        const Position position = shuffled(layout, *solved, recipe.par * 3, random);
        if (layout.roll(position)) continue;
        std::vector<Position> way = solve(layout, position);
        // A search that was given up returns an empty way and is dropped here as well.
        if (std::ssize(way) <= recipe.par) continue;
        // The tail of a shortest way is itself a shortest way. With par 4 and 10 positions, the
        // first 5 go and the last 5 hold the 4 slides.
        way.erase(way.begin(), way.end() - recipe.par - 1);
        if (known.insert(likeness(layout, way[0])).second) return describe(layout, way);
    }
}

void generateModes(const std::filesystem::path& assets) {
    // Shared by both modes, so a Star level can't be a Classic one with stars put on.
    std::set<std::string> known;
    for (bool stars : {false, true})
        for (int world = 0; world < 4; ++world)
            for (int index = 0, positions = 0; index < 60; ++index) {
                const Json node = makeLevel(stars, world, index, known);
                const std::string name = concat(stars ? "Star" : "Classic", "/World_", world, "/Level_", index);
                // Plays the finished JSON by the rules of the game, so a slip in the packed
                // positions or in describe shows as another count, before the file is written.
                const levels::Search check = solveNaively(Level::read(node).value(), 120'000);
                if (check.moves != std::ssize(node["solution"]))
                    throw std::runtime_error("the solvers differ on " + name);
                levels::writeText(assets / (name + ".json"), node.toText() + "\n");
                positions += check.positions;
                if (index % 30 == 29)
                    std::printf("up to %s: a naive search needs %d positions\n", name.c_str(),
                                std::exchange(positions, 0) / 30);
            }
}

}  // namespace

}  // namespace Tovani::Game::Brain::URB

void levels::generate(const std::filesystem::path& assets) { Tovani::Game::Brain::URB::generateModes(assets); }
