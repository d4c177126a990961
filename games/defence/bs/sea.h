#pragma once
#include "engine/scene/camera.h"
#include "games/defence/bs/game_controller.h"
#include "platform/look/pieces.h"

/// The sea and what swims in it, in world units.
namespace Tovani::Game::Defence::BS {

constexpr float seaUnit = seaWidth / 1080;
constexpr const char* weaponSprites[]{"trident-emblem", "bomb", "high-voltage"};

void lookAtSea(engine::Camera& camera);  ///< the sand lies at the bottom of every screen
engine::Color jellyColor(const look::Palette& c, int index);
void drawSea(engine::Painter& p, const look::Palette& c);
void drawSand(engine::Painter& p, const look::Palette& c);
void drawJelly(engine::Painter& p, const look::Palette& c, const BallController& ball);
void drawBubble(engine::Painter& p, Vec2 at, float radius);
/// Every level of speed gives it a new colour and a longer wake.
void drawShot(engine::Painter& p, const BulletController& bullet, int level);
/// Round the cannon, one for every level of fire rate that was bought.
void drawPearls(engine::Painter& p, Vec2 centre, float radius, int level);
void drawItem(engine::Painter& p, const ItemController& item);
void drawLauncher(engine::Painter& p, BoostUpType type, const BoostUpController& launcher);

}  // namespace Tovani::Game::Defence::BS
