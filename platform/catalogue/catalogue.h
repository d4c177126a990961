#pragma once

#include <span>

#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// All games: the mining game first, then the farm tree's from root to top.
std::span<const GameSpec> catalogue();

/// The games of the farm tree, from root to top.
std::span<const GameSpec> farmOrder();

// Each gives nullptr for an unknown name. Ids and paths are compared without regard to case.
const GameSpec* findByDappid(Name dappid);
const GameSpec* findByServerPath(Name path);  ///< of a registration or a game over
/// The game to which the name of a scene leads from outside any game. Also takes the dappid.
const GameSpec* findByScene(Name scene);

}  // namespace Tovani::Game
