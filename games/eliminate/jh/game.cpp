#include "engine/scene/stage.h"
#include "games/eliminate/jh/play.h"

namespace Tovani::Game::Eliminate::JH {

/// The first level after the app's start follows the last checkpoint; later ones follow what was just played.
static void chooseLevel(GameUser& user) {
    static bool begun = false;
    if (!std::exchange(begun, true)) user.level = user.number("max_passed_level");
    user.level = std::max(1, user.level);
}

static const GamePlay game{"JH", "weightless", {{"DerivAdezoMain", [](Shell& shell) {
    chooseLevel(shell.user());
    auto& play = engine::stage().create("Play").add<Play>(shell);
    play.build();
    shell.onRun = [&play] { play.startRun(); };
    shell.progress = [&play] { return play.shown().timeLeft(); };
    shell.hud().scoreText = [&play] { return play.name(); };
    shell.hud().bestText = [&shell] {
        int best = shell.user().best_level;
        return best > 0 ? "最佳 第" + std::to_string(best) + "关" : "";
    };
    shell.resultText = [&play] { return play.name(); };
    shell.afterReport = [&shell] {
        shell.user().level = std::max(1, shell.user().number("max_passed_level"));
        shell.save();
    };
}}}};

}  // namespace Tovani::Game::Eliminate::JH
