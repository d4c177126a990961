#pragma once
#include "games/casual/pinball/rules.h"
#include "platform/look/pieces.h"

/// The table as a lagoon in a coral reef, in screen units from the table's origin.
namespace Tovani::Game::Casual::Pinball {

constexpr float unit = 200;  ///< screen units to one of the table

struct Theme {
    engine::Color reef, sea;
};
constexpr Theme gameColors[] = {
    {engine::rgb(0x6D6D6D), engine::rgb(0xDBDBDB)}, {engine::rgb(0x9B77E0), engine::rgb(0xEFE5FF)},
    {engine::rgb(0x51E9DF), engine::rgb(0xC8FFFC)}, {engine::rgb(0xFDBC45), engine::rgb(0xFBEDE1)},
    {engine::rgb(0x76DA6D), engine::rgb(0xE2F9E4)}, {engine::rgb(0xFF84D0), engine::rgb(0xFDE8FD)},
    {engine::rgb(0xF9613F), engine::rgb(0xFEE2CC)}, {engine::rgb(0xFEFEFE), engine::rgb(0x373737)},
    {engine::rgb(0x53A8FB), engine::rgb(0xDAECFF)}};
/// One a level.
constexpr engine::Color diamondColors[] = {engine::rgb(0x6FF0FF), engine::rgb(0x8CF277), engine::rgb(0xFF8AD0),
                                           engine::rgb(0xFFD042)};

void drawLagoon(engine::Painter& p, engine::Rect screen, const Theme& theme, const look::Palette& palette);
void drawReef(engine::Painter& p, engine::Rect screen, const Theme& theme);  ///< in front of the lagoon
void drawClaw(engine::Painter& p, const Flipper& flipper);
void drawBouncer(engine::Painter& p, Vec2 at, float size);
void drawDiamond(engine::Painter& p, const Diamond& diamond);
void drawPearl(engine::Painter& p, Vec2 at);

}  // namespace Tovani::Game::Casual::Pinball
