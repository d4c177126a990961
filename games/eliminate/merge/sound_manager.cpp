/*
 * Plays effects and, as long as its scene lives, picks the music and sets its volume in each
 * frame. volume() compares the shell's switches with those of the frame before. `hushed` lies
 * outside the class, so that it can outlast one scene's manager and reach the next.
 */
#include "games/eliminate/merge/sound_manager.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/kit/shared_switches.h"

namespace Tovani::Game::Eliminate::MG {

using namespace engine;

// A delayed effect runs on the stage's manager; where there is none, it is dropped.
void SoundManager::PlaySoundEffect(const char* name, int variant, float delay) {
    if (delay <= 0) sounds().play(name, {.variant = variant});
    else if (auto manager = stage().find<SoundManager>())
        manager->run(manager->PlaySoundEffectWithDelay(name, variant, delay));
}

Routine SoundManager::PlaySoundEffectWithDelay(const char* name, int variant, float delay) {
    co_await seconds(delay);
    PlaySoundEffect(name, variant);
}

namespace {

bool hushed = false;  // the music went with the effects, and stays away in the next run too

}  // namespace

void SoundManager::awake() {
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{.muteKey = "Sound", .musicKey = "Music", .soundOn = true});
    soundOn = shell.user().sound > 0, musicOn = shell.user().music > 0;
    // Silence carries over only into another run with effects still off. Opening the menu ends it.
    hushed = hushed && !soundOn && scene == Scene::play;
}

void SoundManager::update() {
    const char* music = scene == Scene::menu ? MAIN_MENU_MUSIC : IN_GAME_MUSIC;
    if (sounds().music() != music) sounds().playMusic(music);
    sounds().setMusicVolume(volume());
}

float SoundManager::volume() {
    // The exchanges store the new state and return the old one, so this must run once a frame, and
    // before the menu's early return.
    const bool soundWas = std::exchange(soundOn, shell.user().sound > 0);
    const bool musicWas = std::exchange(musicOn, shell.user().music > 0);
    if (scene == Scene::menu) return soundOn ? lowVolume : 1;
    if (soundWas && !soundOn) hushed = true;
    if ((!soundWas && soundOn) || (!musicWas && musicOn)) hushed = false;
    return hushed ? 0 : 1;
}

// The volume belongs to the shared sounds and would otherwise stay low or at zero after the scene.
void SoundManager::onDestroy() { sounds().setMusicVolume(1); }

}  // namespace Tovani::Game::Eliminate::MG
