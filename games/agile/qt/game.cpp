#include "games/agile/qt/field.h"
#include "games/agile/qt/pond.h"

namespace Tovani::Game::Agile::QT {

static const GamePlay game{"QT",
                           "pond",
                           {{"QuickTapMain",
                             [](Shell& shell) {
                                 shell.paintWorld(drawPond);
                                 auto& field = shell.field().child("Pads").add<Field>(shell);
                                 shell.onRun = [&field] { field.startRun(); };
                                 shell.onPause = [&field](bool paused) { field.pause(paused); };
                                 shell.panelDelay = 0.5f;
                                 shell.valueText = [](double value) { return timeText(static_cast<int>(value)); };
                                 shell.hud().scoreText = [&field] { return timeText(field.time()); };
                                 shell.addToEnd = [&shell](look::Panel& panel) {
                                     panel.chips({{"stopwatch", "毫秒", std::to_string(shell.user().score)},
                                                  {"trophy", "最佳毫秒", std::to_string(shell.user().best_score)}});
                                 };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::QT
