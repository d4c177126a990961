/*
 * Declares the scene that joins the rules of the run to camera, input, sound and drawing. Its
 * state of play sits in one rules object, which others can read through a const accessor but not
 * change.
 */
#pragma once
#include "games/boring/cl/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Boring::CL {

class Play : public GameScene {
public:
    const CircleMovement& circle() const { return run; }

    void awake() override;
    void startRun() override;
    void update() override;
    void lateUpdate() override;
    void draw(engine::Painter& p) override;

private:
    struct Drop {
        Vec2 from, velocity;
        look::Stamp thrown;
    };
    CircleMovement run;
    engine::Ref<engine::Camera> camera;
    // Oldest first, so that trimming from the front drops the spray that has been in the air
    // longest.
    std::deque<Drop> drops;
    look::Stamp hopped, crashed;

    void press();
    void Over();
    void splash(int count, float speed);
    void drawFish(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Boring::CL
