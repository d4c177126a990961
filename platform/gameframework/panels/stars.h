#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"

namespace Tovani::Game {

/// Three small stars in a row, the middle one a little larger; missing ones in the given colour.
void drawStars(engine::Painter& p, engine::Vec2 centre, float size, int stars, engine::Color missing);

/// The stars of a level just passed: they land one after the other.
class LandingStars : public engine::Behaviour {
public:
    /// `times`: seconds after which each one shows.
    LandingStars(int stars, const float (&times)[3]) : stars(stars), times{times[0], times[1], times[2]} {}

    float timeLeft() const { return stars > 0 ? times[stars - 1] - age : 0; }  ///< until the last one lands

    void update() override;
    void draw(engine::Painter& p) override;

private:
    int stars, landed = 0;
    float times[3], age = 0;
};

}  // namespace Tovani::Game
