/*
 * Paints the flat backdrop and builds the solid pieces of the board. The backdrop is laid out in
 * screen units from the top and bottom edges, back to front; the meshes are in cells, with a
 * tile's top at y 0, so that signs and walls can be set on it without an offset. The middle of a
 * rolling block is worked out here as well, for whoever draws one.
 */
#include "games/brain/rtb/pantry.h"

#include "engine/draw/mesh_builder.h"
#include "platform/kit/scenery/stripes.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::RTB {

using namespace engine;

namespace {

constexpr Color china = rgb(0xFFFFFF), violet = rgb(0xA352E0);
constexpr Color wood = rgb(0xB9772F), burrow = rgb(0x3A1F10), teal = rgb(0x22B3A0);

Affine put(Vec3 at, Vec3 scale = {1, 1, 1}) { return Affine::of(at, {}, scale); }

// A sphere pressed almost flat, so a disc has a little thickness and stands just proud of the face
// it lies on.
void addDisc(Mesh& mesh, Vec3 at, float radius, Color color) {
    mesh.append(build::sphere(1, 16), put(at, {radius, 0.012f, radius}), color);
}

// Lays the sign on the tile's top. Tiles that match no branch, such as plain floor, the switch and
// the wall, get none.
void addSign(Mesh& mesh, Tile tile) {
    const Mesh bar = build::box({0.56f, 0.06f, 0.16f});
    if (tile == Tile::ScaleDown || tile == Tile::ScaleUp) mesh.append(bar);
    // The plus is the minus bar with a second one laid across it.
    if (tile == Tile::ScaleUp) mesh.append(bar, Affine::of({}, Quat::axis({0, 1, 0}, 90), {1, 1, 1}));
    if (tile == Tile::In || tile == Tile::Out)
        mesh.append(build::wedge(0.25f, 0.37f, 0, 360, 0.06f, 0), {}, tile == Tile::In ? white : violet);
    if (tile == Tile::In) addDisc(mesh, {}, 0.24f, look::ink);
    if (tile == Tile::Hole || tile == Tile::End) mesh.append(build::box({0.76f, 0.02f, 0.76f}), {}, burrow);
    if (tile == Tile::Breakable)
        for (Index hole : {Index{0, 0}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}})
            addDisc(mesh, placeOf(hole) * 0.22f, 0.055f, mix(crackerBrown, burrow, 0.55f));
    if (const Vec3 way = placeOf(slideOf(tile)); way != Vec3{}) {
        // The outline points along x, with its tip at 0.36. The axes below turn it to the slide:
        // for '^' the x axis becomes z, away from the player.
        const Vec2 arrow[]{{0.36f, 0},       {0, 0.32f},  {0, 0.13f}, {-0.32f, 0.13f},
                           {-0.32f, -0.13f}, {0, -0.13f}, {0, -0.32f}};
        mesh.append(build::slab(arrow, 0.05f), {way, {0, 1, 0}, {-way.z, 0, way.x}, {}});
    }
}

// The chequer shows only on tiles without a colour of their own; for the others dark makes no
// difference.
Color colorOf(Tile tile, bool dark) {
    switch (tile) {
        case Tile::Hole:
        case Tile::End: return look::leaf;
        case Tile::Breakable: return crackerBrown;
        case Tile::Hidden: return look::lit(buttonRed);
        case Tile::In: return violet;
        case Tile::ScaleDown: return rgb(0xFF7F45);
        case Tile::ScaleUp: return teal;
        default: return slideOf(tile) != Index{} ? glaze : dark ? chinaBlue : china;
    }
}

}  // namespace

// Turns the middle about the lower edge on the side it rolls to. A standing block at cell 0 going
// right has its pivot at x 0.5 and its middle at 0,1; the offset -0.5,1 becomes 1,0.5 after the
// full 90 degrees, so the middle ends at 1.5,0.5, between cells 1 and 2.
Vec3 centreInRoll(const Block& from, Roll way, float share) {
    const Vec3 towards = placeOf(stepOf(way)), pivot = groundOf(from) + towards * placeOf({from.width, from.depth}) / 2;
    return pivot + tipped(towards, 90 * share) * (centreOf(from) - pivot);
}

void drawPantry(Painter& p, Rect screen, const look::Palette& palette) {
    const float shelf = screen.top() - look::Hud::below() - 130;
    const Rect table{screen.x, screen.y, screen.w, shelf - screen.y};
    drawStripes(p, {screen.x, shelf, screen.w, screen.top() - shelf}, 60, 160, mix(palette.sky, palette.field, 0.4f));
    p.rect(table, Paint::vertical(table, mix(wood, palette.deep, 0.75f), wood));
    for (int i = -3; i <= 3; ++i) {
        const float x = 170 * static_cast<float>(i) + 85;
        // The seams spread by half again on their way down, which makes the table seem to come
        // nearer.
        p.line({x, shelf}, {x * 1.5f, screen.y}, 6, palette.deep.alpha(0.25f));
    }
    for (int i = 0; i < 22; ++i)
        p.circle(look::scatter(i, table), 4 + look::scatter(i, 6, 2), palette.field.alpha(0.3f));
    static constexpr const char* stores[] = {"jar", "honey-pot", "bread", "pear", "teapot", "canned-food", "lemon"};
    for (int i = 0; i < 7; ++i) {
        const float height = i % 3 == 0 ? 112 : 136;
        p.picture(stores[i], Vec2{150 * static_cast<float>(i - 3), shelf + height * 0.44f}, height);
    }
    // Painted after the stores, so that the shelf's edge, which reaches 4 above their line, covers
    // their feet.
    look::lipBox(p, {screen.x - 20, shelf - 26, screen.w + 40, 30}, 8, look::lit(palette.main), palette.main,
                 palette.shaded(), 14);
    for (float side : {-1.0f, 1.0f}) {
        // The napkin is turned about its own middle, by 33 degrees on the left and 57 on the
        // right. The pop has to come before the biscuit, which is placed in screen units.
        p.push({side * 540, screen.y}, 45 + side * 12);
        p.roundBox({-220, -220, 440, 440}, 20, look::paper);
        drawChecks(p, {-220, -220, 440, 440}, 42, 88, palette.pop.alpha(0.3f));
        p.pop();
        p.picture(side < 0 ? "croissant" : "cookie", Vec2{side * 440, screen.y + 90}, 130);
    }
}

Mesh tileMesh(Tile tile, bool dark) {
    Mesh mesh;
    const bool thin = tile == Tile::Breakable || tile == Tile::Hidden;
    // The plate is 0.2 thick and sunk by half of that, which puts its top at y 0.
    mesh.append(build::box({0.95f, 0.2f, 0.95f}, 0.07f), put({0, -0.1f, 0}), colorOf(tile, dark));
    // The foot reaches up to -0.18, into the plate that ends at -0.2, so no gap shows. Crackers
    // and bridges go without it and look thin.
    if (!thin) mesh.append(build::box({0.9f, 0.34f, 0.9f}), put({0, -0.35f, 0}), glaze);
    addSign(mesh, tile);
    return mesh;
}

Mesh buttonMesh() {
    Mesh mesh;
    mesh.append(build::cylinder(0.33f, 0.3f, 0.09f), {}, buttonRed);
    return mesh;
}

Mesh wallMesh() {
    Mesh mesh;
    mesh.append(build::box({0.92f, 0.9f, 0.92f}, 0.12f), put({0, 0.45f, 0}), look::lit(buttonRed));
    // A little wider than the wall's 0.92, or the bands would be hidden inside it.
    for (float y : {0.3f, 0.6f}) mesh.append(build::box({0.95f, 0.07f, 0.95f}), put({0, y, 0}), buttonRed);
    return mesh;
}

Mesh dishMesh() {
    Mesh mesh;
    mesh.append(build::cylinder(0.43f, 0.08f, 0.02f), put({0, 0.05f, 0}), white);
    // Smaller and 0.02 higher than the white plate, so a white rim stays in sight around it.
    mesh.append(build::cylinder(0.3f, 0.08f, 0.02f), put({0, 0.07f, 0}), chinaBlue);
    return mesh;
}

Mesh pawMesh() {
    Mesh mesh;
    addDisc(mesh, {0, 0, -0.09f}, 0.19f, white);
    // The outer toes sit 0.07 further back than the middle one, which gives the paw its arc.
    for (float toe : {-1.0f, 0.0f, 1.0f}) addDisc(mesh, {toe * 0.2f, 0, 0.22f - std::fabs(toe) * 0.07f}, 0.085f, white);
    return mesh;
}

Mesh cheeseMesh() {
    Mesh mesh;
    mesh.append(build::box({1.98f, 0.96f, 0.96f}, 0.13f), {}, cheeseYellow);
    const Color hollow = rgb(0xE58E0A);
    Mesh side, end;
    // Each vector holds a place along x, a radius and a place along z; y is no height here.
    for (Vec3 hole : {Vec3{-0.58f, 0.17f, 0.1f}, {-0.1f, 0.1f, -0.18f}, {0.27f, 0.13f, 0.17f}, {0.64f, 0.15f, -0.13f}})
        addDisc(side, {hole.x, 0.48f, hole.z}, hole.y, hollow);
    addDisc(end, {0.12f, 0.99f, 0.1f}, 0.16f, hollow);
    addDisc(end, {-0.18f, 0.99f, -0.17f}, 0.09f, hollow);
    for (float degrees : {0.0f, 90.0f, 180.0f, 270.0f})
        mesh.append(side, Affine::of({}, Quat::axis({1, 0, 0}, degrees), {1, 1, 1}));
    // The end discs are made at y 0.99, half the cheese's length, so a quarter turn either way
    // brings them onto its two ends.
    for (float degrees : {90.0f, -90.0f}) mesh.append(end, Affine::of({}, Quat::axis({0, 0, 1}, degrees), {1, 1, 1}));
    return mesh;
}

}  // namespace Tovani::Game::Brain::RTB
