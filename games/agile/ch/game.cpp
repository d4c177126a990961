#include "games/agile/ch/field.h"

namespace Tovani::Game::Agile::CH {

static const GamePlay game{"CH", "sly", {{"ZizidEzaMain", [](Shell& shell) {
    auto& field = shell.field().child("Maze").add<Field>(shell);
    shell.panelDelay = 1.2f;
    shell.onRun = [&field] { field.startRun(); };
}}}};

}  // namespace Tovani::Game::Agile::CH
