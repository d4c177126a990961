/*
 * Shows the traffic and the player's car, and turns a crash into bodies that the physics throws
 * about. It reads the state of the drive and never changes it. Once a frame follow compares each
 * car with what was known of it before, reports passes and pile-ups, and sets the marks from which
 * draw makes mirrors and bodies shake. After a fatal crash the player's car is no longer drawn
 * from the drive but as flying pieces, whose places come from the physics.
 */
#include "games/racing/zedezadureve/cars.h"

#include "engine/physics/body3d.h"
#include "engine/scene/stage.h"
#include "games/racing/zedezadureve/characters.h"
#include "platform/kit/geometry.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/palette.h"

namespace Tovani::Game::ZedezaDureve {

using namespace engine;

namespace {

// The limit is in radians a second and is turned into degrees wherever it is used.
constexpr float toyScale = 1.85f, wreckMass = 14, maxAngularVelocity = 25;

struct Livery {
    ToyCar::Kind kind;
    uint32_t paint, trim;
};
// Indexed by a car's kind, like the lengths. A new length needs a livery in the same place, or its
// entry would be filled with zeros.
constexpr Livery liveries[std::size(CarController::lengths)]{
    {ToyCar::Saloon, 0xFF6A5C, 0xFFF8EA}, {ToyCar::Saloon, 0xB48CFF, 0xFFF8EA}, {ToyCar::Saloon, 0xFFF1DA, 0xF0527A},
    {ToyCar::Van, 0x8CCBFF, 0xFFF8EA},    {ToyCar::Pickup, 0xFF9440, 0xF6D9AC}, {ToyCar::Racer, 0xFF5C8A, 0xFFF8EA},
    {ToyCar::Van, 0xFFB9A0, 0xFF6A5C},    {ToyCar::Truck, 0x7C8CF8, 0xFFF1DA},  {ToyCar::Bus, 0xF2465E, 0xFFF8EA}};

// Gives 0 for 0, so a crash with no offset along an axis adds no spin for it.
float signOf(float value) { return float((value > 0) - (value < 0)); }

}  // namespace

Cars::Cars(RoundWorld& world, const Drive& drive) : world(world), drive(drive) {
    // Each livery is built twice, in finer and coarser detail, at the same index in both lists.
    // drawCar chooses between them by distance.
    for (const Livery& livery : liveries) {
        near.push_back(ToyCar::make(livery.kind, rgb(livery.paint), rgb(livery.trim), 2).whole());
        far.push_back(ToyCar::make(livery.kind, rgb(livery.paint), rgb(livery.trim), 1).whole());
    }
    put(mirror, softBox({0.34f, 0.22f, 0.12f}, 0.06f, 1), {0.17f, 0, 0}, look::paper);
    addBlob(blinker, {}, {0.24f, 0.24f, 0.24f}, rgb(0xFFE93C), 8);
    addBlob(warning, {0, 7.6f, 0}, {0.65f, 1.6f, 0.65f}, rgb(0xFF4658), 8);  // an exclamation mark, seen from afar
    addBlob(warning, {0, 5, 0}, {0.65f, 0.65f, 0.65f}, rgb(0xFF4658), 8);
    // Three chevrons on the road, each made of two mirrored halves. They lie on the positive z
    // side, and drawCar turns the mesh by 180 degrees so that they run ahead of an oncoming car.
    for (float z : {5.0f, 8.5f, 12.0f})
        for (float side : {-1.0f, 1.0f})
            addPatch(warning,
                     {{0, 0.2f, z + 1.4f},
                      {0, 0.2f, z + 3.2f},
                      {side * 1.5f, 0.2f, z + 1.4f},
                      {side * 1.5f, 0.2f, z - 0.4f}},
                     rgb(0xFF4658));
}

void Cars::ReplacePlayerMesh(int character) { own = characterCar(character); }

// After a fatal crash the place is that of the thrown body, since the drive's own position no
// longer tells where the car is.
Vec3 Cars::playerPlace() const { return wreck ? wreck->position() : onGround(drive.player.position); }

void Cars::smoke(Vec3 at, int count) {
    const Color colors[]{look::paper, look::paper, look::sunLight, rgb(0xFF9440)};
    for (int i = 0; i < count; ++i)
        world.puff(at,
                   onGround(Vec2{dice().range(2.0f, 9.0f), 0}.rotated(float(i) * 137.5f)) +
                       Vec3{0, dice().range(3.0f, 11.0f), 8},
                   dice().range(0.35f, 0.95f), dice().range(0.5f, 0.9f), colors[i % 4], 9);
}

Cars::Noticed Cars::follow() {
    const PlayerController& player = drive.player;
    const bool playing = drive.state == GameState::Playing;
    Noticed noticed;
    // known[i] belongs to cars[i], so both lists must keep the same order and known must not be
    // the longer one.
    for (size_t i = 0; i < known.size(); ++i) {
        const CarController& car = drive.road.traffic.cars[i];
        const Vec2 apart = car.position - player.position;
        // Updated before cars off the road are skipped. Such a car counts as not ahead, so one
        // that is put back behind the player is not taken for a pass.
        const bool wasAhead = std::exchange(known[i].ahead, car.onRoad() && apart.y > 2);
        const bool wasStopped = std::exchange(known[i].stopped, car.stopMoving);
        if (!car.onRoad()) continue;
        // A pass is the frame in which a car that was more than 2 ahead no longer is, and only in
        // the player's lane or the next one. Farther cars are ignored.
        if (playing && wasAhead && !known[i].ahead && std::fabs(apart.x) < laneWidth + 0.5f) {
            known[i].rattled.mark();
            (apart.x < 0 ? passedLeft : passedRight).mark();
            ++noticed.passed;
            // True if the latest passes on the left and on the right both lie within 0.55 seconds.
            noticed.between = std::max(passedLeft.since(), passedRight.since()) < 0.55f;
        }
        // Only the frame in which the car stops counts, so the burst comes once. A pile-up is
        // reported only within 130 ahead.
        if (car.stopMoving && !wasStopped) {
            smoke(onGround(car.position - car.push * 2) + Vec3{0, 1, 0}, 8);
            noticed.pileUp = noticed.pileUp || apart.y < 130;
        }
        // The index shifts the frame, so several stopped cars do not all smoke at the same moment.
        if (car.stopMoving && Time::frame % 9 == i % 9)
            world.puff(onGround(car.position) + Vec3{0, 2.6f, 0}, {dice().range(-0.8f, 0.8f), 5, 0}, 0.9f, 1,
                       rgb(0xE9DDE6));
    }
    roll = mix(roll, player.velocity().x * 0.6f, clamp01(14 * Time::delta));
    // A puff comes every frame while particle is set, otherwise every fourth frame in play and
    // every fourteenth before it.
    if (drive.state != GameState::GameOver && Time::frame % (player.particle ? 1 : playing ? 4 : 14) == 0)
        world.puff(playerPlace() + Vec3{Time::frame % 2 ? 0.7f : -0.7f, 0.6f, -2.3f},
                   {dice().range(-1.0f, 1.0f), 1.5f, (playing ? player.currentSpeed : 8) - 12},
                   player.particle ? 0.5f : 0.34f, 0.36f, player.particle ? rgb(0xFFB347) : look::paper);
    std::erase_if(flying, [](const Flying& one) { return !one.body; });
    return noticed;
}

Object& Cars::launch(const Mesh& mesh, Vec3 at, Vec3 velocity, Vec3 spin, float scale) {
    const Bounds bounds = mesh.bounds();
    Object& body = stage().create("Flying").at(at + Vec3{0, bounds.size().y * scale / 2 + 0.3f, 0});
    auto& rigid =
        body.add<Body3D>().mass(wreckMass).gravity(2.6f).drag(0.5f, 1.6f).spinLimit(toDegrees(maxAngularVelocity));
    rigid.box(bounds.size() * scale * 0.85f).bounce(0.4f);
    rigid.velocity(velocity).spin(spin);
    flying.push_back({body, &mesh, scale, bounds.centre().y});
    return body;
}

void Cars::crash(const CarController& struck, bool fatal) {
    const PlayerController& player = drive.player;
    const Vec3 here = onGround(player.position), there = onGround(struck.position), d = (there - here).normalized();
    // A crash that is not fatal can be followed by another, so the old floor goes before a new one
    // is laid around the car.
    if (floor) floor->destroy();
    floor = stage().create("Floor").at(0, 0, here.z);
    // The slab is 4 thick and centred at -2, which puts its top at height 0. The two walls keep
    // the pieces near the road.
    floor->add<Collider3D>()
        .box({60, 4, 600}, {0, -2, 0})
        .box({4, 60, 600}, {-13.5f, 0, 0})
        .box({4, 60, 600}, {13.5f, 0, 0});
    smoke((here + there) / 2 + Vec3{0, 1, 0}, 30);
    jolted.mark();

    // The side to which the player's car is thrown; the struck car goes the other way. With equal
    // x the player goes to the left.
    const float aside = there.x < here.x ? 1 : -1;
    Object& other = launch(near[size_t(struck.kind)], there, {-aside * 4, 12, fatal ? 32 : player.currentSpeed},
                           {-260, 120, aside * 320}, toyScale);
    other.setRotation(Quat::euler({0, struck.isReverseCar ? 180.0f : 0, 0}));
    // The player drives on, so only the struck car is thrown, and it is removed later.
    if (!fatal) return other.destroy(4);

    // A slower car is thrown farther forward: at a speed of 60 the push is 280, or 20 a second
    // after division by the mass. Above 200 it would point backwards.
    const Vec3 impulse{aside * 40, 0, (200 - player.currentSpeed) * 2};
    const Vec3 spin = Vec3{signOf(-d.x), 0, signOf(-d.z)} * toDegrees(maxAngularVelocity);
    wreck = launch(own.body, here, impulse / wreckMass + Vec3{0, 13, 0}, spin, toyScale);
    // Each wheel flies off to its own side. hub.y is left out of the place and serves as the
    // wheel's size.
    for (Vec3 hub : own.hubs)
        launch(own.wheel, here + hub * Vec3{5, 0, 2},
               {hub.x * 7, dice().range(7.0f, 15.0f), dice().range(18.0f, 28.0f)}, {900, 200, 0}, hub.y * toyScale);
}

void Cars::drawCar(const CarController& car, const Known& state) {
    const float away = car.position.y - world.crest, length = CarController::lengths[car.kind];
    const float shiver = state.rattled.wobble(0.5f, 55);
    // A stopped car is thrown up, comes down askew and stays.
    const float flown = car.stopMoving ? clamp01(car.stoppedFor / 0.7f) : 0, arc = 4 * flown * (1 - flown);
    const float heading = (car.isReverseCar ? 180 : 0) + car.turn.yaw() + flown * (car.kind % 2 ? 14 : -14);
    // Halfway through the 0.7 seconds the arc is 1, so the car is 2.4 up and pitched by 28
    // degrees. At the end both are back at 0, while the heading stays 14 degrees off and the roll
    // 6.
    const Affine place = world.at(onGround(car.position) + Vec3{0, 2.4f * arc, 0},
                                  Quat::euler({-28 * arc, heading, 5 * shiver + 6 * flown}), toyScale);
    world.shadow(onGround(car.position) - Vec3{0.3f, 0, 0}, {2.4f, length * 0.8f}, 1, heading);
    world.thing((away < 45 ? near : far)[size_t(car.kind)], place, 5, true);
    // Placed from the road position alone, so the sign neither shakes nor turns with the car.
    if (car.isReverseCar && !car.stopMoving)
        world.thing(warning, world.at(onGround(car.position), Quat::euler({0, 180, 0})), 16);
    for (float side : {-1.0f, 1.0f}) {
        // One mesh serves both sides: the yaw is 180 degrees on the left and 0 on the right, and a
        // recent pass makes the mirror flap and swell.
        const Quat flapped = Quat::euler({0, 90 - 90 * side, 55 * shiver});
        if (away < 70)
            world.thing(mirror,
                        place * Affine::of({side * 0.58f, 0.98f, length * 0.11f}, flapped,
                                           Vec3{1, 1, 1} * (1 + std::fabs(shiver))),
                        1);
        // A stopped car blinks on both sides, a turning one only on the side it moves to. The
        // light is on for 8 of 14 frames.
        if ((car.stopMoving || (car.turn.running() && car.turn.by * side > 0)) && Time::frame % 14 < 8)
            world.thing(blinker, place * Affine{.origin = {side * 0.55f, 0.75f, -length / 2 / toyScale}}, 1, true);
    }
}

void Cars::drawPlayer() {
    const PlayerController& player = drive.player;
    const Vec3 here = playerPlace();
    // The hop is a product of the time gone and the time left, so it starts and ends at 0 with its
    // top in the middle.
    const float hum = 0.015f * std::sin(float(Time::sinceSceneLoad) * 34),
                hop = 0.6f * picked.share(0.25f) * picked.left(0.25f);
    const float skid = 18 * jolted.wobble(0.6f, 24);
    const Affine place = world.at(here, Quat::euler({0, player.turn.yaw() + skid, 0}), toyScale);
    world.shadow(here - Vec3{0.3f, 0, 0}, {2.4f, 3.5f}, 1, player.turn.yaw());
    world.thing(own.body,
                place * Affine::of({0, hum + hop, 0}, Quat::euler({player.particle ? -4.0f : 0, 0, roll}), {1, 1, 1}),
                5, true);
    // The wheels turn with the distance driven, not with time, so they stand still when the car
    // does.
    for (int i = 0; i < 4; ++i) world.thing(own.wheel, place * own.wheelPlace(i, here.z * 40, roll * 3), 5);
    // For half a second after a pick-up a coin rises by 8, makes one and a half turns and shrinks
    // to nothing.
    if (const float share = picked.share(0.5f); share < 1)
        world.thing(
            coinMesh(),
            world.at(here + Vec3{0, 2.5f + 8 * share, 0}, Quat::euler({0, 540 * share, 0}), 1.2f * (1 - share * share)),
            2, true);
}

void Cars::draw() {
    // Cars farther than 250 past the crest are left out.
    for (size_t i = 0; i < known.size(); ++i)
        if (const CarController& car = drive.road.traffic.cars[i]; car.onRoad() && car.position.y < world.crest + 250)
            drawCar(car, known[i]);
    if (!wreck) drawPlayer();
    for (const Flying& one : flying) {
        // A body may have gone since follow last tidied the list.
        if (!one.body) continue;
        const Vec3 at = one.body->position();
        // The shadow stays on the ground below the piece and fades with its height: full strength
        // up to 1, half at 5.
        world.shadow(at * Vec3{1, 0, 1}, Vec2{1.6f, 1.6f} * one.scale, 4 / (3 + std::max(1.0f, at.y)));
        world.thing(*one.mesh, world.at(at, one.body->rotation(), one.scale) * Affine{.origin = {0, -one.middle, 0}}, 6,
                    true);
    }
}

}  // namespace Tovani::Game::ZedezaDureve
