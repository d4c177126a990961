/*
 * Holds what the scene needs around one CubeJump: the run itself, the meshes and materials that
 * show its blocks, and the flags that link a finger to it. What is only for the eye stays out of
 * the rules.
 */
#pragma once
#include "engine/draw/material.h"
#include "games/agile/jp/rules.h"
#include "games/agile/jp/toys.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::JP {

class Play : public GameScene {
public:
    const CubeJump& cube() const { return run; }

    void awake() override;
    void start() override;
    void onDestroy() override;
    // Drops a wind-up without a jump, on the pause and on the return from it; otherwise a finger
    // lifted meanwhile would count as a release.
    void onPause(bool) override { run.animate = fingerDown = false; }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;
    void update() override;
    void drawMeshes(engine::Renderer& renderer) override;

private:
    CubeJump run;
    engine::Ref<engine::Camera> camera;
    Robot robot{0};
    engine::Material casing{.gloss = 0.35f}, trim{.gloss = 0.3f}, bricks[blockColors], leaving;
    engine::Mesh oldBrick, nowBrick = brick(Block{}.width), nextBrick, introBrick = brick(0.9f);
    look::Stamp touched;
    float swing = 0;  // of the camera: 0 the easy view, 1 the hard one
    bool fingerDown = false, study = true;

    void RightMat(int skin);
    void readFinger();
    void show(CubeJump::Events events);
    void CollectDiamond();
    void PlayerLose();
    void placeCamera();
    void drawSigns(engine::Painter& p) const;
    void drawRobot(engine::Renderer& renderer);
};

}  // namespace Tovani::Game::Agile::JP
