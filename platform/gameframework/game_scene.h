#pragma once
#include "platform/look/hud.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

class Shell;

enum class Start : uint8_t { fresh, replay, saved };
enum class Leaving : uint8_t {
    forGood,    ///< home, to the map, to any other scene
    forReplay,  ///< the player has given the run up for a new one
    appPaused,  ///< the run goes on, unless the phone ends the app meanwhile
};

/// A game's own part of one of its scenes. The shell asks and tells it; most games override `startRun` alone.
class GameScene : public engine::Behaviour {
public:
    GameScene();
    Shell& shell;

    // --- a run ---
    virtual void startRun() {}  ///< lay everything out afresh
    /// False keeps the player on the start panel; say why. Home scene and play scene are each asked.
    virtual bool mayStart() { return true; }
    /// The start panel then offers to go on. Home scene and play scene are each asked.
    virtual bool hasSavedRun() { return false; }
    virtual void continueRun() {}  ///< in place of `startRun`: the score stands, and no play is counted
    virtual void onPause(bool /*paused*/) {}
    virtual void onRunLeft(Leaving) {}  ///< in the middle of a run: the moment to save it, or to `shell.tellProgress()`
    /// The pause panel's way home: a game may ask first.
    virtual void askToLeave(std::function<void()> leave) { leave(); }
    /// On the pause panel the player gives up a run that has reached something: ends it, for its result.
    virtual void giveUp(Leaving why);
    virtual void onResult() {}  ///< the result is on the screen, and report and farm have had the record

    // --- what the shell shows ---
    virtual look::Readings readings() const { return {}; }  ///< what the HUD says otherwise than usual; every frame
    virtual void fillStart(look::Panel& panel);             ///< picture, title and best; call it to add rows below them
    virtual std::vector<look::Panel::Choice> ways() {
        return {};
    }  ///< more small buttons on the panels: levels, a shop
    virtual bool offersReplay() const { return true; }  ///< on the pause panel, where it depends on the mode
    virtual std::string homeScene() const;              ///< where the home and back buttons lead
};

}  // namespace Tovani::Game
