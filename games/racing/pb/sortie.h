/*
 * Joins one run's rules to touch, drawing and the wallet. The rules and the wallet are separate
 * members, so a run can start afresh while money and upgrades stay. What matters to the scene
 * alone, such as the followed finger and the stamps of recent moments, is kept beside them.
 */
#pragma once
#include "games/racing/pb/money_manager.h"
#include "games/racing/pb/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Racing::PB {

/// The game's one scene: menu, runs and upgrades.
class Sortie : public GameScene {
public:
    Sortie();
    GameManager rules;
    MoneyManager moneyManager;

    void awake() override;
    void fillStart(look::Panel& panel) override;
    std::vector<look::Panel::Choice> ways() override;
    look::Readings readings() const override;
    void startRun() override;
    // Ignores its argument: whichever way the pause turns, the finger is forgotten and not
    // followed across it.
    void onPause(bool) override { finger.reset(); }
    void onRunLeft(Leaving why) override;
    void giveUp(Leaving why) override { onRunLeft(why), end({.delay = 0}); }
    void update() override;
    void draw(engine::Painter& p) override;

private:
    void drag();
    void show(const Event& event);
    void burst(const Block& block, int crumbs);
    void GameOver(const Block& into);
    void end(Ending ending);
    void payOut();
    void drawPlane(engine::Painter& p) const;
    void drawBoostTimes(engine::Painter& p) const;

    // Holds its own copy of the block, so it can outlast the one in the rules.
    struct Pop {
        Block block;
        look::Stamp when;
    };
    std::vector<Pop> pops;
    engine::Ref<engine::Camera> camera;
    std::optional<int> finger;
    int paid = 0;  // of the run's score
    bool fromMenu = false, dragged = false;
    float flown = 0, storm = 0, bank = 0, lastX = 0;
    look::Stamp tookOff, fired, cheered, crashed, ticked;
};

}  // namespace Tovani::Game::Racing::PB
