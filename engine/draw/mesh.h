#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/math.h"

namespace engine {

struct MeshVertex {
    Vec3 position, normal;
    Vec2 uv;
    uint8_t r = 255, g = 255, b = 255;  ///< multiplies the material's colour
    uint8_t light = 255;                ///< less where little light gets in
};

struct Bounds {
    Vec3 low, high;
    constexpr Vec3 centre() const { return (low + high) / 2; }
    constexpr Vec3 size() const { return high - low; }
};

/// Triangles of a solid thing, made by code. The space has x to the right, y up and z away from the viewer.
class Mesh {
public:
    uint32_t add(const MeshVertex& vertex) {
        vertices.push_back(vertex);
        return uint32_t(vertices.size() - 1);
    }
    /// In any order: turned so that its front is where the corners' normals point.
    void triangle(uint32_t a, uint32_t b, uint32_t c);
    void append(const Mesh& other, const Affine& place = {}, Color color = white);
    /// Sets how much light reaches each point, 1 down to 0.7 where parts meet.
    template <class LightAt>
    Mesh& shade(LightAt lightAt) {
        for (MeshVertex& v : vertices) v.light = uint8_t(clamp01(lightAt(v.position)) * 255 + 0.5f);
        changed();
        return *this;
    }
    Bounds bounds() const;
    /// To be called after changing vertices or indices of a mesh that has been drawn.
    void changed() { buffers = nullptr; }

    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> indices;

    struct Buffers;  ///< the copy on the graphics processor
    mutable std::shared_ptr<Buffers> buffers;
};

/// One of many equal meshes.
struct Instance {
    Affine place;
    Color tint;
};

}  // namespace engine
