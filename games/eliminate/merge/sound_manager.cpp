#include "games/eliminate/merge/sound_manager.h"

#include "engine/data/settings.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"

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
    GameUser& user = shell.user();
    user.music = settings().getInt("Music", user.music) > 0;
    user.sound = settings().getInt("Sound", user.sound) > 0;
}

void SoundManager::update() {
    const GameUser& user = shell.user();
    if (settings().getInt("Music", -1) != user.music || settings().getInt("Sound", -1) != user.sound) {
        settings().setInt("Music", user.music);
        settings().setInt("Sound", user.sound);
        settings().save();
    }
    if (sounds().music() != music) sounds().playMusic(music);
    sounds().setMusicVolume(user.sound > 0 ? volume : 1);
}

void SoundManager::onDestroy() { sounds().setMusicVolume(1); }

}  // namespace Tovani::Game::Eliminate::MG
