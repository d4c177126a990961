/*
 * Makes the level files for every pack. For each stage, random closed figures are cut into blocks,
 * turned at random and kept only if they pass limits on their mix and can be solved by reasoning
 * in a single way. The kept levels are then chosen by difficulty and written out, numbered through
 * the whole pack. Each stage has its own seed, so inserting a stage changes the seeds of all later
 * ones.
 */
#include "engine/core/concat.h"
#include "games/brain/ls/generator/arrangements.h"
#include "games/brain/ls/level_editor.h"
#include "games/brain/ls/progress.h"
#include "games/brain/ls/snakes.h"
#include "tools/levels/generator.h"
#include "tools/levels/harvest.h"

namespace Tovani::Game::Brain::LS {

namespace {

struct Stage {
    int count, w, h;
    float mirrored;  // share of the figures, which makes them prettier and easier
};
// The counts of each pack add up to 40, and the order of its stages is the order of its level
// numbers.
const std::vector<Stage> packs[] = {
    {{1, 2, 2, 1}, {2, 3, 2, 0.5f}, {5, 3, 3, 0.8f}, {8, 3, 4, 0.9f}, {12, 4, 4, 0.8f}, {12, 4, 5, 0.8f}},
    {{10, 5, 5, 0.8f}, {15, 5, 6, 0.6f}, {15, 6, 6, 0.6f}},
    {{15, 6, 7, 0.5f}, {15, 7, 7, 0.5f}, {10, 7, 8, 0.5f}},
    {{10, 7, 8, 0.2f}, {15, 8, 8, 0.2f}, {15, 8, 9, 0.2f}},
};

CellGrid<Openings> drawFigure(const Stage& stage, engine::Random& random) {
    CellGrid<Openings> figure(stage.w, stage.h);
    const bool mirrored = random.chance(stage.mirrored);
    const float density = random.range(0.45f, 0.62f);
    // Opens both cells at once, so a figure is closed from the outset and its blocks have at least
    // one solution.
    const auto join = [&](Index cell, int side) {
        figure[cell] |= 1 << side;
        figure[cell + sideSteps[side]] |= 1 << oppositeSide(side);
    };
    for (Index cell : figure.cells())
        for (int side : {0, 1}) {
            // The joint that mirrors this one, named by its left cell. In a width of 5, the joint
            // between columns 3 and 4 has its twin between 0 and 1: 5 - 1 - 3 - 1 = 0.
            const Index twin{stage.w - 1 - cell.x - (side == 0), cell.y};
            if (!figure.contains(cell + sideSteps[side])) continue;
            // A twin further left in the row has already been decided and is copied; the others
            // are drawn by chance.
            if (mirrored && twin.x < cell.x ? opensTo(figure[twin], side) : random.chance(density)) join(cell, side);
        }
    return figure;
}

LoopBlock blockWith(Openings openings) {
    for (LoopBlockType type : {Point_1, Point_2_Dir_2, Point_2_Dir_4, Point_3, Point_4})
        for (int angle = 0; angle < 360; angle += 90)
            if (openingsOf(type, angle) == openings) return {type, angle};
    return {};
}

/// Round after round, every block drops the ways to lie that a neighbour rules out. Gives the blocks still open, summed
/// over the rounds; none when that doesn't settle them all, so that a player would have to guess.
std::optional<int> reasoning(const RudirDataModule& level) {
    CellGrid<std::set<Openings>> ways(level.w, level.h);
    for (Index cell : ways.cells()) ways[cell] = waysToLie(level.goal(cell).type);
    for (int effort = 0;;) {
        // Each round reads only the ways left by the round before, so the order of the cells
        // doesn't affect the effort.
        const auto before = ways;
        int open = 0;
        for (Index cell : ways.cells()) {
            for (int side = 0; side < 4; ++side)
                std::erase_if(ways[cell], [&, next = cell + sideSteps[side]](Openings way) {
                    const auto agrees = [&](Openings other) {
                        return opensTo(other, oppositeSide(side)) == opensTo(way, side);
                    };
                    return before.contains(next) ? std::ranges::none_of(before[next], agrees) : opensTo(way, side);
                });
            open += ways[cell].size() > 1;
        }
        // If 5 blocks are open after the first round, 2 after the second and none after the third,
        // the effort is 7.
        if (open == 0) return effort;
        if (ways == before) return {};
        effort += open;
    }
}

std::optional<RudirDataModule> makeLevel(const Stage& stage, engine::Random& random) {
    const auto figure = drawFigure(stage, random);
    CellGrid<LoopBlock> blocks(stage.w, stage.h);
    for (Index cell : blocks.cells()) blocks[cell] = blockWith(figure[cell]);
    RudirDataModule level = BuildGoalData(blocks, random.range(0, skinCount));
    int wrong = 0, empty = 0, heads = 0;
    for (Index cell : blocks.cells()) {
        LoopBlock& block = blocks[cell];
        if (block.type != Noone) block.angle = 90 * random.range(0, 4);
        // Openings are compared rather than angles, so a straight piece turned by half still
        // counts as right.
        wrong += block.openings() != figure[cell];
        empty += block.type == Noone;
        heads += block.type == Point_1;
    }
    BuildInitData(level, blocks);
    const int cells = stage.w * stage.h;
    // On a 4x4 board at least 8 blocks must start wrong, at most 2 cells may be empty, and there
    // must be 1 to 5 ends.
    if (wrong * 2 < cells || empty * 6 > cells || heads == 0 || heads > std::max(3, cells / 3)) return {};
    // Only the presence of an effort is tested here, so an effort of 0 passes too. The full count
    // runs only for levels that reasoning has settled.
    return reasoning(level) && Arrangements(level).closed == 1 ? std::optional(level) : std::nullopt;
}

}  // namespace

}  // namespace Tovani::Game::Brain::LS

void levels::generate(const std::filesystem::path& assets) {
    using namespace Tovani::Game::Brain::LS;
    uint64_t seed = 0;
    for (int pack = 0; pack < std::ssize(packNames); ++pack) {
        int number = 0;
        for (const Stage& stage : packs[pack]) {
            const auto found = harvest<RudirDataModule>(
                stage.count * (stage.w * stage.h < 12 ? 1 : 4), ++seed,
                [&](engine::Random& random) { return makeLevel(stage, random); }, keyOf);
            // The result can be dereferenced because makeLevel hands on only levels that reasoning
            // settles.
            const auto difficulty = [](const RudirDataModule& level) { return *reasoning(level); };
            for (const auto& level : rising<RudirDataModule>(found, stage.count, 5, difficulty))
                writeText(assets / engine::concat("Data/", packNames[pack], "/Level_", ++number, ".json"),
                          level.text() + '\n');
        }
    }
}
