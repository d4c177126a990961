#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>

#include "app/bench/bench.h"
#include "app/play/display.h"
#include "app/play/playthrough.h"
#include "engine/core/log.h"
#include "engine/core/random.h"

namespace app {

namespace {

bool timeGame(const Tovani::Game::GameSpec& game) {
    constexpr double seconds = 30, budget = 16;
    engine::setLogHook([](engine::LogLevel level, std::string_view line) {
        if (level == engine::LogLevel::Error)
            std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
    });
    engine::dice().seed(1);
    Display display(540, 960);
    display.drawsEvery = 8;
    display.timesOnlyPlay = true;
    VirtualPlayer player;
    player.runFrame = [&display] { display.runFrame(); };
    LocalAccount account(withFruit(game));
    enterFromTree(game);
    const Verdict verdict = playThrough(player, account, game, seconds);

    const FrameTimes &logic = display.logic, &drawing = display.drawing;
    const bool quick = logic.at(0.95) + drawing.at(0.95) <= budget;
    std::printf("%-16s %7.0f   %7.2f %7.2f %7.2f   %7.2f %7.2f %7.2f  %s\n", std::string(game.code).c_str(),
                display.first.at(1), logic.at(0.5), logic.at(0.95), logic.at(1), drawing.at(0.5), drawing.at(0.95),
                drawing.at(1),
                !verdict.good ? verdict.line.c_str()
                : quick       ? ""
                              : "over 16 ms");
    return verdict.good && quick;
}

}  // namespace

int benchGames(std::span<const Tovani::Game::GameSpec* const> games) {
    std::printf("%-16s %7s   %-23s   %s\n%-16s %7s   %s   %s\n", "milliseconds", "first", "  logic in play",
                "  drawing in play", "", "frame", "  usual 1 in 20   worst", "  usual 1 in 20   worst");
    bool good = true;
    for (const auto* game : games) {
        // A process each, so that no game finds its pictures and letters loaded by another.
        std::fflush(stdout);
        const pid_t child = fork();
        if (child == 0) std::exit(timeGame(*game) ? 0 : 1);
        int status = 1;
        waitpid(child, &status, 0);
        if (WIFSIGNALED(status)) std::printf("%-16s crashed\n", std::string(game->code).c_str());
        good = good && status == 0;
    }
    return good ? 0 : 1;
}

}  // namespace app
