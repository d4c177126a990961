#pragma once
#include "engine/draw/painter.h"
#include "engine/physics/body.h"
#include "engine/scene/behaviour.h"

namespace Tovani::Game::Eliminate::SH {

class BrickManager;

/// The honeycomb cell on top of the stack.
class HexagonPlayer : public engine::Behaviour {
public:
    static constexpr float radius = 1.5f;  ///< to its corners, at scale 1

    explicit HexagonPlayer(BrickManager& manager) : manager(manager) {}

    void place();  ///< small again, on top of a new stack
    void growth();
    void vanish();
    float size() const;  ///< of its radius, as large as it is now

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onContact(const engine::Contact& contact) override;

private:
    BrickManager& manager;
    engine::Ref<engine::Body> body;
    engine::Path rim, cell;
    float honey = 0, surge = 0;  // how far the honey inside leans, and how fast that changes

    void weigh();
};

}  // namespace Tovani::Game::Eliminate::SH
