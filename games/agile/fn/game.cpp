/*
 * Registers the game with its world, its side page for choosing a character, and the two functions
 * that put coins into a report and hand them over.
 */
#include "games/agile/fn/characters.h"
#include "games/agile/fn/coins.h"
#include "games/agile/fn/game_manager.h"

namespace Tovani::Game::Agile::FN {

static const auto game = GamePlay("FN", "rooftops", look::Backdrop::Plain)
                             .world<FNGameManager>()
                             .side("CharacterSelection", selectCharacter, {.title = "角色"})
                             .record({.fillGameOver = carryCoins, .handOver = handOver});

}  // namespace Tovani::Game::Agile::FN
