/*
 * Joins a River to the shell: starting and pausing go straight to the river, while the stamps and
 * the trail here serve only sound and picture.
 */
#pragma once
#include "games/boring/htb/rules.h"
#include "platform/kit/first_touch.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Boring::HTB {

/// The finger, the camera and the picture round a `River`.
class GameManager : public GameScene {
public:
    River river;

    void startRun() override { river.PlayGame(); }
    void onPause(bool paused) override { river.setPaused(paused); }
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<FirstTouch> first;
    // The first two also hold back sounds that would follow too closely.
    look::Stamp knocked, clattered, ended;
    look::Trail wake{0.5f};

    void layBlock();
    void Gameover(const Event& hit);
};

}  // namespace Tovani::Game::Boring::HTB
