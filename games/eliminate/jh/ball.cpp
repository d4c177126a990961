#include "games/eliminate/jh/ball.h"

#include "engine/draw/mesh_builder.h"

namespace Tovani::Game::Eliminate::JH {

using namespace engine;

namespace {
constexpr size_t trailFrames = 16, trailGap = 4;
}

void Ball::follow(const Level& level) {
    object().setPosition({0, level.ballHeight, Shape::axis - Shape::ballPlace});
    object().setScale({level.ballWidth, 1, 1});
    ground = level.groundBelow();
    shown = level.state != Level::Dead;
    trail.push_front(level.ballHeight);
    if (trail.size() > trailFrames) trail.pop_back();
    // The trail belongs to a fall and goes with it.
    if (level.ballSpeed > 0 && trail.size() > 2) trail.resize(trail.size() - 2);
}

void Ball::drawMeshes(Renderer& renderer) {
    if (!shown) return;
    static const Mesh sphere = build::sphere(Shape::ballRadius);
    renderer.mesh(sphere, object().world(), *icing.ball);
    trailing.color = mix(icing.ball->color, white, 0.72f).alpha(0.8f);
    for (size_t i = trailGap; i < trail.size(); i += trailGap) {
        float size = 0.62f - 0.36f * static_cast<float>(i) / trailFrames;
        Vec3 at = place();
        at.y = trail[i] + Shape::ballRadius * 0.6f;
        if (at.y > place().y + Shape::ballRadius)
            renderer.mesh(sphere, Affine::of(at, {}, Vec3{1, 1, 1} * size), trailing);
    }
    Vec3 below{place().x, ground, place().z};
    renderer.contactShadow(below, Shape::ballRadius, std::max(0.0f, place().y - Shape::ballRadius - ground));
}

}  // namespace Tovani::Game::Eliminate::JH
