/*
 * Declares a stackable box whose flags record, once and for good, whether it has landed or been
 * lost, and which reports both to its controller.
 */
#pragma once
#include "engine/physics/body.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Casual::BoxStacker {

class GameController;

class Box : public engine::Behaviour {
public:
    Box(GameController& controller, int number) : number(number), controller(controller) {}

    const int number;
    bool collidedState = false;  ///< it has landed, and scored
    bool outOfBounds = false;
    // Valid only after awake, which creates the body.
    bool falling() const { return body->velocity().y < -1; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onContact(const engine::Contact& contact) override;

private:
    GameController& controller;
    engine::Ref<engine::Body> body;
    look::Stamp landed;
};

}  // namespace Tovani::Game::Casual::BoxStacker
