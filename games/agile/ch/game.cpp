#include "games/agile/ch/field.h"
#include "games/agile/ch/garden.h"

namespace Tovani::Game::Agile::CH {

static const GamePlay game{"CH",
                           "sly",
                           {{"ZizidEzaMain",
                             [](Shell& shell) {
                                 shell.paintWorld(drawGarden);
                                 auto& field = shell.field().child("Maze").add<Field>(shell);
                                 shell.panelDelay = 1.2f;
                                 shell.valueText = [](double milliseconds) {
                                     return look::grouped(milliseconds / 1000, 3);
                                 };
                                 shell.addToEnd = [&shell](look::Panel& panel) {
                                     if (shell.user()["failed"].toBool()) panel.text("小恶魔溜走了，围住它才有成绩");
                                 };
                                 shell.onRun = [&field] { field.startRun(); };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::CH
