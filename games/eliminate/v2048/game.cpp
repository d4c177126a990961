#include "games/eliminate/v2048/field.h"

namespace Tovani::Game::Eliminate::V2048 {

static const GamePlay game{"V2048", "cosy", {{"2048Main", [](Shell& shell) {
                                                  auto& field = shell.field().child("Tray").add<Field>(shell);
                                                  shell.panelDelay = 0.6f;
                                                  shell.onRun = [&field] { field.startRun(); };
                                              }}}};

}  // namespace Tovani::Game::Eliminate::V2048
