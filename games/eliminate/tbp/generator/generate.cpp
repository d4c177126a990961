// The blocks of TBP's challenges. Draws a pool of them, lets the solver play each many times, and keeps sixty
// that it clears nearly always, in the order of how many bricks they take.

#include <atomic>
#include <iostream>
#include <stdexcept>
#include <thread>

#include "engine/data/json.h"
#include "games/eliminate/tbp/generator/solver.h"
#include "tools/levels/generator.h"

namespace levels {

namespace {

using namespace tbp;

// A wall is kept when at least 19 of its 20 games clear it, so one failure is forgiven.
constexpr int pool = 360, seeds = 20, enough = 19;
constexpr int hardest = 8;

using Rows = std::vector<std::string>;

/// A wall with a shaft through it. The harder, the higher and narrower, and the more often the shaft
/// jumps aside, so that what lies below is covered.
Rows wall(engine::Random& random, float hard) {
    // At hard 0 it is 3 rows; at 0.5 it is 3 + 5 to 3 + 8, so 8 to 11.
    const int height = 3 + int(hard * 17 * random.range(0.6f, 1.f));
    const int width = hard < 0.3f ? random.range(2, 4) : random.range(1, 4);
    const int style = random.range(0, 4);  // straight, stairs, two shafts, jumping
    const bool mirrored = style == 2;
    // The range leaves out its upper end: a shaft 3 wide starts at column 7 at the latest and
    // still fits into ten.
    int shaft = random.range(0, Board::NUM_COL - width + 1), step = random.chance(0.5f) ? 1 : -1;
    Rows rows;
    for (int y = 0; y < height; ++y) {
        std::string row(Board::NUM_COL, 'x');
        for (int x = shaft; x < shaft + width; ++x) {
            row[x] = ' ';
            if (mirrored) row[Board::NUM_COL - 1 - x] = ' ';
        }
        if (random.chance(hard * 0.5f)) row[random.range(0, Board::NUM_COL)] = ' ';
        if (row.find('x') == std::string::npos) row[0] = 'x';
        rows.push_back(row);
        if (style == 1 && y % 2 == 1) {
            // Stairs turn round at a side before the step would leave the board.
            if (shaft + step < 0 || shaft + step + width > Board::NUM_COL) step = -step;
            shaft += step;
        }
        if (style == 3 && random.chance(0.15f + hard * 0.3f)) shaft = random.range(0, Board::NUM_COL - width + 1);
    }
    return rows;
}

struct Trial {
    Level level;
    int completed = 0;
    int bricks = 0;     ///< median
    float seconds = 0;  ///< median
};

Trial play(Level level) {
    Trial trial{level};
    // The trial has copied the level already and keeps its own time. Only the played copy gets an
    // hour, so that the blocks are judged by play and not by the clock.
    level.time = 3600;
    std::vector<int> bricks;
    std::vector<float> seconds;
    // Stops at the second failure, when 19 can no longer be reached. With 3 of 5 cleared, seed 6
    // gives 6 - 3 = 3, which is over the limit of 2.
    for (int seed = 1; seed <= seeds && seed - trial.completed <= seeds - enough + 1; ++seed) {
        const Result result = solve(level, uint64_t(seed));
        trial.completed += result.completed;
        bricks.push_back(result.bricks);
        seconds.push_back(result.seconds);
    }
    std::ranges::sort(bricks);
    std::ranges::sort(seconds);
    // Of an even number this takes the upper of the two in the middle: index 10 of 20.
    trial.bricks = bricks[bricks.size() / 2];
    trial.seconds = seconds[seconds.size() / 2];
    return trial;
}

std::vector<Trial> playAll(const std::vector<Level>& levels) {
    std::vector<Trial> trials(levels.size());
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            // The counter gives each index to one worker only, and each writes just that trial, so
            // no lock is needed.
            for (size_t n; (n = next++) < levels.size();) trials[n] = play(levels[n]);
        });
    // Clearing joins the threads. It must come before the trials are touched below.
    workers.clear();
    // The rest keep their order, which generate relies on.
    std::erase_if(trials, [](const Trial& trial) { return trial.completed < enough; });
    std::cout << trials.size() << " of " << levels.size() << " can be cleared\n";
    return trials;
}

std::string text(const Level& level) {
    std::string bricks;
    for (const std::string& row : level.bricks) {
        if (!bricks.empty()) bricks += " . ";
        // Cells are parted by spaces and rows by a dot, the top row first: "xx x" becomes "x x -
        // x".
        for (size_t x = 0; x < row.size(); ++x) bricks += std::string(x ? " " : "") + (row[x] == 'x' ? 'x' : '-');
    }
    engine::Json json;
    json.set("bricks", bricks).set("time", level.time).set("difficulty", level.difficulty);
    return json.toText() + "\n";
}

}  // namespace

void generate(const std::filesystem::path& assets) {
    engine::Random random(60);
    std::vector<Level> drawn;
    // From 0 to just under 1 in even steps. All are tried at the highest difficulty; the time of 0
    // is filled in at the end.
    for (int i = 0; i < pool; ++i) drawn.push_back({wall(random, float(i) / pool), 0, hardest});
    std::vector<Trial> trials = playAll(drawn);
    if (int(trials.size()) < levelCount) throw std::runtime_error("too few walls can be cleared");
    std::ranges::stable_sort(trials, {}, &Trial::bricks);

    std::vector<Level> chosen;
    for (int i = 0; i < levelCount; ++i) {
        // Spreads the choice evenly from the fewest bricks to the most. With 119 trials and sixty
        // levels, it takes every second one. As there are at least levelCount trials, none is
        // taken twice.
        chosen.push_back(trials[i * (trials.size() - 1) / (levelCount - 1)].level);
        // Rises in equal stretches from 1 to 8: of sixty levels, the first eight get 1 and the
        // ninth 1 + 64 / 60 = 2.
        chosen.back().difficulty = 1 + i * hardest / levelCount;
    }
    trials = playAll(chosen);
    // Played again at their final difficulty, all must pass. Were one dropped, the numbers of
    // those after it would shift.
    if (int(trials.size()) < levelCount) throw std::runtime_error("too few walls can be cleared");

    for (int i = 0; i < levelCount; ++i) {
        Level& level = trials[i].level;
        // Twice the median, rounded up to tens, and at least a minute: 47 seconds give 94, so 100.
        level.time = std::max(60, int(std::ceil(trials[i].seconds * 2 / 10)) * 10);
        std::cout << i + 1 << ": " << level.bricks.size() << " rows, " << trials[i].bricks << " bricks, " << level.time
                  << " s, difficulty " << level.difficulty << '\n';
        const std::string name = "level_" + std::to_string(i + 1) + ".txt";
        writeText(assets / "Data" / name, text(level));
        // Fifteen levels to a world, so level 16 is the first of World_2; the same text also goes
        // into Data.
        writeText(assets / ("World_" + std::to_string(i / 15 + 1)) / name, text(level));
    }
}

}  // namespace levels
