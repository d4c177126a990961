/*
 * Counts the frames from Loading2 to MainHome twice, with the settings wiped beforehand so that
 * the first pass is a first start.
 */
#include <gtest/gtest.h>

#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/scene/scenes.h"
#include "tests/engine/finger.h"

namespace Tovani::test {

using namespace engine;

TEST(StartLoadingTest, OnlyTheFirstStartShowsWhatThereIsToPlay) {
    FingerStage stage;
    settings().removeAll();
    auto secondsToHome = [&] {
        scenes::load("Loading2");
        stage.frame();
        int frames = 0;
        while (scenes::current().name != "MainHome" && frames++ < 1000) stage.frame();
        return static_cast<double>(frames) / Time::frameRate;
    };
    // The order matters: what this call leaves behind shortens the next from about 6 seconds to
    // under 2.
    EXPECT_NEAR(secondsToHome(), 6, 0.2);
    EXPECT_LT(secondsToHome(), 2);
    settings().removeAll();
}

}  // namespace Tovani::test
