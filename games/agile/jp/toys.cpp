/*
 * Builds the JP shop list and the solid shapes of its robots and bricks. A robot is put together
 * from rounded primitives in two meshes: the casing, tinted as a whole, and the trim, whose parts
 * carry their own colours. The skin number selects both the casing colour and the headgear and
 * follows the order of the shop list, so a new skin needs an entry in all three places.
 */
#include "games/agile/jp/toys.h"

#include "engine/draw/mesh_builder.h"
#include "games/agile/jp/rules.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::JP {

using namespace engine;

Wardrobe cubeSkins() {
    Wardrobe::Items items{{"小铁", 0, "Cube"}};
    // The size is read before the item is added, so the keys run from VivoVirevCube01 to
    // VivoVirevCube07. Ownership is saved under them: a changed order would hand a bought skin's
    // key to another title.
    for (const char* title : {"喵喵号", "兔耳号", "绅士号", "小魔王", "飞行员", "小树苗", "国王号"})
        items.push_back({title, 50, "VivoVirevCube0" + std::to_string(items.size())});
    return {.items = items,
            .purse = Purse::inSetting("Diamonds", "diamond-with-a-dot"),
            .choice = Wardrobe::Choice::asItemKey("Now Cube"),
            .ownership = Wardrobe::Ownership::asWord("Open")};
}

// The index must lie from 0 to blockColors - 1; it is not checked here.
Color brickColor(int index) {
    constexpr Color colors[blockColors]{rgb(0x8A60E6), rgb(0xFFB02E), rgb(0xEE4C7C),
                                        rgb(0x2399D6), look::leaf,    rgb(0xFF7458)};
    return colors[index];
}

namespace {

void addHeadgear(Robot& robot, int skin) {
    Mesh &trim = robot.trim, &casing = robot.casing;
    for (float side : {-1.0f, 1.0f}) {
        // These go into the casing, not the trim, so they change colour together with the body.
        if (skin == 1) put(casing, build::cone(0.19f, 0.32f), {0.29f * side, 0.6f}, white, {0, 0, -14 * side});
        if (skin == 2)
            put(trim, build::capsule(0.11f, 0.66f, 16), {0.23f * side, 0.74f}, look::paper, {0, 0, -10 * side});
        if (skin == 4) put(trim, build::cone(0.12f, 0.42f), {0.38f * side, 0.64f}, look::paper, {0, 0, -28 * side});
        if (skin == 5)
            put(trim, build::box({0.46f, 0.06f, 0.18f}, 0.03f), {0.26f * side, 0.78f},
                side > 0 ? look::sun : look::berry);
        if (skin == 6) put(trim, build::capsule(0.1f, 0.4f, 12), {0.17f * side, 0.82f}, look::leaf, {0, 0, -60 * side});
    }
    if (skin == 0 || skin == 5 || skin == 6)
        put(trim, build::capsule(0.035f, 0.36f, 8), {0, 0.62f}, skin == 6 ? look::leafLip : look::ink2);
    if (skin == 0) put(trim, build::sphere(0.1f, 16), {0, 0.8f}, look::sun);
    if (skin == 3) {
        put(trim, build::cylinder(0.42f, 0.06f, 0.02f), {0, 0.53f}, look::ink);
        put(trim, build::cylinder(0.27f, 0.44f, 0.05f), {0, 0.74f}, look::ink);
        put(trim, build::cylinder(0.28f, 0.1f), {0, 0.62f}, look::berry);
    }
    if (skin != 7) return;
    put(trim, build::cylinder(0.32f, 0.16f, 0.03f), {0, 0.57f}, look::sun);
    for (int i = 0; i < 6; ++i) {
        // The ring is worked out flat and its y becomes depth: six points 60 degrees apart, 0.23
        // from the axis.
        const Vec2 at = Vec2{0.23f, 0}.rotated(60 * static_cast<float>(i));
        put(trim, build::cone(0.1f, 0.24f), {at.x, 0.76f, at.y}, look::sun);
    }
}

}  // namespace

Robot::Robot(int skin) {
    constexpr Color own[]{rgb(0x2399D6), rgb(0xFF9E45), rgb(0xEE4C7C), rgb(0xCFBCFA),
                          look::berry,   rgb(0x4F6BEF), rgb(0xFFCB66), rgb(0xC04CC4)};
    color = own[skin];
    put(casing, build::box({0.96f, 0.74f, 0.84f}, 0.17f), {0, 0.13f});
    // The casing ends at z = -0.42 and this plate at -0.46, so the face stands 0.04 proud of the
    // body.
    put(trim, build::box({0.76f, 0.48f, 0.14f}, 0.065f), {0, 0.14f, -0.39f}, look::ink);
    put(trim, build::box({0.2f, 0.045f, 0.04f}, 0.018f), {0, 0.01f, -0.46f}, look::sunLight);
    for (float side : {-1.0f, 1.0f}) {
        put(trim, build::capsule(0.07f, 0.2f, 12), {0.18f * side, 0.19f, -0.44f});
        put(trim, build::cylinder(0.15f, 0.14f, 0.04f), {0.51f * side, 0.13f}, look::sun, {0, 0, 90});
        put(trim, build::sphere(0.045f, 8), {0.29f * side, 0.05f, -0.44f}, brickColor(2));
        put(trim, build::capsule(0.045f, 0.3f, 8), {0.6f * side, 0}, look::paper, {0, 0, 24 * side});
        put(trim, build::sphere(0.09f, 12), {0.66f * side, -0.14f}, look::sun);
        for (float y : {-0.27f, -0.35f})
            put(trim, build::cylinder(0.12f, 0.05f, 0.02f), {0.22f * side, y}, look::paper, {0, 0, 12});
        put(trim, build::box({0.32f, 0.11f, 0.44f}, 0.05f), {0.22f * side, -0.445f, -0.04f}, look::ink2);
    }
    addHeadgear(*this, skin);
}

Mesh Robot::whole() const {
    Mesh all = trim;
    // The tint is applied while joining, so the colour is fixed in the result.
    all.append(casing, {}, color);
    return all;
}

Mesh brick(float width) {
    Mesh mesh = build::box({width, 2 * blockHalfHeight, 1.3f}, 0.12f);
    const Mesh stud = build::cylinder(0.17f, 0.16f, 0.035f);
    // About one stud for each 0.56 of width: 1.2 gives 2, 1.5 gives 3 and 2.0 gives 4. Each is
    // centred in its equal share, so two studs sit a quarter of the width either side of the
    // middle.
    const int studs = static_cast<int>(std::lround(width / 0.56f));
    for (int i = 0; i < studs; ++i)
        for (float z : {-0.4f, 0.4f})
            put(mesh, stud,
                {width * ((static_cast<float>(i) + 0.5f) / static_cast<float>(studs) - 0.5f), blockHalfHeight + 0.01f,
                 z});
    return mesh;
}

}  // namespace Tovani::Game::Agile::JP
