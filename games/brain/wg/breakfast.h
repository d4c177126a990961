/*
 * Declares the painters of the breakfast scene and the colour that marks a selected biscuit.
 */
#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game::Brain::WG {

inline constexpr engine::Color jam = engine::rgb(0xEE4C6C);

void drawTable(engine::Painter& p, engine::Rect screen, const look::Palette& palette);
void drawTray(engine::Painter& p, engine::Rect box, const look::Palette& palette);
// The point is the middle of the biscuit. The turn applies to the biscuit alone; a letter drawn
// over it stays upright.
void drawBiscuit(engine::Painter& p, engine::Vec2 at, float side, bool selected = false, float degrees = 0);
void drawLetter(engine::Painter& p, engine::Vec2 at, float side, char letter,
                engine::Color color = engine::rgb(0x66400A));
/// Its biscuits in a row that hops along.
void drawBiscuitWord(engine::Painter& p, engine::Vec2 middle, float side, std::string_view word);

}  // namespace Tovani::Game::Brain::WG
