/*
 * Declares the scene that owns a Descent and shows it. The rules change only through that object,
 * and the stamps tell the drawing how long ago a run began, the ball was squeezed or it died.
 */
#pragma once
#include "games/agile/esd/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Agile::ESD {

/// Shows a descent: the face, and evening clouds on their strings.
class ESDGameManager : public GameScene {
public:
    // Seeded from the shared dice, so seeding those first repeats the chain of clouds. It is
    // public for the tests and the automatic player.
    Descent descent{engine::Random(engine::dice().next())};

    void awake() override;
    void startRun() override { began.mark(); }
    void fillStart(look::Panel& panel) override;
    std::vector<look::Panel::Choice> ways() override;
    look::Readings readings() const override;
    void giveUp(Leaving) override { GameOver(""); }
    void update() override;

private:
    engine::Ref<engine::Camera> camera;
    engine::Picture face;
    look::Trail trail{0.25f};
    look::Stamp began, squeezed, died;
    float cameraY = -3;
    int sky = 0;

    void show(const Descent::Events& events);
    void GameOver(std::string reason);
    void offerGift(look::Panel& result);
    void drawPlay(engine::Painter& p);
};

}  // namespace Tovani::Game::Agile::ESD
