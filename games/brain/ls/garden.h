#pragma once
#include "platform/look/pieces.h"

/// The garden, by day and at dusk.
namespace Tovani::Game::Brain::LS {

using engine::Color;
using engine::Painter;
using engine::Rect;
using engine::Vec2;

enum GameElementColorType {
    TOP_BAR = 0,
    BOTTOM_BAR = 1,
    BACKGROUND = 2,
    BEGINNER_COLOR = 7,
    MEDIUM_COLOR = 8,
    EXPERT_COLOR = 9,
    MASTER_COLOR = 10,
    GP_CELL = 17,
};

/// What is drawn asks in every frame, and so follows a change at once.
namespace GameColorManager {
Color GetColor(GameElementColorType type);  ///< white where the theme has none
void ChangeColor();                         ///< to the next theme, round and round
}  // namespace GameColorManager

Color GetDarkColor(Color color);

/// Of the hedge's foot, from the middle of the screen.
float lawnEdge();
void drawGarden(Painter& p, Rect screen, const look::Palette& palette);

}  // namespace Tovani::Game::Brain::LS
