#pragma once
#include "platform/gameframework/record/kept_reports.h"

/// What runs have earned and the player hasn't seen. One chest shows it all, once no report that may add to it is under
/// way, and never over a run.
namespace Tovani::Game::earnings {

/// Reports the game's last run, and shows what it brings as soon as nothing is played.
void collect(GameRecord& record, Chest chest);
/// The same for reports that no server has accepted yet.
void tellKept();
/// This is the moment: opens the chest, or says that a reward comes later.
void show();
bool isWaiting();  ///< something is to be shown

}  // namespace Tovani::Game::earnings
