#include "games/agile/cc/field.h"
#include "games/agile/cc/lagoon.h"

namespace Tovani::Game::Agile::CC {

static const GamePlay game{"CC",
                           "lagoon",
                           {{"DevevUruzoMain",
                             [](Shell& shell) {
                                 shell.paintWorld(drawLagoon);
                                 auto& field = shell.field().child("Feathers").add<Field>(shell);
                                 shell.panelDelay = 0.9f;
                                 shell.onRun = [&field] { field.startRun(); };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::CC
