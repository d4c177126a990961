/*
 * Does for 3D what a player would notice: shapes fall, rest, pile up, bounce and get carried,
 * while steps of 0.02 seconds pass between the checks. Contacts are noted by an Ear as plus or
 * minus and the other's name, and rays are asked for what they meet.
 */
#include "engine/physics/physics3d.h"

#include "tests/engine/physics_fixture.h"

namespace engine::in3D {
namespace {

using Physics3DTest = PhysicsTest;
using Ear = EarFor<Contact3D>;

Object& make(const char* name, Vec3 at) { return stage().create(name).at(at); }
Object& floorAt(float top) {
    Object& o = make("floor", {0, top - 0.5f, 0});
    o.add<Collider3D>().box({100, 1, 100});
    return o;
}

TEST_F(Physics3DTest, ForceActsForExactlyOneStep) {
    auto& body = make("cube", {}).add<Body3D>().gravity(0).mass(2).drag(0, 0);
    body.box({1, 1, 1});
    body.push({300, 0, 0});
    steps(1);
    EXPECT_NEAR(body.velocity().x, 300 * 0.02f / 2, 1e-4f);
    steps(5);
    EXPECT_NEAR(body.velocity().x, 3, 1e-4f);
    // Six steps of 3 * 0.02 make 0.36: the first step already moves the cube at its new speed.
    // Drag is set to zero, so the speed stays at 3.
    EXPECT_NEAR(body.object().position().x, 6 * 3 * 0.02f, 1e-4f);
}

TEST_F(Physics3DTest, FallsRestsAndSleepsWhereItLanded) {
    auto& ground = floorAt(0).add<Ear>();
    auto& cube = make("cube", {0, 3, 0});
    auto& body = cube.add<Body3D>();
    body.box({1, 1, 1});
    auto& ear = cube.add<Ear>();
    steps(40);
    EXPECT_FALSE(body.asleep());
    ASSERT_EQ(ear.heard, "+floor");
    EXPECT_GT(ear.begun[0].normal.y, 0.99f);
    EXPECT_LT(ground.begun[0].normal.y, -0.99f);
    EXPECT_GT(ear.begun[0].velocity.y, 5);
    EXPECT_GT(ear.begun[0].impulse, 5);
    steps(60);
    EXPECT_TRUE(body.asleep());
    EXPECT_NEAR(cube.position().y, 0.5f, 0.01f);
    // A contact goes on while the body sleeps, so ten more steps must bring exactly ten more
    // stays.
    int before = ear.stays;
    steps(10);
    EXPECT_EQ(ear.stays, before + 10);  // also in its sleep
    EXPECT_EQ(ear.heard, "+floor");
    // An impulse wakes the sleeper, and the contact ends as it leaves the ground.
    body.impulse({0, 5, 0});
    steps(10);
    EXPECT_EQ(ear.heard, "+floor-floor");
}

TEST_F(Physics3DTest, PilesStandStill) {
    floorAt(0);
    std::vector<Body3D*> boxes;
    for (int i = 0; i < 10; ++i) {
        boxes.push_back(&make("box", {0, 0.5f + static_cast<float>(i), 0}).add<Body3D>());
        boxes.back()->box({1, 1, 1});
    }
    steps(300);
    for (size_t i = 0; i < boxes.size(); ++i) {
        EXPECT_LT(distance(boxes[i]->object().position(), {0, 0.5f + static_cast<float>(i), 0}), 0.1f) << i;
        EXPECT_TRUE(boxes[i]->asleep()) << i;
    }
}

TEST_F(Physics3DTest, EveryShapeRestsOnTheGround) {
    floorAt(0);
    std::vector<Object*> things;
    auto body = [&]() -> Body3D& {
        things.push_back(&make("thing", {-6 + 3 * static_cast<float>(things.size()), 2, 0}));
        // Kept from tipping over, the capsule stays upright. All three shapes are 1 high and so
        // rest at 0.5; a capsule's second number is its whole height, round ends included.
        return things.back()->add<Body3D>().freeze(Body3D::TurnX | Body3D::TurnZ);
    };
    body().box({1, 1, 1});
    body().sphere(0.5f);
    body().capsule(0.25f, 1);
    steps(150);
    for (auto o : things) EXPECT_NEAR(o->position().y, 0.5f, 0.03f) << o->position().x;
}

TEST_F(Physics3DTest, TriggersAndRays) {
    auto& ring = make("ring", {});
    auto& zone = ring.child("zone").at(0, 5);
    zone.add<Collider3D>().box({4, 0.1f, 4}).trigger();
    auto& ear = zone.add<Ear>();
    auto& ball = make("ball", {0, 5.5f, 0}).layered(2);
    ball.add<Body3D>(Body3D::Kinematic).sphere(0.1f);
    steps(1);
    // Crosses the thin zone within one step and touches it neither before nor after, so the way
    // between has to be looked at.
    ball.at(0, 4.5f);
    steps(3);
    EXPECT_EQ(ear.heard, "+ball-ball");

    // No step follows, yet the rays must find the ball here. The zone's top is at 5 + 0.05, which
    // is 3.95 below the start at 9; rays hit triggers too.
    ball.at(0, 3);
    auto hit = Physics3D::ray({0, 9, 0}, {0, -1, 0});
    EXPECT_EQ(hit.object, &zone);
    EXPECT_NEAR(hit.distance, 3.95f, 1e-3f);
    EXPECT_GT(hit.normal.y, 0.99f);
    EXPECT_EQ(Physics3D::rayAll({0, 9, 0}, {0, -1, 0}).size(), 2u);
    EXPECT_EQ(Physics3D::ray({0, 9, 0}, {0, -1, 0}, 20, 1 << 2).object, &ball);
}

// The only shape sits at 2, so that's the centre of mass and not the object's own place. Two
// seconds at 90 degrees each make half a turn about it: the centre stays where it is and the
// object swings from 0 over to 4.
TEST_F(Physics3DTest, PartsTurnAboutTheirCommonCentre) {
    auto& piece = make("piece", {});
    auto& body = piece.add<Body3D>(Body3D::Kinematic).gravity(0).drag(0, 0);
    piece.child("wedge").at(2, 0).add<Collider3D>().box({1, 1, 1});
    steps(1);
    body.kind(Body3D::Dynamic).spin({0, 0, 90});
    steps(100);
    EXPECT_LT(distance(piece.world() * Vec3{2, 0, 0}, {2, 0, 0}), 0.01f);
    EXPECT_NEAR(piece.position().x, 4, 0.1f);
}

TEST_F(Physics3DTest, KinematicBodiesCarryAndPush) {
    auto& lift = make("lift", {});
    lift.add<Body3D>(Body3D::Kinematic).velocity({1, 0.5f, 0}).box({4, 1, 4});
    auto& cube = make("cube", {0, 1, 0});
    cube.add<Body3D>().box({1, 1, 1});
    // In two seconds the lift goes 2 to the side and 1 up. Friction takes the cube along, and it
    // ends 1 above the lift, at 2.
    steps(100);
    EXPECT_NEAR(lift.position().x, 2, 0.01f);
    EXPECT_NEAR(cube.position().x, 2, 0.1f);
    EXPECT_NEAR(cube.position().y, 2, 0.05f);
}

TEST_F(Physics3DTest, ABallBouncesOffAThinPlainWallAtAnySpeed) {
    // At 140 the ball covers 2.8 units in a step, far more than the wall's 0.05, so looking at the
    // places after each step would miss it. It has to come back with 0.8 of its speed after a
    // single contact.
    for (float speed : {3.0f, 11.0f, 27.0f, 60.0f, 140.0f}) {
        stage().clear();
        make("wall", {3, 0, 0}).add<Collider3D>().box({0.05f, 10, 10});
        auto& ball = make("ball", {}).add<Body3D>().gravity(0).velocity({speed, 0, 0});
        ball.sphere(0.15f).bounce(0.8f);
        auto& ear = ball.object().add<Ear>();
        steps(60);
        EXPECT_NEAR(ball.velocity().x, -0.8f * speed, 0.1f * speed);
        EXPECT_EQ(ear.heard, "+wall-wall") << speed;
    }
}

}  // namespace
}  // namespace engine::in3D
