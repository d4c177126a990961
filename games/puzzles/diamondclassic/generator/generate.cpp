/*
 * Makes the level maps and writes them with the list of levels into the assets. A recipe says what
 * a map should hold; draft() draws random maps until fits() accepts one, and measure() has the
 * solver play it with a fixed row of seeds. Maps with few enough losses are kept when their
 * average time falls into the span wanted for that part of a world. The random seeds are fixed
 * too, so the maps depend on the order of the draws: one more draw anywhere changes those after
 * it.
 */
#include <iostream>
#include <set>

#include "engine/core/concat.h"
#include "games/puzzles/diamondclassic/generator/solver.h"
#include "games/puzzles/diamondclassic/progress.h"
#include "tools/levels/generator.h"
#include "tools/levels/harvest.h"

namespace levels {
namespace {

using engine::Random;
using namespace Tovani::Game;
using namespace Tovani::Game::DiamondClassic;

constexpr int middle = columns / 2, seeds = 20, mostLosses = 3;

/// What a map is to have.
struct Recipe {
    int fewestCells, mostCells, deepest;
    bool ice, locks;
    int ground = 1;  // layers outside the figures
};
struct Measured {
    Map map;
    float seconds = 0;  // a loss counts as half as much again as the clock
    int wins = 0;
};

// In the middle column both cells are the same one.
void setMirrored(Map& map, Index cell, int value) { map[cell] = map[{columns - 1 - cell.x, cell.y}] = value; }

// A box in the middle with bites out of its rim and holes inside.
Map outline(Random& random) {
    Map map;
    // range() leaves out its upper end, so the height is 5 to 9. A height of 6 gives rows 2 to 7.
    const int height = random.range(5, rows + 1), bottom = (rows - height + 1) / 2, top = bottom + height - 1;
    // One map in four leaves the outermost columns empty.
    const int left = random.chance(0.25f);
    // The cuts slant the corners: an upper cut of 2 takes two cells from each end of the top row
    // and one from each end of the row below.
    const int upperCut = random.range(0, 4), lowerCut = random.range(0, 4);
    for (int y = bottom; y <= top; ++y)
        for (int x = left; x <= middle; ++x)
            if (x - left + top - y >= upperCut && x - left + y - bottom >= lowerCut) setMirrored(map, {x, y}, 1);
    // Up to two bites, each mirrored left to right and half of them also top to bottom. They may
    // leave cells that can't be played, which fits() sorts out later.
    for (int bites = random.range(0, 3); bites > 0; --bites) {
        const Index at{random.range(left, middle + 1), random.range(bottom, top + 1)};
        setMirrored(map, at, 0);
        if (random.chance(0.5f)) setMirrored(map, {at.x, top + bottom - at.y}, 0);
    }
    return map;
}

// The cells of a figure: a row, a pair of columns, a ring, a diagonal or a block.
std::vector<Index> figure(const Map& map, Random& random) {
    // With size 1 the row is five cells wide; with size 0 the pair of columns falls together into
    // the middle one. Every shape depends on the distance from the middle column alone, so figures
    // are as symmetric as the outline.
    const int kind = random.range(0, 5), row = random.range(1, rows - 1), size = random.range(0, 3);
    std::vector<Index> cells;
    for (Index cell : map.cells()) {
        const int dx = std::abs(cell.x - middle), dy = std::abs(cell.y - row);
        const bool in[]{dy == 0 && dx <= size + 1, dx == size && dy <= 2, dx + dy == size + 1,
                        dx == dy && dx <= size + 1, dx <= 1 && dy <= size};
        // Covered cells are left out, or a second overlay would turn 14 into 145.
        if (in[kind] && map.isCell(cell) && !map.isCovered(cell)) cells.push_back(cell);
    }
    return cells;
}

// Whether the cell can be part of three in a row, as an end or the middle. isCell() is false off
// the board, so rim cells need no case of their own.
bool inLine(const Map& map, Index cell) {
    for (Index step : {Index{1, 0}, {0, 1}})
        for (Index centre : {cell - step, cell, cell + step})
            if (map.isCell(centre - step) && map.isCell(centre) && map.isCell(centre + step)) return true;
    return false;
}

bool fits(const Map& map, const Recipe& recipe) {
    int cells = 0, free = 0, deepest = 0;
    bool ice = false, locks = false;
    // At or above the column's highest lock; without a lock topLock() is -1 and the whole column
    // counts. isCell() has to come first, because topLock() doesn't check that the column exists.
    const auto dealt = [&](Index cell) { return map.isCell(cell) && cell.y >= map.topLock(cell.x); };
    const auto isFree = [&](Index cell) { return dealt(cell) && !map.isCovered(cell); };
    for (Index cell : map.cells()) {
        if (!map.isCell(cell)) continue;
        // Turns down a cell that can't be in a line, a column of a single cell, and a lock below
        // another lock of its column.
        if (!inLine(map, cell) || map.MinCell(cell.x) == map.MaxCell(cell.x) || (map.isLock(cell) && !dealt(cell)))
            return false;
        if (map.isCovered(cell)) {
            // An overlay opens from a neighbour, so at least one must be uncovered and not below a
            // lock.
            if (std::ranges::none_of(aboveBelowLeftRight, [&](Index step) { return isFree(cell + step); }))
                return false;
            (map.isLock(cell) ? locks : ice) = true;
        }
        ++cells, free += isFree(cell);
        deepest = std::max(deepest, map.layers(cell));
    }
    return cells >= recipe.fewestCells && cells <= recipe.mostCells && free >= 20 && deepest == recipe.deepest &&
           ice == recipe.ice && locks == recipe.locks;
}

// Tries until a map fits, so a recipe that can't be met would keep it here for good.
Map draft(const Recipe& recipe, Random& random) {
    for (;;) {
        Map map = outline(random);
        for (Index cell : map.cells()) map[cell] *= recipe.ground;
        // Deeper figures come later and overwrite shallower ones, and a figure of 1 can also thin
        // out a thicker ground.
        for (int layers = 1; layers <= recipe.deepest; ++layers)
            for (Index cell : figure(map, random)) map[cell] = layers;
        // Two layers under a lock become 10 * 2 + 4 = 24. An overlay the recipe doesn't want comes
        // out as 0 and is skipped.
        for (int overlay : {recipe.locks * Map::lock, recipe.ice * Map::ice})
            if (overlay)
                for (Index cell : figure(map, random)) map[cell] = 10 * map[cell] + overlay;
        if (fits(map, recipe)) return map;
    }
}

std::optional<Measured> measure(const Map& map, float clock, int allowedLosses) {
    Measured measured{map};
    // The same 20 seeds for each map make the times comparable.
    for (int seed = 1; seed <= seeds; ++seed) {
        const auto took = solve(map, clock, seed);
        measured.wins += took.has_value();
        // With a clock of 100 a loss adds 150 / 20 = 7.5 to the average.
        measured.seconds += took.value_or(1.5f * clock) / seeds;
        // Gives up early to save solving: with no losses allowed the first one ends it, with 3 the
        // fourth.
        if (seed - measured.wins > std::min(allowedLosses, 2 + seed / 2)) return {};
    }
    return measured;
}

// Later worlds get more cells, more overlays and a thicker ground: world 0 asks for at least 28
// cells and ground 1, world 2 for at least 40 and a ground of up to 3. The ground stays within
// `deepest`, since fits() refuses a map with deeper cells.
Recipe anyRecipe(int world, Random& random) {
    const float share = 0.35f + 0.15f * float(world);
    const int deepest = random.range(world == 0 ? 1 : 2, 4);
    return {28 + 6 * world,
            63,
            deepest,
            random.chance(share),
            random.chance(share),
            random.range(1, std::min(deepest, world + 1) + 1)};
}

}  // namespace

void generate(const std::filesystem::path& assets) {
    // The first levels bring one thing at a time.
    constexpr Recipe lessons[]{{25, 31, 1, false, false}, {29, 37, 1, false, false}, {29, 39, 2, false, false},
                               {29, 39, 1, true, false},  {29, 39, 1, false, true},  {29, 39, 3, false, false}};
    Random random(75);
    std::set<std::string> known;
    // Each map's text is remembered before it is measured, so a repeat is neither solved again nor
    // used twice, in this world or a later one.
    const auto find = [&](const std::function<Recipe()>& recipe, float clock, int allowedLosses) {
        for (;;)
            if (const Map map = draft(recipe(), random); known.insert(map.text()).second)
                if (auto measured = measure(map, clock, allowedLosses)) return *measured;
    };
    ProgressSerializer progress;
    for (int world = 0; world < worldCount; ++world) {
        // The whole world is measured against the clock of its first level.
        const float clock = levelTime(world * levelsInWorld + 1);
        std::vector<Measured> maps, others;
        if (world == 0)
            for (const Recipe& lesson : lessons) maps.push_back(find([&] { return lesson; }, clock, 0));
        // Each third of a world has its own span of times.
        for (size_t part = 0; part < 3; ++part)
            while (maps.size() + others.size() < (part + 1) * levelsInWorld / 3) {
                const Measured made = find([&] { return anyRecipe(world, random); }, clock, mostLosses);
                // World 1's last third takes averages from 45 + 28 + 30 = 103 up to 118 seconds.
                // The lessons skip this test but count towards world 0's first third.
                const float least = 45 + 28 * float(world) + 15 * float(part);
                if (made.seconds >= least && made.seconds < least + 15) others.push_back(made);
            }
        // Appended, so in world 0 the lessons stay in front.
        std::ranges::copy(rising<Measured>(others, int(others.size()), 4, &Measured::seconds), back_inserter(maps));
        // Of those who need four seconds a move, a third lose on the second map found, and hardly anybody on this one.
        if (world == 0) std::swap(maps[1], maps[12]);
        for (const Measured& made : maps) {
            // Numbers run on through the worlds, and the same name goes into the list and onto the
            // map's file, which keeps the two together.
            const int level = int(progress.Maps.size()) + 1;
            progress.Maps.push_back({level, engine::concat(world + 1, "-", shownNumber(level)), level == 1});
            writeText(assets / "Maps" / (progress.Maps.back().Name + ".txt"), made.map.text());
            std::cout << level << ": " << made.wins << " wins, " << made.seconds << " s" << std::endl;
        }
    }
    // A full board of 63 cells with one layer each.
    writeText(assets / "Maps/classic.txt", Map(1).text());
    writeText(assets / "WorldData.txt", progress.text());
}

}  // namespace levels
