#pragma once
#include "engine/draw/painter.h"
#include "games/boring/cme/rules.h"
#include "platform/kit/painting.h"
#include "platform/look/palette.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Boring::CME {

struct LevelColor {
    engine::Color mainColor, inversionColor;
};

/// The meadow's colours, and the meadow in them: new ones sweep over it from where the ball bounced.
class ColorManager {
public:
    explicit ColorManager(const look::Palette& palette);
    LevelColor currentColor;

    void NewColors(Vec2 from);
    void drawGround(engine::Painter& p, Rect seen) const;

private:
    void drawTrack(engine::Painter& p, Rect seen) const;
    void drawOrchard(engine::Painter& p, Rect seen) const;

    const look::Palette& c;
    Painting farmyard{"farmyard"};
    std::vector<LevelColor> levelColors;
    engine::Color before;
    Vec2 origin;
    look::Stamp changed;
};

void drawFence(engine::Painter& p, const Line& line, engine::Color color, float alpha, float quiver = 0);
void drawObstacle(engine::Painter& p, const Obstacle& obstacle, engine::Color color);

}  // namespace Tovani::Game::Boring::CME
