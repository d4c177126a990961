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
/// Also takes the dappid, which names the entry scene of its game. Scene names that several games
/// use ("Main") have a meaning only inside a game and are not found.
const GameSpec* findByScene(Name scene);

}  // namespace Tovani::Game
