#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Eliminate::MG {

constexpr const char *MAIN_MENU_MUSIC = "shop-window", *IN_GAME_MUSIC = "music-box", *ITEM_SELECT = "MenuButton",
                     *BACK_BUTTON = "BackButton", *ROTATE_PIECE = "GamePieceRotate", *DROP_PIECE = "GamePieceDropped",
                     *NORMAL_MERGE = "MergeSmall", *TOP_LEVEL_MERGE = "MergeBig", *BOMB_POWERUP = "PowerUpBig",
                     *OTHER_POWERUP = "PowerUpSmall";

/// A scene's music, and its switches: the settings "Music" and "Sound", which other games write too, hold when the
/// scene opens, and follow the shell's switches from then on.
class SoundManager : public engine::Behaviour {
public:
    static constexpr float lowVolume = 0.3f;
    /// `volume` of the music while effects are on; without them it is full.
    SoundManager(Shell& shell, const char* music, float volume = 1) : shell(shell), music(music), volume(volume) {}

    /// Over what is playing; with a `delay`, unless the scene has gone by then.
    static void PlaySoundEffect(const char* name, int variant = 1, float delay = 0);

    void awake() override;
    void update() override;
    void onDestroy() override;

private:
    engine::Routine PlaySoundEffectWithDelay(const char* name, int variant, float delay);

    Shell& shell;
    const char* music;
    float volume;
};

}  // namespace Tovani::Game::Eliminate::MG
