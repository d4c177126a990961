#pragma once
#include "engine/scene/behaviour.h"
#include "platform/gameframework/record/kept_reports.h"

/// What runs have earned and the player hasn't seen. One chest shows it all, once no report that may add to it is under
/// way, and never over a run.
namespace Tovani::Game::earnings {

/// Reports the game's last run.
void report(GameRecord& record, Chest chest);
/// Sends what no server has accepted yet. It's tried when the hub or the tree opens and when a run has been reported.
void tellKept();
/// Opens the chest, or says that a reward comes later: nothing is played now. What comes after that shows by itself.
void show();

/// In a scene where runs are played: says when nothing may open.
struct RunScene : engine::Behaviour {
    virtual bool isInRun() const = 0;
};
bool isInRun();

}  // namespace Tovani::Game::earnings
