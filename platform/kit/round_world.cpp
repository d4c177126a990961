/*
 * Wraps flat places round a drum that lies along x, with its top at y = 0. `begin` comes first in
 * a frame, for it sets the renderer and camera that the drawing uses. Ground and things are drawn
 * at once, while shadows are gathered and go out together in `end`, before the puffs. Puffs
 * outlive the frame: `advance` moves and removes them.
 */
#include "platform/kit/round_world.h"

#include "engine/draw/mesh_builder.h"
#include "platform/kit/toy_shapes.h"
#include "platform/look/palette.h"

namespace Tovani::Game {

using namespace engine;

RoundWorld::RoundWorld(float radius, Color color)
    : radius(radius), shade{.color = color, .unlit = true, .picture = Picture("soft-shadow")} {}

Affine RoundWorld::at(Vec3 place, Quat turned, float scale) const {
    // The way along z becomes an angle, and height adds to the radius. With a radius of 100, a
    // place 10 past the crest lands at y = −0.5, z = 9.98.
    const float angle = (place.z - crest) / radius, out = radius + place.y;
    return Affine::of({place.x, out * std::cos(angle) - radius, out * std::sin(angle)},
                      Quat::axis({1, 0, 0}, toDegrees(angle)) * turned, {scale, scale, scale});
}

Mesh RoundWorld::bent(Mesh flat) const {
    // Adding the crest cancels its subtraction in `at`, so a piece is bent the same wherever the
    // crest is.
    for (MeshVertex& vertex : flat.vertices) vertex.position = at(vertex.position + Vec3{0, 0, crest}).origin;
    return flat;
}

float RoundWorld::horizon(const View& view, float fovDegrees) const {
    const Vec2 fromAxis{view.pose.origin.z, radius + view.pose.origin.y};
    // The angle from level down to where sight just touches the drum. The camera must not be
    // inside it, or `acos` has no answer.
    const float dip = std::acos(radius / fromAxis.length()) + std::atan2(fromAxis.x, fromAxis.y);
    return std::tan(std::asin(-view.pose.z.y) - dip) / std::tan(toRadians(fovDegrees / 2)) * view.screen.y / 2;
}

void RoundWorld::begin(Renderer& with, const View& view) {
    renderer = &with;
    eye = view.pose;
    spread = std::tan(toRadians(view.fovDegrees / 2)) * view.aspect();
    shadows.clear();
}

bool RoundWorld::inSight(Vec3 seen, float reach) const {
    const float depth = dot(seen - eye.origin, eye.z);
    // Height isn't tested: what is above or below the view still passes.
    return depth > -reach && std::fabs(dot(seen - eye.origin, eye.x)) < depth * spread + reach;
}

void RoundWorld::ground(const Mesh& piece, float z) {
    const Instance one{at({0, 0, z}), white};
    renderer->instances(piece, {&one, 1}, unlit);
}

void RoundWorld::shadow(Vec3 place, Vec2 radii, float strength, float heading) {
    // Lays the square flat, 0.12 above the ground so that the two don't flicker.
    const Affine lying{{radii.x, 0, 0}, {0, 0, radii.y}, {0, -1, 0}, {0, 0.12f, 0}};
    const Affine where = at(place, Quat::euler({0, heading, 0})) * lying;
    if (inSight(where.origin, radii.length())) shadows.push_back({where, white.alpha(strength)});
}

void RoundWorld::thing(const Mesh& mesh, const Affine& place, float reach, bool glossy) {
    if (!inSight(place.origin, reach)) return;
    renderer->mesh(mesh, place, glossy ? tin : matt);
}

void RoundWorld::puff(Vec3 place, Vec3 velocity, float size, float seconds, Color color, float gravity) {
    puffs.push_back({place, velocity, size, seconds, gravity, color});
}

void RoundWorld::advance(float seconds) {
    for (Puff& puff : puffs) {
        puff.age += seconds;
        puff.velocity.y -= puff.gravity * seconds;
        puff.place += puff.velocity * seconds;
    }
    std::erase_if(puffs, [](const Puff& puff) { return puff.age >= puff.seconds; });
}

void RoundWorld::end() {
    constexpr Vec2 outline[]{{0, -1}, {0.71f, -0.71f}, {1, -0.1f}, {0.88f, 0.48f}, {0.5f, 0.87f}, {0, 1}};
    static const Mesh square = build::quad({2, 2}), ball = lathe(outline, 12);
    renderer->instances(square, shadows, shade);
    std::vector<Instance> balls;
    for (const Puff& puff : puffs) {
        const float share = puff.age / puff.seconds;
        // Swells from 0.4 to nearly full size by a share of 0.15, then shrinks to nothing; halfway
        // through its life it is at 0.75.
        const float size = puff.size * std::min(1.0f, 0.4f + 4 * share) * (1 - share * share);
        balls.push_back({at(puff.place, {}, size), puff.color});
    }
    renderer->instances(ball, balls, fluffy);
}

}  // namespace Tovani::Game
