#pragma once
#include "platform/kit/flight/flight_scene.h"

namespace Tovani::Game::Vezeda {

/// One frame of the garden, in screen units.
struct Scenery : Flight::Frame {
    void drawDistance() const;
    void drawCanes(engine::Vec2 top, int number) const;
    /// A string of them from the clouds down to `end`; a `gust` of up to 1 swings it.
    void drawLanterns(engine::Vec2 end, float gust, bool lit) const;
    /// The lanterns hang from it, and the score stands on it.
    void drawCloudBank() const;
    void drawGround() const;

private:
    engine::Color haze(float nearness) const;
    void drawSky() const;
    void drawPagoda(engine::Vec2 foot, engine::Color color) const;
    void drawWall() const;
};

}  // namespace Tovani::Game::Vezeda
