#include "games/eliminate/merge/sound_manager.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/kit/shared_switches.h"

namespace Tovani::Game::Eliminate::MG {

using namespace engine;

void SoundManager::PlaySoundEffect(const char* name, int variant, float delay) {
    if (delay <= 0) sounds().play(name, {.variant = variant});
    else if (auto manager = stage().find<SoundManager>())
        manager->run(manager->PlaySoundEffectWithDelay(name, variant, delay));
}

Routine SoundManager::PlaySoundEffectWithDelay(const char* name, int variant, float delay) {
    co_await seconds(delay);
    PlaySoundEffect(name, variant);
}

void SoundManager::awake() {
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{.muteKey = "Sound", .musicKey = "Music", .soundOn = true});
}

void SoundManager::update() {
    if (sounds().music() != music) sounds().playMusic(music);
    sounds().setMusicVolume(shell.user().sound > 0 ? volume : 1);
}

void SoundManager::onDestroy() { sounds().setMusicVolume(1); }

}  // namespace Tovani::Game::Eliminate::MG
