#pragma once
#include <memory>

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/draw/renderer.h"
#include "engine/scene/object.h"

namespace engine {

/// A mesh at its object's place. Models may share a mesh, and a material: recolouring it recolours them all.
class Model : public Behaviour {
public:
    Model(std::shared_ptr<const Mesh> mesh, std::shared_ptr<Material> material)
        : mesh(std::move(mesh)), material(std::move(material)) {}
    Model(std::shared_ptr<const Mesh> mesh, Material own)
        : Model(std::move(mesh), std::make_shared<Material>(std::move(own))) {}
    std::shared_ptr<const Mesh> mesh;
    std::shared_ptr<Material> material;

    void drawMeshes(Renderer& renderer) override { renderer.mesh(*mesh, object().world(), *material); }
};

}  // namespace engine
