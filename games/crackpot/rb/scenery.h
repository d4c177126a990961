#pragma once
#include "platform/kit/flight/flight_scene.h"

namespace Tovani::Game::Crackpot::RB {

/// One frame of the desert, in screen units.
struct Scenery : Flight::Frame {
    void drawDistance() const;
    void drawWind(float speed) const;
    /// Half a column, from its `end` at the gap upwards (`side` 1) or downwards (−1).
    void drawPipe(engine::Vec2 end, float side, int number) const;
    void drawSand() const;
    void drawStorm(float flash) const;

private:
    engine::Color land(float nearness) const;
    void drawMesa(engine::Vec2 foot, engine::Vec2 size) const;
    void drawCactus(engine::Vec2 foot, float height, engine::Color color) const;
    void drawPattern(engine::Vec2 middle, int kind) const;
};

}  // namespace Tovani::Game::Crackpot::RB
