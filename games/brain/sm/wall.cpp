/*
 * Draws the maze as stones that fly in, stand, burst and finally drop. There is hardly any
 * simulation: each block keeps a random origin, a delay and a colour, and its place is worked out
 * anew from the time since a stamp. drawMeshes() picks the visible rows, collects cubes and flat
 * faces into two lists and draws each list in one call. Which cells are open comes from the rules;
 * explode() and drop() only start the matching motion.
 */
#include "games/brain/sm/wall.h"

#include "engine/draw/mesh_builder.h"

namespace Tovani::Game::Brain::SM {

using namespace engine;

namespace {

constexpr float flyInSpeed = 3, gravity = 9.81f, fuseSeconds = 0.2f, fragmentSeconds = 3.5f;
constexpr Color sandstone = rgb(0xC9D6A0), moss = rgb(0x7FBF55), recess = rgb(0x0A3538), torchlight = rgb(0xFFE2A0);

/// A cube with soft front edges and no back: rings of eight points, from the face outwards.
Mesh stoneMesh() {
    struct Ring {
        float half, cut, z, outwards;
        uint8_t light;
    };
    constexpr Ring rings[]{
        {0.37f, 0.07f, -0.5f, 0.05f, 255}, {0.485f, 0.1f, -0.38f, 0.9f, 245}, {0.485f, 0.1f, 0.5f, 1, 130}};
    Mesh mesh;
    for (const Ring& ring : rings)
        for (int i = 0; i < 8; ++i) {
            // Two points per corner, turned by a quarter for each pair. The first ring starts with
            // (0.37, 0.30) and (0.30, 0.37), which cuts the corner off.
            const Vec2 corner = i % 2 ? Vec2{ring.half - ring.cut, ring.half} : Vec2{ring.half, ring.half - ring.cut};
            const Vec2 out = Vec2(i % 2 ? 0.2f : 1, i % 2 ? 1 : 0.2f).rotated(i / 2 * 90.0f) * ring.outwards;
            mesh.add({.position = {corner.rotated(i / 2 * 90.0f), ring.z},
                      .normal = Vec3(out, ring.outwards - 1).normalized(),
                      .light = ring.light});
        }
    for (uint32_t i = 1; i < 7; ++i) mesh.triangle(0, i, i + 1);
    for (uint32_t i = 0; i < 16; ++i) {
        // Wraps within its own ring: after 7 comes 0 and after 15 comes 8. Adding 8 gives the same
        // point one ring further back.
        const uint32_t next = i / 8 * 8 + (i + 1) % 8;
        mesh.triangle(i, next, next + 8);
        mesh.triangle(i, next + 8, i + 8);
    }
    return mesh;
}

}  // namespace

Wall::Wall(const GameManager& game, const CameraManager& cameras)
    : game(game),
      cameras(cameras),
      layers{{LevelGen::width, game.levelGenerator.height}, {LevelGen::width, game.levelGenerator.height}} {
    stone.glow = rgb(0x1C2608);
    for (Index cell : layers[0].cells())
        for (int layer : {0, 1}) {
            // Slow waves over the cells make the moss grow in patches; the random part only
            // roughens them.
            const float patch = std::sin(cell.x * 0.9f + cell.y * 0.35f) * std::sin(cell.y * 0.6f - cell.x * 0.3f);
            const Color color = layer == 0 ? mix(sandstone, moss, clamp01(patch + dice().range(0.1f, 0.55f)))
                                           : mix(recess, moss, dice().range(0.0f, 0.06f));
            // The delay grows by half a second per row, so the wall falls from the bottom up: row
            // 0 after 0.1 to 0.2 seconds, row 4 after 2.1 to 2.2.
            layers[layer][cell] = {{dice().range(-10.0f, 10.0f), dice().range(-10.0f, 10.0f)},
                                   cell.y * 0.5f + dice().range(0.1f, 0.2f),
                                   color};
        }
}

void Wall::explode(Index cell) {
    Explosion& explosion = explosions.emplace_back(Explosion{cell, look::Stamp::now(), {}});
    for (Vec3& push : explosion.impulses)
        push = {dice().range(-2.0f, 2.0f), dice().range(-2.0f, 2.0f), dice().range(-2.0f, 2.0f)};
}

bool Wall::stands(Index cell) const {
    // After 1.4 seconds only exp(−4.2), about 1.5 percent, of the way in is left, so decoration
    // can hang on the stone. It goes as soon as its own block begins to fall.
    return started.since() > 1.4f && !(dropped.marked() && dropped.since() > layers[0][cell].delay);
}

Color Wall::torchlit(Color color, Index cell) const {
    const float way = distance(placeOf(cell), game.player.position);
    // The warm light fades out at 3.6 cells and is weaker on dark stone: at 1.8 cells a bright one
    // gets 0.3, a dark one 0.08.
    const Color warm = mix(color, torchlight, (color.g > 0.5f ? 0.6f : 0.16f) * clamp01(1 - way / 3.6f));
    return mix(warm, recess, 0.4f * smoothstep(3, 10, way) * cameras.nearness());
}

void Wall::addBlock(Index cell, int layer, bool far) {
    const Block& block = layers[layer][cell];
    Vec2 off = (block.from - placeOf(cell)) * std::exp(-flyInSpeed * started.since());
    // The exponential never quite reaches zero; the snap lets a block come to rest and skip the
    // rotation below.
    if (off.length() < 0.1f) off = {};
    const float falling = dropped.marked() ? std::max(0.0f, dropped.since() - block.delay) : 0;
    // By then a block has dropped about 44 rows and is no longer drawn.
    if (falling > 3) return;
    off.y -= gravity * falling * falling / 2;
    Instance one{{.origin = {placeOf(cell) + off, static_cast<float>(layer)}}, torchlit(block.color, cell)};
    if (far || layer > 0) {
        // A face sits half a cell nearer, where the front of a cube centred here would be.
        one.place.origin.z -= 0.5f;
        return faces.push_back(one);
    }
    // The tilt follows what is left of the way, so a block straightens as it lands.
    if (off != Vec2{})
        one.place =
            Affine::of(one.place.origin, Quat::euler({off.y * 7, off.x * 9, falling * block.from.x * 6}), {1, 1, 1});
    cubes.push_back(one);
}

void Wall::addFragments(const Explosion& explosion) {
    const Vec3 home = placeOf(explosion.cell);
    const float age = explosion.lit.since() - fuseSeconds;
    // Until the fuse is over the age is negative, and a whole stone stands in the opened cell:
    // −0.2 gives plain sandstone, 0 the full orange.
    if (age < 0) return cubes.push_back({{.origin = home}, mix(sandstone, rgb(0xFF9A3C), 1 + age / fuseSeconds)});
    for (Vec3 push : explosion.impulses) {
        const Vec3 at = home + push * age - Vec3{0, gravity * age * age / 2, 0.6f};
        cubes.push_back({Affine::of(at, Quat::euler({0, 0, push.x * age * 200}), {0.22f, 0.22f, 0.22f}), torchlight});
    }
}

void Wall::drawMeshes(Renderer& renderer) {
    static const Mesh cube = stoneMesh(), face = build::quad({1, 1});
    const LevelGen& maze = game.levelGenerator;
    const auto [lowest, highest] = cameras.heightsSeen();
    // With more than 60 rows in view every block becomes a flat face, and the back layer is drawn
    // only behind open cells. Closer up it is drawn everywhere, because the front stones leave
    // narrow gaps.
    const bool far = highest - lowest > 60;
    const int last = std::min(maze.height - 1, static_cast<int>(highest) + 1);
    cubes.clear();
    faces.clear();
    // One row more at either end covers blocks that are only partly in view.
    for (int y = std::max(0, static_cast<int>(lowest) - 1); y <= last; ++y)
        for (int x = 0; x < LevelGen::width; ++x) {
            const bool open = maze.isOpen({x, y});
            if (!open) addBlock({x, y}, 0, far);
            if (open || !far) addBlock({x, y}, 1, far);
        }
    // A burst is forgotten after 0.2 + 3.5 seconds, which keeps the list short.
    std::erase_if(explosions, [](const Explosion& one) { return one.lit.since() > fuseSeconds + fragmentSeconds; });
    for (const Explosion& explosion : explosions) addFragments(explosion);
    if (!cubes.empty()) renderer.instances(cube, cubes, stone);
    if (!faces.empty()) renderer.instances(face, faces, flat);
}

}  // namespace Tovani::Game::Brain::SM
