/*
 * Does what the farm scenes share: it adds the switches, restores progress, picks the music and
 * hands a level over to the next scene. The track is kept outside the scene objects, so it carries
 * from one scene to another. SetMusic() only picks it; start() plays it.
 */
#include "games/brain/urb/scene.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/action_time.h"
#include "platform/kit/base_controller.h"
#include "platform/kit/faded_load.h"
#include "platform/kit/settings_store.h"

namespace Tovani::Game::Brain::URB {

namespace {

int track = 0;  // none yet
double trackChosenAt = 0;

}  // namespace

void FarmScene::awake() {
    object().add<BaseController>(shell, "sound_enabled", "music_enabled");
    Prefs::restore(shell.user());
}

void FarmScene::start() { engine::sounds().playMusic(track == 2 ? "henhouse" : "lawn"); }

void FarmScene::SetMusic() {
    if (track != 0 && engine::Time::real - trackChosenAt <= 30) return;
    // After the first pick, 3 - track swaps 1 and 2.
    track = track == 0 ? engine::dice().range(1, 3) : 3 - track;
    trackChosenAt = engine::Time::real;
}

void FarmScene::goTo(const Selection& at, const char* scene) {
    at.putInto(shell.user());
    leaveFaded(shell, scene);
}

// Asking uses up the day for that name. Days change at multiples of 86400, and a clock set back
// gives false.
bool DayAction(std::string_view actionName) {
    const StoredValue<int> lastDay{engine::concat("day_action_", actionName), -1};
    const int today = static_cast<int>(getCurrentTime() / 86400);
    if (today <= lastDay.getValue()) return false;
    lastDay.setValue(today);
    return true;
}

}  // namespace Tovani::Game::Brain::URB
