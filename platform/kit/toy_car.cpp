/*
 * Builds toy vehicles from bevelled boxes and turned profiles, gathered into one coloured body
 * mesh and a single wheel that serves four times. `make` picks the parts and the two axle
 * positions by kind, shades the finished body and mirrors the axles into four hubs. A hub's height
 * doubles as its wheel's radius, so each wheel stands on y = 0. Hull, cabin and extras are
 * measured to fit each other: whoever moves one has to check what rests on it.
 */
#include "platform/kit/toy_car.h"

#include "engine/draw/mesh_builder.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/palette.h"

namespace Tovani::Game {

using namespace engine;

namespace {

/// Puts a vehicle's body together.
struct Coachwork {
    static constexpr Color glass = rgb(0xBFE8FF), lamp = rgb(0xFFFBE0);
    Mesh& body;
    Color paint, trim;
    int steps;

    void block(Vec3 at, Vec3 size, Color color, float bevel = 0.2f, Vec2 taper = {1, 1}) {
        put(body, softBox(size, bevel, steps, taper), at, color);
    }
    void detail(Vec3 at, Vec3 size, Color color) { put(body, softBox(size, 0.08f, std::max(1, steps - 1)), at, color); }
    void pair(Vec3 at, Vec3 size, Color color) {
        for (float side : {-1.0f, 1.0f}) detail({at.x * side, at.y, at.z}, size, color);
    }
    /// The lower body with its lamps and bumpers.
    void hull(float length, float height = 0.6f) {
        // The underside is at 0.24, so the default height ends at 0.84; the cabin on it begins
        // 0.04 lower, at 0.8, to leave no gap.
        const float end = length / 2, top = 0.24f + height;
        block({0, 0.24f + height / 2, 0}, {1.3f, height, length}, paint, 0.24f);
        pair({0.38f, top - 0.24f, end - 0.06f}, {0.28f, 0.24f, 0.2f}, lamp);
        pair({0.4f, top - 0.24f, 0.06f - end}, {0.26f, 0.17f, 0.17f}, look::berry);
        for (float z : {-end, end}) detail({0, 0.33f, z}, {1.24f, 0.17f, 0.22f}, look::paper);
        if (steps < 2) return;
        put(body, softBox({0.36f, 0.17f, 0.1f}, 0.04f, 1), {0, top - 0.27f, 0.03f - end}, look::paper);  // its plate
        put(body, softBox({0.36f, 0.17f, 0.1f}, 0.04f, 1), {0, top - 0.27f, end - 0.03f}, look::ink2);   // its grille
    }
    /// Windows all round under a roof, with pillars between them.
    void cabin(float floor, float z, float length, float height, Color roof, int pillars = 1) {
        // The glass runs from 0.16 under the floor up to the roof's middle, and its taper makes
        // the top `roofLength` long. The roof is 0.14 longer than that, so it juts out 0.07 at
        // each end.
        const float roofLength = length - 0.36f;
        block({0, floor + height / 2 - 0.08f, z}, {1.16f, height + 0.16f, length}, glass, 0.14f,
              {0.86f, roofLength / length});
        block({0, floor + height, z}, {1.1f, 0.2f, roofLength + 0.14f}, roof, 0.1f);
        // Spreads the pillars evenly: one stands in the middle, the bus's four at -0.3, -0.1, 0.1
        // and 0.3 of the length. Being 1.2 wide against the glass's 1.16, they show at the sides.
        for (int i = 1; i <= pillars; ++i)
            put(body, softBox({1.2f, height + 0.1f, 0.14f}, 0.04f, 1, {0.88f, 1}),
                {0, floor + height / 2 - 0.05f, z + length * (float(i) / float(pillars + 1) - 0.5f)}, roof);
    }

    /// A sign on the roof, and a chequered band round the sides and over the roof.
    void taxi() {
        detail({0, 1.5f, -0.14f}, {0.56f, 0.26f, 0.26f}, trim);
        const Mesh square = build::box({0.13f, 0.13f, 0.13f});
        for (int i = -3; i <= 3; ++i) {
            // Odd squares move over by one square, which makes the chequers; `i % 2` is -1 for odd
            // negative `i` and still counts as true.
            const float along = 0.13f * float(i), row = i % 2 ? 0.13f : 0;
            put(body, square, {along, 1.342f, row - 0.57f}, look::ink);
            for (float x : {-0.595f, 0.595f}) put(body, square, {x, 0.5f + row, along}, look::ink);
        }
    }
    void racer() {
        hull(2.4f, 0.46f);
        block({0, 0.84f, -0.1f}, {0.86f, 0.56f, 1.1f}, glass, 0.27f, {0.8f, 0.7f});
        detail({0, 0.68f, 0.72f}, {0.34f, 0.1f, 0.7f}, trim);
        pair({0.36f, 0.84f, -1}, {0.1f, 0.4f, 0.2f}, look::ink);
        detail({0, 1.06f, -1.05f}, {1.44f, 0.12f, 0.44f}, trim);
    }
    // Does without `hull` and brings its own chassis, bonnet and rear body. The mudguards'
    // undersides at 1.22 just clear the rear wheels, whose tops are at 1.2.
    void tractor() {
        block({0, 0.5f, 0.05f}, {0.8f, 0.36f, 2}, look::ink2, 0.14f);
        block({0, 0.88f, 0.52f}, {0.86f, 0.66f, 1.2f}, paint, 0.24f);
        detail({0, 0.82f, 1.1f}, {0.46f, 0.42f, 0.14f}, trim);
        pair({0.36f, 1.08f, 1.04f}, {0.22f, 0.22f, 0.2f}, lamp);
        block({0, 0.92f, -0.52f}, {1.06f, 0.62f, 1.1f}, paint);
        cabin(1.2f, -0.5f, 1.1f, 0.62f, trim);
        for (float side : {-1.0f, 1.0f}) block({side * 0.7f, 1.3f, -0.52f}, {0.5f, 0.16f, 0.9f}, paint, 0.08f);
        const Vec2 pipe[]{{0.07f, 0}, {0.07f, 0.42f}, {0.13f, 0.5f}, {0.13f, 0.66f}, {0, 0.68f}};
        put(body, lathe(pipe, 4 + 2 * steps), {0.2f, 1.15f, 0.66f}, look::ink2);
    }
};

// `lathe` turns round the y axis, so both parts are tipped by 90 degrees to roll round x. The tyre
// is open inside a radius of 0.5, and the hub's 0.56 covers that hole.
Mesh toyWheel(int steps, Color hub) {
    const Vec2 tyre[]{{0.5f, -0.4f}, {0.82f, -0.46f}, {1, -0.24f}, {1, 0.24f}, {0.82f, 0.46f}, {0.5f, 0.4f}};
    const Vec2 cap[]{{0, -0.5f}, {0.56f, -0.42f}, {0.56f, 0.42f}, {0, 0.5f}};
    Mesh wheel;
    put(wheel, lathe(tyre, 4 + 4 * steps), {}, rgb(0x4A3A62), {0, 0, 90});
    put(wheel, lathe(cap, steps > 2 ? 4 + 4 * steps : 4 + 2 * steps), {}, hub, {0, 0, 90});
    return wheel;
}

}  // namespace

ToyCar ToyCar::make(Kind kind, Color paint, Color trim, int steps) {
    ToyCar car;
    Coachwork work{car.body, paint, trim, steps};
    Vec3 front{0.62f, 0.35f, 0.7f}, rear{0.62f, 0.35f, -0.7f};
    switch (kind) {
        case Saloon:
        case Taxi:
        case Police:
            work.hull(2.3f);
            work.cabin(0.8f, -0.14f, 1.44f, 0.5f, kind == Taxi ? paint : trim);
            if (kind == Taxi) work.taxi();
            if (kind != Police) break;
            work.detail({-0.2f, 1.48f, -0.1f}, {0.38f, 0.24f, 0.3f}, look::berry);
            work.detail({0.2f, 1.48f, -0.1f}, {0.38f, 0.24f, 0.3f}, rgb(0x3B8EEA));
            break;
        case Van:
            work.hull(2.4f, 0.76f);
            work.cabin(0.96f, -0.08f, 2.1f, 0.52f, trim, 2);
            break;
        case Pickup:
            work.hull(2.4f);
            work.cabin(0.8f, 0.2f, 1.1f, 0.52f, paint, 0);
            work.block({0, 0.98f, -0.7f}, {0.96f, 0.5f, 0.66f}, trim, 0.14f);
            break;
        case Racer:
            work.racer();
            rear = {0.68f, 0.42f, -0.68f};
            break;
        case Bus:
            work.hull(3.6f, 0.84f);
            work.cabin(1.04f, 0, 3.5f, 0.6f, trim, 4);
            front.z = 1.15f, rear.z = -1.15f;
            break;
        case Truck:
            work.hull(3.2f);
            work.cabin(0.8f, 0.95f, 1.1f, 0.6f, paint, 0);
            work.block({0, 1.3f, -0.6f}, {1.42f, 1.1f, 1.9f}, trim, 0.16f);
            front.z = 1.02f, rear.z = -0.95f;
            break;
        case Tractor:
            work.tractor();
            front = {0.58f, 0.37f, 0.74f}, rear = {0.76f, 0.6f, -0.52f};
            break;
    }
    // Darkens the body to 0.7 at y = 0.2 and below, rising to 1 at 0.6; a height of 0.4 gives
    // 0.85. The wheel is left out, as a shadow baked into it would roll with it.
    car.body.shade([](Vec3 at) { return 0.7f + 0.3f * smoothstep(0.2f, 0.6f, at.y); });
    car.wheel = toyWheel(steps, kind == Tractor ? look::sunLight : look::paper);
    const Vec3 mirror{-1, 1, 1};
    // `wheelPlace` steers indices 0 and 1, so the front pair has to stay first.
    car.hubs = {front * mirror, front, rear * mirror, rear};
    return car;
}

// `index` has to be from 0 to 3. The wheel of radius 1 is scaled by its hub's height: 0.6 for the
// tractor's rear wheels, 0.37 for its front ones.
Affine ToyCar::wheelPlace(int index, float rolled, float steering) const {
    const Vec3 hub = hubs[size_t(index)];
    return Affine::of(hub, Quat::euler({rolled, index < 2 ? steering : 0, 0}), {hub.y, hub.y, hub.y});
}

Mesh ToyCar::whole() const {
    Mesh all = body;
    for (int i = 0; i < 4; ++i) all.append(wheel, wheelPlace(i));
    return all;
}

}  // namespace Tovani::Game
