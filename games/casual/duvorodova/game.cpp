/*
 * Registers the game, with Field as its board and Ledger's mergeAnswer for merging records.
 */
#include "games/casual/duvorodova/field.h"

namespace Tovani::Game::Casual::DuvorOdova {

static const auto play =
    GamePlay("DuvorOdova", "hangar", look::Backdrop::Plain).board<Field>().record({.mergeAnswer = Ledger::mergeAnswer});

}  // namespace Tovani::Game::Casual::DuvorOdova
