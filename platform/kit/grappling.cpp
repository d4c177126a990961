/*
 * Shoots a rope at the nearest thing on the ray and lets a `Pull` draw the body there. Whether
 * that joint is enabled is the only record of holding, so draw() shows the rope just as long.
 */
#include "platform/kit/grappling.h"

#include "engine/physics/physics2d.h"
#include "engine/sound/sound.h"
#include "platform/look/rope.h"

namespace Tovani::Game {

using namespace engine;

// Made disabled at first use, so setting up the spring does not yet pull.
Pull& Grappling::joint() {
    if (!pull) {
        pull = object().add<Pull>();
        pull->setEnabled(false);
    }
    return *pull;
}

void Grappling::grapplingOn(Vec2 pointer) {
    const Vec2 origin = object().worldPosition().xy() + Vec2{0, 0.5f};
    float nearest = Physics2D::far;
    for (const Hit& hit : Physics2D::rayAll(origin, direction.value_or(pointer - origin), nearest, layers)) {
        // Hits may come in any order: a nearer one replaces the last, and the shooter's own parts
        // are passed over.
        if (hit.object->findAbove<Grappling>() == this || hit.distance >= nearest) continue;
        nearest = hit.distance;
        target = hit.point;
    }
    joint().to(target).setEnabled(true);
    shot.mark();
    sounds().play("whoosh");
}

void Grappling::draw(Painter& p) {
    if (!holding()) return;
    const Vec2 from = object().worldPosition().xy(), tip = mix(from, target, shot.share(0.06f));
    look::RopeLook thrown = rope;
    thrown.quiver = 3 * rope.width * shot.recoil(0.25f, 50);
    // Both ends are world places, so the object's own transform is undone first.
    p.push(object().world().inverse());
    look::drawRope(p, from, tip, thrown);
    p.circle(tip, 1.6f * rope.width, rope.color);
    p.pop();
}

}  // namespace Tovani::Game
