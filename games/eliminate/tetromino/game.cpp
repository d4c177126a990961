#include "games/eliminate/tetromino/props.h"

namespace Tovani::Game::Eliminate::TT {

static const GamePlay game{"Tetromino",
                           "bubbly",
                           {{"TetrominoMain",
                             [](Shell& shell) {
                                 auto& field = shell.field().child("Grid").add<Field>(shell);
                                 auto& props = shell.field().child("Props").add<TetrominoProps>(shell, field);
                                 shell.onRun = [&field, &props] {
                                     field.startRun();
                                     props.startRun();
                                 };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Eliminate::TT
