/*
 * Models the five riders and their boards out of simple rounded shapes, and offers them in a
 * picker. An index chooses the animal: CharacterInfo::make turns it into a coat and a board,
 * builds the shared body, and lets addFeatures add what sets that animal apart. The hands and the
 * scarf stay separate meshes around their own origins, so that they can be placed apart from the
 * body. selectCharacter joins board, body and hands into one mesh for the picker, whose rows come
 * from characters.
 */
#include "games/racing/skate/characters.h"

#include "engine/draw/mesh_builder.h"
#include "engine/scene/stage.h"
#include "platform/kit/round_world.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/toy_shapes.h"
#include "platform/kit/wardrobe/views.h"

namespace Tovani::Game::Racing::SS {

using namespace engine;

namespace {

// The order is shared: make() casts its index to this and reads coats with the same index, and the
// rows in characters() follow it too. A new animal needs its place in all three, and a case in
// both switches.
enum Animal { Penguin, Rabbit, Fox, Panda, Reindeer };
constexpr Color cream = rgb(0xFFFBF0), soot = rgb(0x40365E), orange = rgb(0xFFA21F), blush = rgb(0xFF9FB0);

struct Coat {
    Color fur, limbs, feet, scarf;
};
constexpr Coat coats[]{{rgb(0x34508F), rgb(0x34508F), orange, rgb(0xF2465E)},
                       {rgb(0xFFD3DF), rgb(0xFFD3DF), cream, rgb(0x8A60E6)},
                       {rgb(0xFF8B38), rgb(0xFF8B38), soot, rgb(0x14A79B)},
                       {cream, soot, soot, rgb(0xF2465E)},
                       {rgb(0xC2824E), rgb(0xC2824E), soot, rgb(0x3FB56B)}};

// Adds a blob and its mirror image across x = 0. Mirroring flips the turns about y and z but keeps
// the one about x, so {0, 22, 22} becomes {0, -22, -22} on the left. Blobs wider than 0.6 get 24
// steps instead of 12, as their outline shows more.
void addPair(Mesh& mesh, Vec3 at, Vec3 radii, Color color, Vec3 turn = {}) {
    for (float side : {-1.0f, 1.0f})
        addBlob(mesh, at * Vec3{side, 1, 1}, radii, color, radii.x > 0.6f ? 24 : 12, turn * Vec3{1, side, side});
}

void addFeatures(Mesh& mesh, Animal animal, const Coat& coat) {
    // The nose's radii scale with `size`: 0.15 gives the rabbit one 0.18 wide, 0.26 gives the
    // reindeer 0.31. The penguin has a beak and does without this.
    const auto muzzle = [&](Color nose, float size) {
        addBlob(mesh, {0, 3.2f, 1.05f}, {0.58f, 0.42f, 0.46f}, cream);
        addBlob(mesh, {0, 3.36f, 1.48f}, Vec3{1.2f, 0.95f, 0.9f} * size, nose);
    };
    switch (animal) {
        case Penguin:
            addPair(mesh, {0.4f, 3.45f, 0.62f}, {0.72f, 0.74f, 0.66f}, cream);
            addBlob(mesh, {0, 3.28f, 1.35f}, {0.38f, 0.2f, 0.5f}, orange);
            addBlob(mesh, {0, 4.35f, -0.1f}, {1.08f, 0.85f, 1.05f}, coat.scarf, 16);
            addBlob(mesh, {0, 4.25f, -0.08f}, {1.24f, 0.3f, 1.2f}, cream, 16, {-8, 0, 0});
            addBlob(mesh, {0, 5.35f, -0.3f}, {0.42f, 0.42f, 0.42f}, cream);
            addBlob(mesh, {0, 0.7f, -1.3f}, {0.5f, 0.26f, 0.6f}, coat.fur, 12, {20, 0, 0});
            break;
        case Rabbit:
            muzzle(rgb(0xF0527A), 0.15f);
            addPair(mesh, {0.6f, 5.2f, -0.1f}, {0.4f, 1.15f, 0.26f}, coat.fur, {0, 0, -12});
            // The pink is smaller but lies further forward: its front reaches z = 0.06 + 0.16 =
            // 0.22, the fur's 0.16, so it shows from the front and stays hidden from behind.
            addPair(mesh, {0.6f, 5.2f, 0.06f}, {0.22f, 0.85f, 0.16f}, rgb(0xFF7E9D), {0, 0, -12});
            addBlob(mesh, {0, 1, -1.4f}, {0.5f, 0.5f, 0.5f}, cream);
            break;
        case Fox:
            muzzle(soot, 0.17f);
            addPair(mesh, {0.72f, 3.15f, 0.55f}, {0.7f, 0.45f, 0.58f}, cream, {0, 0, 12});
            // addPair makes blobs, so the cones are mirrored by hand, position and tilt both.
            for (float side : {-1.0f, 1.0f})
                put(mesh, build::cone(0.56f, 1.3f), {side * 0.85f, 4.8f, 0}, coat.fur, {0, 0, side * -22});
            addBlob(mesh, {0, 1.4f, -1.9f}, {0.65f, 0.65f, 1.2f}, coat.fur, 12, {35, 0, 0});
            addBlob(mesh, {0, 2, -2.7f}, {0.44f, 0.44f, 0.6f}, cream, 12, {35, 0, 0});
            break;
        case Panda:
            muzzle(soot, 0.17f);
            // The patches end at z = 1.22, short of the eyes from make(), which reach 1.31 and so
            // stay visible.
            addPair(mesh, {0.54f, 3.6f, 0.98f}, {0.36f, 0.44f, 0.24f}, rgb(0x6B6088), {0, 22, 22});
            addPair(mesh, {1, 4.5f, 0}, {0.5f, 0.5f, 0.32f}, soot);
            addBlob(mesh, {0, 2.15f, 0}, {1.44f, 0.55f, 1.34f}, soot, 24);
            break;
        case Reindeer:
            muzzle(rgb(0xFF3850), 0.26f);
            addPair(mesh, {1.4f, 4, 0}, {0.5f, 0.26f, 0.18f}, coat.fur, {0, 0, 20});
            addPair(mesh, {0.8f, 5.1f, 0}, {0.18f, 0.95f, 0.18f}, look::sunLight, {0, 0, -20});
            addPair(mesh, {1.25f, 5.15f, 0}, {0.16f, 0.55f, 0.16f}, look::sunLight, {0, 0, -68});
            addPair(mesh, {0.6f, 5.5f, 0}, {0.15f, 0.45f, 0.15f}, look::sunLight, {0, 0, 35});
            break;
    }
}

/// A tea tray, a carrot, a leaf, a pan and a bar of chocolate.
Mesh boardOf(Animal animal) {
    Mesh board;
    // Turns two profiles of radius 1 into a rim and a floor, and stretches them to an oval by
    // `size`. The floor's middle is 0.4 high before scaling, so a size.y of 1 puts it right at
    // CharacterInfo::deck; the fox's 0.9 gives 0.36 and the panda's 1.1 gives 0.44.
    const auto dish = [&](Vec3 size, Color rim, Color inside) {
        const Vec2 edge[]{{0, 0}, {0.86f, 0}, {1, 0.4f}, {1, 0.6f}, {0.92f, 0.62f}, {0.84f, 0.36f}};
        const Vec2 floor[]{{0.86f, 0.38f}, {0, 0.4f}};
        board.append(lathe(edge, 24), Affine::of({}, {}, size), rim);
        board.append(lathe(floor, 24), Affine::of({}, {}, size), inside);
    };
    switch (animal) {
        case Penguin:
            dish({1.9f, 1, 2.9f}, orange, rgb(0xFFE49A));
            for (float z : {-3.0f, 3.0f}) put(board, softBox({1.5f, 0.3f, 0.6f}, 0.15f), {0, 0.55f, z}, look::berry);
            break;
        case Rabbit:
            addBlob(board, {0, 0.25f, 0.3f}, {1.4f, 0.36f, 3.1f}, rgb(0xFF8B38), 20);
            // Dividing by 50 spreads the tufts as they turn: -28, 0 and 28 degrees land at x =
            // 0.56, 0 and -0.56.
            for (float turn : {-28.0f, 0.0f, 28.0f})
                addBlob(board, {-turn / 50, 0.4f, -3.1f}, {0.3f, 0.2f, 0.9f}, look::leaf, 12, {15, turn, 0});
            break;
        case Fox:
            dish({1.6f, 0.9f, 3.1f}, look::leaf, rgb(0xA4D458));
            addBlob(board, {0, 0.4f, -0.5f}, {0.14f, 0.14f, 3.5f}, look::leafLip);
            break;
        case Panda:
            dish({2.2f, 1.1f, 2.2f}, look::berry, rgb(0xFFD65E));
            put(board, softBox({0.6f, 0.34f, 2.2f}, 0.16f), {0, 0.7f, -3.1f}, soot, {12, 0, 0});
            break;
        case Reindeer:
            put(board, softBox({2.9f, 0.5f, 3.2f}, 0.16f), {0, 0.22f, -1.2f}, look::berry);
            // The band hides the wrapper's end at z = 0.4 and stands slightly proud of it. It ends
            // at 0.65, exactly where the first chocolate pieces begin (1.2 - 0.55).
            put(board, softBox({2.95f, 0.54f, 0.5f}, 0.16f), {0, 0.22f, 0.4f}, look::sun);
            for (float z : {1.2f, 2.3f})
                for (float x : {-0.68f, 0.68f})
                    put(board, softBox({1.34f, 0.44f, 1.1f}, 0.14f), {x, 0.2f, z}, rgb(0x8A5236));
            break;
    }
    return board;
}

}  // namespace

// `index` must be 0 to 4, as nothing here checks it before coats is read.
CharacterInfo CharacterInfo::make(int index) {
    const auto animal = static_cast<Animal>(index);
    const Coat& coat = coats[index];
    CharacterInfo rider{.board = boardOf(animal)};
    Mesh& body = rider.main;
    addBlob(body, {0, 1.55f, 0}, {1.42f, 1.5f, 1.3f}, coat.fur, 32);
    addBlob(body, {0, 1.4f, 0.62f}, {1.02f, 1.08f, 0.86f}, cream, 32);
    addBlob(body, {0, 3.55f, 0}, {1.34f, 1.18f, 1.22f}, coat.fur, 32);
    addBlob(body, {0, 2.6f, 0}, {1.32f, 0.36f, 1.24f}, coat.scarf, 16);
    addPair(body, {0.72f, 0.2f, 0.5f}, {0.5f, 0.24f, 0.76f}, coat.feet, {0, 22, 0});
    addPair(body, {0.5f, 3.62f, 1.18f}, {0.16f, 0.21f, 0.13f}, rgb(0x24173A));
    addPair(body, {0.88f, 3.25f, 0.94f}, {0.22f, 0.15f, 0.12f}, blush, {0, 40, 0});
    addFeatures(body, animal, coat);
    // Darkens the body towards the ground: 0.82 at y = 0, 0.91 at 0.6, full from 1.2 up. It comes
    // after the last part is added, so that feet and tails are shaded along with the body.
    body.shade([](Vec3 at) { return 0.82f + 0.18f * smoothstep(0, 1.2f, at.y); });
    // The blob runs from x = -0.2 to 1.8, so the origin lies at the shoulder end and a turn swings
    // the whole arm.
    addBlob(rider.hand, {0.8f, 0, 0}, {1, 0.28f, 0.48f}, coat.limbs);
    addBlob(rider.scarf, {}, {0.42f, 0.2f, 0.55f}, coat.scarf, 8);
    return rider;
}

// The hand's mesh points along +x. The left one gets half a turn about y to point along -x, so one
// mesh serves both sides.
Affine CharacterInfo::handPlace(float side, float raised) {
    return Affine::of({side * 1.05f, 2.1f, 0}, Quat::euler({0, side > 0 ? 0.0f : 180.0f, raised}), {1, 1, 1});
}

// A row's position is the index that make() gets. The purse names the same "gold_coins" field that
// Play adds to during a run.
Wardrobe characters(const GameSpec& game) {
    return {.items = {{"茶盘企鹅", 0, "SKATE_PENGUIN", "penguin"},
                      {"萝卜小兔", 10, "SKATE_RABBIT", "rabbit-face"},
                      {"绿叶狐狸", 25, "SKATE_FOX", "fox"},
                      {"煎锅熊猫", 50, "SKATE_PANDA", "panda"},
                      {"可可驯鹿", 100, "SKATE_REINDEER", "deer"}},
            .purse = Purse::inRecord(game, "gold_coins"),
            .choice = Wardrobe::Choice::asIndex("QUILLET_CURRENT_CHARACTER"),
            .buyingWears = false};
}

void selectCharacter(Shell& shell) {
    const auto whole = [](int index) {
        const CharacterInfo rider = CharacterInfo::make(index);
        // The rider is turned by 140 degrees and the board by 50, which leaves 90 between them: it
        // stands sideways on the board, raised to its top.
        const Affine standing = Affine::of({0, CharacterInfo::deck, 0}, Quat::euler({0, 140, 0}), {1, 1, 1});
        Mesh mesh;
        put(mesh, rider.board, {}, white, {0, 50, 0});
        mesh.append(rider.main, standing);
        // handPlace is relative to the rider, so `standing` has to be the left factor; swapped,
        // the hands would turn about the wrong point.
        for (float side : {-1.0f, 1.0f}) mesh.append(rider.hand, standing * CharacterInfo::handPlace(side, side * 30));
        return mesh;
    };
    stage().create("Switches").add<SharedSwitches>(shell, SharedSwitches::Keys{});
    addWardrobeRow(shell.palette, characters(shell.spec),
                   {.mesh = whole, .spin = 50, .onChosen = [&shell] { shell.goHome(); }, .lockedAsSilhouette = true});
}

}  // namespace Tovani::Game::Racing::SS
