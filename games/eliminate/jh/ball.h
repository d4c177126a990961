#pragma once
#include "games/eliminate/jh/tower.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Eliminate::JH {

/// The glazed ball with its trail and its shadow on what lies below.
class Ball : public engine::Behaviour {
public:
    explicit Ball(const Icing& icing) : icing(icing) {}
    void follow(const Level& level);
    void drawMeshes(engine::Renderer& renderer) override;
    engine::Vec3 place() const { return object().worldPosition(); }

private:
    const Icing& icing;
    engine::Material trailing{.unlit = true};
    look::Trail trail{0.2f};
    float ground = 0;
    bool shown = true;
};

}  // namespace Tovani::Game::Eliminate::JH
