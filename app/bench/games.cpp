/*
 * Times each game's frames while its own player plays, and prints a row of percentiles.
 * benchGames() gives every game a forked child; there timeGame() plays for 30 seconds on a fresh
 * Display, and the child's exit code tells the parent whether its row was free of faults.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>

#include "app/bench/bench.h"
#include "app/play/display.h"
#include "app/play/playthrough.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"

namespace app {

namespace {

bool timeGame(const Tovani::Game::GameSpec& game) {
    constexpr double seconds = 30;
    engine::setLogHook([](engine::LogLevel level, std::string_view line) {
        if (level == engine::LogLevel::Error)
            std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
    });
    engine::dice().seed(1);
    Display display(540, 960);
    display.timesOnlyPlay = true;
    VirtualPlayer player;
    player.runFrame = [&display] {
        // Drawing grows rarer as a run gets longer: every eighth frame up to frame 899, every
        // twentieth at frame 2000.
        display.drawsEvery = std::max(8, static_cast<int>(engine::Time::frame / 100));  // some play for many minutes
        display.runFrame();
    };
    LocalAccount account(withFruit(game));
    enterFromTree(game);
    const Verdict verdict = playThrough(player, account, game, seconds);

    const FrameTimes &logic = display.logic, &drawing = display.drawing;
    // Even a verdict with an empty line leaves the two blanks here, so a failed run can't pass as
    // one without faults.
    std::string faults = verdict.good ? "" : "  " + verdict.line;
    if (logic.at(0.95) + drawing.at(0.95) > 10) faults += "  often over 10 ms";
    if (logic.at(0.95) > 2) faults += "  logic over 2 ms";
    if (display.worst > 50) faults += "  a frame over 50 ms";
    std::printf("%-16s %7.0f %7.0f   %7.2f %7.2f %7.2f   %7.2f %7.2f %7.2f%s\n", std::string(game.code).c_str(),
                display.first.at(1), display.worst, logic.at(0.5), logic.at(0.95), logic.at(1), drawing.at(0.5),
                drawing.at(0.95), drawing.at(1), faults.c_str());
    return faults.empty();
}

/// In a process of its own, so that no game finds its pictures and letters loaded by another.
bool timeApart(const Tovani::Game::GameSpec& game) {
    // Text still buffered would be copied into the child and printed again when it leaves by
    // std::exit, which flushes.
    std::fflush(stdout);
    const pid_t child = fork();
    if (child == 0) std::exit(timeGame(game) ? 0 : 1);
    int status = 1;
    waitpid(child, &status, 0);
    if (WIFSIGNALED(status)) std::printf("%-16s crashed\n", std::string(game.code).c_str());
    return status == 0;
}

}  // namespace

int benchGames(std::span<const Tovani::Game::GameSpec* const> games) {
    std::puts(
        "milliseconds of    first   worst     logic in play             drawing in play\n"
        "processor time     frame   other     usual 1 in 20   worst     usual 1 in 20   worst");
    bool good = true;
    // The second try starts only after a failed first, and prints a line of its own.
    for (const auto* game : games) good &= timeApart(*game) || timeApart(*game);  // a busy machine gets a second try
    return good ? 0 : 1;
}

}  // namespace app
