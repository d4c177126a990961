/*
 * Shows toasts and loading veils on an empty scene and steps the frames to see when each comes and
 * goes. Times are checked from both sides, shortly before and shortly after a popup should change.
 */
#include <gtest/gtest.h>

#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/visible_texts.h"
#include "platform/front/loading.h"
#include "platform/front/scene_loading.h"
#include "platform/front/toast.h"
#include "tests/engine/finger.h"

namespace Tovani::test {

using namespace engine;

/// An empty scene with a canvas to show popups on, and another one to go to.
class PopupTest : public testing::Test, protected FingerStage {
protected:
    PopupTest() {
        // Runs once in the process, though the fixture is built for each test, so the two scenes
        // are added a single time.
        static const bool known = [] {
            for (const char* name : {"PopupsHere", "PopupsThere"})
                scenes::add({.name = name, .build = [] { Canvas::onto(); }});
            return true;
        }();
        scenes::load(known ? "PopupsHere" : "");
        frame();
    }
    // The half rounds to the nearest frame, as a product of 5.9999 would otherwise lose one.
    void play(double seconds) { frame(static_cast<int>(seconds * Time::frameRate + 0.5)); }
    static bool shows(std::string_view text) { return findText(visibleTexts(), text); }
};

TEST_F(PopupTest, ASecondToastTakesTheFirstOnesPlaceAndTime) {
    Show::View("一");
    play(1);
    Show::View("二");
    play(0.5);
    EXPECT_TRUE(shows("二") && !shows("一"));
    // This is 2.1 seconds after the first toast but only 1.1 after the second: a replacement does
    // not start the time anew.
    play(0.6);
    EXPECT_FALSE(shows("二"));
    Show::View("");
    EXPECT_FALSE(stage().find("Toast"));
}

TEST_F(PopupTest, AToastOutlivesTheChangeOfScene) {
    Show::View("用户数据错误！");
    scenes::load("PopupsThere");
    play(0.5);
    EXPECT_EQ(scenes::current().name, "PopupsThere");
    EXPECT_TRUE(shows("用户数据错误！"));
    play(2);
    EXPECT_FALSE(shows("用户数据错误！"));
}

TEST_F(PopupTest, AToastAndAVeilGoWhileAGameIsPaused) {
    // A paused game stops scaled time, so popups have to count real time or they would stay for
    // good.
    Time::scale = 0;
    Show::View("背包满了");
    play(1.9);
    EXPECT_TRUE(shows("背包满了"));
    play(0.2);
    EXPECT_FALSE(shows("背包满了"));
    Loading::Show();
    play(20.1);
    EXPECT_FALSE(stage().find<Loading>());
    Time::scale = 1;
}

TEST_F(PopupTest, ADelayedToastWaitsItsTime) {
    Show::View("一会儿", 3);
    play(2.9);
    EXPECT_FALSE(shows("一会儿"));
    play(0.5);
    EXPECT_TRUE(shows("一会儿"));
}

TEST_F(PopupTest, AVeilGoesTwentySecondsAfterItCame) {
    Loading::Show();
    play(15);
    Loading::Show("...加载页面中...");
    // At 19.8 seconds the veil is still there and at 20.2 it is gone: the second Show changes the
    // text, not the deadline.
    play(4.8);
    EXPECT_TRUE(shows("...加载页面中..."));
    play(0.4);
    EXPECT_FALSE(stage().find<Loading>());

    Loading::Show();
    Loading::Hide();
    EXPECT_FALSE(stage().find<Loading>());
}

TEST_F(PopupTest, ALaunchTakesTheLastWishAndNeverHangs) {
    // No scene has this name, so the veil must lift without one having loaded.
    AsyncLoadGame::Show("nowhere");
    play(0.5);
    EXPECT_FALSE(stage().find("SceneVeil"));

    Time::scale = 0;
    AsyncLoadGame::Show("PopupsHere");
    AsyncLoadGame::Show("PopupsThere");
    play(1);
    EXPECT_EQ(scenes::current().name, "PopupsThere");
    EXPECT_FALSE(stage().find("SceneVeil"));
}

}  // namespace Tovani::test
