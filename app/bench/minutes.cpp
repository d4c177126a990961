/*
 * Measures the processor time that four still screens cost. Each screen is opened in a forked
 * child through measureApart(), left alone until it has settled, then watched for ten seconds; the
 * result is scaled to a minute.
 */
#include "app/bench/minutes.h"

#include <cstdlib>
#include <ctime>

#include "app/bench/apart.h"
#include "app/play/display.h"
#include "app/play/game_player.h"
#include "app/play/local_account.h"

namespace app {

namespace {

double processorSeconds() {
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

double minuteAfter(void (*enter)(VirtualPlayer&)) {
    return measureApart([enter] {
        // Has to be set before the Display exists, since Mesa's software renderer reads it when it
        // starts.
        setenv("LP_NUM_THREADS", "0", 1);  // threads that wait for each other cost more on a busy machine
        constexpr double seconds = 10;
        Display display(540, 960);
        VirtualPlayer player;
        player.runFrame = [&display] { display.runFrameAsWindow(); };
        const LocalAccount account;
        enter(player);
        player.wait(15);  // ornaments come to rest
        const double start = processorSeconds();
        player.wait(seconds);
        // 0.2 s used in the ten seconds make 1.2 s a minute. The time of all threads counts, while
        // waiting costs nothing.
        return (processorSeconds() - start) * 60 / seconds;
    });
}

}  // namespace

QuietMinutes quietMinutes() {
    return {.hub = minuteAfter([](VirtualPlayer&) { engine::scenes::load("Shop"); }),
            .sea = minuteAfter([](VirtualPlayer&) { engine::scenes::load("MainHome"); }),
            .tree = minuteAfter([](VirtualPlayer&) { engine::scenes::load("FarmTree"); }),
            .pause = minuteAfter([](VirtualPlayer& player) {
                engine::scenes::load("2048Main");
                player.waitFor(inPlay);
                player.key("escape");
            })};
}

}  // namespace app
