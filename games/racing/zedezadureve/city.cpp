/*
 * Builds the meshes of the street once, in the constructor, and places them anew in each frame
 * from the state of the road. Carpet and kerbs are modelled around z = 0 for a single piece of
 * road, so drawing only has to move them to the z of each piece. The skyline stands apart from
 * this: it is painted flat and needs just the height of the horizon and a sideways shift.
 */
#include "games/racing/zedezadureve/city.h"

#include "engine/core/time.h"
#include "engine/draw/mesh_builder.h"
#include "platform/kit/movers.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::ZedezaDureve {

using namespace engine;

namespace {

// A piece of road reaches from -half to half around its own z.
constexpr float half = Road::zPathSize / 2;
constexpr Color kraft = rgb(0xE6B47C), paleKraft = rgb(0xF6D9AC), coral = rgb(0xFF7F66), teal = rgb(0x28A994);

Mesh carpetPiece() {
    Mesh piece;
    // Lays a mirrored pair of bands; from and to are distances from the middle of the road. The
    // far end runs 0.03 into the next piece, so that no gap shows at the seam.
    const auto strip = [&](float from, float to, Color color, float near = -half, float far = half + 0.03f) {
        for (float side : {-1.0f, 1.0f})
            addPatch(piece, {{side * from, 0, near}, {side * to, 0, near}, {side * to, 0, far}, {side * from, 0, far}},
                     color);
    };
    for (float near : {-half, 0.0f}) {
        const float far = near + half + 0.03f;
        const Color pile = near < 0 ? rgb(0x3D9A91) : rgb(0x419F95);
        strip(0, 2, pile, near, far);
        strip(2, 6, mix(pile, rgb(0x2A7580), 0.22f), near, far);
        strip(6, 10, pile, near, far);
        // The lanes are centred on -8, -4, 0, 4 and 8, so their borders lie at -6, -2, 2 and 6.
        // The dashes are raised by 0.05 to stay clear of the pile beneath them.
        for (float x : {-6.0f, -2.0f, 2.0f, 6.0f}) addDash(piece, {x, 0.05f, near + 4}, {0.16f, 1.7f}, rgb(0xFFF3D9));
    }
    for (float x : {-8.0f, -4.0f, 0.0f, 4.0f, 8.0f}) {  // woven into each lane
        // Lanes at -4 and 4 get their diamond in the near half, the other three in the far half,
        // which makes a zigzag. The exact comparison holds because the values are the literals
        // above.
        const Vec3 at{x, 0.03f, std::fabs(x) == 4 ? -half / 2 : half / 2};
        const auto diamond = [&](float size, float up, Color color) {
            const Vec3 middle = at + Vec3{0, up, 0}, across{size, 0, 0}, along{0, 0, 2.4f * size};
            addPatch(piece, {middle - across, middle - along, middle + across, middle + along}, color);
        };
        diamond(1.15f, 0, rgb(0x4BAA9C));
        diamond(0.55f, 0.03f, rgb(0x378F8B));
    }
    strip(10, 10.35f, look::sunLight);
    strip(10.35f, 11.2f, rgb(0x2C7679));
    // Each plank is 4.8 wide with a seam of 0.2, so six of them reach from 11.2 to 41.2, where the
    // plain floor takes over.
    for (int plank = 0; plank < 6; ++plank) {
        const float x = 11.2f + 5 * float(plank);
        strip(x, x + 4.8f, plank % 2 ? rgb(0xF3D9B0) : rgb(0xF9E5C3));
        strip(x + 4.8f, x + 5, rgb(0xE2BF92));
    }
    strip(41.2f, 120, rgb(0xF6DFBA));
    return piece;
}

Mesh kerbPiece() {
    Mesh piece;
    for (float side : {-1.0f, 1.0f})
        for (float z : {-half / 2, half / 2})
            put(piece, softBox({0.9f, 0.9f, half - 0.2f}, 0.28f, 1), {side * 11.1f, 0.3f, z},
                z < 0 ? coral : look::paper);
    return piece;
}

/// A box with cut-out windows on three sides, tape over its lid, and perhaps a roof of folded paper.
Mesh boxHouse(int floors, Color card, std::optional<Color> roof, Color awning) {
    constexpr float width = 7.6f, length = 11.5f, storey = 3.4f;
    // Two floors, for example, give 3.4 * 2 + 1.2 = 8.
    const float height = storey * float(floors) + 1.2f;
    Mesh house;
    // The box is one unit taller than the house and set half a unit lower, so it spans -1 to
    // height and its rounded bottom edge is sunk into the ground.
    put(house, softBox({width, height + 1, length}, 0.4f, 1), {0, height / 2 - 0.5f, 0}, card);
    // This and the tilting of the normals must come before the windows are added: the shade would
    // also darken the foot of the door, and the window normals bring their own upward tilt.
    house.shade([](Vec3 at) { return at.y < 1 ? 0.84f : 1; });
    for (MeshVertex& vertex : house.vertices) vertex.normal = (vertex.normal + Vec3{0, 0.55f, 0}).normalized();

    for (Vec3 out : {Vec3{-1, 0, 0}, Vec3{1, 0, 0}, Vec3{0, 0, -1}}) {
        // The windows stand 0.06 off the card, since patches in the same plane would flicker
        // against it. For a long side that is 3.8 + 0.06 = 3.86 from the middle.
        const Vec3 along{out.z, 0, out.x}, wall = out * ((out.x ? width : length) / 2 + 0.06f);
        const int columns = out.x ? 3 : 2;
        for (int floor = 0; floor < floors; ++floor)
            for (int column = 0; column < columns; ++column) {
                // Centres the columns on the wall: three stand at -3.2, 0 and 3.2, two at -1.6 and
                // 1.6.
                const Vec3 at = wall + along * (3.2f * (float(column) - float(columns - 1) / 2));
                // The lit windows follow from the numbers alone, so a house looks the same in
                // every game. With two floors, the upper one has light in column 2, as 2 + 2 + 2
                // divides by 3.
                const bool door = floor == 0 && column == 1, lit = (floor * 2 + column + floors) % 3 == 0;
                const Vec3 low{0, door ? 0 : 1.2f + storey * float(floor), 0}, high{0, 3 + storey * float(floor), 0};
                const Vec3 w = along * 0.9f, arch{0, 0.4f, 0};
                addPatch(house,
                         {at + low - w, at + low + w, at + high + w, at + high + arch + w / 2, at + high + arch - w / 2,
                          at + high - w},
                         door  ? awning
                         : lit ? rgb(0xFFF4B0)
                               : rgb(0x9A6240),
                         (out + Vec3{0, 1.2f, 0}).normalized());
            }
    }
    if (roof) {
        // The gable rises 2.9 over half a width of 3.8, a slope of about 37 degrees, which is the
        // tilt of the two roof sheets. A change to one needs the other.
        const Vec2 gable[]{{-width / 2, 0}, {width / 2, 0}, {0, 2.9f}};
        put(house, build::extrude(gable, length - 0.3f), {0, height - 0.1f, 0}, look::lit(card));
        for (float side : {-1.0f, 1.0f})
            put(house, build::box({5.7f, 0.45f, length + 0.9f}), {side * 2.15f, height + 1.4f, 0}, *roof,
                {0, 0, side * -37});
    } else {
        // The tape is 0.14 longer than the box and tops it by 0.1, so it shows on the lid and
        // hangs down over both ends.
        put(house, build::box({1.5f, 1.7f, length + 0.14f}), {0, height - 0.75f, 0}, awning);
        for (float side : {-1.0f, 1.0f})
            put(house, build::box({2.2f, 0.22f, length - 1}), {side * 4.3f, height + 0.55f, 0}, look::lit(card),
                {0, 0, side * 42});
    }
    return house;
}

/// Pompoms on paper rolls.
Mesh pompomTrees(Color wool) {
    Mesh trees;
    const Vec2 roll[]{{0.55f, 0}, {0.55f, 4}};
    for (float z : {-3.6f, 3.6f}) {
        const float size = z < 0 ? 2.3f : 2.9f;
        put(trees, lathe(roll, 6), {0, 0, z}, rgb(0xC98F5A));
        // Adding the size to 2.8 puts the bottom of either ball at 2.8, well below the roll's
        // upper end at 4, which thus stays hidden.
        addBlob(trees, {0, 2.8f + size, z}, {size, size, size}, z < 0 ? look::lit(wool) : wool);
    }
    return trees;
}

Mesh buildingBlocks() {
    Mesh pile;
    const Mesh block = softBox({3.2f, 3.2f, 3.2f}, 0.45f, 1);
    put(pile, block, {0, 1.6f, -2}, coral, {0, 12, 0});
    put(pile, block, {0.4f, 1.6f, 2}, rgb(0x62A9F0), {0, -14, 0});
    // The lower blocks reach up to 3.2, so a centre at 4.8 sets this one right on top of them.
    put(pile, block, {0.2f, 4.8f, 0}, look::sunLight, {0, 35, 0});
    return pile;
}

/// A bent straw; its arm points along +x.
Mesh strawLamp() {
    Mesh lamp;
    const Vec2 piece[]{{0.26f, 0}, {0.26f, 1.5f}}, shade[]{{1.05f, 0}, {0.8f, 0.65f}, {0, 1}};
    for (int i = 0; i < 6; ++i) put(lamp, lathe(piece, 6), {0, 1.5f * float(i), 0}, i % 2 ? coral : look::paper);
    // The upright pieces end at 9; the bent one starts at 8.85 to cover the joint.
    put(lamp, lathe(piece, 6), {-0.1f, 8.85f, 0}, look::paper, {0, 0, -62});
    put(lamp, lathe(shade, 10), {1.5f, 8.9f, 0}, teal);
    addBlob(lamp, {1.5f, 8.8f, 0}, {0.65f, 0.65f, 0.65f}, rgb(0xFFF7B0), 8);
    return lamp;
}

}  // namespace

City::City(RoundWorld& world)
    : world(world),
      carpet(world.bent(carpetPiece())),
      kerbs(kerbPiece()),
      lamp(strawLamp()),
      roadside{boxHouse(1, paleKraft, coral, teal),
               boxHouse(2, kraft, teal, coral),
               boxHouse(2, rgb(0xFFF1DA), coral, rgb(0x62A9F0)),
               boxHouse(3, kraft, {}, rgb(0xFFEBC0)),
               boxHouse(4, paleKraft, {}, coral),
               boxHouse(3, rgb(0xF7C49A), rgb(0x7C9CE8), teal),
               boxHouse(2, paleKraft, {}, teal),
               pompomTrees(rgb(0x7CC858)),
               pompomTrees(rgb(0xFF9FB0)),
               buildingBlocks()} {}

void City::draw(const Road& road) {
    for (const Path& piece : road.listPath) {
        world.ground(carpet, piece.z);
        if (piece.z < world.crest + 200) world.thing(kerbs, world.at({0, 0, piece.z}), 16);
        // The lamp's value is its side: -1 left, 1 right, 0 none. On the right it is turned by 180
        // degrees, on the left not at all, so the arm reaches over the road either way.
        if (const auto side = float(piece.lamp); side != 0)
            world.thing(lamp, world.at({side * 11.1f, 0.5f, piece.z}, Quat::euler({0, 90 + 90 * side, 0})), 6);
        for (size_t spot = 0; spot < piece.treeAndRock.size(); ++spot) {
            // A negative kind marks an empty spot and must be skipped before it is used as an
            // index.
            if (piece.treeAndRock[spot] < 0) continue;
            const Vec3 at{Path::spots[spot], 0, piece.z};
            if (spot % 3 == 0 && piece.z < world.crest + 130) world.shadow(at - Vec3{0.6f, 0, 0}, {5.6f, 8.5f}, 0.6f);
            world.thing(roadside[size_t(piece.treeAndRock[spot])], world.at(at, {}, 1 + 0.2f * float(spot % 3)), 8);
        }
        // This ends the turn for a piece without gold, so whatever is to be drawn for every piece
        // belongs above it.
        if (!piece.gold) continue;
        const auto time = float(Time::sinceSceneLoad);
        world.shadow({*piece.gold, 0, piece.z}, {1.3f, 1.3f});
        world.thing(coinMesh(),
                    world.at({*piece.gold, 1.3f + pingPong(time, 0.5f), piece.z},
                             Quat::euler({45, 0, 0}) * Quat::euler({0, 60 * time, 0}), 1.2f),
                    2, true);
    }
}

// Cut-out towers, and a sun and clouds that hang on threads.
void drawSkyline(Painter& p, float horizon, float aside) {
    const Color mist = rgb(0xFDF0DA), thread = white.alpha(0.7f);
    // The sun moves by 0.3 of the shift, the clouds by 0.5 and the towers by all of it, so that
    // what is farther away seems to move less.
    const Vec2 sun{205 - aside * 0.3f, horizon + 255};
    p.line(sun, sun + Vec2{0, 1200}, 3, thread);
    look::drawSky(p, {}, {.light = sun, .reach = 300, .sun = 70});
    for (int i = 0; i < 2; ++i) {
        const Vec2 at{(i ? 290 : -170) - aside * 0.5f + 10 * look::sway(1.1f, i), horizon + (i ? 205 : 235)};
        // The upper end of the thread leaves out the sway, so the cloud swings below a steady
        // point.
        if (i == 0) p.line(at, {-170 - aside * 0.5f, horizon + 1500}, 3, thread);
        look::drawCloud(p, at, i ? 150 : 210, white);
    }
    for (int i = 0; i < 14; ++i) {
        const float x = 92 * float(i - 7) - aside, height = 70 + look::scatter(i, 110);
        const Rect tower{x, horizon - 20, 84 + look::scatter(i, 30, 1), height + 20};
        p.roundBox(tower, 8, Paint::vertical(tower, i % 2 ? rgb(0xF0C9A0) : rgb(0xF5D6B2), mist));
        for (float down : {34.0f, 68.0f})
            for (float across : {20.0f, 50.0f}) p.rect({x + across, tower.top() - down, 14, 18}, mist.alpha(0.8f));
    }
}

}  // namespace Tovani::Game::ZedezaDureve
