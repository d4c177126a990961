#include "platform/gameframework/levels/hand.h"

#include "engine/core/time.h"
#include "engine/scene/ease.h"
#include "platform/look/palette.h"

namespace Tovani::Game {

using namespace engine;

void drawHand(Painter& p, Vec2 fingertip, float alpha) {
    p.pushAlpha(alpha);
    p.circle(fingertip, 44, look::white.alpha(0.45f));
    const Vec2 middle = fingertip + Vec2{14, -66};
    // Eight white copies, 7 units out at every 45 degrees, make a rim that sets the ink hand off
    // from the board.
    for (float ring = 0; ring < 360; ring += 45)
        p.picture("ui/hand", middle + Vec2{7, 0}.rotated(ring), 150, look::white);
    p.picture("ui/hand", middle, 150, look::ink);
    p.popAlpha();
}

// A round lasts 1.6 s: fade in until 0.2, slide from 0.3 to 1.0, fade out from 1.2 to 1.4, then
// nothing.
void drawSlidingHand(Painter& p, Vec2 from, Vec2 to) {
    auto round = static_cast<float>(std::fmod(Time::now, 1.6));
    float way = ease::inOutQuad(clamp01((round - 0.3f) / 0.7f));
    drawHand(p, mix(from, to, way), clamp01(round / 0.2f) * clamp01((1.4f - round) / 0.2f));
}

}  // namespace Tovani::Game
