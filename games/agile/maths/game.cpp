#include "engine/core/concat.h"
#include "games/agile/maths/desk.h"
#include "games/agile/maths/field.h"
#include "games/agile/maths/title_blocks.h"

namespace Tovani::Game::Agile::MG {

static const GamePlay game{
    "Maths",
    "desk",
    {{"MathGameMain",
      [](Shell& shell) {
          shell.paintWorld(drawDesk);
          auto& field = shell.field().child("Play").add<Field>(shell);
          shell.panelDelay = 0.9f;
          shell.onRun = [&field] { field.startRun(); };
          shell.addToStart = [&shell](look::Panel& panel) { panel.space(92).add<TitleBlocks>(shell.palette); };
          shell.addToEnd = [&shell](look::Panel& panel) {
              panel.text(engine::concat("Level ", shell.user().number("level")), look::round(look::sectionSize));
          };
      }}},
    look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::MG
