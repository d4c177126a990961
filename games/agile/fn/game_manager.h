/*
 * Holds what a run needs between frames: the rules in ninja, and the stamps that time the drawing.
 * awake has to run first, as it sets the camera that update and drawPlay use.
 */
#pragma once
#include "games/agile/fn/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Agile::FN {

/// Shows a run over the roofs, and keeps its coins.
class FNGameManager : public GameScene {
public:
    FNPlayerController ninja{engine::Random(engine::dice().next())};

    void awake() override;
    void startRun() override;
    std::vector<look::Panel::Choice> ways() override;
    look::Readings readings() const override;
    // Ends the run without Die, so ninja.death stays none.
    void giveUp(Leaving) override { GameOver(); }
    void update() override;

private:
    engine::Ref<engine::Camera> camera;
    look::Trail scarf{0.16f};
    look::Stamp began, jumped, slashed, landed, died;

    void AddCoins(int amount);
    void press(Vec2 viewport);
    void Die();
    void GameOver();
    void drawPlay(engine::Painter& p);
    void drawThumbs(engine::Painter& p);
};

}  // namespace Tovani::Game::Agile::FN
