/*
 * Keeps the choice between dark and light in the settings, and turns block names into colours and
 * back. Both tables are indexed by BlockColorName, so their order and length must follow that
 * enum. The way back has to measure against both tables, as a colour may have been taken under
 * either theme.
 */
#include "games/puzzles/blockpuzzle/theme.h"

#include "engine/data/settings.h"

namespace Tovani::Game::BlockPuzzle {

using namespace engine;

namespace {

constexpr Color DarkThemeBlockColorData[]{rgb(0xFF6F8E), rgb(0x7FDB84), rgb(0x62BCFF), rgb(0xBC93FF),
                                          rgb(0xFFDB70), rgb(0xFFA05C), rgb(0xDDAA7E)};
constexpr Color LightThemeBlockColorData[]{rgb(0xFA5479), rgb(0x57C46E), rgb(0x47A3F7), rgb(0xA377F5),
                                           rgb(0xFFC93C), rgb(0xFF8E42), rgb(0xC4854F)};

}  // namespace

// Stored the other way round: 0 is dark.
bool ThemeManager::isDarkTheme() { return settings().getInt("isDarkTheme", 1) == 0; }

void ThemeManager::ToggleThemeStatus(bool isDark) {
    // With nothing stored, isDarkTheme reads 1, so the start is light.
    settings().setInt("isDarkTheme", isDark ? 0 : 1);
    settings().save();
}

Color GameBlockColors::of(BlockColorName name) {
    const auto index = static_cast<size_t>(name);
    return ThemeManager::pick(DarkThemeBlockColorData[index], LightThemeBlockColorData[index]);
}

BlockColorName GameBlockColors::nameOf(Color color) {
    const auto away = [&](Color other) {
        return distance(Vec3{color.r, color.g, color.b}, {other.r, other.g, other.b});
    };
    const auto gap = [&](size_t i) {
        return std::min(away(DarkThemeBlockColorData[i]), away(LightThemeBlockColorData[i]));
    };
    // Only a strictly smaller gap replaces the choice: on a tie the earlier name stays.
    size_t nearest = 0;
    for (size_t i = 1; i < std::size(DarkThemeBlockColorData); ++i)
        if (gap(i) < gap(nearest)) nearest = i;
    return static_cast<BlockColorName>(nearest);
}

}  // namespace Tovani::Game::BlockPuzzle
