/*
 * Registers the game with its world and a side scene for choosing a character, which returns home
 * after the choice.
 */
#include "games/agile/esd/characters.h"
#include "games/agile/esd/game_manager.h"
#include "platform/kit/wardrobe/views.h"

namespace Tovani::Game::Agile::ESD {

static void selectCharacter(Shell& shell) {
    addWardrobeRow(shell.palette, characters(shell.spec), {.onChosen = [&shell] { shell.goHome(); }});
}

static const auto game = GamePlay("ESD", "drift", look::Backdrop::Plain)
                             .world<ESDGameManager>()
                             .side("CharacterSelection", selectCharacter, {.title = "角色"});

}  // namespace Tovani::Game::Agile::ESD
