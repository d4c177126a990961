/*
 * Makes solids in two ways: turned() spins a profile round the y axis, and slab() gives a flat
 * outline thickness. Cylinders, capsules, spheres and cones go through the first, boxes, wedges
 * and extrusions through the second. Both add rows of vertices with their normals and leave the
 * winding to Mesh::triangle(), so index order here is free. Outlines pass through rounded() first,
 * which makes them counter-clockwise; slab() needs that to tell outside from inside.
 */
#include "engine/draw/mesh_builder.h"

#include <algorithm>

#include "engine/draw/triangulate.h"

namespace engine::build {
namespace {

constexpr int bevelSteps = 3;

/// Turns a profile (distance from the axis, height) with its normals round the y axis.
struct ProfilePoint {
    Vec2 at, normal;
};
// Needs a profile of at least one point, lowest first. Each point becomes a ring of roundSteps + 1
// vertices: the last repeats the first place, so that uv.x can end at 1 instead of running back to
// 0. Two points at one place with different normals make a sharp edge.
Mesh turned(std::span<const ProfilePoint> profile, int roundSteps = 40) {
    Mesh mesh;
    for (const ProfilePoint& p : profile)
        for (int i = 0; i <= roundSteps; ++i) {
            Vec2 ray = Vec2(1, 0).rotated(360.0f * float(i) / float(roundSteps));
            mesh.add({{ray.x * p.at.x, p.at.y, ray.y * p.at.x},
                      {ray.x * p.normal.x, p.normal.y, ray.y * p.normal.x},
                      {float(i) / float(roundSteps), 0}});
        }
    const auto row = uint32_t(roundSteps + 1);
    for (uint32_t k = 0; k + 1 < profile.size(); ++k)
        for (uint32_t i = 0; i + 1 < row; ++i) {
            uint32_t a = k * row + i, b = a + row;
            mesh.triangle(a, a + 1, b + 1);
            mesh.triangle(a, b + 1, b);
        }
    float low = profile.front().at.y, high = profile.back().at.y;
    // Height decides uv.y, 0 at the bottom and 1 at the top; the floor avoids dividing by zero for
    // a flat profile.
    for (MeshVertex& v : mesh.vertices) v.uv.y = (v.position.y - low) / std::max(high - low, 1e-6f);
    return mesh;
}

// The right-hand side of the way along, which is outside on a counter-clockwise outline: going (1,
// 0) along the bottom gives (0, -1).
Vec2 outwards(Vec2 along) { return {along.y, -along.x}; }

}  // namespace

// Replaces each sharp corner with an arc touching both its edges. Even with radius 0 the result is
// turned counter-clockwise, which callers rely on.
std::vector<Vec2> rounded(std::span<const Vec2> outline, float radius) {
    std::vector<Vec2> points(outline.begin(), outline.end()), result;
    if (signedArea(points) < 0) std::reverse(points.begin(), points.end());
    size_t n = points.size();
    for (size_t i = 0; i < n; ++i) {
        Vec2 p = points[i], before = points[(i + n - 1) % n], after = points[(i + 1) % n];
        Vec2 in = (p - before).normalized(), out = (after - p).normalized();
        float bend = toDegrees(std::atan2(cross(in, out), dot(in, out)));
        float tangent = std::tan(toRadians(std::fabs(bend)) / 2),
              most = std::min(distance(p, before), distance(p, after));
        if (radius <= 0 || std::fabs(bend) < 20) {  // already part of a round corner
            result.push_back(p);
            continue;
        }
        // An arc takes radius * tan(bend / 2) off each edge. Holding that to 0.49 of the shorter
        // edge keeps neighbouring arcs apart: a square of side 1 gets at most 0.49, whatever
        // radius is asked for.
        float fits = std::min(radius, most * 0.49f / std::max(tangent, 1e-4f));
        float side = bend > 0 ? 1.0f : -1.0f;
        // `side` puts the centre inside for a left turn and outside for a right turn, so notches
        // are rounded too.
        Vec2 from = p - in * (fits * tangent), spoke = outwards(in) * (fits * side), centre = from - spoke;
        // Pieces of about 18 degrees, at least two: a right angle gives 5 pieces and 6 points.
        int steps = std::max(2, int(std::fabs(bend) / 18 + 0.99f));
        for (int k = 0; k <= steps; ++k) result.push_back(centre + spoke.rotated(bend * float(k) / float(steps)));
    }
    return result;
}

Mesh slab(std::span<const Vec2> given, float height, float bevel) {
    std::vector<Vec2> outline = rounded(given, bevel);
    size_t n = outline.size();
    Mesh mesh;
    if (n < 3) return mesh;
    // Clamped after the outline was rounded: a thin slab keeps wide corners in plan while its
    // upper and lower edges get half the height at most.
    bevel = std::clamp(bevel, 0.0f, height / 2);

    std::vector<Vec2> sides(n);
    for (size_t i = 0; i < n; ++i) {
        Vec2 a = outwards((outline[i] - outline[(i + n - 1) % n]).normalized());
        Vec2 b = outwards((outline[(i + 1) % n] - outline[i]).normalized());
        // Moving a corner by this vector shifts both its edges by 1: normals (0, -1) and (1, 0)
        // give (1, -1). The floor of 0.4 stops very sharp corners from shooting far out.
        sides[i] = (a + b) / std::max(1 + dot(a, b), 0.4f);
    }
    // Rings from the rim of the lower face over the side to the rim of the upper one.
    auto wall = [&](Vec2 p, Vec2 side, float degrees) {
        float c = std::cos(toRadians(degrees)), s = std::sin(toRadians(degrees));
        // Drawn in by the whole bevel at -90 and 90 degrees and not at all at 0, which traces a
        // quarter circle at each rim.
        Vec2 at = p - side * (bevel * (1 - c));
        float y = (degrees < 0 ? -1.0f : 1.0f) * (height / 2 - bevel) + s * bevel;
        Vec2 flat = side.normalized() * c;
        // The place in plan waits in uv until the size of the whole is known.
        return MeshVertex{{at.x, y, at.y}, {flat.x, s, flat.y}, at};
    };
    std::vector<float> angles;
    for (int k = bevelSteps; bevel > 0 && k > 0; --k) angles.push_back(-90.0f * float(k) / bevelSteps);
    // Nearly the same angle twice, but its sign picks the lower or upper height, so the straight
    // side lies between these rings. With height 2 and bevel 0.5 they stand at -0.5 and 0.5.
    angles.insert(angles.end(), {-0.0001f, 0.0001f});
    for (int k = 1; bevel > 0 && k <= bevelSteps; ++k) angles.push_back(90.0f * float(k) / bevelSteps);

    if (bevel > 0) {
        for (float angle : angles)
            for (size_t i = 0; i < n; ++i) mesh.add(wall(outline[i], sides[i], angle));
        for (uint32_t ring = 0; ring + 1 < angles.size(); ++ring)
            for (uint32_t i = 0; i < n; ++i) {
                // The ring closes by wrapping to its first vertex; no doubled seam is needed, as
                // uv follows the plan and not the way round.
                uint32_t next = uint32_t((i + 1) % n), row = uint32_t(n) * ring, above = row + uint32_t(n);
                mesh.triangle(row + i, row + next, above + next);
                mesh.triangle(row + i, above + next, above + i);
            }
    } else {
        // Sharp edges: each side has corners of its own, but flat runs of a curve share their normals.
        for (uint32_t i = 0; i < n; ++i) {
            Vec2 p = outline[i], q = outline[(i + 1) % n], side = outwards((q - p).normalized());
            auto normalAt = [&](Vec2 smooth) {
                smooth = smooth.normalized();
                // 0.94 is the cosine of about 20 degrees, and the shared normal leans by half the
                // bend. So a bend of 30 degrees looks round, and one of 90 keeps its edge.
                Vec2 chosen = dot(smooth, side) > 0.94f ? smooth : side;
                return Vec3{chosen.x, 0, chosen.y};
            };
            Vec3 a = normalAt(sides[i]), b = normalAt(sides[(i + 1) % n]);
            uint32_t at = mesh.add({{p.x, -height / 2, p.y}, a, p});
            mesh.add({{q.x, -height / 2, q.y}, b, q});
            mesh.add({{q.x, height / 2, q.y}, b, q});
            mesh.add({{p.x, height / 2, p.y}, a, p});
            mesh.triangle(at, at + 1, at + 2);
            mesh.triangle(at, at + 2, at + 3);
        }
    }

    Loops face;
    // Drawn in just as far as the outermost rings, so the faces meet the bevel without a gap.
    for (size_t i = 0; i < n; ++i) face.points.push_back(outline[i] - sides[i] * bevel);
    face.ends.push_back(uint32_t(n));
    std::vector<uint32_t> triangles;
    triangulate(face, triangles);
    // One triangulation serves both faces; triangle() turns it over for the lower one.
    for (float up : {-1.0f, 1.0f}) {
        uint32_t base = uint32_t(mesh.vertices.size());
        for (Vec2 p : face.points) mesh.add({{p.x, up * height / 2, p.y}, {0, up, 0}, p});
        for (size_t i = 0; i < triangles.size(); i += 3)
            mesh.triangle(base + triangles[i], base + triangles[i + 1], base + triangles[i + 2]);
    }
    Bounds all = mesh.bounds();
    Vec3 size = all.size();
    for (MeshVertex& v : mesh.vertices)
        v.uv = {(v.uv.x - all.low.x) / std::max(size.x, 1e-6f), (v.uv.y - all.low.z) / std::max(size.z, 1e-6f)};
    return mesh;
}

Mesh extrude(std::span<const Vec2> outline, float depth, float bevel) {
    Mesh mesh;
    // A quarter turn, not a mirroring: the outline's second axis goes from z to y, and the slab's
    // upper face comes to look at the viewer, along -z.
    mesh.append(slab(outline, depth, bevel), {{1, 0, 0}, {0, 0, -1}, {0, 1, 0}, {}});
    return mesh;
}

Mesh box(Vec3 size, float bevel) {
    // Below half the smallest side, so that some flat face is left between opposite bevels.
    bevel = std::min(bevel, std::min({size.x, size.y, size.z}) * 0.49f);
    const Vec2 outline[4]{
        {-size.x / 2, -size.z / 2}, {size.x / 2, -size.z / 2}, {size.x / 2, size.z / 2}, {-size.x / 2, size.z / 2}};
    return slab(outline, size.y, bevel);
}

Mesh cylinder(float radius, float height, float bevel) {
    bevel = std::min({bevel, radius, height / 2});
    std::vector<ProfilePoint> profile;
    for (float up : {-1.0f, 1.0f}) {
        std::vector<ProfilePoint> end{{{0, up * height / 2}, {0, up}}, {{radius - bevel, up * height / 2}, {0, up}}};
        for (int k = 1; bevel > 0 && k < bevelSteps; ++k) {
            // Swings from straight up or down towards (1, 0) in steps of 30 degrees; the flat rim
            // before and the side point after are the arc's ends.
            Vec2 normal = Vec2(0, up).rotated(-up * 90 * float(k) / bevelSteps);
            end.push_back({Vec2{radius - bevel, up * (height / 2 - bevel)} + normal * bevel, normal});
        }
        end.push_back({{radius, up * (height / 2 - bevel)}, {1, 0}});
        // Both ends are built from the axis outwards; the upper one is reversed so that the
        // profile runs from bottom to top.
        if (up > 0) std::reverse(end.begin(), end.end());
        profile.insert(profile.end(), end.begin(), end.end());
    }
    return turned(profile);
}

Mesh capsule(float radius, float height, int roundSteps) {
    std::vector<ProfilePoint> profile;
    // Rings per quarter circle; roundSteps must be at least 4, or the angle below would divide by
    // zero.
    const int steps = roundSteps / 4;
    float straight = std::max(0.0f, height / 2 - radius);
    for (int k = -steps; k <= steps; ++k) {
        Vec2 normal = Vec2(1, 0).rotated(90 * float(k) / float(steps));
        // The equator comes twice, lowered and raised, and the straight wall spans the two. In a
        // sphere both coincide, and triangle() drops what lies between.
        if (k <= 0) profile.push_back({normal * radius - Vec2{0, straight}, normal});
        if (k >= 0) profile.push_back({normal * radius + Vec2{0, straight}, normal});
    }
    return turned(profile, roundSteps);
}

Mesh sphere(float radius, int roundSteps) { return capsule(radius, 2 * radius, roundSteps); }

Mesh cone(float radius, float height) {
    // At right angles to the slanted side: radius 3 and height 4 give (0.8, 0.6). The rim is
    // listed twice below to keep its edge sharp.
    Vec2 slope = Vec2{height, radius}.normalized();
    const ProfilePoint profile[]{{{0, -height / 2}, {0, -1}},
                                 {{radius, -height / 2}, {0, -1}},
                                 {{radius, -height / 2}, slope},
                                 {{0, height / 2}, slope}};
    return turned(profile);
}

Mesh wedge(float inner, float outer, float from, float to, float thickness, float bevel, float corner) {
    std::vector<Vec2> outline;
    auto sweep = [&](Vec2 centre, float radius, float start, float end) {
        // Both step sizes stay under the 20 degrees at which rounded() starts to cut corners, so
        // these arcs pass through it unchanged.
        const float most = radius < inner ? 18 : 10;  // degrees; less for the long arcs than for the corners
        int steps = std::max(1, int(std::fabs(end - start) / most + 0.99f));
        for (int i = 0; i <= steps; ++i) {
            Vec2 p = centre + Vec2(radius, 0).rotated(mix(start, end, float(i) / float(steps)));
            // Skips a point that falls on the one before, as where one sweep ends and the next
            // begins, or in a corner of radius 0.
            if (outline.empty() || distance(outline.back(), p) > outer * 1e-4f) outline.push_back(p);
        }
    };
    if (inner <= 0) {
        outline.push_back({});
        sweep({}, outer, from, to);
        return slab(rounded(outline, corner), thickness, bevel);
    }
    // Each corner is a circle that touches a side and an arc.
    float half = toRadians(std::min(to - from, 170.0f) / 2), most = inner * std::sin(half) / (1 - std::sin(half));
    // Two corners must fit between the arcs and, at the inner arc, between the sides. With inner
    // 1, outer 2 and 60 degrees, `most` is 1, so the ring's half width of 0.5 is the limit.
    float r = std::min({std::max(corner, bevel), (outer - inner) / 2, most * 0.95f});
    // How far a corner's centre stands from its side, in degrees: with r 0.2, inner 1 and outer 2,
    // about 9.6 at the inner arc and 6.4 at the outer.
    float inset = toDegrees(std::asin(r / (inner + r))), outset = toDegrees(std::asin(r / (outer - r)));
    auto centre = [&](float radius, float angle) { return Vec2(radius, 0).rotated(angle); };
    // Counter-clockwise in one round: out along the outer arc, down the `to` side, back along the
    // inner arc and up the `from` side. Each sweep starts facing the way the last one ended, so
    // the straight sides arise by themselves.
    sweep({}, outer, from + outset, to - outset);
    sweep(centre(outer - r, to - outset), r, to - outset, to + 90);
    sweep(centre(inner + r, to - inset), r, to + 90, to - inset + 180);
    sweep({}, inner, to - inset, from + inset);
    sweep(centre(inner + r, from + inset), r, from + inset + 180, from + 270);
    sweep(centre(outer - r, from + outset), r, from + 270, from + outset + 360);
    return slab(outline, thickness, bevel);
}

Mesh quad(Vec2 size) {
    Mesh mesh;
    Vec2 half = size / 2;
    // uv.y grows upwards here; the fragment shader turns it over when it reads the picture.
    mesh.add({{-half.x, -half.y, 0}, {0, 0, -1}, {0, 0}});
    mesh.add({{half.x, -half.y, 0}, {0, 0, -1}, {1, 0}});
    mesh.add({{half.x, half.y, 0}, {0, 0, -1}, {1, 1}});
    mesh.add({{-half.x, half.y, 0}, {0, 0, -1}, {0, 1}});
    mesh.triangle(0, 1, 2);
    mesh.triangle(0, 2, 3);
    return mesh;
}

}  // namespace engine::build
