#pragma once
#include "engine/draw/painter.h"
#include "games/racing/zarorizeze/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::ZarorIzeze {

constexpr float unit = 152;  ///< screen units for one of the rules

void drawSpace(engine::Painter& p, engine::Rect screen, const look::Palette& c);
/// Each level has a planet of another colour; its tin ring is the launcher. `recoil` is 1 at a shot.
void drawPlanet(engine::Painter& p, int level, float launcherDegrees, Vec2 gaze, float recoil, bool beaten);
/// Where the next missile will cross the orbit. `charged` is 1 when it is launched.
void drawSight(engine::Painter& p, Vec2 aim, float charged, const look::Palette& c);
void drawMissile(engine::Painter& p, const MissileController& missile, const look::Palette& c);

}  // namespace Tovani::Game::ZarorIzeze
