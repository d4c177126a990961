#pragma once
#include "games/defence/vovozu/rules.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::VovoZU {

constexpr float unit = 10;  ///< screen units to one of the rules
constexpr float boardSide = 132, shopSide = boardSide * 70 / 80;
constexpr engine::Color baseColor[]{engine::rgb(0x4A3868), engine::rgb(0xEE4C5C), engine::rgb(0x3B8EEA), look::sun};
constexpr Vec2 shopPlace(int type) { return {240 * (type - 1.5f), -446}; }

/// Felt, road and the empty cells. The road's arrows show by `way`, 0 to 1.
void drawTable(engine::Painter& p, const look::Palette& c, float way);
void drawDie(engine::Painter& p, const Item& die, Vec2 at, float side, bool grey = false);
void drawOffer(engine::Painter& p, Type type, int cost, bool affordable);
void drawSoldier(engine::Painter& p, const Enemy& enemy);
void drawStats(engine::Painter& p, const Item& die);

}  // namespace Tovani::Game::VovoZU
