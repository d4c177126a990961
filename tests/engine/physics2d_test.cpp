/*
 * Plays small 2D scenes and compares the outcome with numbers worked out by hand. A test puts
 * objects with colliders, bodies or joints on the stage, lets a number of steps of 0.02 seconds
 * pass, and then looks at places, speeds and contacts. An Ear on an object notes contacts as text:
 * a plus and the other's name when one begins, a minus and the name when it ends. Tests that loop
 * over several cases clear the stage before each, so that nothing of the last case is in the way.
 */
#include "engine/physics/physics2d.h"

#include "engine/physics/joints.h"
#include "engine/scene/camera.h"
#include "engine/scene/scenes.h"
#include "tests/engine/physics_fixture.h"

namespace engine {
namespace {

using Physics2DTest = PhysicsTest;
using Ear = EarFor<Contact>;

Object& make(const char* name, float x, float y) { return stage().create(name).at(x, y); }
// The box is 1 high and centred on its object, which therefore sits half a unit lower: a top of 0
// puts it at -0.5.
Object& floorAt(float top) {
    Object& o = make("floor", 0, top - 0.5f);
    o.add<Collider>().box({100, 1});
    return o;
}

// A force of 300 on a mass of 2 gives 300 * 0.02 / 2 = 3 in one step, and the five steps after it
// add nothing. An impulse isn't multiplied by time: 4 / 2 = 2, to be seen at once without a step.
TEST_F(Physics2DTest, ForceActsForExactlyOneStep) {
    auto& body = make("ball", 0, 0).add<Body>().gravity(0).mass(2);
    body.circle(0.5f);
    body.push({300, 0});
    steps(1);
    EXPECT_NEAR(body.velocity().x, 300 * 0.02f / 2, 1e-4f);
    steps(5);
    EXPECT_NEAR(body.velocity().x, 3, 1e-4f);
    body.impulse({0, 4});
    EXPECT_NEAR(body.velocity().y, 2, 1e-4f);
}

TEST_F(Physics2DTest, TowersStandStillAndFallAsleep) {
    struct {
        int rows, columns;
        // How far odd rows are shifted. The first case is a single column of 40 boxes, the second
        // a wall of 20 rows laid like bricks, half a box apart.
        float offset;
    } cases[] = {{40, 1, 0}, {20, 5, 0.5f}};
    for (auto c : cases) {
        SCOPED_TRACE(c.columns);
        stage().clear();
        floorAt(0);
        std::vector<std::pair<Body*, Vec2>> boxes;
        for (int row = 0; row < c.rows; ++row)
            for (int i = 0; i < c.columns; ++i) {
                Vec2 at{static_cast<float>(i) + (row % 2 ? c.offset : 0), 0.5f + static_cast<float>(row)};
                boxes.emplace_back(&make("box", at.x, at.y).add<Body>(), at);
                boxes.back().first->box({1, 1});
            }
        steps(400);
        for (auto& [box, at] : boxes) {
            ASSERT_LT(distance(box->object().position().xy(), at), 0.2f) << at.y;
            ASSERT_TRUE(box->asleep()) << at.y;
        }
    }
}

// Each ear destroys both objects, so whichever is told first takes the other away. The contact
// must still reach the second, and the text shows that each is told once, the ground before the
// ball.
TEST_F(Physics2DTest, BothHearAlthoughTheFirstDestroysTheOther) {
    auto& ground = floorAt(0);
    auto& ball = make("ball", 0, 3);
    ball.add<Body>().circle(0.5f);
    std::string heard;
    auto destroyBoth = [&] { ball.destroy(), ground.destroy(); };
    ground.add<Ear>().action = [&] { heard += "ground ", destroyBoth(); };
    ball.add<Ear>().action = [&] { heard += "ball ", destroyBoth(); };
    steps(60);
    EXPECT_EQ(heard, "ground ball ");
}

TEST_F(Physics2DTest, ContactsTellPointNormalAndSpeed) {
    auto& ground = floorAt(0).add<Ear>();
    auto& ball = make("ball", 0, 3);
    ball.add<Body>().circle(0.5f);
    auto& ear = ball.add<Ear>();
    steps(60);
    ASSERT_EQ(ear.begun.size(), 1u);
    // The normal points towards the one who listens: up for the ball, down for the ground. The
    // velocity is the other's as seen by the listener, so for the falling ball the ground comes up
    // and the value is positive.
    EXPECT_GT(ear.begun[0].normal.y, 0.99f);
    EXPECT_LT(ground.begun[0].normal.y, -0.99f);
    EXPECT_NEAR(ear.begun[0].point.y, 0, 0.1f);
    EXPECT_GT(ear.begun[0].velocity.y, 5);
    EXPECT_LT(ground.begun[0].velocity.y, -5);
    EXPECT_GT(ear.stays, 10);
    // Switching the ball off ends the contact too, and the ground hears of it with the next step.
    ball.setActive(false);
    steps(1);
    EXPECT_EQ(ground.heard, "+ball-ball");
}

TEST_F(Physics2DTest, TriggersFeelWhatPassesWithinAStep) {
    struct {
        const char* how;
        // Going from -0.5 to 0.5, the shot touches the thin line neither before nor after, so it's
        // felt only if the way between is looked at. A jump of 20 counts as being put elsewhere,
        // and nothing on the way is felt.
        float jump;
        bool felt;
    } cases[] = {{"moved by hand", 1, true}, {"put elsewhere", 20, false}};
    for (auto c : cases) {
        SCOPED_TRACE(c.how);
        stage().clear();
        auto& line = make("line", 0, 0);
        line.add<Collider>().box({0.05f, 4}).trigger();
        auto& ear = line.add<Ear>();
        auto& shot = make("shot", -c.jump / 2, 0);
        shot.add<Body>(Body::Kinematic).circle(0.1f);
        steps(1);
        shot.at(c.jump / 2, 0);
        steps(3);
        EXPECT_EQ(ear.heard, c.felt ? "+shot-shot" : "");
    }
}

TEST_F(Physics2DTest, DestroyedInATriggerStillEnds) {
    auto& zone = make("zone", 0, 0);
    zone.add<Collider>().circle(2).trigger();
    auto& ear = zone.add<Ear>();
    auto& guest = make("guest", 0, 0);
    guest.add<Body>().gravity(0).circle(0.5f);
    steps(4);
    // The first of the four steps begins the contact, and the other three count as stays.
    EXPECT_EQ(ear.stays, 3);
    // Half a step's delay, so the guest vanishes while still inside; the zone must hear the end
    // although nothing moved out.
    guest.destroy(0.01f);
    steps(2);
    EXPECT_EQ(ear.heard, "+guest-guest");
}

TEST_F(Physics2DTest, GrowsUnderContact) {
    floorAt(0);
    auto& box = make("box", 0, 0.5f);
    auto& body = box.add<Body>();
    body.box({1, 1});
    auto& ear = box.add<Ear>();
    // One percent 110 times makes the box about three times as large. Each time it grows a little
    // into the floor and has to be pushed out, without the contact ever ending or the box gaining
    // speed.
    for (int i = 0; i < 110; ++i) {
        box.setScale(box.scale().x * 1.01f);
        steps(2);
    }
    steps(50);
    EXPECT_NEAR(box.position().y, box.scale().y / 2, 0.03f);
    EXPECT_NEAR(body.velocity().length(), 0, 0.01f);
    EXPECT_EQ(ear.heard, "+floor");
}

// No step runs between the changes and the questions, so each question has to take in the new
// places first. The wall's face is at -0.5 to begin with, 4.5 from the start of the ray.
TEST_F(Physics2DTest, QuestionsSeePlacesWrittenInTheSameFrame) {
    auto& wall = make("wall", 0, 0);
    wall.add<Collider>().box({1, 1});
    auto& other = make("other", 9, 0).layered(3);
    other.add<Collider>().circle(1);
    EXPECT_NEAR(Physics2D::ray({-5, 0}, {1, 0}).distance, 4.5f, 1e-3f);
    wall.at(2, 0).turned(45);
    auto hit = Physics2D::ray({-5, 0}, {1, 0});
    EXPECT_EQ(hit.object, &wall);
    // Turned by 45 degrees, the unit box points a corner at the ray, sqrt(0.5) or about 0.71 from
    // its centre at 2: 7 - 0.71 = 6.29.
    EXPECT_NEAR(hit.distance, 7 - std::sqrt(0.5f), 1e-2f);
    EXPECT_EQ(Physics2D::rayAll({-5, 0}, {1, 0}).size(), 2u);
    // The last argument is a mask with one bit for each layer, so 1 << 3 leaves just layer 3 and
    // the ray ignores the wall.
    EXPECT_EQ(Physics2D::ray({-5, 0}, {1, 0}, 100, 1 << 3).object, &other);
    // A ray that starts inside a shape hits it at distance 0.
    EXPECT_EQ(Physics2D::ray({9, 0}, {1, 0}).distance, 0);
    EXPECT_EQ(Physics2D::at({2, 0}), std::vector<Object*>{&wall});
    wall.setActive(false);
    EXPECT_EQ(Physics2D::ray({-5, 0}, {1, 0}).object, &other);
}

// The child's collider belongs to the body of its parent. The cross rests on its bar at 0.5, and
// the arm then reaches from 0 to 3, so the point at 2.5 lies in the arm alone.
TEST_F(Physics2DTest, PartsMakeOneBodyThatReturnsClean) {
    floorAt(0);
    auto& body = make("cross", 0, 5).add<Body>();
    body.box({3, 1});
    body.object().child("arm").at(0, 1).add<Collider>().box({1, 3});
    steps(100);
    EXPECT_NEAR(body.object().position().y, 0.5f, 0.05f);
    EXPECT_EQ(Physics2D::at({0, 2.5f}).front()->name(), "arm");
    // This speed must be gone when the body returns: switched off and on again, it starts at rest.
    body.velocity({0, 20});
    body.object().setActive(false);
    EXPECT_TRUE(Physics2D::at({0, 2.5f}).empty());
    body.object().at(0, 0.5f).setActive(true);
    steps(1);
    EXPECT_NEAR(body.velocity().y, 0, 0.01f);
}

// The ball comes to rest inside the cup, on its bottom at 0.5 plus the radius of 0.5. Were the
// hollow filled, it would stop on the rim at 3. The two points ask the same of the shape itself:
// nothing in the hollow, something in the right-hand wall.
TEST_F(Physics2DTest, OutlinesMayHaveDents) {
    auto& cup = make("cup", 0, 0);
    cup.add<Collider>().polygon({{-2, 0}, {2, 0}, {2, 3}, {1.5f, 3}, {1.5f, 0.5f}, {-1.5f, 0.5f}, {-1.5f, 3}, {-2, 3}});
    auto& ball = make("ball", 0, 5);
    ball.add<Body>().circle(0.5f);
    steps(150);
    EXPECT_NEAR(ball.position().y, 1, 0.02f);
    EXPECT_TRUE(Physics2D::at({0, 2.5f}).empty());
    EXPECT_FALSE(Physics2D::at({1.75f, 2.9f}).empty());
}

TEST_F(Physics2DTest, FreezingAndKinds) {
    floorAt(0);
    auto& lift = make("lift", 10, 3).add<Body>().freeze(Body::Y | Body::Turn);
    lift.box({1, 1});
    lift.impulse({5, 5});
    auto& fixed = make("fixed", 20, 3).add<Body>(Body::Kinematic);
    fixed.circle(0.5f);
    steps(50);
    // Compared exactly, since neither gravity nor the upward half of the impulse may move a frozen
    // axis at all.
    EXPECT_EQ(lift.object().position().y, 3);
    EXPECT_GT(lift.object().position().x, 13);
    EXPECT_EQ(fixed.object().position().y, 3);
    // A kinematic body doesn't fall; from here on it does, and one second is enough to reach the
    // floor.
    fixed.kind(Body::Dynamic);
    steps(50);
    EXPECT_NEAR(fixed.object().position().y, 0.5f, 0.05f);
}

TEST_F(Physics2DTest, WhatIsMovedByHandWakesSleepers) {
    struct {
        const char* how;
        // Without its ground the box falls freely for 50 steps, one second, which is about 5
        // units. Raised to 0.3, the ground carries it at 0.3 + 0.1 + 0.5 = 0.9. In both cases the
        // sleeping box is never touched itself, so moving the ground has to wake it.
        float groundTo, boxEndsAt;
    } cases[] = {{"ground taken away", -90, 0.6f - 5}, {"raised into the box", 0.3f, 0.9f}};
    for (auto c : cases) {
        SCOPED_TRACE(c.how);
        stage().clear();
        auto& ground = make("ground", 0, 0);
        ground.add<Collider>().box({4, 0.2f});
        auto& box = make("box", 0, 0.6f);
        auto& body = box.add<Body>();
        body.box({1, 1});
        steps(100);
        ASSERT_TRUE(body.asleep());
        ground.at(0, c.groundTo);
        steps(50);
        EXPECT_NEAR(box.position().y, c.boxEndsAt, 0.1f);
    }
}

// A hundred units make a metre here, so gravity is a hundred times as large as well. The ball
// starts at 1920 - 100 = 1820, gains about 20 of speed in the first step and later rests at 100 +
// 40 = 140.
TEST_F(Physics2DTest, PlaysInScreenUnits) {
    Physics2D::metre = 100;
    Physics2D::gravity = {0, -981};
    auto& canvas = make("canvas", 0, 0).sized(1080, 1920).pivoted({0, 0});
    auto& ground = canvas.child("ground").sized(1000, 100).anchored({0.5f, 0}).at(0, 50);
    ground.add<Collider>().box();
    auto& ball = canvas.child("ball").sized(80, 80).anchored({0.5f, 1}).at(0, -100);
    ball.add<Body>().velocity({50, -4000}).box();
    steps(1);
    EXPECT_NEAR(ball.worldPosition().y, 1820 - 4020 * 0.02f, 1);
    steps(100);
    EXPECT_NEAR(ball.worldPosition().y, 140, 2);
    // box() without a size follows the size of its object. The ground now reaches up to 150, so
    // the point at 145 lies in it as well as in the ball.
    ground.sized(1000, 200);
    EXPECT_EQ(Physics2D::at({540, 145}).size(), 2u);
}

TEST_F(Physics2DTest, FingersFindTheTopmost) {
    auto& camera = make("camera", 0, 0).at(0, 0, -10).add<Camera>();
    camera.halfHeight = 5;
    auto& low = make("low", 0, 0);
    low.add<Collider>().circle(1);
    auto& high = make("high", 0, 0).ordered(2);
    high.add<Collider>().circle(1);
    make("middle", 0, 0).ordered(1).add<Collider>().circle(1).trigger();
    // Asks the stage's systems for what lies under a point of the screen, passing over one object;
    // if several answer, the last one counts.
    auto under = [](Vec2 screen, Object* except) {
        Object* found = nullptr;
        for (auto s : stage().systems())
            if (auto p = s->pick(screen, [&](Object& o) { return &o != except; }); p.object) found = p.object;
        return found;
    };
    Vec2 centre = stage().screen() / 2;
    EXPECT_EQ(under(centre, nullptr), &high);
    // Triggers can be picked too, and hidden objects can't, as the next lines show.
    EXPECT_EQ(under(centre, &high)->name(), "middle");
    high.setHidden(true);
    EXPECT_EQ(under(centre, nullptr)->name(), "middle");
    EXPECT_EQ(under({centre.x, 5}, nullptr), nullptr);
}

// Three setups far enough apart to share one run. The door hangs by its left end and falls until
// the hinge stops it at -30. A negative motor turns the wheels clockwise, which drives the car to
// the right. The hook has no ground and is held by its pull alone.
TEST_F(Physics2DTest, JointsHoldAndDrive) {
    floorAt(0);
    auto& door = make("door", 20, 5);
    door.add<Body>().box({4, 0.5f});
    door.add<Hinge>(Vec2{-2, 0}).limits(-30, 30);

    auto& car = make("car", 0, 1);
    car.add<Body>().box({3, 0.5f});
    for (float x : {-1.0f, 1.0f}) {
        auto& wheel = make("wheel", x, 0.5f);
        wheel.add<Body>().circle(0.5f).friction(1);
        wheel.add<Axle>(car).motor(-720, 50);
    }

    auto& hook = make("hook", -20, 3);
    hook.add<Body>().circle(0.2f);
    hook.add<Pull>().to({-25, 6});

    steps(200);
    EXPECT_NEAR(door.angle(), -30, 2);
    EXPECT_GT(car.position().x, 5);
    EXPECT_NEAR(hook.position().x, -25, 0.3f);
}

TEST_F(Physics2DTest, KeptBodiesGoOnInTheNextScene) {
    scenes::add({"physics test", "EmptyPhysics", [] { floorAt(0); }});
    auto& hero = make("hero", 0, 3).keep();
    hero.child("hat").at(0, 1).add<Collider>().box({1, 1});
    hero.add<Body>().box({1, 1});
    make("gone", 0, 0).add<Collider>().box({9, 1});
    steps(2);
    // After two steps the hero has hardly any speed, so it gets down to 0.5 only if loading the
    // scene brings gravity back.
    Physics2D::gravity = {};
    scenes::load("EmptyPhysics");
    steps(1);
    Time::frameRate = 50;
    steps(100);
    EXPECT_NEAR(hero.position().y, 0.5f, 0.02f);
    // The hat came along with its parent and sits at 0.5 + 1 = 1.5, once and not twice.
    EXPECT_EQ(Physics2D::at({0, 1.5f}).size(), 1u);
}

TEST_F(Physics2DTest, TheSameStepsGiveTheSameRun) {
    auto play = [] {
        stage().clear();
        floorAt(0);
        for (int i = 0; i < 60; ++i) {
            auto& o = make("thing", static_cast<float>(i % 7) * 0.9f, 1 + static_cast<float>(i) * 0.7f);
            i % 3 ? o.add<Body>().box({1, 0.8f}) : o.add<Body>().circle(0.5f).bounce(0.5f);
        }
        steps(300);
        std::vector<Vec3> places;
        for (auto o : stage().roots()) places.push_back(o->position());
        return places;
    };
    // Compared without any tolerance: the two runs must agree to the last bit, and list their
    // objects in the same order.
    EXPECT_EQ(play(), play());
}

TEST_F(Physics2DTest, NoBallPassesThroughAFlipper) {
    int passed = 0;
    for (int shot = 0; shot < 200; ++shot) {
        stage().clear();
        auto& flipper = make("flipper", 0, 0).add<Body>().gravity(0);
        flipper.box({1.4f, 0.12f}, {0.7f, 0});
        flipper.object().add<Hinge>().limits(-25, 25);
        // The shots differ in where they meet the flipper (ten places), in height (twenty) and in
        // speed (every third is four times as fast), and below in how many steps pass before the
        // flipper swings up, from 2 to 8.
        auto& ball = make("ball", 0.4f + 0.07f * float(shot % 10), 1.2f + 0.03f * float(shot / 10)).add<Body>();
        ball.mass(0.1f).velocity({0, shot % 3 ? -5.0f : -20.0f}).circle(0.1f);
        for (int step = 0; step < 20; ++step) {
            flipper.torque(step < 2 + shot % 7 ? -60.0f : 300.0f);
            steps(1);
            // Turning the ball's place back by the flipper's angle shows it as the flipper sees
            // it. The flipper then lies along x from 0 to 1.4, and a ball below 0 within that
            // length has gone through.
            Vec2 seen = ball.object().position().xy().rotated(-flipper.object().angle());
            if (seen.x > 1.3f || seen.x < 0.1f) break;  // round an end
            // Setting step to 20 ends the loop, so a shot is counted once at most.
            if (seen.y < 0) ++passed, step = 20;
        }
    }
    EXPECT_EQ(passed, 0);
}

// The pull is made while the body can't move and has nothing to act on yet. It must not be lost
// when the kind changes.
TEST_F(Physics2DTest, ASpringMadeOnAStaticBodyPullsOnceItIsDynamic) {
    auto& body = make("spider", 0, 0).add<Body>(Body::Static);
    body.circle(0.3f);
    body.object().add<Pull>().to({0, 3});
    steps(2);
    body.kind(Body::Dynamic);
    steps(50);
    EXPECT_NEAR(body.object().position().y, 3, 0.1f);
}

TEST_F(Physics2DTest, WhatStepsSomewherePushesWhatItMeets) {
    for (auto kind : {Body::Kinematic, Body::Dynamic}) {
        stage().clear();
        // The large mass keeps the crumb from holding up the dynamic shield.
        auto& shield = make("shield", 0, 0).add<Body>(kind).gravity(0).mass(1000);
        shield.circle(0.25f);
        auto& crumb = make("crumb", 1.5f, 0).add<Body>().gravity(0);
        crumb.circle(0.1f);
        for (float x : {1.0f, 2.0f, 3.0f}) shield.stepTo({x, 0}), steps(1);
        steps(2);
        EXPECT_NEAR(shield.object().position().x, 3, 0.01f);
        // One unit in a step is a speed of 50, which has to be gone once no further step is asked
        // for.
        EXPECT_NEAR(shield.velocity().length(), 0, 1e-6f);
        // The two touch at 0.25 + 0.1 = 0.35 apart, so a crumb pushed along ends at 3.35 or
        // further.
        EXPECT_GT(crumb.object().position().x, 3.3f);
    }
}

// The box slides over dozens of short pieces without friction, so any loss of speed would come
// from catching on a joint between two of them. For the lower side gravity is turned round and
// presses the box up against the line. Even the fastest covers just 21 units in 150 steps, and the
// line goes on to 29.7.
TEST_F(Physics2DTest, ALineHasNoSeamsOnEitherSide) {
    std::vector<Vec2> points;
    for (int i = -5; i < 100; ++i) points.push_back({0.3f * float(i), 0});
    for (float side : {1.0f, -1.0f})
        for (float speed : {1.0f, 3.0f, 7.0f}) {
            stage().clear();
            make("ground", 0, 0).add<Collider>().line(points).friction(0);
            auto& box = make("box", 0, side * 0.49f).add<Body>().gravity(side * 3).freeze(Body::Turn);
            box.velocity({speed, 0}).box({1, 1}).friction(0);
            steps(150);
            EXPECT_NEAR(box.velocity().x, speed, 0.01f);
            EXPECT_NEAR(box.object().position().y, side * 0.5f, 0.02f);
        }
}

// A full minute of bouncing without loss. The ball's centre can get 2.5 - 0.25 = 2.25 from the
// middle, so 2.3 leaves little room for sinking in, and its speed may drift by no more than 0.2.
TEST_F(Physics2DTest, ABallInARingStaysInAndKeepsItsSpeed) {
    std::vector<Vec2> points;
    for (int i = 0; i < 64; ++i) points.push_back(Vec2{2.5f, 0}.rotated(float(i) * 360 / 64));
    make("ring", 0, 0).add<Collider>().line(points, true).friction(0);
    auto& ball = make("ball", 0.7f, 0).add<Body>().gravity(0).velocity({1, 9});
    ball.circle(0.25f).bounce(1);
    steps(3000);
    EXPECT_LT(ball.object().position().length(), 2.3f);
    EXPECT_NEAR(ball.velocity().length(), Vec2(1, 9).length(), 0.2f);
}

TEST_F(Physics2DTest, TwoThatIgnoreEachOtherStillMeetAllElse) {
    auto& shelf = make("shelf", 0, 2).add<Collider>().box({4, 0.2f});
    floorAt(0);
    auto& ball = make("ball", 0, 2.7f).add<Body>();
    ball.circle(0.5f);
    steps(100);
    // The ball already rests on the shelf at this point, so the contact that holds it has to be
    // given up as well, not just future ones.
    ball.ignore(shelf);
    steps(100);
    EXPECT_NEAR(ball.object().position().y, 0.5f, 0.02f);
}

}  // namespace
}  // namespace engine
