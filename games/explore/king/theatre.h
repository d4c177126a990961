#pragma once
#include "games/explore/king/game_manager.h"
#include "platform/look/palette.h"
#include "platform/look/pieces.h"

/// The puppet theatre, in screen units from the middle of the stage's floor. `view` is what the screen shows of it.
namespace Tovani::Game::Explore::King {

constexpr float floorHeight = 620;  ///< above the screen's lower edge

void drawSet(engine::Painter& p, engine::Rect view, const look::Palette& c, const BackgroundScene& scenery, bool town);
void drawDungeon(engine::Painter& p, const look::Palette& c);
/// Curtains, footlights and the audience, which leaps with `cheer` from 0 to 1.
void drawHouse(engine::Painter& p, float top, const look::Palette& c, float cheer);

}  // namespace Tovani::Game::Explore::King
