/*
 * Moves simulated fingers and keys over a stage with a canvas and checks who hears what. Each
 * touch is offered to the controls from the front to the back, and what no control takes goes on
 * to the behaviours of the world. Many tests turn on time: taps soon after a control has vanished
 * are held back, so the frame counts between them matter, at 60 a second. Positions are in units
 * of a screen of 1080 by 1920, whose middle is (540, 960).
 */
#include <gtest/gtest.h>

#include "engine/input/touch_system.h"
#include "engine/scene/ornaments.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "tests/engine/finger.h"

using namespace engine;

namespace {

class TouchTest : public testing::Test {
protected:
    // Members are built in the order they are declared, so the finger stage stands before the
    // canvas is put on it.
    FingerStage s;
    Object& canvas = Canvas::onto();
};

struct Listener : Behaviour {
    std::string heard;
    void onPress(const Touch&) override { heard += "press "; }
    void onDrag(const Touch&) override { heard += "drag "; }
    void onRelease(const Touch&) override { heard += "release "; }
    void onClick(const Touch&) override { heard += "click "; }
    void onCancel(const Touch&) override { heard += "cancel "; }
};

}  // namespace

TEST_F(TouchTest, ButtonActsOnReleaseInsideOnly) {
    int taps = 0, refused = 0;
    auto& button = canvas.child("Start").at(0, -200).sized(480, 150).add<Button>();
    button.onTapped = [&] { ++taps; };
    button.onRefused = [&] { ++refused; };
    // The button's middle lies 200 below the screen's. It reaches from 300 to 780 across and from
    // 685 to 835 up, so 200 to the right is still inside and 300 upwards is not.
    Vec2 on{540, 760};
    struct {
        Vec2 from, to;
        int taps;
    } cases[]{{on, on, 1}, {on, on + Vec2{200, 0}, 1}, {on, on + Vec2{0, 300}, 0}, {on + Vec2{0, 300}, on, 0}};
    for (auto& c : cases) {
        taps = 0;
        s.drag(c.from, c.to);
        EXPECT_EQ(taps, c.taps) << c.to.x << "," << c.to.y;
    }
    taps = 0;
    s.down(on), s.up(on);  // both within one frame
    s.frame();
    EXPECT_EQ(taps, 1);
    button.setUsable(false);
    // A button that can't be used still takes the tap, but answers through onRefused.
    s.tap(on);
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(refused, 1);
}

TEST_F(TouchTest, QuickTapsPressNothingThatTheFirstHasBroughtThere) {
    struct Play : Behaviour {
        int presses = 0;
        void onPress(const Touch&) override { ++presses; }
    };
    // The play fills the screen behind everything. Start and result lie on the same spot, 390 to
    // 690 across, and the key begins right beside them at 695.
    auto& play = canvas.child().sized(1080, 1920).add<Play>();
    auto& start = canvas.child().sized(300, 150).add<Button>();
    auto& key = canvas.child().at(200, 0).sized(90, 90).add<Button>();
    auto& result = canvas.child("Result").sized(300, 150).add<Button>();
    int started = 0, keys = 0, results = 0;
    key.onTapped = [&] { ++keys; };
    result.onTapped = [&] { ++results; };
    const Vec2 on{540, 960};
    const auto begin = [&](bool buttonStays) {
        // A second of rest lets the taps of the part before run out, so that each part begins
        // fresh.
        s.frame(60);
        start.object().setActive(true);
        result.object().setActive(false);
        started = keys = play.presses = results = 0;
        // Start hides itself on its first tap unless buttonStays is set, which opens the way to
        // whatever lies under it. That tap is already counted, so three more make 4.
        start.onTapped = [&started, &start, buttonStays] { ++started, start.object().setActive(buttonStays); };
        s.tap(on);
    };

    begin(true);  // nothing has changed: every tap counts
    for (int i = 0; i < 3; ++i) s.tap(on), s.tap({695, 960});
    EXPECT_EQ(started, 4);
    EXPECT_EQ(keys, 3);

    begin(false);
    // Both fall on the place that start has just left, the second 60 beside the first. They were
    // meant for the button and must not reach the play.
    s.tap(on), s.tap(on + Vec2{60, 0});
    EXPECT_EQ(play.presses, 0);
    s.tap(on + Vec2{0, 200});  // meant, so far away
    EXPECT_EQ(play.presses, 1);
    // 24 frames, or 0.4 s, are long enough to have seen the change.
    s.frame(24), s.tap(on);
    EXPECT_EQ(play.presses, 2);

    begin(false);
    s.down(on), s.frame(30);  // a finger that stays plays
    EXPECT_EQ(play.presses, 1);
    s.up(on), s.frame();

    begin(false);
    s.drag(on, on + Vec2{0, 300});  // and one that swipes
    EXPECT_EQ(play.presses, 1);

    begin(false);
    result.object().setActive(true);
    s.frame(6), s.tap(on);
    EXPECT_EQ(results, 0);
    // A tap that is held back makes the wait begin again. So gaps of 16 frames, about 0.27 s,
    // never get through to the result, while a pause of 24 does.
    s.frame(16), s.tap(on), s.frame(16), s.tap(on);  // who taps four times without a look
    EXPECT_EQ(results, 0);
    s.frame(24), s.tap(on);
    EXPECT_EQ(results, 1);

    begin(false);
    // The same gaps that shut out the result let two of three taps through to the play, which
    // isn't a button.
    s.frame(16), s.tap(on), s.frame(16), s.tap(on), s.frame(16), s.tap(on);
    EXPECT_EQ(play.presses, 2);  // the play may ask for quick taps

    begin(false);
    // Once taps are expected, 13 frames, about 0.22 s, are enough for the play.
    Input::expectTaps();
    s.frame(13), s.tap(on);
    EXPECT_EQ(play.presses, 1);

    begin(false);
    result.object().setActive(true);
    s.frame(60), s.tap(on);
    // 0.6 s are 36 frames. Taps on the result after 20 of them are dropped, also 140 beside the
    // first, and the one after 20 more counts.
    Input::restTapped(0.6);
    s.frame(20), s.tap(on), s.tap(on + Vec2{140, 0}), s.tap({740, 960});
    EXPECT_EQ(results, 1);
    EXPECT_EQ(keys, 1);  // its neighbour doesn't wait
    s.frame(20), s.tap(on);
    EXPECT_EQ(results, 2);
}

TEST_F(TouchTest, NorDoesAQuickTapReachABareWorldWhereTheControlIsGone) {
    auto& start = canvas.child().sized(300, 150).add<Button>();
    start.onTapped = [&start] { start.object().destroy(); };
    const Vec2 on{540, 960};
    s.tap(on), s.frame(10);
    for (bool quick : {true, false}) {
        s.down(on), s.frame();
        // Nothing is under the finger in either round. The quick touch still reads as over a
        // control, so that a world which polls the input leaves it alone.
        EXPECT_EQ(Input::overControl(), quick);
        s.up(on), s.frame(30);
    }
}

TEST_F(TouchTest, OnlyWhatTakesTouchesStopsThem) {
    auto& below = canvas.child().sized(400, 400).add<Listener>();
    // Lies in front of the listener but has no behaviour that takes touches, so the tap goes
    // through it.
    auto& picture = canvas.child("Picture").sized(400, 400);
    s.tap({540, 960});
    EXPECT_EQ(below.heard, "press release click ");
    EXPECT_TRUE(Input::overControl());

    below.heard.clear();
    picture.add<Blocker>();
    s.tap({540, 960});
    EXPECT_EQ(below.heard, "");
    picture.setAlpha(0);  // a veil faded out
    s.tap({540, 960});
    EXPECT_EQ(below.heard, "press release click ");
    // Something hidden hears nothing. The text is still that of the tap before, since it wasn't
    // cleared.
    below.object().setHidden(true);
    s.tap({540, 960});
    EXPECT_EQ(below.heard, "press release click ");
    EXPECT_FALSE(Input::overControl());
}

TEST_F(TouchTest, NearerCanvasAndLaterSiblingComeFirst) {
    auto& first = canvas.child().sized(400, 400).add<Listener>();
    auto& second = canvas.child().sized(400, 400).add<Listener>();
    s.tap({540, 960});
    EXPECT_EQ(first.heard, "");
    // The canvas with the higher number is nearer. The small listener on 5 gets the tap before the
    // blocker on 1, which in turn keeps it from the first canvas.
    auto& front = Canvas::onto(5).child().sized(50, 50).add<Listener>();
    Canvas::onto(1).child().sized(400, 400).add<Blocker>();
    second.heard.clear();
    s.tap({540, 960});
    EXPECT_EQ(front.heard, "press release click ");
    EXPECT_EQ(second.heard, "");
}

TEST_F(TouchTest, SmallControlsTakeTouchesNearbyButNotTheirNeighbours) {
    canvas.child().sized(1000, 600).add<Blocker>();
    // The two cover 470 to 530 and 550 to 610. A tap at 450 misses the left one by 20 and still
    // counts for it, ahead of the blocker behind. One at 525 is really on the left one, which
    // beats the mere nearness of the right.
    auto& small = canvas.child().at(-40, 0).sized(60, 60).add<Button>();
    auto& other = canvas.child().at(40, 0).sized(60, 60).add<Button>();
    int left = 0, right = 0;
    small.onTapped = [&] { ++left; };
    other.onTapped = [&] { ++right; };
    s.tap({500 - 50, 960});  // beside the left one
    s.tap({525, 960});       // on it, but within the reach of the right one
    EXPECT_EQ(left, 2);
    EXPECT_EQ(right, 0);
}

TEST_F(TouchTest, WhatIsCarriedAwayIsNotClicked) {
    static std::string order;
    order.clear();
    struct Piece : Behaviour {
        void onPress(const Touch&) override {}
        // The piece follows the finger, so the release falls inside it. Being inside can't decide
        // on a click here: the way travelled has to.
        void onDrag(const Touch& t) override { object().setWorldPosition(t.world); }
        void onRelease(const Touch&) override { order += "release "; }
        void onClick(const Touch&) override { order += "click "; }
    };
    canvas.child("piece").at(-300, 0).sized(100, 100).add<Piece>();
    s.drag({240, 960}, {840, 960});
    EXPECT_EQ(order, "release ");
}

TEST_F(TouchTest, SwipesAreToldWhileTheFingerMoves) {
    struct World : Behaviour {
        std::vector<Swipe> swipes;
        int taps = 0;
        void onSwipe(const Swipe& s) override { swipes.push_back(s); }
        void onTap(const Touch&) override { ++taps; }
    };
    auto& world = stage().create().add<World>();
    // The direction knows eight ways and straight only four. {50, 45} is about 42 degrees, so it
    // reads as UpRight, and as Right because x is the larger part.
    struct {
        Vec2 way;
        Direction direction, straight;
    } cases[]{{{60, 5}, Direction::Right, Direction::Right}, {{50, 45}, Direction::UpRight, Direction::Right},
              {{0, 60}, Direction::Up, Direction::Up},       {{-45, 50}, Direction::UpLeft, Direction::Up},
              {{-60, -9}, Direction::Left, Direction::Left}, {{-50, -45}, Direction::DownLeft, Direction::Left},
              {{9, -60}, Direction::Down, Direction::Down},  {{45, -50}, Direction::DownRight, Direction::Down}};
    for (auto& c : cases) {
        world.swipes.clear();
        s.down({500, 500}), s.frame();
        s.move(Vec2{500, 500} + c.way), s.frame();
        // The swipe is told during the move, before the finger lifts, and lifting adds no second
        // one.
        ASSERT_EQ(world.swipes.size(), 1u);
        EXPECT_EQ(world.swipes[0].direction, c.direction);
        EXPECT_EQ(world.swipes[0].straight, c.straight);
        s.up({500, 500}), s.frame();
        EXPECT_EQ(world.swipes.size(), 1u);
    }
    EXPECT_EQ(world.taps, 0);
    s.tap({500, 500});
    EXPECT_EQ(world.taps, 1);
    canvas.child().sized(1080, 1920).add<Blocker>();
    s.tap({500, 500});
    s.drag({500, 500}, {800, 500});
    EXPECT_EQ(world.taps, 1);
    EXPECT_EQ(world.swipes.size(), 1u);
}

TEST_F(TouchTest, TwoFingersPinchAndTwist) {
    struct World : Behaviour {
        float scale = 1, degrees = 0;
        void onPinch(Vec2, float s, float d) override { scale *= s, degrees += d; }
    };
    auto& world = stage().create().add<World>();
    s.down({400, 500}, 0), s.down({600, 500}, 1), s.frame();
    // The distance grows from 200 to 400, so the scale doubles. The next move keeps the 400 and
    // turns the line between the fingers from level to upright, 90 degrees against the clock.
    s.move({300, 500}, 0), s.move({700, 500}, 1), s.frame();
    EXPECT_NEAR(world.scale, 2, 1e-4);
    s.move({500, 300}, 0), s.move({500, 700}, 1), s.frame();
    EXPECT_NEAR(world.degrees, 90, 1e-3);
}

TEST_F(TouchTest, ElementsKeepToTheirAnchorOnTallScreens) {
    auto& top = canvas.child().anchored({0.5f, 1}).at(0, -100).sized(200, 100);
    // The anchor is in the middle of the upper edge, so the place is 1920 - 100, and 2400 - 100 on
    // the taller screen.
    EXPECT_EQ(top.worldPosition(), Vec3(540, 1820, 0));
    stage().setScreen({1080, 2400});
    s.frame();
    EXPECT_EQ(top.worldPosition(), Vec3(540, 2300, 0));
}

TEST_F(TouchTest, KeysArePolledAndHeardOnce) {
    struct Ear : Behaviour {
        int left = 0, back = 0;
        void onKey(int key, bool down) override { left += key == Key::Left && down; }
        // The count is never 0 here, so the answer is true.
        bool onBack() override { return ++back; }
    };
    auto& ear = stage().create().add<Ear>();
    Input::key("left", true), s.frame();
    EXPECT_TRUE(Input::pressed(Key::Left));
    EXPECT_EQ(Input::horizontal(), -1);
    Input::key("left", true), s.frame();  // the keyboard's own repeat
    EXPECT_FALSE(Input::pressed(Key::Left));
    EXPECT_TRUE(Input::held(Key::Left));
    Input::key("left", false), Input::key("escape", true), s.frame();
    EXPECT_TRUE(Input::released(Key::Left));
    EXPECT_EQ(ear.left, 1);
    EXPECT_EQ(ear.back, 1);
    for (int press : {1, 2, 3}) {  // a hasty second one would leave what the first has opened
        // The first of these follows the earlier escape by one frame and is ignored. After 24
        // frames the second counts, and the third is too soon again, which leaves 2.
        Input::key("escape", false), Input::key("escape", true), s.frame(press == 1 ? 24 : 1);
    }
    EXPECT_EQ(ear.back, 2);
}

TEST_F(TouchTest, OrnamentsRestWhereNoFingerIsAndNothingIsPlayed) {
    Object &endless = canvas.child(), &once = canvas.child();
    // Runs 100 units a second without an end, so as long as it isn't resting its place differs
    // between two frames.
    endless.moveBy({6000, 0, 0}, 60, ease::linear).loop();
    const auto moved = [&](int frames) {
        const float before = endless.position().x;
        s.frame(frames);
        return endless.position().x != before;
    };
    s.tap({500, 500});
    EXPECT_TRUE(moved(9 * 60));
    // By the end of this 14 s have passed since the tap, and the endless tween has come to rest.
    moved(5 * 60);
    EXPECT_FALSE(moved(60));
    once.moveBy({100, 0, 0}, 0.5f);
    s.frame(60);
    EXPECT_NEAR(once.position().x, 100, 0.1) << "what has an end gets there";
    s.tap({500, 500});
    EXPECT_TRUE(moved(10));
    // While needed is set before every frame, 20 s without a finger don't bring it to rest.
    for (int i = 0; i < 20 * 60; ++i) Ornaments::needed = true, s.frame();
    EXPECT_TRUE(moved(1)) << "a play that is only watched";
}
