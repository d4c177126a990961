/*
 * Declares the scene that joins the rules to the screen: the shell calls its overrides, and the
 * private methods turn events of the controller into effects and endings.
 */
#pragma once
#include "games/brain/sc/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Brain::SC {

/// The play scene of both modes.
class GameplayUI : public GameScene {
public:
    // Empty until startRun has built one, and replaced there for a new run.
    std::optional<GameController> game;
    static engine::Vec2 shootButton();

    void startRun() override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch&) override;

private:
    bool isQuest() const;
    int number() const { return shell.user().number("current_level"); }
    void show(const Event& event);
    void pass();
    void miss(Vec2 at);
    void endTrial(Outcome outcome, const char* verdict);  // of a level that a developer tries out
    void OnContinuePlay();
    void OnNext();
    void drawControls(engine::Painter& p);

    StarTime starTime;
    // The first is an index into the wall paints, the second counts hits for the progress bar and
    // the choice of sound.
    int color = 0, hits = 0;
    // A copy of the clock that has just fired or passed the level, drawn while it shrinks away.
    struct Leaving {
        ClockController clock;
        look::Stamp since;
    } leaving;
    look::Stamp pressed, rung, missed, timeRanOut;
    look::Trail trail{0.12f};
    look::Bursts* bursts = nullptr;
    look::Friend* bell = nullptr;
};

}  // namespace Tovani::Game::Brain::SC
