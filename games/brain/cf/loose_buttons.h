#pragma once
#include <vector>

#include "engine/scene/behaviour.h"

namespace Tovani::Game::Brain::CF {

/// Pushes things away from a finger that comes down, the harder the nearer they are.
struct Explosion {
    float Power, Radius;
    engine::Vec2 force(engine::Vec2 body, engine::Vec2 touch) const;
};

/// Spare buttons that lie in a row on their object, and jump from a touch.
class LooseButtons : public engine::Behaviour {
public:
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct Button {
        engine::Vec2 at, speed;
    };
    std::vector<Button> buttons;
};

}  // namespace Tovani::Game::Brain::CF
