#include "games/agile/zo/fair.h"
#include "games/agile/zo/field.h"

namespace Tovani::Game::Agile::ZO {

static const GamePlay game{"ZO",
                           "fairground",
                           {{"ZeroMain",
                             [](Shell& shell) {
                                 shell.paintWorld(drawFair);
                                 auto& field = shell.field().child("Wheel").add<Field>(shell);
                                 shell.panelDelay = 0.9f;
                                 shell.onRun = [&field] { field.startRun(); };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::ZO
