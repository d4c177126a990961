#include "games/agile/raverirav/field.h"

namespace Tovani::Game::Agile::RaverIrav {

static const GamePlay game{"RaverIrav",
                           "murky",
                           {{"RaverIravMain",
                             [](Shell& shell) {
                                 auto& field = shell.field().child("Reef").add<Field>(shell);
                                 shell.onRun = [&field] { field.startRun(); };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::RaverIrav
