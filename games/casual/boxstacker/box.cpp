/*
 * Runs one box from its drop to its rest: the first contact in play is passed to the controller as
 * a landing, and a fall past the stack as out of bounds, each at most once.
 */
#include "games/casual/boxstacker/box.h"

#include "games/casual/boxstacker/game_controller.h"
#include "games/casual/boxstacker/town.h"

namespace Tovani::Game::Casual::BoxStacker {

using namespace engine;

void Box::awake() {
    body = object().add<Body>();
    body->drag(0, 1.5f).box(boxSize).friction(0.9f);
}

void Box::update() {
    if (outOfBounds || body->kind() == Body::Static) return;
    const float y = object().position().y, sight = Camera::main()->visible().y;
    const Vec2 velocity = body->velocity();
    // Beside a tall stack nobody waits for it to reach the ground.
    if (y < floorHeight + boxSize.x || (y < sight && velocity.y < -5)) {
        outOfBounds = true;
        controller.onOutOfBounds(*this);
    } else if (y < controller.spawner.position.y - 12 && velocity.length() < 0.2f) {
        body->kind(Body::Static);  // far below, the stack has set: however tall, it doesn't creep
    }
}

void Box::onContact(const Contact& contact) {
    // Later contacts don't count, nor do those of a box already lost or outside play.
    if (collidedState || outOfBounds || !controller.shell.playing()) return;
    collidedState = true;
    landed.mark();
    controller.onLanded(*this, contact.other);
}

void Box::draw(Painter& p) {
    if (!Camera::main()->visible().grown(boxSize.x).contains(object().position().xy())) return;
    const float squash = 0.16f * landed.left(0.32f) * std::cos(landed.share(0.32f) * 2.5f * pi);
    // Lowering the centre by half of the lost height keeps the bottom edge in place: at squash
    // 0.16 the height is 0.84 and the centre sinks by 0.08.
    p.push({0, -squash * boxSize.y / 2}, 0, {1 + squash * 0.7f, 1 - squash});
    drawBox(p, number, controller.shell.palette);
    p.pop();
}

}  // namespace Tovani::Game::Casual::BoxStacker
