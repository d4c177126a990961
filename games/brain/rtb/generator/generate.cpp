/*
 * Searches out the levels and writes their file. For each number a plan sets the board's size, par
 * and special tiles; annealing then alters a board until its shortest way has the par's length and
 * needs the specials, and a second, separate search counts the rolls again. The random numbers
 * start from the level's own number. Nothing is written until the last level has passed its check.
 */
#include <array>
#include <cmath>
#include <cstdio>
#include <set>
#include <stdexcept>

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "games/brain/rtb/rules.h"
#include "tools/levels/generator.h"
#include "tools/levels/naive_search.h"

namespace Tovani::Game::Brain::RTB {
namespace {

// What anneal aims for: par is a number of rolls, and specials holds one sign for each tile to
// lay, so a sign given twice lays two.
struct Plan {
    int width, depth, par;
    std::string specials = "SH";
};

// A lesson is short and has its own tiles alone, as have the two levels after it. Later ones mix what is known, but for
// walls and plates.
Plan planOf(int number, engine::Random& random) {
    // Width goes from 5 to 7 by level 28, depth from 6 to 10 by level 40. Levels 1 to 3 get pars
    // of 3, 4 and 5.
    Plan plan{std::min(7, 5 + number / 14), std::min(10, 6 + number / 10),
              number < 4 ? 2 + number : levels::parOf(number - 1, levelCount, 6, 30)};
    std::vector<std::string_view> known;
    for (const Lesson& lesson : lessons) {
        if (number < lesson.level || lesson.tiles.empty()) continue;
        if (number == lesson.level) plan = {5, 7, 7};
        if (lesson.tiles == "W" || lesson.tiles == "E") {
            if (number > lesson.level + 2) continue;
            // A wall needs its switch, and the plate takes the hole's place, so these sets replace
            // the default one.
            plan.specials = lesson.tiles == "W" ? "SHkW" : "SE-";
            return plan;
        }
        if (number <= lesson.level + 2) return plan.specials += lesson.tiles, plan;
        known.push_back(lesson.tiles);
    }
    random.shuffle(known);
    known.resize(std::min<std::size_t>(known.size(), random.range(0, 2) + (number > 22) + (number > 65)));
    for (std::string_view tiles : known) plan.specials += tiles == ">" ? ">>" : tiles;
    return plan;
}

// Start and goal count as special too, so anneal moves them about but can't turn them into floor
// or gaps.
bool isSpecial(Tile tile) { return tile != Tile::Die && tile != Tile::Plain; }

struct Rating {
    int faults;  // rolls off the par, and special tiles that the shortest way does without
    double cost;
};

Rating rate(const Level& level, const Plan& plan, const std::vector<Index>& cells) {
    Block block = level.playerPos();
    const std::vector<Roll> way = level.shortestWay(block);
    // Boards without a way all cost the same, so anneal wanders freely among them until one has a
    // way.
    if (way.empty()) return {1000, 1e6};
    CellGrid<char> used(plan.width, plan.depth);
    used[block.at] = true;
    for (Roll roll : way) {
        const Turn turn = level.turn(block, roll);
        block = block.rolled(roll);
        // These can serve the way without leaving an effect in the turn, so lying on them is
        // enough to count as used.
        for (Index cell : {block.at, block.far()})
            used[cell] |= std::ranges::count(std::array{Tile::Breakable, Tile::Hidden, Tile::Wall}, level.at(cell)) > 0;
        for (const auto& [tile, after] : turn.effects) {
            // An effect names its tile, not its cell: if it isn't under the near end it is under
            // the far one, as a switch may be.
            used[level.at(block.at) == tile ? block.at : block.far()] = true;
            if (tile == Tile::In) used[after.at] = true;
            block = after;
        }
        block = turn.block;
    }
    used[block.at] = true;

    // Boards look made when their outline is short, and crackers and bridges lie together.
    int idle = 0, laid = 0;
    double rough = 0;
    for (Index cell : cells) {
        const Tile tile = level.at(cell);
        if (tile == Tile::Die) continue;
        ++laid;
        idle += isSpecial(tile) && !used[cell];
        int open = 0, alike = 0;
        for (Index step : aboveBelowLeftRight)
            open += level.at(cell + step) == Tile::Die, alike += level.at(cell + step) == tile;
        // Three open sides cost 9 * 0.12 = 1.08, four cost 1.92 + 2 = 3.92, and a cracker or
        // bridge with none of its kind beside it costs 1 more.
        rough += open * open * 0.12 + (open == 4) * 2 + ((tile == Tile::Breakable || tile == Tile::Hidden) && !alike);
    }
    idle += isSpecial(level.at(level.playerPos().at + Index{0, 1}));  // out of sight behind the block
    const int off = std::abs(static_cast<int>(way.size()) - plan.par);
    return {off + idle, off * 1.5 + idle * 4 + rough + std::fabs(laid - 0.62 * plan.width * plan.depth) * 0.6};
}

// Starts from a full floor and changes a tile at a time, ever less willing to accept a worse board.
std::optional<Level> anneal(const Plan& plan, engine::Random& random) {
    Level level{{plan.width, plan.depth, Tile::Plain}};
    std::vector<Index> cells = level.tiles.cells();
    random.shuffle(cells);
    for (std::size_t i = 0; i < plan.specials.size(); ++i)
        level.tiles[cells[i]] =
            static_cast<Tile>(plan.specials[i] == '>' ? "^v<>"[random.range(0, 4)] : plan.specials[i]);
    Rating now = rate(level, plan, cells);
    constexpr int steps = 5000;
    for (int step = 0; step < steps; ++step) {
        Level next = level;
        Tile& tile = next.tiles[random.pick(cells)];
        // Specials change places and are never overwritten, so the board keeps the number that the
        // plan asked for.
        if (isSpecial(tile) || random.chance(0.25f)) std::swap(tile, next.tiles[random.pick(cells)]);
        else tile = tile == Tile::Die ? Tile::Plain : Tile::Die;
        const Rating then = rate(next, plan, cells);
        // Takes a better or equal board, and a worse one within a random allowance. For a draw of
        // 0.5 that is about 0.73 at the first step and 0.035 at the last.
        if (then.cost > now.cost - (1.05 - 1.0 * step / steps) * std::log(1 - random.unit())) continue;
        level = next, now = then;
    }
    if (now.faults > 0) return {};
    return level;
}

// Half a turn keeps the number of rolls, provided that the arrows turn too. On a 5 by 7 board,
// cell 0,0 goes to 4,6.
Level turnedRound(const Level& level) {
    constexpr std::string_view arrows = "^v<>", turned = "v^><";
    Level round = level;
    for (Index cell : level.tiles.cells()) {
        const auto arrow = arrows.find(static_cast<char>(level.at(cell)));
        round.tiles[{level.tiles.width() - 1 - cell.x, level.tiles.height() - 1 - cell.y}] =
            arrow == arrows.npos ? level.at(cell) : static_cast<Tile>(turned[arrow]);
    }
    return round;
}

levels::Search checked(const Level& level) {
    return levels::naiveSearch(
        level.playerPos(), 5000,
        [](const Block& b) { return engine::concat(b.at.x, ",", b.at.y, ",", b.width, b.depth, b.height, b.switched); },
        [&](const Block& block, auto visit) {
            for (Roll roll : allRolls)
                if (const Turn turn = level.turn(block, roll); turn.fate == Fate::rests || isPass(turn.fate))
                    visit(turn.block, isPass(turn.fate));
        });
}

}  // namespace
}  // namespace Tovani::Game::Brain::RTB

void levels::generate(const std::filesystem::path& assets) {
    using namespace Tovani::Game::Brain::RTB;
    std::vector<std::string> lines;
    for (int number = 1; number <= levelCount; ++number) {
        engine::Random random(number);
        const Plan plan = planOf(number, random);
        std::optional<Level> level;
        for (int tries = 0; !level || std::ranges::count(lines, level->text()); ++tries) {
            if (tries == 300) throw std::runtime_error(engine::concat("no board for level ", number));
            level = anneal(plan, random);
        }
        // Done before the check, so that the board counted is the board written.
        if (level->hidesGap()) level = turnedRound(*level);
        const Search search = checked(*level);
        if (search.moves != plan.par) throw std::runtime_error(engine::concat("level ", number, " is off its par"));
        std::printf("%d: %d rolls, %d positions\n", number, plan.par, search.positions);
        lines.push_back(level->text());
    }
    writeLines(assets / "levels.txt", lines);
}
