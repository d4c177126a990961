#include "games/agile/stick/field.h"

namespace Tovani::Game::Agile::Stick {

static const GamePlay game{"Stick",
                           "outback",
                           {{"StickBridgeMain",
                             [](Shell& shell) {
                                 auto& field = shell.field().child("Canyon").add<Field>(shell);
                                 shell.panelDelay = 0.6f;
                                 shell.onRun = [&field] { field.startRun(); };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::Stick
