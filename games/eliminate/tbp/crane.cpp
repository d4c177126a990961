/*
 * Follows the falling brick with a pulley and a rope, and tilts the dinosaur that holds the other
 * end. update eases the pulley's column, the rope's length and the lean towards the brick, and
 * draw only paints from them.
 */
#include "games/eliminate/tbp/crane.h"

#include "engine/core/time.h"

namespace Tovani::Game::Eliminate::TBP {

using engine::Vec2;

constexpr float pulleyHeight = BoardView::size.y / 2 + 10;

void Crane::update() {
    const float dt = engine::Time::delta;
    if (manager.currentBrick && !manager.flashed) {
        // The rope hooks on to the highest cell; among equals, the first in the brick's order.
        const Cell hooked = std::ranges::max(manager.currentBrick->cells(), {}, &Cell::y);
        const Vec2 top = board.centreOf(float(hooked.x), float(hooked.y) + 0.5f);
        x += (top.x - x) * std::min(1.f, dt * 32);
        length = std::max(0.f, pulleyHeight - top.y);
    } else {
        // With no brick to hold, or while flashed is set, the rope is reeled in, by a share of its
        // length each frame.
        length *= std::max(0.f, 1 - dt * 14);
    }
    // It leans after the brick, the deeper the further.
    const float lean = length > 0 ? 7 * std::sqrt(length / BoardView::size.y) : 0, now = dinosaur.object().angle();
    dinosaur.object().turned(now + (lean - now) * std::min(1.f, dt * 10));
}

void Crane::draw(engine::Painter& p) {
    const Vec2 inSprite = Vec2{-0.36f, 0.64f} * dinosaur.height + Vec2{0, dinosaur.raised()};
    // The mouth is fixed to the sprite, so it goes through the dinosaur's space to the world and
    // from there into this object's own.
    const Vec2 mouth = object().world().inverse() * (dinosaur.object().world() * inSprite);
    const Vec2 pulley{x + 20, pulleyHeight}, hook{x, pulleyHeight - length};
    const engine::Color rope = look::paper;
    if (manager.gameState != GameState::ENDGAME) p.line(mouth, pulley + Vec2{0, 24}, 6, rope);
    p.line({x, pulleyHeight}, hook, 6, rope);
    p.circle(hook, 11, rope);
    p.circle(pulley - Vec2{0, 4}, 24, look::shaded(palette.pop));
    p.circle(pulley, 24, palette.pop);
    p.circle(pulley + Vec2{11, 0}.rotated(length - x), 6, look::white);
}

}  // namespace Tovani::Game::Eliminate::TBP
