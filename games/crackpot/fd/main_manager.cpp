/*
 * Runs the title and decides the mode of the next run. `start` sets "playNormal" back to true, and
 * the king's button sets it to false before it asks for a run. The choice therefore lasts through
 * a replay and ends with a return to the title.
 */
#include "games/crackpot/fd/main_manager.h"

#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "engine/data/settings.h"
#include "engine/input/key.h"
#include "engine/sound/sound.h"

namespace Tovani::Game::Crackpot::FD {

using namespace engine;

void MainManager::start() {
    shell.user().set("playNormal", true);
    if (debugModeEnable) look::label(shell.canvas(), {540, 40}, "console: debug mode -", look::body(36, white));
}

void MainManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    dragon = panel.hero();
    if (const int stored = settings().getInt("highScore"); stored > 0 || debugModeEnable)
        panel.text(concat("旧纪录：", stored));
    panel.button({.text = "龙王模式：钱多，炸弹也多", .icon = "ui/crown"}, [this] { PlayKing(); });
}

void MainManager::PlayKing() {
    // Once the dragon has taken off a run is already on its way, and a late press must not change
    // its mode.
    if (takeOff.begun()) return;
    shell.user().set("playNormal", false);
    shell.startRun();
}

// The dragon flies off the panel first.
bool MainManager::mayStart() {
    return takeOff.played(shell, [this](auto done) {
        sounds().play("take-off");
        if (dragon) dragon->object().moveBy({-900, 500, 0}, delay, ease::inBack);
        // The same `delay` times the flight and the wait, so the run begins as the dragon arrives.
        after(delay, done);
    });
}

void MainManager::onKey(int key, bool down) {
    if (!debugModeEnable || key != Key::Delete || !down) return;
    settings().setInt("highScore", 0);
    logInfo("INIT");
    shell.leave("MainHome");
}

}  // namespace Tovani::Game::Crackpot::FD
