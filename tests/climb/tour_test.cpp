/*
 * Goes through the scenes in repeated tours, playing each briefly, and watches the mean heap in
 * use until it stops rising. A tour's mean is taken over the same scenes in the same order, so two
 * tours can be compared directly. The watch's verdict carries the line of means, which explains
 * any failure.
 */
#include <gtest/gtest.h>
#include <malloc.h>

#include "app/play/display.h"
#include "app/play/game_player.h"
#include "app/play/playthrough.h"
#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/data/wall_clock.h"
#include "engine/scene/scenes.h"
#include "tests/new_phone.h"

namespace {

// With the textures and meshes, which a software renderer keeps there too.
double heapMegabytes() {
    const auto heap = mallinfo2();
    // Blocks that malloc maps on their own are not in uordblks, so large buffers would be missed
    // without hblkhd.
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

TEST(Tour, MemoryLevelsOffOverAllScenes) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the sanitizers have a heap of their own";
#endif
    newPhone();
    app::Display display(108, 192);
    app::VirtualPlayer player;
    app::LocalAccount account;
    const auto visit = [&](const engine::SceneInfo& scene) {
        // The same seed on every visit keeps chance from making one tour heavier than the next.
        engine::dice().seed(1);
        engine::scenes::load(scene.game + "/" + scene.name);
        player.wait(0.5);
        display.show();
        if (!scene.game.empty() && !app::inPlay()) app::goOn(player), player.wait(0.5);
        if (!app::inPlay()) return;
        player.tapAt(player.middle());
        player.wait(1);
        display.show();
    };
    const auto meanOfTour = [&] {
        double sum = 0;
        int visits = 0;
        for (const engine::SceneInfo& scene : engine::scenes::all())
            if (scene.game != "tests") visit(scene), sum += heapMegabytes(), ++visits;
        return sum / visits;
    };

    // A cache may still grow by a step in any tour; what is never given back grows in every one.
    const double atStart = heapMegabytes();
    std::vector<double> means;
    // Three tours are the least, and the last step must be under 0.5 MB: 40, 48, 48.3 is level,
    // while 40, 48, 49 goes on. A fall counts as level too.
    const auto level = [&] { return means.size() >= 3 && means.back() - means.end()[-2] < 0.5; };
    const app::Verdict verdict = app::Watch(player).over([&] {
        // Ten tours are the limit, so a steady leak ends the loop and then fails the check of
        // level.
        std::string line = "MB in the tours:";
        while (!level() && means.size() < 10) line += engine::concat(" ", means.emplace_back(meanOfTour() - atStart));
        return line;
    });
    engine::stage().clear();
    engine::wallClock().followSystem();
    ASSERT_TRUE(verdict.good) << verdict.line;
    EXPECT_TRUE(level()) << verdict.line;
    EXPECT_LT(means.back(), 150) << verdict.line;
    std::cout << verdict.line << '\n';
}

}  // namespace
