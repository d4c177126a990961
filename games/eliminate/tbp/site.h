#pragma once
#include "platform/kit/board_fit.h"
#include "platform/look/pieces.h"

/// The toy building site round the board.
namespace Tovani::Game::Eliminate::TBP {

/// The board and the signs beside it, between the HUD and the buttons.
struct Yard : BoardFit {
    static constexpr float above = 32, height = 1376;
    Yard();
};
float belowButtons();

void drawSite(engine::Painter& p, engine::Rect all, const look::Palette& c);
/// The dark shaft that the bricks fall in, between the masts of a crane. `rim`: how thick those are.
void drawShaft(engine::Painter& p, engine::Rect well, float rim, float cell, const look::Palette& c);
/// The coloured head of a white sign.
void drawSignHead(engine::Painter& p, engine::Rect box, std::string_view title, engine::Color head);

}  // namespace Tovani::Game::Eliminate::TBP
