#pragma once
#include "platform/look/scenery.h"

/// Planes, pond and hangar. Sizes are screen units; the airfield's count from the middle of the pond.
namespace Tovani::Game::Casual::DuvorOdova {

using engine::Color;
using engine::Painter;
using engine::Rect;
using engine::Vec2;

struct Pose {
    Vec2 at;
    float degrees = 0;  ///< 0: nose up
};

/// Seen from above, in a square of that side.
void drawPlane(Painter& p, int level, Pose pose, float side, bool running = false);
void drawSilhouette(Painter& p, int level, Vec2 at, float side);
void drawLevelTag(Painter& p, int level, Vec2 at);
/// `open` goes from 0 to 1 as the lid flies off.
void drawGiftBox(Painter& p, Vec2 at, float side, bool precious, float open);
void drawPontoon(Painter& p, Vec2 at, float side, bool lit);

constexpr Vec2 roadHalf{432, 516};
constexpr float roadWidth = 128;
constexpr Vec2 runwayAt{-roadHalf.x, 0}, goalPlace{roadHalf.x, 0};
/// Clockwise from the runway; `share` of a lap.
Pose onRoad(float share);

Color airlineColor(int airline);
void drawMeadow(Painter& p, Rect screen, float horizon, Rect built, const look::Palette& c);
void drawRoad(Painter& p, const look::Palette& c);
void drawPond(Painter& p, const look::Palette& c);  ///< on the road's inner side
float runwayHalf(int slots);
void drawRunway(Painter& p, int slots, int busy, int airline, bool lit);
void drawGoal(Painter& p, int airline, float swing);
void drawHangar(Painter& p, Vec2 foot, const look::Palette& c);

}  // namespace Tovani::Game::Casual::DuvorOdova
