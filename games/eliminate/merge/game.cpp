/*
 * One static object describes the game: its name, music and backdrop, the menu as home and the
 * field as board.
 */
#include "games/eliminate/merge/field.h"
#include "games/eliminate/merge/menus.h"
#include "games/eliminate/merge/sound_manager.h"

namespace Tovani::Game::Eliminate::MG {

static const auto game = GamePlay("Merge", IN_GAME_MUSIC, look::Backdrop::Plain).home<MainMenu>().board<Field>();

}  // namespace Tovani::Game::Eliminate::MG
