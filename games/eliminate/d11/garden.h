#pragma once
#include "platform/kit/bricks/brick_scene.h"

namespace Tovani::Game::Eliminate::D11 {

constexpr int goalNumber = 11;  ///< it is celebrated, and play goes on
constexpr float turnipSide = 190;
constexpr engine::Rect patch = engine::Rect::centred({0, -130}, {5 * turnipSide, 5 * turnipSide});  ///< on the screen
constexpr engine::Color soil = engine::rgb(0x6E3A3C);

engine::Color turnipColor(int number);
void drawGarden(engine::Painter& p, engine::Rect screen, const look::Palette& palette);
void drawTurnip(engine::Painter& p, const Brick& brick);
/// The way from 1 to 11, and how far this run has come.
void drawLadder(engine::Painter& p, engine::Vec2 centre, int highest, const look::Palette& palette);

}  // namespace Tovani::Game::Eliminate::D11
