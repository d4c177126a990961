/*
 * Holds what the view of a climb keeps between frames: the Climb itself, loose petals, the trail
 * and the time stamps. update and the event handlers change them, and the drawing methods read
 * them.
 */
#pragma once
#include "games/casual/circleleap/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Casual::CircleLeap {

/// Shows a climb: the butterfly among sunflowers that lose their petals.
class GameManager : public GameScene {
public:
    // Needs awake to have run, as game is empty until then.
    Climb& run() { return *game; }

    void awake() override;
    void startRun() override;
    void update() override;

private:
    struct Petal {
        Vec2 at, speed;
        float angle, length;
        // Stamped as the petal is made, so shed leaves it out.
        look::Stamp loose = look::Stamp::now();
    };
    std::vector<LevelPieceModel> models;
    // Optional because a Climb is built from the models, which awake has to load first.
    std::optional<Climb> game;
    engine::Ref<engine::Camera> camera;
    std::vector<Petal> falling;
    look::Trail trail{0.32f};
    look::Stamp landed, launched, crashed;
    int leaps = 0;

    void shed(const CircleController& flower, int petal, float speed);
    void onLanded();
    void arrowCrashed(Climb::Event why);
    void drawCourse(engine::Painter& p);
    void drawButterfly(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Casual::CircleLeap
