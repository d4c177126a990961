#include "engine/core/concat.h"
#include "games/agile/cr/field.h"
#include "games/agile/cr/sweets.h"

namespace Tovani::Game::Agile::CR {

static const GamePlay game{"CR",
                           "sugary",
                           {{"RevarAridavMain",
                             [](Shell& shell) {
                                 shell.paintWorld(drawShop);
                                 auto& field = shell.field().child("Candy").add<Field>(shell);
                                 shell.panelDelay = 0.8f;
                                 shell.onRun = [&shell, &field] {
                                     field.startRun();
                                     if (field.level == Level::Hard)
                                         shell.progress = [] { return 0.0f; };  // the fruit ripens by the other best
                                 };
                                 shell.addToStart = [&shell, &field](look::Panel& panel) {
                                     const int best = shell.user()["best_score_hard"].toInt();
                                     panel.row("ui/fire", best > 0 ? engine::concat("困难 · 最佳 ", best) : "困难模式",
                                               field.level == Level::Hard, [&field](bool hard) {
                                                   field.level = hard ? Level::Hard : Level::Medium;
                                               });
                                 };
                             }}},
                           look::Backdrop::Plain};

}  // namespace Tovani::Game::Agile::CR
