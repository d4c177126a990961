#pragma once
#include "engine/scene/behaviour.h"
#include "platform/gameframework/record/kept_reports.h"

/// What runs have earned and the player hasn't seen. One chest shows it all, once no report that may add to it is under
/// way, and never over a run.
namespace Tovani::Game::earnings {

/// Reports the game's last run, and shows what it brings as soon as nothing is played.
void report(GameRecord& record, Chest chest);
/// The same for reports that no server has accepted yet.
void tellKept();
/// This is the moment: opens the chest, or says that a reward comes later.
void show();

/// A scene where runs are played: no chest opens over one, and a wallet only while it is paused.
struct RunScene : engine::Behaviour {
    virtual bool isInRun() const = 0;
    virtual bool playing() const = 0;
};
bool isInRun();

}  // namespace Tovani::Game::earnings
