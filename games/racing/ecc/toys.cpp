/*
 * Builds the meshes of cars, obstacles, items and small scenery from simple solids. Each builder
 * puts coloured parts into one mesh, with the ground at height 0 for the obstacles. Toys makes
 * them all once in its constructor, while makeCar() also serves the shop, which asks for finer
 * steps.
 */
#include "games/racing/ecc/toys.h"

#include "engine/draw/mesh_builder.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Racing::ECC {

using namespace engine;

namespace {

constexpr Color bark = rgb(0x9A5F3A), green = rgb(0x67BC48), orange = rgb(0xFF7F2E);

// Brightness rises from 0.7 at the ground through 0.85 at height 0.3 to 1 from 0.6 upwards. It
// goes by the height in the mesh, so it has to come after the parts are placed.
Mesh darkAtTheFoot(Mesh mesh) {
    return mesh.shade([](Vec3 at) { return 0.7f + 0.3f * smoothstep(0, 0.6f, at.y); });
}

// The profile is turned about the upright axis and then laid on its side by 90 degrees. Its centre
// is at 0.78 with a radius of 0.8, so it sinks in slightly; the twine's 0.85 stands out from the
// straw.
Mesh hayBale() {
    const Vec2 roll[]{{0, -0.66f},   {0.3f, -0.72f}, {0.36f, -0.62f}, {0.44f, -0.72f}, {0.66f, -0.7f}, {0.8f, -0.52f},
                      {0.8f, 0.52f}, {0.66f, 0.7f},  {0.44f, 0.72f},  {0.36f, 0.62f},  {0.3f, 0.72f},  {0, 0.66f}};
    const Vec2 twine[]{{0.78f, -0.08f}, {0.85f, 0}, {0.78f, 0.08f}};
    Mesh mesh;
    put(mesh, lathe(roll, 14), {0, 0.78f, 0}, rgb(0xF2B035), {0, 0, 90});
    for (float x : {-0.3f, 0.3f}) put(mesh, lathe(twine, 14), {x, 0.78f, 0}, look::berry, {0, 0, 90});
    for (int i = 0; i < 12; ++i) {  // wisps
        const Vec2 out = headingOf(97.0f * i) * 0.72f;
        put(mesh, build::box({0.5f, 0.08f, 0.08f}), {i % 2 ? 0.7f : -0.7f, 0.78f + out.y, out.x}, rgb(0xD9820A),
            {97.0f * i, 0, i % 2 ? 25.0f : -25.0f});
    }
    return darkAtTheFoot(mesh);
}

// Six capsules of radius 0.44 stand only 0.32 from the middle, so neighbours overlap and merge
// into ribs.
Mesh bigPumpkin() {
    Mesh mesh;
    for (int i = 0; i < 6; ++i) {
        const Vec2 out = headingOf(60.0f * i) * 0.32f;
        put(mesh, build::capsule(0.44f, 1.1f, 8), {out.x, 0.52f, out.y}, orange);
    }
    put(mesh, softBox({0.2f, 0.5f, 0.2f}, 0.08f, 1), {0, 1.12f, 0}, look::leafLip, {0, 0, 14});
    return darkAtTheFoot(mesh);
}

Mesh appleTree() {
    const Vec2 trunk[]{{0.5f, 0}, {0.28f, 0.3f}, {0.22f, 1.5f}};
    Mesh mesh;
    put(mesh, lathe(trunk, 8), {}, bark);
    put(mesh, build::sphere(1.05f, 16), {0, 2.25f, 0}, green);
    // Apples hang at 60 degrees between the boughs. The lowest centre is about 0.95 from that of
    // the crown, so with its radius of 0.2 it shows through the crown's 1.05.
    for (int i = 0; i < 3; ++i) {
        const Vec2 bough = headingOf(120.0f * i) * 0.66f, apple = headingOf(120.0f * i + 60) * 0.92f;
        put(mesh, build::sphere(0.66f, 12), {bough.x, 1.8f, bough.y}, mix(green, look::leafLip, 0.25f));
        put(mesh, build::sphere(0.2f, 8), {apple.x, 2.5f + 0.14f * i, apple.y}, look::berry);
    }
    return darkAtTheFoot(mesh);
}

/// A puddle that mirrors the sky, with reeds on its muddy bank.
Mesh mudHole() {
    const Vec2 bank[]{{1.5f, 0}, {1.36f, 0.13f}, {1.18f, 0.14f}, {1.05f, 0.06f}};
    Mesh mesh;
    put(mesh, lathe(bank, 24), {}, rgb(0xC58A52));
    const auto water = [&](float radius, float height, Color color) {
        const Vec2 disc[]{{radius, height}, {0, height}};
        put(mesh, lathe(disc, 24), {}, color);
    };
    // Each smaller disc lies 0.02 higher than the last, so that none hides or flickers through
    // another.
    water(1.15f, 0.08f, rgb(0x4C86B8));
    water(0.9f, 0.1f, rgb(0x69ABD6));
    water(0.56f, 0.12f, rgb(0xC4E6F7));
    water(0.47f, 0.14f, rgb(0x7CBCE2));
    // Gives the round puddle three bulges of 6%: the water's 1.15, which is also the radius in the
    // rules, varies from 1.08 to 1.22. The reeds come afterwards and so keep their shape.
    for (MeshVertex& v : mesh.vertices) {
        const float lobe = 1 + 0.06f * std::sin(3 * std::atan2(v.position.x, v.position.z));
        v.position = v.position * Vec3{lobe, 1, lobe};
    }
    for (int i = 0; i < 3; ++i) {
        const Vec2 at = headingOf(17.0f * i) * 1.25f;
        const float height = 0.7f + 0.25f * float(i % 2);
        put(mesh, build::box({0.06f, height, 0.06f}), {at.x, height / 2, at.y}, look::leaf);
        put(mesh, build::capsule(0.1f, 0.4f, 6), {at.x, height, at.y}, bark);
    }
    return mesh;
}

}  // namespace

ToyCar makeCar(ECCCar::Model model, int steps) {
    struct Livery {
        ToyCar::Kind kind;
        Color paint, trim;
    };
    // Indexed by model, so the rows have to follow the order of ECCCar::Model. A missing row would
    // compile and be filled with zeros.
    constexpr Livery liveries[ECCCar::modelCount]{
        {ToyCar::Tractor, rgb(0x0FA888), look::paper}, {ToyCar::Pickup, rgb(0x5A67E8), look::sun},
        {ToyCar::Taxi, rgb(0x3B8EEA), look::sun},      {ToyCar::Bus, look::leaf, look::paper},
        {ToyCar::Racer, rgb(0x8A60E6), look::paper},   {ToyCar::Saloon, rgb(0xF0527A), look::paper},
        {ToyCar::Police, rgb(0x54406F), look::white},  {ToyCar::Racer, look::berry, look::white},
        {ToyCar::Van, rgb(0xFF6A48), look::paper},     {ToyCar::Truck, rgb(0x54406F), look::berry}};
    return ToyCar::make(liveries[model].kind, liveries[model].paint, liveries[model].trim, steps);
}

// The obstacles are listed in the order of ECCObstacle::Kind.
Toys::Toys() : obstacles{hayBale(), bigPumpkin(), appleTree(), mudHole()} {
    // Cars are stored at the index of their model. Those before saloon get 3 steps, the rest 2.
    for (int model = 0; model < ECCCar::modelCount; ++model)
        cars.push_back(makeCar(ECCCar::Model(model), model < ECCCar::saloon ? 3 : 2));

    const Vec2 rim[]{{0.46f, -0.1f}, {0.54f, -0.18f}, {0.7f, -0.1f}, {0.7f, 0.1f}, {0.54f, 0.18f}, {0.46f, 0.1f}};
    const Vec2 face[]{{0, -0.11f}, {0.5f, -0.11f}, {0.5f, 0.11f}, {0, 0.11f}};
    put(coin, lathe(rim, 16), {}, look::sun, {90, 0, 0});
    put(coin, lathe(face, 16), {}, look::sunLip, {90, 0, 0});
    // Half its depth is 0.18 and the coin's face lies at 0.11, so the mark stands out on both
    // sides.
    put(coin, softBox({0.4f, 0.4f, 0.36f}, 0.1f, 1), {}, look::paper, {0, 0, 45});

    put(repair, softBox({1.2f, 1, 0.6f}, 0.2f), {}, look::white);
    // The bars of the cross are 0.72 deep and the box 0.6, so they stand out by 0.06 at the front
    // and back.
    put(repair, softBox({0.76f, 0.26f, 0.72f}, 0.08f, 1), {}, look::leaf);
    put(repair, softBox({0.26f, 0.76f, 0.72f}, 0.08f, 1), {}, look::leaf);
    put(repair, softBox({0.6f, 0.2f, 0.2f}, 0.08f, 1), {0, 0.56f, 0}, look::leaf);

    straw = build::box({0.13f, 0.13f, 0.9f});
    ball = build::sphere(1, 8);
    const Vec2 blade[]{{0.075f, 0}, {0.06f, 0.42f}, {0, 0.48f}};
    for (int i = -1; i <= 1; ++i) put(tuft, lathe(blade, 4), {0.1f * i, 0, 0}, white, {0, 0, -24.0f * i});
    const Vec2 petals[]{{0, 0.1f}, {0.25f, 0.24f}, {0.2f, 0.3f}, {0, 0.28f}}, heart[]{{0.11f, 0.28f}, {0, 0.38f}};
    put(flower, lathe(petals, 6), {}, white);
    put(flower, lathe(heart, 5), {}, look::sunLip);
    put(patch, build::quad({2, 2}), {}, white, {90, 0, 0});
}

}  // namespace Tovani::Game::Racing::ECC
