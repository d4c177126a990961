/*
 * Joins the rules of a run to the shell, camera and drawing. The run decides what happens, and the
 * stamps beside it only time the effects.
 */
#pragma once
#include "games/casual/narrowpassage/cave.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Casual::NarrowPassage {

class GameManager : public GameScene {
public:
    const Shaft& shaft() const { return run; }

    void awake() override;
    void onResult() override;
    void onDestroy() override;
    void fillStart(look::Panel& panel) override;
    void startRun() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    Shaft run;
    const Cave cave{shell.palette};
    engine::Ref<engine::Camera> camera;
    look::Stamp flapped, clapped, ended;
    // The y of the last row whose walls have snapped; drawing finds that row by exact equality.
    float clappedRow = 0;

    void flap(Vec2 at);
    void clapBehind();
    void EndGame(Hit hit);
    void drawBat(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Casual::NarrowPassage
