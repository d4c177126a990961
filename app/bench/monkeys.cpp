/*
 * Sets blind touches and steady drumming on each game, to find faults and targets that can be met
 * without looking. benchMonkeys() makes a Trial for each seed, game and kind of player;
 * runSideBySide() takes them through shake(), which plays and fills in the trial, and tellFault(),
 * which prints failures and completes `good` and `seconds`. tellBlindBests() and sumUp() read the
 * finished trials, so they must come after it.
 */
#include <cstring>
#include <map>

#include "app/bench/bench.h"
#include "app/bench/trials.h"
#include "app/play/display.h"
#include "app/play/monkey.h"
#include "app/play/playthrough.h"
#include "engine/core/log.h"
#include "engine/core/random.h"

namespace app {

namespace {

using Tovani::Game::GameSpec;

/// One game with one seed.
struct Trial {
    const GameSpec* game;
    int seed;
    bool steady;  // a drummer, not a monkey
    bool good = false;
    double seconds = 0;  // of the processor
    MonkeyFigures figures = {};
    // Text is kept within the trial itself, without pointers into the memory of the process that
    // played.
    char error[400] = "", line[1200] = "";
};

// A monkey's is the same run as that of ./shot GAME --monkey 10000 --seed N.
void shake(Trial& trial) {
    constexpr int touches = 10'000;
    // Keeps the first error alone; copying one byte less than the array holds leaves the closing
    // zero in place.
    engine::setLogHook([&trial](engine::LogLevel level, std::string_view line) {
        if (level == engine::LogLevel::Error && !*trial.error) line.copy(trial.error, sizeof trial.error - 1);
    });
    const auto seed = static_cast<uint64_t>(trial.seed);
    engine::dice().seed(seed);
    Display display(108, 192);
    VirtualPlayer player;
    if (!trial.steady) player.runFrame = [&display] { display.runFrameCheaply(); };
    LocalAccount account(withFruit(*trial.game));
    enterFromTree(*trial.game);
    const MonkeyVerdict verdict = trial.steady ? drummer(player, *trial.game, Beat::number(trial.seed))
                                               : monkey(player, trial.game, touches, seed);
    trial.figures = verdict;
    verdict.line.copy(trial.line, sizeof trial.line - 1);
    // An error in the log fails a trial even if the verdict is good.
    trial.good = verdict.good && engine::logErrorCount() == 0;
    engine::stage().clear();
}

void tellFault(Trial& trial, int status, double seconds) {
    // Set even for a good trial, since sumUp() adds up the time of them all.
    trial.seconds = seconds;
    if (trial.good && status == 0) return;
    // A trial can have set `good` and still die afterwards, for instance while the stage is
    // cleared.
    trial.good = false;
    std::ranges::replace(trial.line, '\n', ' ');
    const char* what = WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : status ? "ended badly" : trial.line;
    std::printf(trial.steady ? "%s, drummer %d   %s %s\n" : "./shot %s --monkey 10000 --seed %d   %s %s\n",
                std::string(trial.game->code).c_str(), trial.seed, what, trial.error);
}

/// The number of targets that blind play met too often.
int tellBlindBests(std::span<const Trial> trials) {
    std::map<int, std::vector<const Trial*>> byFruit;
    for (const Trial& trial : trials)
        if (trial.game->farm.order > 0) byFruit[trial.game->farm.order].push_back(&trial);
    std::puts(
        "\nThe best that blind play reached; one run in twenty may meet the target:\nfruit  game              target  "
        "monkeys drummers");
    int targetsMet = 0;
    // The first trial stands for its group, so a fruit's order must belong to a single game.
    for (const auto& [fruit, own] : byFruit) {
        const GameSpec& game = *own.front()->game;
        // `best` is indexed by `steady`, with monkeys at 0 and drummers at 1; `bestBeat` is the
        // seed of the drummer that last improved on its best.
        int best[2]{}, bestBeat = 0, met = 0, runs = 0;
        for (const Trial* trial : own) {
            met += meetsTarget(game, trial->figures.unbought);
            runs += trial->figures.runs;
            const int better = betterOf(game, best[trial->steady], trial->figures.best);
            if (std::exchange(best[trial->steady], better) != better && trial->steady) bestBeat = trial->seed;
        }
        std::printf("%5d  %-16s %7d %8d %8d  %s", fruit, std::string(game.code).c_str(), game.farm.target, best[0],
                    best[1], bestBeat > 0 ? Beat::number(bestBeat).text().c_str() : "");
        // With 50 runs, 2 meetings are luck (40 is not above 50) and 3 are too many (60 is). The
        // last case is a target that `best` reached and `unbought` never did.
        if (met * 20 > runs) std::printf("  TARGET MET in %d of %d runs", met, runs), ++targetsMet;
        else if (met > 0) std::printf("  met by luck: in %d of %d runs", met, runs);
        else if (meetsTarget(game, betterOf(game, best[0], best[1]))) std::printf("  met only with the help of gems");
        std::puts("");
    }
    return targetsMet;
}

bool sumUp(std::span<const Trial> trials) {
    const auto failed = std::ranges::count(trials, false, &Trial::good);
    // Drummers and failed trials count as 100 here, so that a monkey below that is picked before
    // them.
    const auto share = [](const Trial& trial) {
        return trial.good && !trial.steady ? trial.figures.percentInPlay : 100;
    };
    const Trial &idlest = *std::ranges::min_element(trials, {}, share),
                &dearest = *std::ranges::max_element(trials, {}, &Trial::seconds);
    double seconds = 0;
    for (const Trial& trial : trials) seconds += trial.seconds;
    std::printf(
        "\n%zu monkeys and drummers, %ld failed. Fewest touches in play: %d %% (%s). %.1f s each, at most %.1f s "
        "(%s).\n",
        trials.size(), failed, idlest.figures.percentInPlay, std::string(idlest.game->code).c_str(),
        seconds / static_cast<double>(trials.size()), dearest.seconds, std::string(dearest.game->code).c_str());
    return failed == 0;
}

}  // namespace

int benchMonkeys(std::span<const GameSpec* const> games, int seeds) {
    std::vector<Trial> trials;
    for (int seed = 1; seed <= seeds; ++seed)
        for (const GameSpec* game : games)
            for (bool steady : {false, true}) trials.push_back({game, seed, steady});
    runSideBySide(trials, shake, tellFault);
    const int targetsMet = tellBlindBests(trials);
    // sumUp() stands first so that its summary is printed whatever the targets say.
    return sumUp(trials) && targetsMet == 0 ? 0 : 1;
}

}  // namespace app
