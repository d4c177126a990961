/*
 * Counts scene visits and mirrors the sound and music switches between the user record and the
 * settings store: awake reads them, update writes changes back.
 */
#include "platform/kit/base_controller.h"

#include "engine/scene/scenes.h"

namespace Tovani::Game {

void BaseController::Switch::read(int& field) {
    // The record's own value is the default when the store has none.
    if (!key.empty()) field = stored = CSettingsStore::getBool(key, field > 0);
}

void BaseController::Switch::write(bool on) {
    // Called at each update, so it returns early unless the value has changed; stored takes the
    // new one in the same step.
    if (key.empty() || std::exchange(stored, on) == on) return;
    CSettingsStore::setBool(key, on);
    CSettingsStore::save();
}

void BaseController::awake() {
    sceneName = engine::scenes::current().name;
    numofEnterScene(sceneName).changeValue(1);
    CSettingsStore::setBool("init_game", true);
    CSettingsStore::save();
    sound.read(shell.user().sound);
    music.read(shell.user().music);
}

void BaseController::onDestroy() { CSettingsStore::setString("previous_scene", sceneName); }

void BaseController::update() {
    sound.write(shell.user().sound > 0);
    music.write(shell.user().music > 0);
}

}  // namespace Tovani::Game
