/*
 * Draws the koala's body under a head that is an object of its own, with legs and arms placed by
 * the pose. The head is made in awake(), so hopping and drawing need that first.
 */
#include "games/agile/stick/koala.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::SH {

using namespace engine;

void Koala::awake() { head = object().child("Head").at(0, 74).add<look::Friend>(face, 140); }

void Koala::draw(Painter& p) {
    const Color fur = mix(look::ink2, white, 0.45f), dark = mix(look::ink2, white, 0.12f);
    const float stride = pose == Pose::Walking || pose == Pose::Falling ? look::sway(17) : 0;
    // The body rises with the head, so a hop lifts the whole koala.
    p.push({0, head->raised()});
    for (float side : {-1.0f, 1.0f}) {
        // Only one foot leaves the ground at a time: at a stride of 1 the right one is at 21, the
        // left at 9.
        const Vec2 foot{side * (19 + 14 * stride), 9 + 12 * std::max(0.0f, side * stride)};
        p.line({side * 16, 40}, foot + Vec2{0, 4}, 24, dark);
        p.ellipse(foot + Vec2{5, 0}, {18, 10}, look::ink2);
    }
    p.ellipse({0, 62}, {37, 41}, Paint::radial({14, 76}, 56, fur, dark));
    p.ellipse({3, 54}, {22, 25}, look::paper);
    for (float side : {-1.0f, 1.0f}) {
        // The arms swing by default; holding moves just the right paw, falling throws up both.
        Vec2 paw{side * 46, 48 - 12 * side * stride};
        if (pose == Pose::Holding && side > 0) paw = {56, 72};
        if (pose == Pose::Falling) paw = {side * 68, 104 + 12 * stride};
        p.line({side * 28, 80}, paw, 20, dark);
    }
    p.line({-18, 86}, {-34 - 8 * std::fabs(stride), 60}, 15, mix(palette.pop, palette.deep, 0.2f));
    p.roundBox({-34, 78, 68, 22}, 11, palette.pop);
    p.pop();
}

}  // namespace Tovani::Game::Agile::SH
