/*
 * Declares the scene that shows a GameplayControl board, passes it touches and frame time, and
 * keeps what belongs to the view alone; the rules stay in the board.
 */
#pragma once
#include "games/casual/vuzezudiro/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Casual::VuzeZudiro {

/// The tide pool, with the crab on its rim.
class Field : public GameScene {
public:
    GameplayControl board{engine::dice()};

    void awake() override;
    void startRun() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;
    void onPause(bool paused) override;
    void onRunLeft(Leaving why) override;
    void giveUp(Leaving) override { end({.delay = 0}); }
    void fillStart(look::Panel& panel) override;
    look::Readings readings() const override;

    const engine::Object& pool() const { return *basin; }
    static Vec2 placeOf(Vec2 cells);  ///< on the pool

private:
    // The ceiling chosen on the start panel, 0 for none, carries over from run to run.
    int startFromLevel = 0, finger = -1;
    // `tide` eases towards the share of the interval gone by, so the water does not jump when a
    // new interval starts.
    float beach = 0, tide = 0;
    // In cells and not clamped: it can lie outside the board.
    Vec2 mousePos;
    engine::Ref<engine::Object> basin;
    engine::Ref<look::Friend> crab;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<look::Panel> offer;

    bool SelectStartFrom(int id);
    void show(const Event& event);
    void offerContinue();
    void Lose();
    void end(Ending ending);
    void drawPlay(engine::Painter& p) const;
    void drawNextLine(engine::Painter& p) const;
    void drawTimeline(engine::Painter& p) const;
    look::Gesture firstMove() const;
};

}  // namespace Tovani::Game::Casual::VuzeZudiro
