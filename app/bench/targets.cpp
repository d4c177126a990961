/*
 * Plays the first minutes of each game with several seeds and judges from the medians whether a
 * person gets to its target. benchTargets makes a Visit per game and seed, runSideBySide runs pay
 * on each in a process of its own, and tell turns the finished visits of one game into a table row
 * and a verdict. The Visit is the only way back from a child process, so it has to stay plain
 * data.
 */
#include <array>
#include <map>

#include "app/bench/bench.h"
#include "app/bench/trials.h"
#include "app/play/game_player.h"
#include "app/play/playthrough.h"
#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "engine/core/random.h"

namespace app {

namespace {

using Tovani::Game::GameSpec;

constexpr int never = 9999;
constexpr int patience = 300, tries = 8;  // beyond them a target is out of a person's reach; a level takes its time
constexpr std::array<int, 6> marks{30, 60, 90, 120, 150, 180};  // seconds of play

/// A newcomer's first minutes with one game.
struct Visit {
    // Good on both sides of the fork, which keeps addresses; the GameSpec itself isn't copied.
    const GameSpec* game;
    int seed;
    int seconds = never, runs = never;  // until the target was met
    struct {
        int best = 0, runs = 0;
    } after[marks.size()] = {};
};

void pay(Visit& visit) {
    struct Enough {};
    const GameSpec& game = *visit.game;
    engine::setLogHook([](engine::LogLevel, std::string_view) {});
    engine::dice().seed(static_cast<uint64_t>(visit.seed));
    VirtualPlayer player;
    LocalAccount account(withFruit(game));
    enterFromTree(game);

    int runs = 0, best = 0;
    bool wasInPlay = false;
    player.runFrame = [&] {
        engine::stage().runFrame();
        const bool playing = inPlay();
        // Counts the step from idle to playing: frames out, in, in, out, in make 2 runs.
        runs += !std::exchange(wasInPlay, playing) && playing;
        best = betterOf(game, best, fruitValue(game));
        if (visit.seconds == never && meetsTarget(game, best))
            visit.seconds = static_cast<int>(player.now()), visit.runs = runs;
        // Marks still ahead are overwritten each frame and keep their last value once passed: at
        // 70 s those for 30 and 60 are settled, while 90 to 180 still follow.
        for (size_t i = 0; i < marks.size(); ++i)
            if (player.now() <= marks[i]) visit.after[i] = {best, runs};
        // Leaves the player's loop from inside a frame, as nothing is left to measure. Without the
        // target met, this hook lets play go on past the last mark.
        if (visit.seconds != never && player.now() > marks.back()) throw Enough();
    };
    try {
        playLikeAPerson(player, account, game, marks.back(), static_cast<uint64_t>(visit.seed));
    } catch (const Enough&) {
    }
    engine::stage().clear();
}

/// Whether a person reaches the target.
bool tell(const std::vector<Visit>& visits) {
    const auto median = [&](auto figure) {
        std::vector<int> all;
        for (const Visit& visit : visits) all.push_back(std::invoke(figure, visit));
        std::ranges::sort(all);
        // The upper middle of an even count: of 8 visits the fifth smallest, so 4 that missed the
        // target make the median `never`.
        return all[all.size() / 2];
    };
    const auto text = [](int figure) { return figure == never ? "never" : engine::concat(figure); };
    const GameSpec& game = *visits.front().game;
    const int seconds = median(&Visit::seconds), runs = median(&Visit::runs);
    std::printf("%5d  %-16s %7d %8s %5s  ", game.farm.order, std::string(game.code).c_str(), game.farm.target,
                text(seconds).c_str(), text(runs).c_str());
    for (size_t i = 0; i < marks.size(); ++i)
        std::printf(" %7d/%-2d", median([i](auto& visit) { return visit.after[i].best; }),
                    median([i](auto& visit) { return visit.after[i].runs; }));
    // `never` lies above both limits, so a missed target needs no case of its own. A median of 280
    // s and 9 runs fails a score game, but passes in the other forms, where runs don't count.
    const bool reached = seconds <= patience && (game.form != Tovani::Game::Form::score || runs <= tries);
    std::puts(reached ? "" : "  OUT OF REACH");
    return reached;
}

}  // namespace

int benchTargets(std::span<const GameSpec* const> games, int seeds, int first) {
    std::vector<Visit> visits;
    for (const GameSpec* game : games)
        for (int seed = first; seed < first + seeds && game->farm.order > 0; ++seed) visits.push_back({game, seed});
    // mmap refuses a length of zero, so an empty list must not get to runSideBySide.
    if (visits.empty()) return 0;
    bool good = true;
    // A crashed visit keeps what it had written so far and still enters the medians.
    runSideBySide(visits, pay, [&](const Visit& visit, int status, double) {
        if (status == 0) return;
        good = false;
        std::printf("%s crashed with seed %d\n", std::string(visit.game->code).c_str(), visit.seed);
    });

    // Sorts the rows by order. The row is named after the first visit's game, so an order must
    // belong to one game.
    std::map<int, std::vector<Visit>> byFruit;
    for (const Visit& visit : visits) byFruit[visit.game->farm.order].push_back(visit);
    std::puts("Medians: the way to the target, and best value/runs after so many seconds. A level is a run.");
    std::printf("fruit  game              target  seconds  runs  ");
    for (int mark : marks) std::printf(" %7d s ", mark);
    std::puts("");
    // `&=` doesn't short-circuit, so rows after a failed one are still printed.
    for (const auto& fruit : byFruit) good &= tell(fruit.second);
    return good ? 0 : 1;
}

}  // namespace app
