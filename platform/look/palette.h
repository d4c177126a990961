#pragma once
#include "engine/core/color.h"
#include "platform/catalogue/game_spec.h"

/// The visual language of the whole app: an orchard of toys. Sizes are units of a screen 1080 across.
namespace look {

using engine::Color;

constexpr Color paper = engine::rgb(0xFFF8EA), white = engine::rgb(0xFFFFFF);
constexpr Color sand = engine::rgb(0xEBDABD), line = engine::rgb(0xF3E7D1);
constexpr Color ink = engine::rgb(0x3B2A52), ink2 = engine::rgb(0x7B6A87);
constexpr Color sunLight = engine::rgb(0xFFD65E), sun = engine::rgb(0xFFC42E), sunLip = engine::rgb(0xE58E0A);
constexpr Color leaf = engine::rgb(0x3FB56B), leafLip = engine::rgb(0x24814A);
constexpr Color berry = engine::rgb(0xD93A58);
constexpr Color night = engine::rgb(0x24173A);  ///< what panels' shadows are made of

/// One game's colours; with the neutrals and the sprites, all that its screens use.
struct Palette {
    Color sky, field, main, deep, pop;
    Color onMain;  ///< text on `main`
    bool dark = false;

    constexpr Color text() const { return dark ? white : deep; }  ///< on the background
    constexpr Color lit() const { return engine::mix(main, engine::rgb(0xFFF3D0), 0.32f); }
    constexpr Color shaded() const { return engine::mix(main, deep, 0.4f); }
};
constexpr Color lit(Color c) { return engine::mix(c, engine::rgb(0xFFF3D0), 0.32f); }
constexpr Color shaded(Color c) { return engine::mix(c, engine::rgb(0x6B2C8F), 0.34f); }

const Palette& palette(Tovani::Game::Palette name);

/// Colour of a tile that stands for a rising value: 0 the lowest, 9 the highest.
Color valueColor(int step);
Color valueTextColor(int step);

}  // namespace look
