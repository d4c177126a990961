/*
 * Measures start-up, asset size, memory, frame logic and drawing, and holds each figure against a
 * fixed budget. The figures go to report(), which prints a line and sets the shared flag that
 * bench() returns. The measurements that fork come first, before startEngine() and the Device.
 * Those that fill the stage follow, and each clears it for the next one.
 */
#include "app/bench/bench.h"

#include <GLES3/gl3.h>
#include <spawn.h>
#include <sys/wait.h>

#include <chrono>
#include <cstdio>
#include <fstream>

#include "app/bench/minutes.h"
#include "app/bench/starts.h"
#include "engine/assets/assets.h"
#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/draw/mesh_builder.h"
#include "engine/draw/painter_state.h"
#include "engine/draw/renderer.h"
#include "engine/engine.h"
#include "engine/scene/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/ui/image.h"

extern char** environ;

namespace app {

using namespace engine;

namespace {

double now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

/// The quickest of some rounds: what the machine's other work slows down doesn't count.
template <class F>
double best(int rounds, F round) {
    double least = 1e9;
    for (int i = 0; i < rounds; ++i) {
        double start = now();
        round();
        least = std::min(least, now() - start);
    }
    return least;
}

bool broken = false;
// Passes when the value is at most the budget, or at least the budget with `atLeast`. An infinite
// value, which stands for a failed measurement, misses a finite upper budget.
void report(const char* what, double value, const char* unit, double budget, bool atLeast = false) {
    bool good = atLeast ? value >= budget : value <= budget;
    broken |= !good;
    std::printf("%-62s %8.2f %-6s %s %6.4g  %s\n", what, value, unit, atLeast ? ">=" : "<=", budget,
                good ? "" : "MISSED");
}

// The second number in statm is the resident set in pages; reading twice into one variable skips
// the first, the total size. With pages of 4096 bytes, 15,000 pages make 61.44 MB.
double megabytes() {
    std::ifstream status("/proc/self/statm");
    double pages = 0;
    status >> pages >> pages;
    return pages * 4096 / 1e6;
}

void firstFrame() {
    // /proc/self/exe is this same executable, run again with these arguments; the list must end in
    // a null pointer.
    const char* args[]{"orchard-shot", "Physics2D", "--out", "/dev/null@0", nullptr};
    report("process start to first drawn frame",
           best(3,
                [&] {
                    pid_t child;
                    int status;
                    if (posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, const_cast<char**>(args), environ) == 0)
                        waitpid(child, &status, 0);
                }),
           "s", 0.5);
}

// Of the text folders, the drawings and recipes that were baked from are not shipped.
void assetSize() {
    namespace fs = std::filesystem;
    double bytes = 0;
    // A folder is skipped by stopping the descent into it: text/art is left out, while a music
    // folder beside text still counts. Links to folders are followed.
    for (fs::recursive_directory_iterator file(assetFolder(), fs::directory_options::follow_directory_symlink), end;
         file != end; ++file) {
        const fs::path name = file->path().filename();
        if (file->path().parent_path().filename() == "text" && (name == "art" || name == "sounds" || name == "music"))
            file.disable_recursion_pending();
        else if (file->is_regular_file()) bytes += static_cast<double>(file->file_size());
    }
    report("baked pictures, sounds, music, levels and texts", bytes / 1e6, "MB", 60);
}

void starts() {
    report("the app's start to a hub that answers the finger", secondsToHub(), "s", 0.5);
    constexpr double budget = 0.3;
    const Launch slowest = slowestLaunch(budget);
    report(concat("a fruit's tap to its start panel, the slowest: ", slowest.game).c_str(), slowest.seconds, "s",
           budget);
}

struct Drifting : Behaviour {
    std::vector<Object*> sprites;
    void update() override {
        float t = static_cast<float>(Time::now), i = 0;
        for (auto s : sprites) {
            i += 0.01f;
            s->at(std::sin(t + i) * 4, std::cos(t * 1.3f + i * 1.7f) * 8);
            s->setAngle(t * 90 + i * 40);
        }
    }
};

void sprites(Renderer& renderer) {
    auto& camera = stage().create().at(0, 0, -10).add<Camera>();
    camera.halfHeight = 9.6f;
    auto& drifting = stage().create().add<Drifting>();
    std::vector<Image*> images;
    for (int i = 0; i < 10000; ++i) {
        Object& o = stage().create().sized(0.16f, 0.16f);
        images.push_back(&o.add<Image>("star", hsv(dice().range(0.0f, 1.0f), 0.6f, 1)));
        drifting.sprites.push_back(&o);
    }
    stage().runFrame(&renderer);
    // The first report fills the batch by hand, with each object's world transform set before its
    // picture draws, and drops it again, so no round hands its sprites to the next. The second
    // times whole frames with the renderer.
    Painter& painter = renderer.painter();
    Painter::State& state = painter.s;
    report("10,000 moving, turning, tinted sprites: logic and batching",
           1000 * best(60,
                       [&] {
                           stage().runFrame();
                           state.beginFrame(540, 960);
                           state.beginSurface(camera.view().toClip(), {0, 0, 540, 960}, false);
                           for (auto image : images) {
                               painter.setWorld(image->object().world());
                               image->draw(painter);
                           }
                           state.batch.drop();
                       }),
           "ms", 1);
    report("the same with drawing, 540 x 960", 1000 * best(60, [&] { stage().runFrame(&renderer); }), "ms", 5);
    stage().clear();
}

struct Idle : Behaviour {
    void update() override {}
};
// Waits far longer than the measured frames last, so no routine wakes up within them: 101 frames
// of a sixtieth make less than 2 seconds.
Routine sleep() {
    for (;;) co_await seconds(100);
}

void many() {
    for (int i = 0; i < 5000; ++i) stage().create().with<Idle>();
    stage().runFrame();
    report("5,000 idle objects with behaviours", 1000 * best(100, [] { stage().runFrame(); }), "ms", 0.3);
    stage().clear();
    for (int i = 0; i < 1000; ++i) {
        auto& b = stage().create().add<Idle>();
        b.run(sleep());
        b.object().moveTo({1, 2, 3}, 1000);
    }
    stage().runFrame();
    report("1,000 waiting routines and 1,000 running tweens", 1000 * best(100, [] { stage().runFrame(); }), "ms", 0.5);
    stage().clear();
    report("load a scene of 500 objects",
           1000 * best(10,
                       [] {
                           // The static's initialiser runs in the first round alone, so the scene
                           // is registered once, while all ten rounds load it and run a frame.
                           static bool once =
                               (scenes::add({"bench", "FiveHundred",
                                             [] {
                                                 for (int i = 0; i < 500; ++i)
                                                     stage().create().with<Idle>().sized(10, 10).with<Image>("star");
                                             }}),
                                true);
                           (void)once;
                           scenes::load("FiveHundred");
                           stage().runFrame();
                       }),
           "ms", 30);
    stage().clear();
}

struct Cubes : Behaviour {
    Mesh mesh = build::box({0.1f, 0.1f, 0.1f});
    std::vector<Instance> cubes = std::vector<Instance>(52000);
    // The quickest update so far, timed inside update() so that the stage's other work stays out;
    // it starts so high that the first measurement replaces it.
    double logic = 1e9;
    void update() override {
        double start = now();
        float t = clamp01(static_cast<float>(Time::sinceSceneLoad) / 2);
        for (size_t i = 0; i < cubes.size(); ++i) {
            // From index to grid place: 40 across, 40 up, 1600 to a layer. Cube 1641 has its home
            // at (-19, -19, 1). As t goes from 0 to 1 in two seconds, it moves from four times its
            // home to 0.12 of it.
            Vec3 home{static_cast<float>(i % 40) - 20, static_cast<float>(i / 40 % 40) - 20,
                      static_cast<float>(i / 1600)};
            cubes[i].place.origin = mix(home * 4, home * 0.12f, t);
        }
        logic = std::min(logic, now() - start);
    }
    void drawMeshes(Renderer& r) override { r.instances(mesh, cubes, {}); }
};

void cubes(Renderer& renderer) {
    stage().create().at(0, 0, -12).add<Camera>().perspective = true;
    auto& flying = stage().create().add<Cubes>();
    // Logic gets twenty tries, but just the last frame draws, and drawCalls() is read after it.
    for (int i = 0; i < 20; ++i) stage().runFrame(i == 19 ? &renderer : nullptr);
    report("52,000 cubes flying in: logic", 1000 * flying.logic, "ms", 8);
    report("52,000 cubes flying in: draw calls", renderer.drawCalls(), "", 2);
    // Cubes beyond the new size leave both update() and the drawing. With the time set to 2, t is
    // 1 and the rest stand at the end of their flight.
    flying.cubes.resize(5200);
    Time::sinceSceneLoad = 2;
    // glFinish waits until the GPU is done; without it, a round could time little more than
    // handing over the commands.
    report("the 5,200 of them that can be seen, with drawing",
           1000 * best(20, [&] { stage().runFrame(&renderer), glFinish(); }), "ms", 16);
    stage().clear();
}

void virtualClock() {
    scenes::load("Physics2D");
    stage().runFrame();
    // 600 frames stand for 10 seconds of play, so 10 divided by the quickest round is the speed
    // against real time: a round of 0.05 s gives 200.
    report("virtual clock, a 2D physics scene without drawing",
           10 / best(3,
                     [] {
                         for (int i = 0; i < 600; ++i) stage().runFrame();
                     }),
           "x real", 100, true);
    stage().clear();
}

void quiet() {
    const QuietMinutes minutes = quietMinutes();
    report("a quiet minute on the hub", minutes.hub, "s", 2);
    report("a quiet minute by the sea", minutes.sea, "s", 2);
    report("a quiet minute on the farm tree", minutes.tree, "s", 2);
    report("a quiet minute of a paused game", minutes.pause, "s", 2);
}

}  // namespace

int bench() {
    assetSize();
    starts();
    quiet();
    startEngine();
    scenes::add({"", "Empty", [] {}});
    scenes::load("Empty");
    stage().runFrame();
    // Read before the Device and Renderer exist, so their memory isn't in the figure.
    report("memory of an empty scene", megabytes(), "MB", 60);
    firstFrame();
    many();
    virtualClock();
    Device device({.width = 540, .height = 960, .offscreen = true, .vsync = false});
    Renderer renderer(device);
    sprites(renderer);
    cubes(renderer);
    return broken;
}

}  // namespace app
