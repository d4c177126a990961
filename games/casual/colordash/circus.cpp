/*
 * Draws the big top: a flat tent for the background, an endless arena and the hoops. Meshes are
 * built once, on first use, and placed anew each frame; colour comes from the materials where it
 * must vary. drawArena repeats one bay along z around the ball. Hoops::draw turns one cached part
 * round the ring, and its materials live in Hoops until beginFrame, which must come before a
 * frame's first draw.
 */
#include "games/casual/colordash/circus.h"

#include <map>

#include "engine/draw/mesh_builder.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::ColorDash {

using namespace engine;

namespace {

constexpr float bayLength = 12, ground = -4.2f, band = 0.46f;
constexpr Color cream = rgb(0xFFE9D0), velvet = rgb(0xC92F5E);
// Turns the mesh's y axis towards the camera, so that a wedge or cylinder built lying flat stands
// up facing the player. It is a pure rotation.
constexpr Affine upright{.y = {0, 0, -1}, .z = {0, 1, 0}};

Affine movedTo(Vec3 place) { return {.origin = place}; }

// A stretch of carpet with a drum and a striped pole on either side.
Mesh makeBay() {
    Mesh bay;
    for (int i = 0; i < 4; ++i) {
        // Four strips of 3 fill bayLength, 12, exactly; change one and the other must follow, or
        // the carpet gets gaps or overlaps.
        const float z = 3.0f * static_cast<float>(i);
        bay.append(build::box({5, 0.1f, 3}), movedTo({0, ground, z}), i % 2 ? rgb(0x7C2358) : rgb(0x8E2A5E));
        for (float side : {-1.0f, 1.0f})
            bay.append(build::box({0.4f, 0.3f, 2.9f}), movedTo({side * 2.7f, ground, z}), i % 2 ? cream : velvet);
    }
    for (float side : {-1.0f, 1.0f}) {
        bay.append(build::capsule(0.9f, 2, 12), movedTo({side * 4.4f, ground, 6}), rgb(0x7A5FE0));
        for (int i = 0; i < 8; ++i)
            bay.append(build::box({0.36f, 1.4f, 0.36f}),
                       movedTo({side * 5.4f, ground + 0.7f + 1.4f * static_cast<float>(i), 0}), i % 2 ? cream : velvet);
    }
    return bay;
}

// Bunting from pole to pole, and footlights.
Mesh makeLights() {
    Mesh lights;
    const Vec2 flag[]{{-0.36f, 0}, {0, -0.8f}, {0.36f, 0}};
    for (int i = -5; i <= 5; ++i) {
        const float x = static_cast<float>(i) * 0.96f;
        // The bunting's curve, 0.05 * x * x, has slope 0.1 * x, about 5.7 * x degrees near the
        // middle, so a turn of 5.5 * x lets each flag follow it.
        lights.append(build::extrude(flag, 0.02f),
                      Affine::of({x, 5.6f + 0.05f * x * x, 0}, Quat::euler({0, 0, 5.5f * x}), {1, 1, 1}),
                      mix(colors[(i + 5) % 4], rgb(0x5A49A6), 0.4f));
    }
    for (float side : {-1.0f, 1.0f})
        for (float z : {0.0f, 6.0f})
            lights.append(build::sphere(0.17f, 8), movedTo({side * 2.7f, ground + 0.3f, z}), rgb(0xFFE9A0));
    return lights;
}

struct Part {
    Mesh tube, bulbs;
};

// Centred on the x axis.
const Part& partOf(const Hurdle& hurdle) {
    // One mesh serves each part count. Map entries stay where they are when others are added, so a
    // returned reference holds.
    static std::map<int, Part> made;
    auto [found, isNew] = made.try_emplace(hurdle.parts);
    Part& part = found->second;
    if (!isNew) return part;
    const float half = hurdle.partDegrees() / 2;
    // One degree is left off at both ends, so neighbours are 2 degrees apart: a part of 120 spans
    // -59 to 59.
    part.tube.append(build::wedge(orbit - band, orbit + band, 1 - half, half - 1, 0.5f, 0.125f), upright);
    // Bulbs sit 12 degrees apart, 6 in from the ends: a part of 120 has them from -54 to 54, and
    // the next begins at 66.
    for (float angle = 6 - half; angle < half; angle += 12)
        part.bulbs.append(build::sphere(0.075f, 8), movedTo({Vec2{orbit + band + 0.12f, 0}.rotated(angle), -0.1f}));
    return part;
}

Mesh makeStar() {
    std::array<Vec2, 10> outline;
    for (size_t i = 0; i < outline.size(); ++i)
        outline[i] = Vec2{i % 2 ? 0.2f : 0.4f, 0}.rotated(36.0f * static_cast<float>(i));
    Mesh star;
    star.append(build::cylinder(0.43f, 0.04f), upright, rgb(0x3B2160));
    star.append(build::extrude(outline, 0.1f), movedTo({0, 0, -0.05f}), rgb(0xFFF1B0));
    return star;
}

}  // namespace

Color BGRandomizer() {
    static constexpr Color typeofcolors[] = {rgb(0x2F4C9E), rgb(0x8A2F72), rgb(0x1F6577), rgb(0x5A49A6), rgb(0x70358F)};
    static bool justStarted = true;
    return std::exchange(justStarted, false) ? typeofcolors[3] : dice().pick(typeofcolors);
}

void drawTent(Painter& p, Color tent) {
    const Vec2 peak{0, 1500};
    for (float x = -1150; x < 1100; x += 400)
        p.polygon({peak, {x, 60}, {x + 200, 60}},
                  Paint::linear({0, 900}, mix(tent, velvet, 0.55f).alpha(0.6f), {0, 60}, tent.alpha(0)));
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 18; ++i) {
            const float tier = static_cast<float>(row),
                        x = (i % 2 ? 1.0f : -1.0f) * (170 + 22.0f * static_cast<float>(i) + 14 * tier);
            const Vec2 head{x, -20 + std::fabs(x) * (0.16f - 0.2f * tier) + 4 * look::sway(5, i + row)};
            p.circle(head, std::fabs(x) / 20, mix(tent, look::night, 0.25f + 0.1f * tier));
        }
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 lamp{side * 560, 900}, spot{side * -80 + 170 * look::sway(0.7f, side > 0), -420};
        p.polygon({lamp, spot - Vec2{150, 0}, spot + Vec2{150, 0}},
                  Paint::linear(lamp, cream.alpha(0.2f), spot, cream.alpha(0)));
    }
}

void drawArena(Renderer& renderer, float ballZ) {
    static const Mesh bay = makeBay(), lights = makeLights();
    static const Material matt{.gloss = 0}, shining{.unlit = true};
    // Starts one bay early because the camera stands 10 behind the ball: at ballZ 30 the bays run
    // from 12 to 96.
    const float first = std::floor(ballZ / bayLength) - 1;
    for (float i = 0; i < 8; ++i) {
        const Affine place = movedTo({0, 0, (first + i) * bayLength});
        renderer.mesh(bay, place, matt);
        // The first bay's bunting is 12 to 24 units behind the ball, out of the camera's sight.
        if (i > 0) renderer.mesh(lights, place, shining);
    }
}

void Hoops::draw(Renderer& renderer, const Hurdle& hurdle, Look look) {
    static const Mesh star = makeStar();
    const Part& part = partOf(hurdle);
    // This reference must outlive the further keep calls below; a deque's references survive
    // emplace_back, a vector's might not.
    const Material& bulb = keep({.color = mix(rgb(0xE0A45C), white, look.light).alpha(look.alpha), .unlit = true});
    for (int i = 0; i < hurdle.parts; ++i) {
        const Color color = colors[hurdle.typeofhurdle(i)];
        const Affine place =
            Affine::of({0, 0, hurdle.z}, Quat::euler({0, 0, hurdle.middleOf(i)}), {look.size, look.size, 1});
        renderer.mesh(part.tube, place,
                      keep({.color = color.alpha(look.alpha), .glow = mix(black, color, 0.2f + 0.2f * look.light)}));
        renderer.mesh(part.bulbs, place, bulb);
        if (look.markers && hurdle.typeofhurdle(i) == hurdle.availableoptions[0])
            renderer.mesh(star, place * movedTo({orbit, 0, -0.35f}), keep({.unlit = true}));
    }
}

}  // namespace Tovani::Game::Casual::ColorDash
