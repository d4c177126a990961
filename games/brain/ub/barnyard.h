#pragma once
#include "games/brain/ub/rules.h"
#include "platform/look/pieces.h"

/// The pictures: a barnyard seen from above.
namespace Tovani::Game::Brain::UB {

constexpr float yardSide = 876;            ///< inside the fence
constexpr engine::Vec2 yardAt{-12, -110};  ///< from the middle of the screen
constexpr engine::Color cartRed = engine::rgb(0xF0413F);

void drawBarnyard(engine::Painter& p, engine::Rect screen, const look::Palette& palette);

// Round (0, 0), for a board of so many cells.
void drawFloor(engine::Painter& p, int matrixSize, bool wayOutClear);
void drawFence(engine::Painter& p, int matrixSize, float gateOpen);

// Round (0, 0), for cells 100 wide.
void drawCrate(engine::Painter& p, const Bar& bar, int load);
void drawCart(engine::Painter& p, int length, float rolled, float bellSwing);

void drawPreview(engine::Painter& p, const Level& level);  ///< within 100 of (0, 0)

}  // namespace Tovani::Game::Brain::UB
