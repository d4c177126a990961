#pragma once
#include <vector>

#include "engine/draw/renderer.h"
#include "platform/kit/toy_shapes.h"

namespace Tovani::Game {

/// Draws the flat, endless way of a runner as if it led over a great drum, so that things rise over the horizon.
/// The rules' places go in; the camera stays near z = 0, where the drum's top is. In `drawMeshes`:
///
///     world.begin(renderer, camera.view());
///     world.ground(tile, z);                    // all ground first, each piece made by bent()
///     world.shadow(place, {2, 2});
///     world.thing(tree, world.at(place), 4);
///     world.end();
class RoundWorld {
public:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    RoundWorld(float radius, engine::Color shade);
    float crest = 0;  ///< the z of the rules that lies on top

    engine::Affine at(Vec3 place, engine::Quat turned = {}, float scale = 1) const;
    engine::Mesh bent(engine::Mesh flat) const;
    /// Screen units from the middle up to the horizon, for a camera of this field of view.
    float horizon(const engine::View& view, float fovDegrees) const;

    void begin(engine::Renderer& renderer, const engine::View& view);
    void ground(const engine::Mesh& piece, float z);  ///< unlit: it has its own colours
    void shadow(Vec3 place, Vec2 radii, float strength = 1, float heading = 0);
    /// Left out when nothing within `reach` of its place is in sight.
    void thing(const engine::Mesh& mesh, const engine::Affine& place, float reach, bool glossy = false);
    /// A small ball of snow, smoke or dust that flies and shrinks away.
    void puff(Vec3 place, Vec3 velocity, float size, float seconds, engine::Color color, float gravity = 0);
    void advance(float seconds);
    void end();

private:
    struct Puff {
        Vec3 place, velocity;
        float size, seconds, gravity;
        engine::Color color;
        float age = 0;
    };
    bool inSight(Vec3 seen, float reach) const;

    float radius;
    engine::Material unlit{.unlit = true}, matt{.gloss = 0.06f}, tin{.gloss = 0.4f}, shade;
    engine::Material fluffy{.gloss = 0, .glow = {0.1f, 0.22f, 0.17f}};
    engine::Renderer* renderer = nullptr;
    engine::Affine eye;
    float spread = 0;  // half the view's width at a distance of 1
    std::vector<Puff> puffs;
    std::vector<engine::Instance> shadows;
};

}  // namespace Tovani::Game
