#pragma once
#include <functional>

#include "platform/gameframework/record/game_over.h"

namespace Tovani::Game {

/// For a game that hands something over with its reports: `heard` gets each one that the server has accepted, as it was
/// sent. It outlives the scene.
void onReportAccepted(const GameSpec& game, std::function<void(const GameOver& sent)> heard);

}  // namespace Tovani::Game
