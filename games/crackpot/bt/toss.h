#pragma once
#include "games/crackpot/bt/rules.h"
#include "games/crackpot/bt/yard.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Crackpot::BT {

/// A run: the boot, the boss, and the signs that tell when to tap.
class Toss : public GameScene {
public:
    MoveShootedCharacter boss;

    void awake() override;
    void startRun() override;
    void update() override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;
    void onResult() override;

private:
    engine::Ref<engine::Object> world, tap;
    engine::Ref<look::Bursts> bursts;
    look::Stamp opened, kicked, hit, landed, turned;  // the last: up or down
    float kickHeight = 0, night = 0, closeUp = 0;
    bool scoreShown = false;  // the first touch has sent the hints away
    bool pastMars = false;
    float passed = 0;  // the highest of what he has flown past in this run
    int flights = 0;

    Yard::View view() const;
    bool waitsForTap() const;
    void addTutorial();
    void gamestart();
    void kick();
    void GameOver();
    void passBy();

    void drawWorld(engine::Painter& p, engine::Rect all) const;
    void drawReach(engine::Painter& p) const;
    void drawPeak(engine::Painter& p, engine::Rect all) const;
    void drawFlyer(engine::Painter& p) const;
    void drawWords(engine::Painter& p, engine::Vec2 speaker) const;
    void drawApproach(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Crackpot::BT
