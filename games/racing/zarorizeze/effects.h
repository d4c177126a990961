#pragma once
#include <optional>

#include "engine/core/math.h"

namespace Tovani::Game::ZarorIzeze {

/// A sheet of pictures that is played once, row by row from the top.
struct AnimatedAtlas {
    int tileX, tileY;
    float framesPerSecond = 16;

    /// The part of the sheet to show; none from the last picture on.
    std::optional<engine::Rect> frameAt(float age) const {
        const int index = static_cast<int>(age * framesPerSecond);
        if (index >= tileX * tileY - 1) return {};
        const engine::Vec2 size{1.0f / tileX, 1.0f / tileY};
        return engine::Rect{index % tileX * size.x, 1 - size.y - index / tileX * size.y, size.x, size.y};
    }
};

/// A pulse: rests, grows, and shrinks a little more slowly.
struct ScaleAnimator {
    float intensity = 1.2f, animSpeed = 1;
    bool runOnce = false;

    float scaleAt(float age) const {
        const float grown = 0.1f + 0.4f / animSpeed, shrunk = grown + 0.5f / animSpeed;
        const float t = runOnce ? age : std::fmod(age, shrunk + 0.01f);
        return engine::mix(1.0f, intensity, engine::smoothstep(0.1f, grown, t) - engine::smoothstep(grown, shrunk, t));
    }
};

}  // namespace Tovani::Game::ZarorIzeze
