/*
 * Shows the ball where the level says it is. follow copies height, scale and ground from the
 * level, and drawMeshes uses them for the ball, three fading balls behind it and a shadow.
 */
#include "games/eliminate/jh/ball.h"

#include "engine/draw/mesh_builder.h"

namespace Tovani::Game::Eliminate::JH {

using namespace engine;

void Ball::follow(const Level& level) {
    object().setPosition({0, level.player.height, Shape::axis - Shape::ballPlace});
    object().setScale({level.player.scale, 1, 1});
    ground = level.groundBelow();
    shown = level.player.playerState != PlayerState::Die;
    if (level.player.currentJumpVelocity > 0) trail.clear();  // it belongs to a fall and goes with it
    // Comes after the new position is set, since place reads it.
    trail.follow(place());
}

void Ball::drawMeshes(Renderer& renderer) {
    if (!shown) return;
    static const Mesh sphere = build::sphere(Shape::ballRadius);
    renderer.mesh(sphere, object().world(), *icing.ballMaterial);
    trailing.color = mix(icing.ballMaterial->color, white, 0.72f).alpha(0.8f);
    for (float back : {0.33f, 0.67f, 1.0f}) {
        // From about 0.53 of the ball's size down to 0.35 at the far end.
        const float size = 0.62f - 0.27f * back;
        const Vec3 at = trail.at(back) + Vec3{0, Shape::ballRadius * 0.6f};
        if (at.y > place().y + Shape::ballRadius)
            renderer.mesh(sphere, Affine::of(at, {}, Vec3{1, 1, 1} * size), trailing);
    }
    Vec3 below{place().x, ground, place().z};
    renderer.contactShadow(below, Shape::ballRadius, std::max(0.0f, place().y - Shape::ballRadius - ground));
}

}  // namespace Tovani::Game::Eliminate::JH
