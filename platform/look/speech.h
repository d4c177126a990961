#pragma once
#include "engine/draw/painter.h"

namespace look {

/// A round box with a tail that ends at `tip`, by the speaker. The colour must be opaque.
inline void drawSpeechBubble(engine::Painter& p, engine::Rect box, float corner, engine::Vec2 tip,
                             engine::Color color) {
    const engine::Rect core = box.grown(-std::min({corner, box.w / 2, box.h / 2}));
    const engine::Vec2 root{std::clamp(tip.x, core.x, core.right()), std::clamp(tip.y, core.y, core.top())};
    const engine::Vec2 across = (tip - root).normalized().perpendicular() * (core.x - box.x);
    p.polygon({root + across, tip, root - across}, color);
    p.roundBox(box, corner, color);
}

}  // namespace look
