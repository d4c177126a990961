#pragma once
#include "engine/core/color.h"
#include "engine/core/math.h"

namespace Tovani::Game::BlockPuzzle {

enum class BlockColorName : uint8_t { RED, GREEN, BLUE, PURPLE, YELLOW, ORANGE, BROWN };

/// Of an empty cell: under the dark theme, under the light one.
inline constexpr engine::Color ThemeColors[]{engine::rgb(0x2E2157), engine::rgb(0xEBD6C0)};

/// The night-light on or off. Whatever is drawn asks here, in every frame.
namespace ThemeManager {
bool isDarkTheme();
void ToggleThemeStatus(bool isDark);
inline engine::Color pick(engine::Color dark, engine::Color light) { return isDarkTheme() ? dark : light; }
}  // namespace ThemeManager

namespace GameBlockColors {
engine::Color of(BlockColorName name);       ///< under the theme in force
BlockColorName nameOf(engine::Color color);  ///< the nearest, of either theme
}  // namespace GameBlockColors

}  // namespace Tovani::Game::BlockPuzzle
