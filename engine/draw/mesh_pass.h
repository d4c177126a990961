#pragma once
#include <array>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/draw/batch.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/draw/view.h"

namespace engine {

/// Draws solid things. Equal meshes of one material become one draw call.
class MeshPass {
public:
    void begin(const View& view, PixelBox box);
    const View& view() const { return currentView; }
    void add(const Mesh& mesh, const Affine& place, const Material& material);
    /// At once, from the caller's memory.
    void draw(const Mesh& mesh, std::span<const Instance> instances, const Material& material);
    /// What add() collected: solid things first, then those seen through, the farthest first.
    void flush();
    bool empty() const { return used == 0; }
    void drop() { used = 0; }  ///< without drawing
    void addTo(Fingerprint& frame) const;
    void addTo(Fingerprint& frame, const Mesh& mesh, std::span<const Instance> instances,
               const Material& material) const;

    int drawCalls = 0;
    int left = 0;  ///< where the virtual screen begins in the window, in pixels

private:
    struct Group {
        const Mesh* mesh;
        const Material* material;
        bool mirrored;
        std::vector<Instance> instances;
    };
    struct Program {
        uint32_t id = 0;
        int toClip, eye, light, gloss, color, fog, fogCentre, sky, skyPlace, part, glow;
    };
    void draw(const Mesh& mesh, std::span<const Instance> instances, const Material& material, bool mirrored);
    const Program& program(const Material& material);
    uint32_t texture(const Picture& picture);

    bool sees(const Mesh::Buffers& mesh, const Affine& place) const;

    View currentView;
    Matrix worldToClip;
    PixelBox pixelBox;
    struct Plane {
        Vec3 normal;
        float offset = 0;
    };
    std::array<Plane, 4> sides;  ///< of what can be seen
    std::vector<Instance> seen;
    std::vector<Group> groups;
    size_t used = 0;
    std::array<Program, 8> programs;
    std::unordered_map<uint32_t, uint32_t> textures;
    uint32_t instanceStore = 0;
};

}  // namespace engine
