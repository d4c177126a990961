/*
 * Sets the numbers of the desert flight and declares the scene that plays by them. The scene hands
 * the rules to FlightScene on construction and owns the EffectControl whose effects go with its
 * drawing.
 */
#pragma once
#include "games/crackpot/rb/effect_control.h"
#include "platform/kit/flight/flight_scene.h"

namespace Tovani::Game::Crackpot::RB {

// Speed and gap both follow the score: at 10 points the scroll speed is -2.5 - 0.1 * 10 = -3.5.
constexpr Flight::Setup rules{.scrollSpeed = -2.5f,
                              .speedUp = 0.1f,
                              .upForce = 400,
                              .halfGap = Flight::Column::widestHalfGap,
                              .distance = 1,
                              .widening = 0.02f,
                              .mostColumns = 4,
                              .rushes = true,
                              .deathDelay = 1.5f};

/// The rush through the desert, under a storm.
class Desert : public Flight::FlightScene {
public:
    Desert() : FlightScene(rules) {}

private:
    EffectControl effects;

    void drawWorld(const Flight::Frame& frame) override;
    void show(const Flight::Event& event) override;
    Ending ending() override;
    void drawOmen(engine::Painter& p, engine::Rect all) const;
    void drawPhoenix(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Crackpot::RB
