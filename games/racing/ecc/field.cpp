/*
 * Draws the field round the player's car, which stays at the origin while everything else is
 * placed relative to it. The ground is a fixed mesh bent like a hilltop; its picture slides below
 * to show the driving. draw empties the instance lists, lets addStubble, addThings and drawCar
 * fill them, and then hands each list to the renderer in one go. placeOf, standing and inSight are
 * shared by these steps, so the bend and the limits of the view agree throughout. The painted
 * distance behind is made by drawDistance.
 */
#include "games/racing/ecc/field.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::ECC {

using namespace engine;

namespace {

constexpr float hillRadius = 55, groundTextureSpeed = 1 / 24.0f;

float fall(Vec2 away) { return away.lengthSquared() / (2 * hillRadius); }

/// Things drop in with a swell and shrink away when their time is up.
float presence(const Lying& at) {
    return ease::outBack(clamp01(at.age / 0.35f)) * clamp01((at.removeAfterTime - at.age) / 0.3f);
}

void drawWindmill(Painter& p, Vec2 foot, Color wall, Color roof) {
    p.polygon({foot + Vec2{-34, -20}, foot + Vec2{34, -20}, foot + Vec2{20, 104}, foot + Vec2{-20, 104}}, wall);
    p.pie(foot + Vec2{0, 100}, 26, 0, 180, roof);
    p.roundBox({foot.x - 9, foot.y, 18, 34}, 9, roof);
    for (int i = 0; i < 4; ++i) {
        // Thirty degrees a second for 12 seconds is one full turn, so the sails show no jump where
        // the time wraps.
        p.push(foot + Vec2{0, 100}, 90.0f * i + 30 * static_cast<float>(std::fmod(Time::now, 12)));
        p.line({}, {80, 0}, 5, roof);
        p.roundBox({22, 0, 60, 20}, 5, look::white);
        p.pop();
    }
}

void drawBarn(Painter& p, Vec2 foot, Color wall, Color trim) {
    p.push(foot);
    p.roundBox({50, -20, 42, 116}, {21, 21, 0, 0}, trim);
    const Vec2 gable[]{{-58, 44}, {-38, 78}, {0, 96}, {38, 78}, {58, 44}};
    p.rect({-52, -20, 104, 68}, wall);
    p.polygon(gable, wall);
    p.line(gable, 10, trim);
    p.roundBox({-18, -4, 36, 48}, 8, trim);
    p.pop();
}

}  // namespace

void ECCAnimateColors::SetColor() { color = randomColor ? dice().pick(colorList) : colorList.front(); }

// Counts down to the next colour and eases towards it meanwhile. colorList must not be empty,
// since its size divides and its colours are indexed. While paused the colour is set outright,
// without easing.
void ECCAnimateColors::advance(float seconds) {
    if (isPaused) return SetColor();
    if (changeTimeCount > 0) {
        changeTimeCount -= seconds;
    } else if (changeTime > 0) {
        changeTimeCount = changeTime;
        // Without looping the index stops at the last colour.
        if (isLooping || colorIndex + 1 < colorList.size()) colorIndex = (colorIndex + 1) % colorList.size();
    }
    color = mix(color, colorList[colorIndex], clamp01(changeSpeed * seconds));
}

Field::Field(const ECCGameController& run)
    : run(run),
      soil{.unlit = true, .picture = "stubble"},
      shade{.color = rgb(0x8A4A4A, 0.5f), .unlit = true, .picture = "blot"},
      rut{.color = rgb(0xB9761A, 0.4f), .unlit = true},
      halo{.color = white.alpha(0.95f), .unlit = true, .picture = "halo"},
      gold{.gloss = 0.55f, .glow = {0.1f, 0.14f, 0}},
      matt{.gloss = 0.05f},
      hurtFlash{.gloss = 0.35f, .glow = {0.5f, 0.5f, 0.5f}} {
    // The points reach from 22 on the left to 22 on the right, and from 18 behind to 34 ahead.
    constexpr uint32_t columns = 17, rows = 27;
    for (uint32_t i = 0; i < columns * rows; ++i) {
        const Vec2 at{2.75f * (float(i % columns) - 8), 2 * (float(i / columns) - 9)};
        groundObject.add({{at.x, -fall(at), at.y}, {0, 1, 0}, at * groundTextureSpeed});
        // The first row and column have no neighbours before them to make triangles with.
        if (i < columns || i % columns == 0) continue;
        groundObject.triangle(i, i - 1, i - columns);
        groundObject.triangle(i - 1, i - columns, i - columns - 1);
    }
}

Vec3 Field::placeOf(Vec2 position, float height) const {
    const Vec2 away = position - run.playerObject.position;
    return {away.x, height - fall(away), away.y};
}

bool Field::inSight(Vec2 position) const {
    const Vec2 away = position - run.playerObject.position;
    // The strip widens with the distance, as the view does: 11 to either side next to the car,
    // 20.9 at 30 ahead.
    return away.y > -18 && away.y < 40 && std::fabs(away.x) < 11 + 0.33f * away.y;
}

Affine Field::standing(Vec2 position, float height, Vec3 turn, Vec3 size) const {
    // The slope of fall() at this place: 11 to the right it is 0.2. The axes below lean by it, so
    // things stand upright on the hill, and height is measured along the leaning axis.
    const Vec2 slope = (position - run.playerObject.position) / hillRadius;
    const Affine onHill{{1, -slope.x, 0}, Vec3{slope.x, 1, slope.y}.normalized(), {0, -slope.y, 1}, placeOf(position)};
    return onHill * Affine::of({0, height, 0}, Quat::euler(turn), size);
}

void Field::addShadow(Vec2 position, float yaw, Vec2 size, float strength) {
    shadows.push_back(
        {standing(position - Vec2{0.25f, 0.1f}, 0.05f, {0, yaw, 0}, {size.x, 1, size.y}), white.alpha(strength)});
}

// One tuft in each cell of the field, always at the same place in it.
void Field::addStubble() {
    constexpr float cell = 2.6f;
    const Vec2 middle = run.playerObject.position / cell;
    // The rows reach at least 23.4 ahead, while tufts shrink to almost nothing by 23, so a new row
    // comes in unseen.
    for (int row = -6; row <= 9; ++row)
        for (int column = -6; column <= 6; ++column) {
            const int x = int(std::floor(middle.x)) + column, z = int(std::floor(middle.y)) + row;
            // The cell's numbers are the seed, so nothing needs to be stored. The order of the
            // draws below is part of it: a new one in between would change the tufts after it.
            // Negative numbers simply wrap into large seeds.
            Random own(uint64_t(x * 7919 + z * 104729));
            const Vec2 at = Vec2{x + own.range(0.0f, 1.0f), z + own.range(0.0f, 1.0f)} * cell;
            const auto covers = [at](const ECCObstacle& one) { return (one.at.position - at).lengthSquared() < 2; };
            if (!inSight(at) || std::ranges::any_of(run.obstacles, covers)) continue;
            const float size = own.range(0.8f, 1.3f) * (1 - smoothstep(17, 23, at.y - run.playerObject.position.y));
            const int kind = own.range(0, 7);
            many[kind ? &toys.tuft : &toys.flower].push_back(
                {standing(at, 0, {0, own.range(-40.0f, 40.0f), 0}, Vec3{1, 1, 1} * std::max(size, 0.01f)),
                 kind == 0   ? white
                 : kind == 1 ? rgb(0xA4D458)
                             : rgb(0xFFCB55)});
        }
}

void Field::addThings() {
    for (const ECCObstacle& one : run.obstacles) {
        if (!inSight(one.at.position)) continue;
        // The floor of 0.01 keeps a thing that is just arriving or leaving from being scaled to
        // zero.
        const float size = std::max(presence(one.at), 0.01f), wide = one.kind == ECCObstacle::tree ? 2.1f : 1.5f;
        many[&toys.obstacles[one.kind]].push_back(
            {standing(one.at.position, 0, {0, one.at.yaw, 0}, {size, size, size})});
        if (one.kind != ECCObstacle::mud) addShadow(one.at.position, 0, Vec2{wide, wide} * size);
    }
    for (const ECCItem& item : run.items) {
        if (!inSight(item.at.position)) continue;
        const float size = std::max(presence(item.at), 0.01f), beat = std::sin(4 * item.at.age);
        const bool repairs = item.touchFunction == ECCItem::ChangeHealth;
        const float yaw = 50 * std::sin(3 * item.at.age + item.at.yaw);
        many[repairs ? &toys.repair : &toys.coin].push_back(
            {standing(item.at.position, 1.1f + 0.15f * beat, {25, yaw, 0}, {size, size, size})});
        halos.push_back({standing(item.at.position, 0.06f, {}, Vec3{1, 1, 1} * (size * (1.25f + 0.08f * beat))),
                         repairs ? look::leaf : rgb(0x5A67E8)});
    }
    for (const Debris::Piece& piece : debris.pieces) {
        const Vec2 over{piece.at.x, piece.at.z};
        const float size = piece.shownSize();
        if (size < 0.01f || !inSight(over)) continue;
        many[piece.mesh].push_back({standing(over, piece.at.y, piece.turn, {size, size, size}), piece.tint});
        // Straw and balls, the small and numerous pieces, go without a shadow. For others it pales
        // with height: at 10 up it has a quarter of its strength.
        if (piece.mesh != &toys.straw && piece.mesh != &toys.ball)
            addShadow(over, 0, Vec2{1.6f, 1.6f} * size, 1 / (1 + 0.3f * piece.at.y));
    }
    for (const Debris::Track& track : debris.tracks)
        if (inSight(track.at))
            ruts.push_back(
                {standing(track.at, 0.03f, {0, track.yaw, 0}, {0.17f, 1, 0.16f}), white.alpha(track.strength)});
}

void Field::drawCar(Renderer& renderer, const ECCCar& car) {
    if (!inSight(car.position)) return;
    const ToyCar& toy = toys.cars[car.model];
    // chaseAngle shifts the phase, so that cars with different angles don't rock in step.
    const float rocked = run.gameStarted ? 0.035f * std::sin(22 * run.time + car.chaseAngle) : 0;
    const Affine base = standing(car.position, car.height, {car.basePitch, car.yaw + car.baseYaw, 0}, {1, 1, 1});
    // Leaning raises the body, by about 0.1 at 10 degrees, to make up for the side that dips.
    const float lifted = 0.6f + rocked + 0.6f * std::fabs(std::sin(toRadians(car.chassisRoll)));
    // The body rolls about a point 0.6 above its foot: it is moved down by that much, turned and
    // lifted again. With no roll and no rocking the two moves cancel out.
    const Affine chassis = base * Affine::of({0, lifted, 0}, Quat::euler({0, 0, car.chassisRoll}), {1, 1, 1}) *
                           Affine{.origin = {0, -0.6f, 0}};
    renderer.mesh(toy.body, chassis, car.flashes() && car.health > 0 ? hurtFlash : tin);
    // The wheels hang on the base and stay on the ground while the body leans; on a wreck that
    // still skids they go with the body.
    for (int i = 0; i < 4; ++i)
        renderer.mesh(toy.wheel, (car.diesIn ? chassis : base) * toy.wheelPlace(i, car.wheelSpin, car.wheelYaw), matt);
    addShadow(car.position, car.yaw + car.baseYaw, {1.5f, car.length * 0.85f});
}

void Field::draw(Renderer& renderer) {
    // Empties the lists but keeps the entries, so that their memory serves again in the next
    // frame.
    for (auto& [mesh, instances] : many) instances.clear();
    for (auto* flat : {&shadows, &ruts, &halos}) flat->clear();
    // Must use the same scale as the mesh's picture coordinates, or the ground would slide under
    // the things on it. Wrapping keeps the offset within one picture.
    const Vec2 offset = run.playerObject.position * groundTextureSpeed;
    soil.part = {look::wrapped(offset.x, 1), look::wrapped(offset.y, 1), 1, 1};
    const Instance once;
    renderer.instances(groundObject, {&once, 1}, soil);

    addStubble();
    addThings();
    // After the end the player's car is gone from here, and the pieces tossed by its wreck take
    // its place.
    if (!run.isGameOver) drawCar(renderer, run.playerObject);
    for (const ECCCar& car : run.chasers) drawCar(renderer, car);
    // The flat layers go from the lowest up, at 0.03, 0.05 and 0.06 above the ground, so shadows
    // fall over the ruts and halos shine over both.
    renderer.instances(toys.patch, ruts, rut);
    renderer.instances(toys.patch, shadows, shade);
    renderer.instances(toys.patch, halos, halo);
    for (auto& [mesh, instances] : many) renderer.instances(*mesh, instances, mesh == &toys.coin ? gold : matt);
}

void drawDistance(Painter& p, const look::Palette& c, float horizon, float travelled) {
    // A larger share passes faster and so looks nearer: clouds take 1, the far hills 2, the farm
    // and meadow 4. Things come round after 1900, which the spacings fill evenly, as with 4 clouds
    // 475 apart.
    const auto passing = [&](float x, float share) { return comingRound(x - travelled * share, 1900); };
    look::drawSky(p, {}, {.light = {330, horizon + 150}, .reach = 260, .glow = white.alpha(0.7f), .sun = 62});
    for (int i = 0; i < 4; ++i)
        look::drawCloud(p, {passing(130 + 475.0f * i, 1), horizon + 150 + 170.0f * (i % 2)}, 230,
                        look::white.alpha(0.6f));
    for (int i = 0; i < 4; ++i)
        p.ellipse({passing(475.0f * i, 2), horizon - 60}, {380, 125 + look::scatter(i, 50)}, mix(white, c.pop, 0.24f));
    const Color meadow = mix(c.sky, rgb(0x9CCB5A), 0.5f), red = mix(c.sky, look::berry, 0.62f);
    drawWindmill(p, {passing(640, 4), horizon + 24}, look::paper, red);
    drawBarn(p, {passing(1220, 4), horizon + 14}, red, look::paper);
    for (int i = 0; i < 9; ++i) {
        const Vec2 crown{passing(40 + 211.0f * i + look::scatter(i, 70), 4), horizon + 22};
        p.ellipse(crown, {26, 30 + look::scatter(i, 16, 1)}, mix(meadow, look::leaf, 0.35f));
    }
    // Painted last, so that the meadow covers the feet of the mill, the barn and the trees.
    for (int i = 0; i < 6; ++i)
        p.ellipse({passing(317.0f * i, 4), horizon - 60}, {340, 78 + 14.0f * (i % 2 == 0)}, meadow);
}

}  // namespace Tovani::Game::Racing::ECC
