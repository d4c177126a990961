/*
 * Keeps the vibration and sound switches in the stored settings and lets effects through only
 * while their switch is on. The constructor reads both once, and the panel's rows later change
 * field and setting together, so play and Vibrate need not read the settings again.
 */
#include "games/casual/colordash/settings_controller.h"

#include "engine/data/settings.h"
#include "engine/device/phone.h"
#include "engine/sound/sound.h"

namespace Tovani::Game::Casual::ColorDash {

using namespace engine;

static bool readSwitch(const char* key) {
    // A missing key is stored as 1, so both switches start on; a stored value other than 1 reads
    // as off.
    if (!settings().has(key)) settings().setInt(key, 1);
    return settings().getInt(key) == 1;
}

SettingsController::SettingsController() : vibrate(readSwitch("VIB")), sound(readSwitch("SOUND")) {}

void SettingsController::open(Shell& shell) {
    auto& panel = look::Panel::onto(shell.canvas(), shell.palette);
    const auto close = [&panel] { panel.close(); };
    panel.title("手感")
        .row("ui/vibration", "震动", vibrate, [this](bool on) { settings().setInt("VIB", vibrate = on); })
        .row("ui/volume", "穿环音效", sound, [this](bool on) { settings().setInt("SOUND", sound = on); })
        .go("ui/check", "完成", close)
        .onBackKey(close)
        .open();
}

void SettingsController::play(const char* name, int variant) const {
    if (sound) sounds().play(name, {.variant = variant});
}

void SettingsController::Vibrate(int milliseconds) const {
    if (vibrate) phone().vibrate(milliseconds);
}

}  // namespace Tovani::Game::Casual::ColorDash
