#include "games/agile/ppk/field.h"
#include "games/agile/ppk/seaside.h"

namespace Tovani::Game::Agile::PPK {

static const GamePlay game{"PPK",
                           "seaside",
                           {{"PaddleWavesMain",
                             [](Shell& shell) {
                                 shell.paintWorld(drawSeaside);
                                 auto& field = shell.field().child("Table").add<Field>(shell);
                                 shell.panelDelay = 0.9f;
                                 shell.onRun = [&field] { field.startRun(); };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::PPK
