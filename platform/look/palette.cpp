/*
 * Holds the app's colour tables as constants and looks them up by number. Game palettes are picked
 * by the enum's value, tile colours by a step that is held within the table.
 */
#include "platform/look/palette.h"

#include <algorithm>

namespace look {

using engine::rgb;

const Palette& palette(Tovani::Game::Palette name) {
    // Text on `main` is white or the palette's own `deep`, so a palette needs no colour of its own
    // for it.
    constexpr auto make = [](uint32_t sky, uint32_t field, uint32_t main, uint32_t deep, uint32_t pop, bool whiteText,
                             bool dark = false) {
        return Palette{rgb(sky), rgb(field), rgb(main), rgb(deep), rgb(pop), whiteText ? white : rgb(deep), dark};
    };
    // The rows must stand in the enum's order, as its value is the index and is not checked; a new
    // name needs its row here. Being static, they may be held by reference for good.
    static constexpr Palette all[]{
        make(0xFFEBCB, 0xFFC78C, 0xFF8B38, 0x702B0C, 0x14A79B, false),        // tangerine
        make(0xFFE9E6, 0xFFBDC6, 0xF0527A, 0x7D1A47, 0x2BB598, true),         // strawberry
        make(0xFFF7CF, 0xFFDF78, 0xF5AE12, 0x66400A, 0x5A67E8, false),        // lemon
        make(0xF1FACF, 0xC3E68C, 0x67BC48, 0x1B4A27, 0xFF7350, false),        // apple
        make(0xDDF9EC, 0x9CE2CF, 0x25B199, 0x0A4241, 0xFF8355, false),        // melon
        make(0xDDF2FF, 0x9DD2FA, 0x3B8EEA, 0x1C3D82, 0xFFAE1F, true),         // blueberry
        make(0xF1EAFF, 0xCFBCFA, 0x8A60E6, 0x42267C, 0xFFB02E, true),         // grape
        make(0xFCF3E3, 0xECD5B2, 0xB87545, 0x57301E, 0x28A994, true),         // coconut
        make(0x5A49A6, 0xFF9F8E, 0xF2466E, 0x27163F, 0xFFD369, true, true),   // cherry
        make(0x0E4547, 0x2E8464, 0xA4D458, 0x062A2E, 0xFFB341, false, true),  // avocado
    };
    return all[static_cast<int>(name)];
}

Color valueColor(int step) {
    static constexpr uint32_t rising[]{0xFFFBF2, 0xFFEBC0, 0xFFCB66, 0xFF9E45, 0xFF7458,
                                       0xEE4C7C, 0xC04CC4, 0x8558E4, 0x4F6BEF, 0x2399D6};
    // Steps outside the table take its ends: -2 looks like 0, and 12 like 9.
    return rgb(rising[std::clamp(step, 0, 9)]);
}
// Steps 0 to 3 are pale and get dark text, the rest white.
Color valueTextColor(int step) { return step < 4 ? rgb(0x5A2A10) : white; }

}  // namespace look
