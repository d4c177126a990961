/*
 * Declares the scene that joins a run's rules, their picture and the shell around them. update
 * drives run and passes its events to show, while the drawing methods read the same run, directly
 * or through field. The stamps and eased numbers carry effects over from one frame to the next.
 */
#pragma once
#include "games/racing/ecc/field.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/fingers.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Racing::ECC {

/// Steers a run by the finger, keeps the record up with it and shows it.
class Chase : public GameScene {
public:
    ECCGameController run{engine::Random(engine::dice().next())};

    void awake() override;
    void fillStart(look::Panel& panel) override;
    void startRun() override;
    void giveUp(Leaving why) override;
    void onResult() override;
    std::vector<look::Panel::Choice> ways() override;
    void update() override;
    void drawMeshes(engine::Renderer& renderer) override;

private:
    // Built from run, so it must stay declared after it.
    Field field{run};
    ECCAnimateColors sky;
    engine::Ref<engine::Camera> camera;
    look::Stamp hurt, cheered, announced, splashed;
    float wheelTurn = 0, shownHealth = 1;
    engine::Picture friendOnHub{"tractor"};
    int destroyedBefore = 0;
    HeldHalf thumbs;
    bool steered = false, resultShown = false;

    void show(const Event& event);
    void writeRecord();
    void GameOver();
    void end(Ending ending);
    void drawChaserSigns(engine::Painter& p) const;
    void drawDashboard(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Racing::ECC
