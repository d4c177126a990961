#pragma once
#include <deque>

#include "platform/kit/flight/flight_scene.h"

namespace Tovani::Game::Vezeda {

constexpr Flight::Setup rules{.zoneX = 0.55f};

/// The flight through a lantern garden, by day or by night.
class Garden : public Flight::FlightScene {
public:
    Garden() : FlightScene(rules) {}

private:
    struct Feather {
        engine::Vec2 from;  // x counts along the way
        look::Stamp shed;
    };
    std::deque<Feather> feathers;
    look::Stamp passed;
    int passedIndex = 0;

    void drawWorld(const Flight::Frame& frame) override;
    void show(const Flight::Event& event) override;
    Ending ending() override;
    void drawFeathers(engine::Painter& p) const;
    void drawBird(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Vezeda
