#include "engine/scene/stage.h"
#include "games/eliminate/jh/play.h"

namespace Tovani::Game::Eliminate::JH {

/// The first level after the app's start is the last checkpoint; later ones follow what was just played. Asked again
/// when a run begins: on a new phone the checkpoint comes from the server.
static void chooseLevel(GameUser& user) {
    static bool begun = false;
    if (!std::exchange(begun, true)) user.level = 0;
    user.level = std::max({1, user.level, user.number("max_passed_level")});
}

static const GamePlay game{"JH", "weightless", {{"DerivAdezoMain", [](Shell& shell) {
                                                     chooseLevel(shell.user());
                                                     auto& play = engine::stage().create("Play").add<Play>(shell);
                                                     play.build();
                                                     shell.onRun = [&shell, &play] {
                                                         chooseLevel(shell.user());
                                                         play.startRun();
                                                     };
                                                     shell.panelDelay = 0.5f;
                                                     shell.progress = [&play] { return play.shown().timeLeft(); };
                                                     shell.hud().scoreText = [&play] { return play.name(); };
                                                     shell.hud().bestText = [&shell] {
                                                         int best = shell.user().best_level;
                                                         return best > 0 ? "最佳 第" + std::to_string(best) + "关" : "";
                                                     };
                                                     shell.resultText = [&play] { return play.name(); };
                                                     shell.afterReport = [&shell] {
                                                         shell.user().level =
                                                             std::max(1, shell.user().number("max_passed_level"));
                                                         shell.save();
                                                     };
                                                 }}}};

}  // namespace Tovani::Game::Eliminate::JH
