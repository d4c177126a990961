/*
 * Draws the skater and moves what belongs to the picture alone, while position and heading are
 * read from the rules through a const reference. During the ride follow() brings lean, track and
 * snow up to date and draw() shows them. A crash or a fall off the slope goes through tumble(),
 * which hands board and rider to physics bodies; from then on draw() and place() take their places
 * from these, until standUp() removes them.
 */
#include "games/racing/skate/skater.h"

#include "engine/physics/body3d.h"
#include "engine/scene/stage.h"
#include "games/racing/skate/mountain.h"
#include "platform/kit/geometry.h"

namespace Tovani::Game::Racing::SS {

using namespace engine;

namespace {

constexpr float longCurve = 0.5f, riderMiddle = 2.4f;
constexpr float stance = 140;  // sideways on the board, and a little towards us

}  // namespace

Vec3 Skater::place() const { return rider ? rider->position() : onGround(player.position) + Vec3{0, riderMiddle, 0}; }

bool Skater::follow(bool touched) {
    // exchange() stores the new side and gives back the old one, so a change of side starts the
    // curve's time again at 0.
    const float before = std::exchange(curvingLeft, touched) == touched ? curveTime : 0;
    curveTime = before + Time::delta;
    // The lean aims at 12 degrees when a curve begins and at 24 after half a second of it; the
    // clamp keeps a long frame from overshooting that aim.
    lean = mix(lean, (touched ? 1 : -1) * (12 + 12 * clamp01(curveTime / longCurve)), clamp01(9 * Time::delta));
    track.follow(onGround(player.position));
    spray(smoothstep(longCurve - 0.2f, longCurve + 0.1f, curveTime));
    return before < longCurve && curveTime >= longCurve;
}

void Skater::spray(float strength) {
    const Vec3 ahead = onGround(player.movingDirection());
    const Vec3 outwards = Vec3{ahead.z, 0, -ahead.x} * (curvingLeft ? 1 : -1);
    for (int i = 0; i < 1 + int(3 * strength); ++i) {
        const Vec2 fan = Vec2{dice().range(4.0f, 7.0f) + 15 * strength, 0}.rotated(dice().range(25.0f, 75.0f));
        world.puff(onGround(player.position) + outwards * 1.3f - ahead * dice().range(0.5f, 2.5f),
                   ahead * player.movingSpeed * 0.6f + outwards * fan.x + Vec3{0, fan.y, 0},
                   dice().range(0.25f, 0.5f) + 0.25f * strength, 0.55f, white, 34);
    }
}

void Skater::burst(Vec3 at, int count) {
    // Steps of the golden angle, 137.5 degrees, spread the puffs round the circle without lining
    // them up, whatever the count.
    for (int i = 0; i < count; ++i)
        world.puff(at,
                   onGround(Vec2{dice().range(3.0f, 12.0f), 0}.rotated(float(i) * 137.5f)) +
                       Vec3{0, dice().range(4.0f, 18.0f), 0},
                   dice().range(0.45f, 1.2f), dice().range(0.6f, 1.1f), white, 26);
}

void Skater::tumble(Vec3 boardImpulse, Vec3 riderImpulse, Vec3 point) {
    const Vec3 here = onGround(player.position);
    wreck = stage().create("Wreck");
    wreck->child("Snow").at(here).add<Collider3D>().box({200, 4, 200}, {0, -2, 0}).friction(1);
    board = wreck->child("Board").at(here + Vec3{0, 0.5f, 0});
    board->setRotation(Quat::euler({0, player.heading, 0}));
    rider = wreck->child("Rider").at(here + Vec3{0, riderMiddle + 1, 0});
    // The same turn as draw() gives the rider during the ride, so that it doesn't jump round when
    // the body takes over.
    rider->setRotation(Quat::euler({0, player.heading + stance, 0}));

    auto& playerRigid = board->add<Body3D>().mass(1.3f).gravity(2.6f).drag(0.9f, 0.5f).spinLimit(620);
    playerRigid.box({3, 0.6f, 5.4f}).bounce(0.3f);
    playerRigid.impulse(boardImpulse, point);
    playerRigid.twist({150, 0, 0});
    auto& characterRigid = rider->add<Body3D>().mass(0.8f).gravity(2.6f).drag(1.3f, 1.2f).spinLimit(620);
    characterRigid.capsule(1.4f, 4.8f).bounce(0.5f);
    characterRigid.impulse(riderImpulse, point);
    characterRigid.twist(onGround(player.movingDirection()) * -150);
}

void Skater::CrashingPlayer(Vec3 obstaclePos) {
    const Vec3 d = onGround(player.movingDirection());
    // The board is thrown up and back against the ride, the rider up and away from the obstacle.
    // place() still gives the riding position here; on the next line it is that of the thrown
    // rider.
    tumble((Vec3{0, 1, 0} - d) * 20, (place() + Vec3{0, 1, 0} - obstaclePos).normalized() * 15, obstaclePos);
    burst(mix(place(), obstaclePos, 0.5f), 36);
}

void Skater::sink() {
    const Vec3 here = onGround(player.position);
    // x is negated to throw both back towards the middle: at x = 25 the board gets -10 and the
    // rider -5 sideways.
    tumble({here.x * -0.4f, 20, 6}, {here.x * -0.2f, 14, 8}, here);
    burst(here + Vec3{here.x * 0.06f, 1, 0}, 44);
}

void Skater::standUp() {
    if (wreck) wreck->destroy();
    board = rider = nullptr;
    track.clear();
}

void Skater::drawRider(const Affine& feet, float raised) {
    world.thing(looks.main, feet, 8, true);
    for (float side : {-1.0f, 1.0f})
        world.thing(looks.hand, feet * CharacterInfo::handPlace(side, 10 + side * raised), 8);
}

void Skater::draw() {
    if (wreck) {
        for (const Object* part : {&*board, &*rider})
            world.shadow(part->position() * Vec3{1, 0, 1}, {3, 3}, 4 / (3 + part->position().y));
        world.thing(looks.board, world.at(board->position(), board->rotation()) * Affine{.origin = {0, -0.3f, 0}}, 8,
                    true);
        drawRider(world.at(rider->position(), rider->rotation()) * Affine{.origin = {0, -riderMiddle, 0}},
                  40 * std::sin(float(Time::sinceSceneLoad) * 22));
        return;
    }
    constexpr int marks = 30;
    // Starts at 1 because each mark is turned and stretched along the way to the point before it.
    for (int i = 1; i < marks && !track.empty(); ++i) {
        const Vec3 at = track.at(float(i) / marks), way = track.at(float(i - 1) / marks) - at;
        world.shadow(at, {1.3f, 0.4f + 1.8f * way.length()}, 0.24f * (1 - float(i) / marks),
                     toDegrees(std::atan2(way.x, way.z)));
    }
    if (player.blinkedOut()) return;
    const Vec3 here = onGround(player.position);
    const float jump = 5 * hopped.share(0.3f) * hopped.left(0.3f);
    const Affine riding = world.at(here + Vec3{0, std::fabs(lean) / 50, 0}, Quat::euler({0, player.heading, lean}));
    const Affine feet = riding * Affine::of({0, CharacterInfo::deck + jump, 0}, Quat::euler({0, stance, 0}),
                                            {1, 1 + 0.02f * std::sin(player.position.y * 0.5f), 1});
    world.shadow(here + Vec3{-0.4f, 0, 0}, {3, 4}, 1, player.heading);
    world.thing(looks.board, riding, 8, true);
    drawRider(feet, player.handRoll);
    for (float i : {0.0f, 1.0f, 2.0f, 3.0f}) {
        // The flutter follows the distance ridden, not the clock, and grows along the scarf: 0 at
        // the first piece, up to 0.36 at the fourth.
        const float flutter = 0.12f * i * std::sin(player.position.y * 0.8f - i * 1.3f);
        world.thing(looks.scarf, riding * Affine{.origin = {flutter - 0.5f, 3 + jump + 0.1f * i, -1.3f - 0.6f * i}}, 8);
    }
}

}  // namespace Tovani::Game::Racing::SS
