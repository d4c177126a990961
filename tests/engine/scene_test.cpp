/*
 * Runs the stage frame by frame and checks when behaviours wake, start, step and die, and what
 * becomes of their routines and tweens. Most tests build objects, advance a fixed number of frames
 * and compare a log or a position with the expected state at that moment. The frame counts rest on
 * 60 frames a second, so 0.1 s are six frames. The stage, the clock and the log are shared by the
 * whole process and have to be put back between tests.
 */
#include <gtest/gtest.h>

#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

using namespace engine;

namespace {

// Cleared before each test, since emptying the stage in TearDown lets the remaining speakers add
// their "gone".
std::string heard;

struct Speaker : Behaviour {
    std::string name;
    explicit Speaker(std::string n) : name(std::move(n)) {}
    void awake() override { heard += "awake " + name + ";"; }
    void start() override { heard += "start " + name + ";"; }
    void update() override { heard += "update " + name + ";"; }
    void onDestroy() override { heard += "gone " + name + ";"; }
};

struct Host : Behaviour {};

class SceneTest : public testing::Test {
protected:
    void SetUp() override { heard.clear(); }
    // The stage outlives the fixture, and some tests stop the time scale, which would freeze the
    // tests that follow.
    void TearDown() override {
        stage().clear();
        Time::scale = 1;
    }
    static void frames(int n) {
        while (n-- > 0) stage().runFrame();
    }
};

TEST_F(SceneTest, AllWakeBeforeAnyStarts) {
    {
        // While the scope is open nothing wakes. Its end wakes the whole tree, parent before
        // child, and the starts wait for the next frame.
        BuildScope scope;
        stage().create().with<Speaker>("a").child().with<Speaker>("b");
        EXPECT_EQ(heard, "");
    }
    EXPECT_EQ(heard, "awake a;awake b;");
    frames(1);
    EXPECT_EQ(heard, "awake a;awake b;start a;start b;update a;update b;");
}

TEST_F(SceneTest, DestroyedObjectsReadAsNoneAtOnce) {
    auto& parent = stage().create();
    auto& b = parent.child().add<Speaker>("x");
    Ref<Speaker> speaker = b;
    Ref<Object> child = b.object();
    // Destroying the parent takes the child along at once: both references read as none before any
    // frame has run. The speaker was never started, so its log goes straight from awake to gone,
    // and the frame after it adds nothing.
    parent.destroy();
    EXPECT_FALSE(speaker);
    EXPECT_FALSE(child);
    EXPECT_EQ(heard, "awake x;gone x;");
    frames(1);
    EXPECT_EQ(heard, "awake x;gone x;");
}

Routine inner(std::string* log) {
    *log += "(";
    co_await seconds(0.1f);
    *log += ")";
}
// Awaiting another routine runs it on the spot, so the log reads "a(" before the first wait. When
// the inner one ends, the outer goes on in the same frame, which gives ")b" together.
Routine outer(std::string* log) {
    *log += "a";
    co_await inner(log);
    *log += "b";
    co_await frame();
    *log += "c";
}

TEST_F(SceneTest, RoutinesRunAtOnceThenOverFrames) {
    std::string log;
    auto& host = stage().create().add<Host>();
    auto running = host.run(outer(&log));
    EXPECT_EQ(log, "a(");
    frames(5);
    EXPECT_EQ(log, "a(");
    frames(1);  // 0.1 s are six frames
    EXPECT_EQ(log, "a()b");
    frames(1);
    EXPECT_EQ(log, "a()bc");
    EXPECT_TRUE(running.done());
}

TEST_F(SceneTest, RoutinesEndWithTheirObjectAndHoldWithTheTimeScale) {
    std::string log;
    auto& host = stage().create().add<Host>();
    auto running = host.run(outer(&log));
    // Waits in seconds follow the scaled time: sixty frames at scale 0 use up nothing of the 0.1
    // s.
    Time::scale = 0;
    frames(60);
    EXPECT_EQ(log, "a(");
    Time::scale = 1;
    host.setEnabled(false);  // merely disabled: goes on
    frames(6);
    EXPECT_EQ(log, "a()b");
    // The routine now waits for its next frame. Switching the whole object off ends it there, so
    // "c" is never written and the handle reads as done.
    host.object().setActive(false);
    frames(3);
    EXPECT_EQ(log, "a()b");
    EXPECT_TRUE(running.done());
}

Routine killHost(Object* o, std::string* log) {
    co_await frame();
    // Destroying the host from inside must not free the routine while it is still running. It goes
    // on to its next co_await and is dropped there.
    o->destroy();
    *log += "still";
    co_await frame();
    *log += "never";
}
TEST_F(SceneTest, RoutineThatKillsItsHostGoesOnToItsNextWait) {
    std::string log;
    auto& host = stage().create().add<Host>();
    host.run(killHost(&host.object(), &log));
    frames(5);
    EXPECT_EQ(log, "still");
}

struct Counter : Behaviour {
    int count = 0, steps = 0;
    bool ready = false, shy = false;
    void start() override { ready = true; }
    void onEnable() override {
        if (shy) object().setActive(false);
    }
    // A step that came before start() would take off 1000, so a wrong order can't hide in the sum.
    void fixedUpdate() override { steps += ready ? 1 : -1000; }
    Routine counting() {
        for (;; ++count) co_await frame();
    }
};
struct Parting : Behaviour {
    void onDestroy() override { object().child().add<Speaker>("farewell"); }
};
TEST_F(SceneTest, NothingOfADeadBehaviourGoesOn) {
    auto& host = stage().create().add<Host>();
    auto& removed = host.object().add<Counter>();
    auto& far = stage().create().add<Counter>();
    // One routine runs on its own behaviour, the other belongs to far but is run by host. The
    // second has to end with far as well, though its host lives on, because it uses far's fields.
    auto own = removed.run(removed.counting()), foreign = host.run(far.counting());
    auto& tile = far.object().with<Parting>();
    // This tween needs three frames and is cut off after one, so what follows it must not be
    // called. The host's own tween must still arrive, since only a behaviour was removed there.
    tile.moveTo({1, 0, 0}, 0.05f).then([] { heard += "arrived"; });
    host.object().moveTo({1, 0, 0}, 0.1f);
    frames(1);
    host.object().remove(removed);
    tile.destroy();
    tile.child().add<Speaker>("late");
    // Drops what the destruction itself wrote, so that the check at the end hears only the later
    // frames.
    heard.clear();
    frames(20);
    EXPECT_TRUE(own.done());
    EXPECT_TRUE(foreign.done());
    EXPECT_EQ(host.object().position().x, 1);
    EXPECT_EQ(heard, "");
}

TEST_F(SceneTest, StepsComeAfterTheStartAndAShyObjectStaysAway) {
    auto& o = stage().create();
    auto& first = o.add<Counter>();
    auto& second = o.add<Counter>();
    frames(6);
    // Six frames are 0.1 s, which holds five steps of 0.02 s.
    EXPECT_EQ(first.steps, 5);
    o.setActive(false);
    // The first behaviour switches the object off again while it is being switched on. The second
    // must not be left active by the rest of that round.
    first.shy = true;
    o.setActive(true);
    EXPECT_FALSE(o.active() || second.active());
    first.shy = false;
    o.setActive(true);
    o.destroy(0.1f);
    // The delayed destroy must outlast this call. Its 0.1 s are six frames, so the object is gone
    // within seven.
    o.stopTweens();
    Ref<Object> left = o;
    frames(7);
    EXPECT_FALSE(left);
}

TEST_F(SceneTest, TweensEndExactlyAndAddUp) {
    auto& o = stage().create();
    bool done = false;
    o.moveTo({3, 0, 0}, 0.5f, ease::outBack).then([&] { done = true; });
    // Half a second is 30 frames, so after 29 the end isn't reached. The place is then compared
    // exactly, although outBack runs past its goal on the way.
    frames(29);
    EXPECT_FALSE(done);
    frames(1);
    EXPECT_TRUE(done);
    EXPECT_EQ(o.position(), (Vec3{3, 0, 0}));
    o.moveBy({1, 0, 0}, 0.2f);
    // Two moves at the same time add up: {3, 0, 0} with {1, 0, 0} and {0, 2, 0} makes {4, 2, 0}.
    // The punch and the shake leave nothing behind.
    o.moveBy({0, 2, 0}, 0.3f);
    o.punch(0.2f, 0.2f);
    o.shake(5, 0.2f);
    frames(30);
    EXPECT_NEAR(distance(o.position(), {4, 2, 0}), 0, 1e-4);
    EXPECT_NEAR(o.scale().x, 1, 1e-5);
    o.turnTo(-170, 0);
    frames(1);
    // The short way from -170 to 170 is 20 degrees back through -180, which is where half the time
    // ends. After finish() the angle reads 170 as asked, not -190.
    auto t = o.turnTo(170, 1, ease::linear);
    frames(30);
    EXPECT_NEAR(o.angle(), -180, 0.1);
    t.finish();
    EXPECT_EQ(o.angle(), 170);
}

TEST_F(SceneTest, AMotionThatBeginsAgainDoesNotAddToItself) {
    auto& o = stage().create();
    float widest = 0, farthest = 0;
    int ended = 0;
    for (int i = 0; i < 120; ++i) {
        // Three new punches and shakes a frame overlap for 120 frames. If they added up, the scale
        // would pass 1.2, yet all 360 endings must still be reported.
        for (int time = 0; time < 3; ++time) {
            o.punch(0.2f, 0.2f).then([&] { ++ended; });
            o.shake(5, 0.2f);
        }
        frames(1);
        widest = std::max(widest, o.scale().x), farthest = std::max(farthest, std::fabs(o.position().x));
    }
    EXPECT_GT(widest, 1.15f);
    EXPECT_LE(widest, 1.2001f);
    EXPECT_LE(farthest, 5);
    // The last punch lasts 0.2 s, that is 12 frames.
    frames(13);
    EXPECT_EQ(ended, 360) << "what follows them isn't lost";
    EXPECT_NEAR(o.scale().x, 1, 1e-4);
    EXPECT_NEAR(distance(o.position(), {}), 0, 1e-3);
}

TEST_F(SceneTest, PlacesFollowParentsAndAnchors) {
    auto& canvas = stage().create().sized(1080, 1920).pivoted({0, 0});
    auto& panel = canvas.child().sized(400, 200).anchored({1, 1}).at(-300, -200);
    auto& corner = panel.child().sized(10, 10).anchored({0, 0});
    // The panel's middle is at (1080 - 300, 1920 - 200) = (780, 1720). Half its size less gives
    // its lower left corner, (580, 1620).
    EXPECT_EQ(corner.worldPosition(), (Vec3{580, 1620, 0}));
    canvas.sized(1080, 2400);
    EXPECT_EQ(corner.worldPosition(), (Vec3{580, 2100, 0}));
    auto& other = stage().create().at(5, 5).turned(90).scaled(2);
    // A new parent leaves the place, turn and size in the world as they were, even under one that
    // is turned and doubled. The mirrored object below keeps its -1 too.
    corner.setParent(other);
    EXPECT_NEAR(distance(corner.worldPosition(), {580, 2100, 0}), 0, 1e-2);
    EXPECT_NEAR(corner.world().x.x, 1, 1e-4);
    auto& looksLeft = stage().create();
    looksLeft.setScale({-1, 1, 1});
    looksLeft.setParent(other);
    EXPECT_NEAR(looksLeft.world().x.x, -1, 1e-4);
}

TEST_F(SceneTest, ScenesAreFoundInTheRunningGameFirstAndRestoreTheDefaults) {
    scenes::add({"gameA", "Main", [] { stage().create("a"); }, true});
    scenes::add({"gameB", "Main", [] { stage().create("b"); }});
    scenes::add({"gameB", "Home", [] { stage().create("home"); }, true});
    // A game's name, in any case, leads to the scene marked true. "Main" exists in both games, and
    // the running one is asked first, so b is built and not a.
    ASSERT_TRUE(scenes::load("gameb"));
    stage().create("kept").keep();
    frames(1);
    ASSERT_TRUE(stage().find("home"));
    Time::step = 0.01f;
    Time::scale = 0;
    ASSERT_TRUE(scenes::load("Main"));
    frames(1);
    EXPECT_TRUE(stage().find("b") && stage().find("kept") && !stage().find("home"));
    // A scene change within a game keeps the step but resets the time scale. Going to another game
    // brings the step back to 0.02.
    EXPECT_EQ(Time::step, 0.01f);
    EXPECT_EQ(Time::scale, 1);
    auto load = scenes::loadAsync("gameA");
    // While activation is held, loading stops at 0.9 and the old scene stays.
    load.holdActivation(true);
    frames(20);
    EXPECT_FLOAT_EQ(load.progress(), 0.9f);
    load.holdActivation(false);
    frames(1);
    EXPECT_TRUE(load.done() && stage().find("a"));
    EXPECT_EQ(Time::step, 0.02f);
    EXPECT_FALSE(scenes::load("nowhere"));
}

}  // namespace
