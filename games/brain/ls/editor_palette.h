#pragma once
#include "games/brain/ls/loop_board.h"

namespace Tovani::Game::Brain::LS {

/// The empty board of the size that ORCHARD_LOOP_EDITOR names ("5x6"), if it does. The play scene is an editor then.
std::optional<RudirDataModule> editorBoard();

/// Kinds and skins to give to the board's blocks, and two buttons: the board is the solution; it is the start, and the
/// level's text goes to the log.
void addEditorPalette(engine::Object& parent, LoopBoard& board);

}  // namespace Tovani::Game::Brain::LS
