#pragma once
#include "games/racing/zarorizeze/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::ZarorIzeze {

/// The opening scene. A run that the phone broke off in a later level goes on by itself.
class InitManager : public GameScene {
public:
    void awake() override;
};

/// Shows level after level, and keeps the record up with them.
class Orbit : public GameScene {
public:
    GameController game{1, engine::Random(1)};
    int playerImageId = 0;

    void awake() override;
    void startRun() override;
    void onRunLeft(Leaving why) override;
    void giveUp(Leaving) override { end({.delay = 0}); }
    look::Readings readings() const override;
    void onPress(const engine::Touch&) override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<look::Bursts> bursts;
    look::Trail wake{0.4f};
    look::Stamp began, turned, fired, ate, ended;
    std::vector<std::pair<Vec2, look::Stamp>> collected;  // coins that hop away
    int streak = 0;

    void beginLevel();
    void show(const Event& event);
    void end(Ending ending);
    void drawShip(engine::Painter& p) const;
};

}  // namespace Tovani::Game::ZarorIzeze
