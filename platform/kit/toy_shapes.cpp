/*
 * Makes small meshes out of rings of vertices and joins coloured pieces into larger ones.
 * `softBox` and `lathe` lay their rings from below to above and leave the skin between them to
 * `joinRings`; `put` then turns, moves and colours such a piece as it appends it. The flat shapes
 * are fans of triangles round their first corner.
 */
#include "platform/kit/toy_shapes.h"

#include "engine/draw/mesh_builder.h"

namespace Tovani::Game {

using namespace engine;

namespace {

/// Joins rings of `round` vertices each, one above the other.
void joinRings(Mesh& mesh, uint32_t round) {
    // Stops one ring early, as each pass reaches up to the ring above. The mesh may hold nothing
    // but whole rings: 24 vertices with a `round` of 12 give one band.
    for (uint32_t ring = 0; ring + round < mesh.vertices.size(); ring += round)
        for (uint32_t i = 0; i < round; ++i) {
            const uint32_t a = ring + i, b = ring + (i + 1) % round;
            mesh.triangle(a, b, b + round);
            mesh.triangle(a, b + round, a + round);
        }
}

}  // namespace

Mesh softBox(Vec3 size, float bevel, int steps, Vec2 taper) {
    // A bevel of more than half the thinnest side would turn the core inside out, so a box 0.1
    // thick gets at most 0.049.
    bevel = std::min(bevel, std::min({size.x, size.y, size.z}) * 0.49f);
    const Vec3 core = size / 2 - Vec3{bevel, bevel, bevel};
    const float step = 90.0f / float(steps);
    Mesh mesh;
    for (int half = 0; half < 2; ++half)
        for (int k = 0; k <= steps; ++k) {
            const Vec2 rise = Vec2(1, 0).rotated(float(90 * (half - 1)) + step * float(k));
            for (int corner = 0; corner < 4; ++corner)
                for (int i = 0; i <= steps; ++i) {
                    const Vec2 out = Vec2(1, 0).rotated(float(90 * corner) + step * float(i));
                    const Vec3 normal{out.x * rise.x, rise.y, out.y * rise.x};
                    const Vec3 side{corner % 3 ? -1.0f : 1.0f, half ? 1.0f : -1.0f, corner < 2 ? 1.0f : -1.0f};
                    const Vec3 at = core * side + normal * bevel;
                    const Vec2 narrow = mix(Vec2(1, 1), taper, at.y / size.y + 0.5f);
                    mesh.add({{at.x * narrow.x, at.y, at.z * narrow.y}, normal, {}});
                }
        }
    const auto corner = uint32_t(steps + 1), round = 4 * corner;
    joinRings(mesh, round);
    // The end rings have shrunk to one point per corner, so a face needs just the first vertex of
    // each corner, and these lie `corner` apart.
    for (uint32_t face : {0u, uint32_t(mesh.vertices.size()) - round})
        for (uint32_t i : {1u, 2u}) mesh.triangle(face, face + i * corner, face + (i + 1) * corner);
    return mesh;
}

Mesh lathe(std::span<const Vec2> profile, int steps) {
    Mesh mesh;
    for (size_t k = 0; k < profile.size(); ++k) {
        // At either end the point stands in for its missing neighbour, so the normal there follows
        // the one edge it has. Reversing the profile would flip the normals.
        const Vec2 p = profile[k], before = profile[k ? k - 1 : 0], after = profile[k + (k + 1 < profile.size())];
        const Vec2 normal = -((p - before).normalized() + (after - p).normalized()).normalized().perpendicular();
        for (int i = 0; i < steps; ++i) {
            const Vec2 ray = Vec2(1, 0).rotated(360.0f * float(i) / float(steps));
            mesh.add({{ray.x * p.x, p.y, ray.y * p.x}, {ray.x * normal.x, normal.y, ray.y * normal.x}, {}});
        }
    }
    joinRings(mesh, uint32_t(steps));
    return mesh;
}

void put(Mesh& onto, const Mesh& piece, Vec3 at, Color color, Vec3 turn) {
    onto.append(piece, Affine::of(at, Quat::euler(turn), {1, 1, 1}), color);
}

void addPatch(Mesh& onto, std::initializer_list<Vec3> corners, Color color, Vec3 normal) {
    Mesh patch;
    for (Vec3 corner : corners) patch.add({corner, normal, {}});
    // A fan from the first corner suits convex outlines; fewer than three corners add no triangle.
    for (uint32_t i = 2; i < corners.size(); ++i) patch.triangle(0, i - 1, i);
    onto.append(patch, {}, color);
}

void addDash(Mesh& onto, Vec3 at, Vec2 half, Color color) {
    Mesh dash;
    // One end is the other turned half round, so the eight points follow each other round the
    // outline, as the fan needs. A `half` of {0.1, 1} has straight sides up to 0.8, so `half.y`
    // should be at least twice `half.x`.
    for (float end : {-1.0f, 1.0f})
        for (float degrees : {0.0f, 55.0f, 125.0f, 180.0f}) {
            const Vec2 rim = Vec2{half.x, 0}.rotated(degrees) * Vec2{1, 2} + Vec2{0, half.y - 2 * half.x};
            dash.add({at + Vec3{rim.x, 0, rim.y} * end, {0, 1, 0}, {}});
        }
    for (uint32_t i = 2; i < 8; ++i) dash.triangle(0, i - 1, i);
    onto.append(dash, {}, color);
}

void addBlob(Mesh& onto, Vec3 at, Vec3 radii, Color color, int steps, Vec3 turn) {
    onto.append(build::sphere(1, steps), Affine::of(at, Quat::euler(turn), radii), color);
}

const Mesh& coinMesh() {
    static const Mesh coin = [] {
        const Vec2 rim[]{{0.66f, -0.12f}, {0.84f, -0.24f}, {1, -0.12f}, {1, 0.12f}, {0.84f, 0.24f}, {0.66f, 0.12f}};
        const Vec2 face[]{{0, -0.22f}, {0.7f, -0.1f}, {0.7f, 0.1f}, {0, 0.22f}};
        Mesh mesh;
        put(mesh, lathe(rim, 14), {}, rgb(0xFFB91E), {90, 0, 0});
        put(mesh, lathe(face, 14), {}, rgb(0xFFDC55), {90, 0, 0});
        // Has to come after the turn, when y points up. As 0.9 is less than a normal's length of
        // 1, the sum can't become zero and lose its direction.
        for (MeshVertex& vertex : mesh.vertices) vertex.normal = (vertex.normal + Vec3{0, 0.9f, 0}).normalized();
        return mesh;  // normals that lean to the sky keep it bright all round
    }();
    return coin;
}

}  // namespace Tovani::Game
