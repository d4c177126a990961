/*
 * Builds the slope's meshes once and draws the stretch of it around world.crest in each frame.
 * Snow tiles, fences, banners, chalets and trees repeat by tile number and need no stored state,
 * as their places are computed from that number. Obstacles and coins come from the Slope handed to
 * draw(). bankHeight gives both the snow and the trees their height, so the two agree. drawPeaks
 * paints the flat backdrop apart from all this.
 */
#include "games/racing/skate/mountain.h"

#include "engine/core/time.h"
#include "engine/draw/mesh_builder.h"
#include "platform/kit/geometry.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::SS {

using namespace engine;

namespace {

constexpr float tileLength = Slope::groundLength;
constexpr Color wood = rgb(0xB87545), red = rgb(0xF2465E), amber = rgb(0xFFAE1F);

/// Snow is lit from above wherever it faces, so that it stays white.
void addSnow(Mesh& onto, Mesh snow, Vec3 at, Vec3 scale = {1, 1, 1}) {
    // A sideways normal {1, 0, 0} becomes about {0.82, 0.57, 0}. The lift has to stay below 1: at
    // 1 a normal pointing straight down would cancel to zero and could not be normalized.
    for (MeshVertex& vertex : snow.vertices) vertex.normal = (vertex.normal + Vec3{0, 0.7f, 0}).normalized();
    onto.append(snow, Affine::of(at, {}, scale), rgb(0xF0FAFF));
}

/// Soft drifts, sunny on one side and blue on the other, and darker snow towards the fences. They repeat with the
/// tiles.
Color snowAt(float x, float z) {
    struct Band {
        float x;
        uint32_t color;
    };
    // Colours by distance from the middle, in rising order of x, because the search below takes
    // the first band that reaches far enough.
    constexpr Band bands[]{{0, 0xD2E8FD},  {19, 0xCBE3FC}, {24, 0xAFD0F7}, {26, 0x9DC0F3}, {27.5f, 0xEAF5FF},
                           {30, 0xFFFFFF}, {40, 0xEEF7FF}, {60, 0xDCEDFD}, {150, 0xE8F4FF}};
    // Starting at the second band means outer[-1] exists even for x = 0. |x| must not exceed 150,
    // the last band, or nothing is found. For x = 25 it finds the band at 26, and the colour is
    // halfway between those of 24 and 26.
    const Band* outer = std::ranges::find_if(bands + 1, std::end(bands), [&](Band b) { return b.x >= std::fabs(x); });
    const Color flat =
        mix(rgb(outer[-1].color), rgb(outer->color), (std::fabs(x) - outer[-1].x) / (outer->x - outer[-1].x));
    // One full turn spans all tileKinds tiles. Below, `turn` is multiplied by whole numbers only,
    // so the pattern closes where the last tile meets the first; a fraction would leave a visible
    // seam.
    const float turn = 2 * pi * z / (tileLength * Mountain::tileKinds);
    // The weights add up to 1, so the drift stays within -1 and 1. Its sign picks the sunny or the
    // blue tint and its size how much of it.
    const float drift = 0.65f * std::sin(3 * turn + 1.5f * std::sin(x * 0.17f + turn) + x * 0.1f) +
                        0.35f * std::sin(x * 0.33f - 2 * turn);
    // Drifts are at full strength up to 22 from the middle and gone at 27, just past the fences.
    const float strength = 1 - smoothstep(22, 27, std::fabs(x));
    return mix(flat, drift > 0 ? rgb(0xF4FAFF) : rgb(0xA6C6F7), std::fabs(drift) * strength * 0.85f);
}

// Makes a grid of 16 columns by 4 rows for each half, finest around the fence, where height and
// colour change quickly. `variant` shifts the colours along the slope, while the vertices
// themselves start at z = 0.
Mesh snowTile(int variant) {
    constexpr float across[]{0, 3, 6, 9, 12, 15, 18, 21, 24, 26, 27.5f, 30, 40, 60, 90, 150};
    constexpr uint32_t rows = 4;
    const float from = tileLength * float(variant);
    Mesh tile;
    for (float side : {-1.0f, 1.0f})
        for (float x : across)
            for (uint32_t row = 0; row < rows; ++row) {
                // The last row reaches 0.05 into the next tile, so that no gap opens between them.
                const float z = (tileLength + 0.05f) * float(row) / (rows - 1);
                const Color c = snowAt(side * x, from + z) * 255;
                tile.add({{side * x, bankHeight(x), z}, {0, 1, 0}, {}, uint8_t(c.r), uint8_t(c.g), uint8_t(c.b)});
                // The first column and the first row have nothing before them to join. Testing x
                // also keeps the right half from being tied to the outer edge of the left one.
                if (x == 0 || row == 0) continue;
                // Vertices run row by row within a column, so `last - rows` is the neighbour in
                // the previous column. With 4 rows and last = 5, the triangles are 0, 1, 5 and 0,
                // 5, 4, which fill one cell.
                const auto last = uint32_t(tile.vertices.size() - 1);
                tile.triangle(last - rows - 1, last - rows, last);
                tile.triangle(last - rows - 1, last, last - 1);
            }
    // Wind has combed the snow: these streaks are what shows the speed.
    for (int i = variant * 6; i < variant * 6 + 6; ++i) {
        // Each variant has its own six values of i, and so its own streaks. They keep to the flat
        // snow within 22 of the middle, lifted by 0.05 so as not to lie in its plane.
        const Vec3 at{look::scatter(i, 44) - 22, 0.05f, look::scatter(i, tileLength, 1)};
        addDash(tile, at, {0.07f + look::scatter(i, 0.1f, 2), 1 + look::scatter(i, 2, 3)}, rgb(0xF7FCFF));
    }
    // Somebody has walked here.
    for (int i = 0; i < 6; ++i) {
        // The trail swings once over all the tiles, so it too joins up at the end. Even and odd
        // steps lie 0.8 apart for the two feet, and the prints stay between x = 7.1 and 16.9.
        const float z = 2 * float(i), x = 4.5f * std::sin(2 * pi * (from + z) / (tileLength * Mountain::tileKinds));
        const Vec3 at{x + (i % 2 ? 11.6f : 12.4f), 0.06f, z};
        const Color print = mix(snowAt(at.x, from + z), rgb(0x6F9FE8), 0.35f);
        addPatch(tile, {at, at + Vec3{0.38f, 0, 0.8f}, at + Vec3{0, 0, 1.05f}, at + Vec3{-0.38f, 0, 0.8f}}, print);
    }
    return tile;
}

// Six steps or fewer make the plain tree for the distance: no trunk, a lower start and a skirt
// without its underside.
Mesh pineTree(Color needles, int steps) {
    Mesh tree;
    const Vec2 trunk[]{{0.55f, 0}, {0.45f, 1.6f}};
    if (steps > 6) put(tree, lathe(trunk, 6), {}, wood);
    for (float tier : {0.0f, 1.0f, 2.0f}) {
        // The tiers shrink and climb: radii 2.6, 1.98 and 1.36, at heights 1.1, 2.95 and 4.8 for
        // the full tree. The topmost alone carries snow.
        const float r = 2.6f - 0.62f * tier, y = (steps > 6 ? 1.1f : 0.5f) + 1.85f * tier;
        const Vec2 skirt[]{{r * 0.86f, 0}, {r, 0.4f}, {r * 0.3f, 2.7f}};
        const Vec2 cap[]{{r * 0.66f, 1.45f}, {r * 0.72f, 1.75f}, {r * 0.3f, 3}, {0, 3.4f}};
        put(tree, lathe(std::span(skirt).subspan(steps <= 6), steps), {0, y, 0},
            mix(needles, look::lit(needles), tier / 4));
        if (tier == 2) addSnow(tree, lathe(cap, steps), {0, y, 0});
    }
    return tree;
}

std::array<Mesh, Slope::obstacleKinds> obstacleMeshes() {
    Mesh rock, snowman, present, toadstool;
    put(rock, softBox({4.1f, 3.6f, 3.7f}, 1.1f, 2, {0.72f, 0.72f}), {0, 1.5f, 0}, rgb(0x7D78B8), {0, 0, 6});
    put(rock, softBox({2, 1.8f, 2}, 0.6f, 1, {0.7f, 0.7f}), {1.4f, 0.7f, -1.1f}, rgb(0x9790CC), {0, 30, 0});
    addSnow(rock, build::sphere(1, 12), {-0.15f, 3.15f, 0}, {1.6f, 0.6f, 1.5f});

    addBlob(snowman, {0, 1.7f, 0}, {2.1f, 1.95f, 2.1f}, rgb(0x8A60E6));  // a jumper, to stand out from the snow
    addSnow(snowman, build::sphere(1.45f, 12), {0, 4.4f, 0});
    addBlob(snowman, {0, 3.35f, 0}, {1.6f, 0.42f, 1.6f}, amber);
    const Vec2 bucket[]{{1.25f, 0}, {1.2f, 0.2f}, {0.85f, 1.4f}, {0, 1.45f}};
    put(snowman, lathe(bucket, 10), {0.1f, 5.3f, 0}, red, {0, 0, -10});
    // The face is on the -z side, towards the arriving skater.
    addBlob(snowman, {0, 4.3f, -1.7f}, {0.26f, 0.26f, 0.8f}, rgb(0xFF8B38), 8);
    for (float side : {-1.0f, 1.0f}) {
        addBlob(snowman, {side * 0.52f, 4.75f, -1.28f}, {0.19f, 0.22f, 0.14f}, look::ink, 8);
        addBlob(snowman, {side * 2.3f, 3.1f, 0}, {1, 0.17f, 0.17f}, wood, 8, {0, 0, side * 35});
    }

    put(present, softBox({3.5f, 3, 3.5f}, 0.35f, 1), {0, 1.5f, 0}, red);
    put(present, softBox({3.9f, 0.9f, 3.9f}, 0.3f, 1), {0, 3.1f, 0}, look::lit(red));
    for (float turn : {0.0f, 90.0f}) {
        // The ribbon rises to 3.66, over the lid's top at 3.55, and is 0.1 longer than the lid, so
        // it shows on every face.
        put(present, softBox({0.8f, 3.66f, 4}, 0.1f, 1), {0, 1.83f, 0}, look::paper, {0, turn, 0});
        // One formula gives both loops of the bow: x = -0.8 tilted by -31 degrees, then x = 0.81
        // tilted by 32.
        addBlob(present, {turn / 56 - 0.8f, 4.15f, 0}, {0.95f, 0.55f, 0.5f}, look::paper, 8, {0, 0, turn * 0.7f - 31});
    }

    const Vec2 stem[]{{1.3f, 0}, {1.35f, 0.7f}, {0.9f, 2.8f}};
    const Vec2 cap[]{{2.2f, 2.3f}, {2.6f, 2.8f}, {2.2f, 3.9f}, {1.2f, 4.7f}, {0, 4.95f}};
    put(toadstool, lathe(stem, 8), {}, rgb(0xFFE6BE));
    put(toadstool, lathe(cap, 14), {}, rgb(0xFF6A3D));
    for (float turn = 0; turn < 360; turn += 72)
        addBlob(toadstool, Quat::euler({0, turn, 0}) * Vec3{0, 4.15f, 1.75f}, {0.55f, 0.18f, 0.55f}, look::paper, 8,
                {42, turn, 0});
    // The position here is the obstacle's kind. obstacleName lists its names in the same order,
    // and draw() treats kind 2, the snowman, on its own.
    return {pineTree(rgb(0x17A06E), 12), rock, snowman, present, toadstool};
}

Mesh fencePiece() {
    Mesh fence;
    const Vec2 pole[]{{0.24f, 0}, {0.24f, 3}, {0.42f, 3.2f}, {0.36f, 3.6f}, {0, 3.75f}};
    // Two posts, each with a rail half a tile long. The second rail ends where the next tile's
    // first post stands, so pieces placed a tile apart make an unbroken fence.
    for (float z : {0.0f, tileLength / 2}) {
        put(fence, lathe(pole, 6), {0, 0, z}, z > 0 ? amber : red);
        put(fence, build::box({0.2f, 0.7f, tileLength / 2}), {0, 2.2f, z + tileLength / 4}, z > 0 ? red : amber);
    }
    return fence;
}

Mesh chaletMesh() {
    Mesh house;
    // The walls go 1 below the origin. drawBanks puts the house at x = 35 and y = 1.8, which is
    // bankHeight there, and the extra depth hides the bank's slope under it.
    const Vec2 gable[]{{-4, -1}, {4, -1}, {4, 4.5f}, {0, 8}, {-4, 4.5f}};
    put(house, build::extrude(gable, 8), {}, rgb(0xE9A25E));
    for (float side : {-1.0f, 1.0f}) {
        // The gable rises 3.5 over a run of 4, an angle of about 41 degrees, so the slabs lie flat
        // on it.
        put(house, softBox({7, 1.1f, 9.6f}, 0.5f, 1), {side * 2.35f, 6.5f, 0}, rgb(0xF0FAFF), {0, 0, side * -41});
        put(house, build::box({1.6f, 1.8f, 0.3f}), {side * 2.3f, 3, -4}, rgb(0xFFF7A0));
    }
    put(house, build::box({1.8f, 3.4f, 0.3f}), {0, 1.5f, -4}, red);
    put(house, softBox({1.3f, 3, 1.3f}, 0.2f, 1), {2, 8.2f, 1}, red);
    return house;
}

Mesh bannerMesh() {
    Mesh banner;
    const Vec2 mast[]{{0.3f, 0}, {0.25f, 11}, {0.6f, 11.4f}, {0, 12.2f}};
    put(banner, lathe(mast, 6), {}, look::paper);
    const Vec2 cloth[]{{0, 0}, {1.4f, 1}, {2.8f, 0}, {2.8f, 5.5f}, {0, 5.5f}};
    put(banner, build::extrude(cloth, 0.2f), {0.2f, 5.2f, 0}, rgb(0x3B8EEA));
    addBlob(banner, {1.6f, 8.8f, 0}, {0.85f, 0.85f, 0.25f}, look::sunLight, 8);
    return banner;
}

}  // namespace

const char* obstacleName(int kind) {
    constexpr const char* names[Slope::obstacleKinds]{"松树", "石头", "雪人", "礼盒", "蘑菇"};
    return names[kind];
}

// Level up to 25 from the middle, a lip of 1.6 by 30, then a long hill that adds 12 by 120. It is
// the same on both sides.
float bankHeight(float x) { return 1.6f * smoothstep(25, 30, std::fabs(x)) + 12 * smoothstep(28, 120, std::fabs(x)); }

Mountain::Mountain(RoundWorld& world)
    : world(world),
      obstacles(obstacleMeshes()),
      pine(pineTree(rgb(0x52B8BE), 9)),
      farPine(pineTree(rgb(0x52B8BE), 6)),
      fence(world.bent(fencePiece())),
      chalet(chaletMesh()),
      banner(bannerMesh()) {
    // Tiles and fence are bent once here, as they run a tile's whole length; the other meshes are
    // stored as built.
    for (int kind = 0; kind < tileKinds; ++kind) tiles[size_t(kind)] = world.bent(snowTile(kind));
}

// The obstacle to rock is found by its exact position, so `shaken` has to be an unchanged copy of
// it.
void Mountain::draw(const Slope& slope, Vec2 shaken, float degrees) {
    eachRepeat(world.crest - 26, world.crest + 270, tileLength, [this](int number, float from) {
        world.ground(tiles[size_t(number + 30) % tiles.size()], from);
        drawBanks(number + 30, from);
    });
    // Stopping at the first tile beyond the view relies on listGround running from near to far.
    for (const auto& tile : slope.listGround) {
        if (tile.from > world.crest + 264) break;
        for (const ObstacleController& obstacle : tile.piece.obstacles) {
            const Vec3 at = onGround(obstacle.position);
            // The snowman has a face, so its heading is folded into -45 to 44 degrees: 200 becomes
            // 200 % 90 - 45 = -25. Other kinds may face any way.
            const float heading = obstacle.kind == 2 ? float(obstacle.heading % 90 - 45) : float(obstacle.heading);
            // Rocking is multiplied in from the left of the heading, so an obstacle tips along the
            // slope whichever way it faces.
            const Quat rocked = Quat::euler({obstacle.position == shaken ? degrees : 0, 0, 0});
            world.shadow(at + Vec3{-0.7f, 0, 0.3f}, {3.8f, 3.4f});
            world.thing(obstacles[size_t(obstacle.kind)], world.at(at, rocked * Quat::euler({0, heading, 0})), 5);
        }
        for (const CoinController& coin : tile.piece.coins) {
            const Vec3 at = onGround(coin.position);
            // Time is wrapped to one turn before it becomes a float, which keeps the spin smooth
            // in a long session. The share from z makes a row of coins turn one after another.
            const Quat spun = Quat::euler({0, float(std::fmod(150 * Time::now, 360)) + 7 * at.z, 0});
            if (coin.risen == 0) world.shadow(at, {1.7f, 1.4f}, 0.7f);
            // A collected coin shrinks as it rises, from 1.5 to 1.5 - 12 / 8 = 0, so it has
            // vanished by the time drawing stops.
            if (coin.risen < 12)
                world.thing(coinMesh(), world.at(at + Vec3{0, 2.1f + coin.risen, 0}, spun, 1.5f - coin.risen / 8), 2,
                            true);
        }
    }
}

// draw() passes the tile number plus 30, since the range begins below zero while the crest is
// under 26 and a negative % would upset the choices here.
void Mountain::drawBanks(int number, float from) {
    const bool near = from < world.crest + 110;
    for (int side : {-1, 1}) {
        if (from < world.crest + 200) world.thing(fence, world.at({float(side) * 26.4f, 0, from}), 8);
        // The cloth hangs on the +x side of its mast. The right banner is turned by 180 degrees
        // and the left by 0, so both point inwards over the slope.
        if (number % 5 == 0)
            world.thing(banner, world.at({float(side) * 27, 0, from}, Quat::euler({0, 90 + 90.0f * float(side), 0})),
                        5);
        // Chalets fall where number % 14 is 9 on the right and 5 on the left, so two never face
        // each other. Such a tile keeps its middle row empty and has a tree in the last.
        const int house = (number + 5 * side) % 14;
        for (int row = 0; row < 3; ++row) {
            // Six indices for each tile, one for each row and side, so a tree keeps its place and
            // size from frame to frame.
            const int index = (number * 6 + row * 2 + (side > 0)) % 997;
            // The rows start at 31, 39 and 63, and scatter by up to 5, 14 and 23 further out.
            const float x = float(side) * (31 + float(row * row) * 8 + look::scatter(index, 5 + 9 * float(row)));
            const Vec3 at{x, bankHeight(x) - 0.2f, from + look::scatter(index, tileLength, 1)};
            if (row == 0 && house == 0) {
                world.thing(chalet, world.at({float(side) * 35, 1.8f, from + 6}, Quat::euler({0, float(side) * 25, 0})),
                            9);
            } else if (row == 2 || house > 0) {
                const float size = 1 + 0.25f * float(row) + look::scatter(index, 0.6f, 2);
                if (near) world.shadow(at + Vec3{-0.6f, 0.5f, 0}, Vec2{3.2f, 3} * size, 0.6f);
                world.thing(near ? pine : farPine, world.at(at, {}, size), 7);
            }
        }
    }
}

// Peaks move by the whole of `aside` and clouds by 0.3 of it, which makes the clouds seem further
// off.
void drawPeaks(Painter& p, float horizon, float aside) {
    look::drawSky(
        p, {}, {.light = {265, horizon + 245}, .reach = 330, .sun = 60},
        {{{-400 - aside * 0.3f, horizon + 200}, 300, 0.7f}, {{450 - aside * 0.3f, horizon + 190}, 240, 0.6f}});
    struct Peak {
        float x, height, haze;
    };
    const Color mist = rgb(0xE4F3FF);
    // Listed from back to front: the three hazy peaks are painted first, and the two clearer ones
    // over them.
    for (const auto [middle, height, haze] :
         {Peak{-560, 250, 0.5f}, {130, 250, 0.5f}, {640, 270, 0.5f}, {-170, 290, 0.1f}, {400, 210, 0.15f}}) {
        const Vec2 top{middle - aside, horizon + height};
        // The foot lies 30 below the horizon. at() measures in units of this drop: for a height of
        // 250 it is 280, so at(1, 1) is 322 to the right of the top and 280 below it.
        const float drop = height + 30;
        const auto at = [&](float across, float down) { return top + Vec2{across * 1.15f, -down} * drop; };
        const auto rock = [&](uint32_t color) {
            return Paint::linear(at(0, 0.3f), mix(rgb(color), mist, haze), at(0, 0.92f), mist);
        };
        // Each polygon covers part of the one before: the whole rock, its shaded left side, the
        // snow cap, and the cap's shaded side.
        p.polygon({at(-1, 1), at(1, 1), at(0.05f, 0.04f), at(-0.05f, 0.04f)}, rock(0x8FC0F4));
        p.polygon({at(-1, 1), at(-0.2f, 1), at(0.04f, 0.4f), at(-0.05f, 0.04f)}, rock(0x6F9FE8));
        p.polygon({at(-0.37f, 0.36f), at(-0.2f, 0.31f), at(-0.1f, 0.45f), at(0.05f, 0.33f), at(0.2f, 0.43f),
                   at(0.33f, 0.32f), at(0.05f, 0.035f), at(0, 0.015f), at(-0.05f, 0.035f)},
                  white);
        p.polygon({at(-0.37f, 0.36f), at(-0.2f, 0.31f), at(-0.1f, 0.45f), at(0.02f, 0.35f), at(-0.05f, 0.035f)},
                  rgb(0xD9E8FD));
    }
}

}  // namespace Tovani::Game::Racing::SS
