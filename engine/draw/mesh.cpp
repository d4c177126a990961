/*
 * Keeps triangles turned towards their corners' normals and merges placed, tinted meshes into one.
 * triangle() reads positions and normals, so corners must be in the mesh before it names them.
 * That is why append() copies the vertices first and then sends each shifted index triple through
 * triangle().
 */
#include "engine/draw/mesh.h"

namespace engine {

void Mesh::triangle(uint32_t a, uint32_t b, uint32_t c) {
    const MeshVertex &va = vertices[a], &vb = vertices[b], &vc = vertices[c];
    Vec3 front = cross(vb.position - va.position, vc.position - va.position);
    // Without area there is no front; such triangles, common where rings shrink to a point, are
    // dropped.
    if (front.lengthSquared() == 0) return;
    if (dot(front, va.normal + vb.normal + vc.normal) < 0) std::swap(b, c);
    indices.insert(indices.end(), {a, b, c});
}

void Mesh::append(const Mesh& other, const Affine& place, Color color) {
    uint32_t base = uint32_t(vertices.size());
    // Cross products of the axes keep normals upright under uneven scaling: with x doubled, (1, 1,
    // 0) becomes (1, 2, 0). A mirroring place flips their sign, which `side` undoes.
    Vec3 nx = cross(place.y, place.z), ny = cross(place.z, place.x), nz = cross(place.x, place.y);
    float side = dot(place.x, nx) < 0 ? -1.0f : 1.0f;
    for (MeshVertex v : other.vertices) {
        v.position = place * v.position;
        v.normal = ((nx * v.normal.x + ny * v.normal.y + nz * v.normal.z) * side).normalized();
        v.r = uint8_t(float(v.r) * color.r + 0.5f);
        v.g = uint8_t(float(v.g) * color.g + 0.5f);
        v.b = uint8_t(float(v.b) * color.b + 0.5f);
        vertices.push_back(v);
    }
    for (size_t i = 0; i < other.indices.size(); i += 3)
        triangle(base + other.indices[i], base + other.indices[i + 1], base + other.indices[i + 2]);
    changed();
}

Bounds Mesh::bounds() const {
    if (vertices.empty()) return {};
    Bounds b{vertices[0].position, vertices[0].position};
    for (const MeshVertex& v : vertices) {
        b.low = {std::min(b.low.x, v.position.x), std::min(b.low.y, v.position.y), std::min(b.low.z, v.position.z)};
        b.high = {std::max(b.high.x, v.position.x), std::max(b.high.y, v.position.y), std::max(b.high.z, v.position.z)};
    }
    return b;
}

}  // namespace engine
