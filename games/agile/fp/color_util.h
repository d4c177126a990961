/*
 * Converts between the engine's RGB colours and hue, saturation and brightness, so that one of
 * these can be changed alone.
 */
#pragma once
#include "engine/core/color.h"
#include "engine/core/concat.h"
#include "engine/core/math.h"

namespace Tovani::Game::Agile::FP {

/// A colour by hue, saturation and brightness, each 0 to 1.
struct ColorUtil {
    float h, s, b, a = 1;

    static ColorUtil RGB2HSB(engine::Color c) {
        const auto [smallest, largest] = std::minmax({c.r, c.g, c.b});
        const float chroma = largest - smallest;
        // Grey has no hue, and leaving here avoids dividing by zero.
        if (chroma == 0) return {0, 0, largest, c.a};
        // Counts sixths of the colour circle: red 1, green 0, blue 0.5 gives -0.5 + 6 = 5.5, a hue
        // of about 0.917.
        const float sector = largest == c.g   ? 2 + (c.b - c.r) / chroma
                             : largest == c.b ? 4 + (c.r - c.g) / chroma
                                              : (c.g - c.b) / chroma + (c.g < c.b ? 6 : 0);
        return {sector / 6, chroma / largest, largest, c.a};
    }
    engine::Color ToColor() const { return engine::hsv(h, s, b, a); }
    std::string ToString() const { return engine::concat("H:", h, " S:", s, " B:", b); }
};

}  // namespace Tovani::Game::Agile::FP
