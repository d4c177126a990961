#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

/// Wallpaper: an upright stripe in the middle of every `pitch`, from the left of the box.
inline void drawStripes(engine::Painter& p, engine::Rect box, float width, float pitch, engine::Color color) {
    for (float x = box.x + (pitch - width) / 2; x < box.right(); x += pitch)
        p.rect({x, box.y, std::min(width, box.right() - x), box.h}, color);
}

/// A checked cloth, or the joints of tiles: level stripes too, from the top.
inline void drawChecks(engine::Painter& p, engine::Rect box, float width, float pitch, engine::Color color) {
    drawStripes(p, box, width, pitch, color);
    for (float y = box.top() - (pitch - width) / 2; y > box.y; y -= pitch) {
        const float height = std::min(width, y - box.y);
        p.rect({box.x, y - height, box.w, height}, color);
    }
}

}  // namespace Tovani::Game
