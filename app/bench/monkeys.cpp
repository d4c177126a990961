#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstring>
#include <thread>

#include "app/bench/bench.h"
#include "app/play/display.h"
#include "app/play/monkey.h"
#include "app/play/playthrough.h"
#include "engine/core/log.h"
#include "engine/core/random.h"

namespace app {

namespace {

using Tovani::Game::GameSpec;

/// One game with one seed, in memory that its own process shares with the one that has started it.
struct Trial {
    const GameSpec* game;
    int seed;
    pid_t process = 0;
    bool good = false;
    double seconds = 0;  // of the processor
    MonkeyFigures figures;
    char error[400] = "", line[1200] = "";
};

// The same run as that of ./shot GAME --monkey 10000 --seed N.
void shake(Trial& trial) {
    constexpr int touches = 10'000;
    constexpr rlimit endless{900, 910};
    setrlimit(RLIMIT_CPU, &endless);
    alarm(3600);
    setenv("LP_NUM_THREADS", "0", 1);  // the other cores have monkeys of their own
    engine::setLogHook([&trial](engine::LogLevel level, std::string_view line) {
        if (level == engine::LogLevel::Error && !*trial.error) line.copy(trial.error, sizeof trial.error - 1);
    });
    engine::dice().seed(static_cast<uint64_t>(trial.seed));
    Display display(108, 192);
    VirtualPlayer player;
    player.runFrame = [&display] { display.runFrameCheaply(); };
    LocalAccount account(withFruit(*trial.game));
    enterFromTree(*trial.game);
    const MonkeyVerdict verdict = monkey(player, trial.game, touches, static_cast<uint64_t>(trial.seed));
    trial.figures = verdict;
    verdict.line.copy(trial.line, sizeof trial.line - 1);
    trial.good = verdict.good && engine::logErrorCount() == 0;
    engine::stage().clear();
}

void awaitOne(std::span<Trial> trials) {
    int status = 0;
    rusage used{};
    Trial& trial = *std::ranges::find(trials, wait3(&status, 0, &used), &Trial::process);
    trial.process = 0;
    for (const timeval& time : {used.ru_utime, used.ru_stime})
        trial.seconds += static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_usec) / 1e6;
    if (trial.good && status == 0) return;
    trial.good = false;
    std::ranges::replace(trial.line, '\n', ' ');
    const char* what = WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : status ? "ended badly" : trial.line;
    std::printf("./shot %s --monkey 10000 --seed %d   %s %s\n", std::string(trial.game->code).c_str(), trial.seed, what,
                trial.error);
    std::fflush(stdout);
}

void tellTargetsMet(std::span<const Trial> trials, int seeds) {
    std::puts("\nTargets that a monkey met, and how soon with the middle one of those seeds:");
    std::puts("fruit  game              target   seeds  touches  seconds");
    std::map<int, std::vector<const Trial*>> byFruit;
    for (const Trial& trial : trials)
        if (trial.figures.target.touches > 0) byFruit[trial.game->farm.order].push_back(&trial);
    for (auto& [fruit, met] : byFruit) {
        std::ranges::sort(met, {}, [](const Trial* trial) { return trial->figures.target.touches; });
        const Trial& middle = *met[met.size() / 2];
        const auto& when = middle.figures.target;
        std::printf("%5d  %-16s %7d %4zu/%-2d %8d %8d\n", fruit, std::string(middle.game->code).c_str(),
                    middle.game->farm.target, met.size(), seeds, when.touches, when.seconds);
    }
}

bool sumUp(std::span<const Trial> trials) {
    const auto failed = std::ranges::count(trials, false, &Trial::good);
    const auto share = [](const Trial& trial) { return trial.good ? trial.figures.percentInPlay : 100; };
    const Trial &idlest = *std::ranges::min_element(trials, {}, share),
                &dearest = *std::ranges::max_element(trials, {}, &Trial::seconds);
    double seconds = 0;
    for (const Trial& trial : trials) seconds += trial.seconds;
    std::printf("\n%zu monkeys, %ld failed. Fewest touches in play: %d %% (%s). %.1f s each, at most %.1f s (%s).\n",
                trials.size(), failed, idlest.figures.percentInPlay, std::string(idlest.game->code).c_str(),
                seconds / static_cast<double>(trials.size()), dearest.seconds, std::string(dearest.game->code).c_str());
    return failed == 0;
}

}  // namespace

int benchMonkeys(std::span<const GameSpec* const> games, int seeds) {
    const size_t count = games.size() * static_cast<size_t>(seeds);
    void* shared = mmap(nullptr, count * sizeof(Trial), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) return std::perror("bench"), 2;
    const std::span trials(static_cast<Trial*>(shared), count);
    const char* asked = std::getenv("JOBS");
    const int jobs = std::max(1, asked ? std::atoi(asked) : static_cast<int>(std::thread::hardware_concurrency()));

    int running = 0;
    for (size_t i = 0; i < count; ++i, ++running) {
        if (running == jobs) awaitOne(trials), --running;
        trials[i] = {games[i % games.size()], static_cast<int>(i / games.size()) + 1};
        const pid_t child = fork();
        if (child < 0) return std::perror("bench"), 2;
        if (child == 0) shake(trials[i]), std::exit(0);
        trials[i].process = child;
    }
    while (running-- > 0) awaitOne(trials);
    tellTargetsMet(trials, seeds);
    return sumUp(trials) ? 0 : 1;
}

}  // namespace app
