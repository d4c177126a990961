#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Eliminate::MG {

constexpr const char *MAIN_MENU_MUSIC = "shop-window", *IN_GAME_MUSIC = "music-box", *ITEM_SELECT = "MenuButton",
                     *BACK_BUTTON = "BackButton", *ROTATE_PIECE = "GamePieceRotate", *DROP_PIECE = "GamePieceDropped",
                     *NORMAL_MERGE = "MergeSmall", *TOP_LEVEL_MERGE = "MergeBig", *BOMB_POWERUP = "PowerUpBig",
                     *OTHER_POWERUP = "PowerUpSmall";

/// A scene's music, and its switches: the settings "Music" and "Sound", which other games write too, hold when the
/// scene opens, and follow the shell's switches from then on. In the menu the music is low while effects are on, and
/// full without them; in play the music goes with the effects, until either is switched on again.
class SoundManager : public engine::Behaviour {
public:
    static constexpr float lowVolume = 0.3f;
    enum class Scene { menu, play };
    SoundManager(Shell& shell, Scene scene) : shell(shell), scene(scene) {}

    /// Over what is playing; with a `delay`, unless the scene has gone by then.
    static void PlaySoundEffect(const char* name, int variant = 1, float delay = 0);

    void awake() override;
    void update() override;
    void onDestroy() override;

private:
    engine::Routine PlaySoundEffectWithDelay(const char* name, int variant, float delay);

    float volume();

    Shell& shell;
    const Scene scene;
    bool soundOn = true, musicOn = true;  // in the last frame
};

}  // namespace Tovani::Game::Eliminate::MG
