#include "games/agile/eem/field.h"

namespace Tovani::Game::Agile::EEM {

static const GamePlay game{"EEM", "sneaky", {{"VovAriVevMain", [](Shell& shell) {
                                                  auto& field = shell.field().child("Nests").add<Field>(shell);
                                                  shell.panelDelay = 0.8f;
                                                  shell.onRun = [&field] { field.startRun(); };
                                              }}}};

}  // namespace Tovani::Game::Agile::EEM
