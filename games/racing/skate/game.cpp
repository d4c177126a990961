/*
 * Declares the game with Play as its world; "Character", which Play leaves to, opens
 * selectCharacter.
 */
#include "games/racing/skate/play.h"

namespace Tovani::Game::Racing::SS {

static const auto game =
    GamePlay("Skate", "downhill").world<Play>().side("Character", selectCharacter, {.title = "角色"});

}  // namespace Tovani::Game::Racing::SS
