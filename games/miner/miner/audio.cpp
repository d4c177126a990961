/*
 * Turns a kind of sound into a clip's name and a variant, then hands both to the engine's sound
 * player. Sword strokes have their own call, since there the direction decides the variant instead
 * of the dice.
 */
#include "games/miner/miner/audio.h"

#include "engine/core/random.h"
#include "engine/sound/sound.h"

namespace Tovani::Game::Miner::AudioManager {

void playAudio(AudioType type, float volume) {
    struct Clips {
        const char* name = nullptr;
        int count = 1;
    };
    // In the order of `AudioType`.
    constexpr Clips all[]{{"block", 3},
                          {"stone", 3},
                          {"diamond"},
                          {"vanish"},
                          {"rewards"},
                          {"flash"},
                          {"shock"},
                          {"jump-up"},
                          {"jump-down"},
                          {"destroyed"},
                          {"collision", 2},
                          {"explosion", 2},
                          {"block", 3},
                          {"sword", 4},
                          {},
                          {},
                          {"smashed"},
                          {"coin"},
                          {"fail"},
                          {"count"},
                          {"win"}};
    // The number of the type is the index, so a new `AudioType` needs its row at the same place. A
    // row without a name is silent.
    const Clips& clips = all[int(type)];
    if (!clips.name) return;
    // This relies on the enum's order: `GameOver` and whatever follows it end the music.
    if (type >= AudioType::GameOver) engine::sounds().stopMusic();
    // At least 2 as the limit keeps the range from being empty: one clip gives 1, three give 1 or
    // 2.
    const int variant = engine::dice().range(1, std::max(2, clips.count));  // never a list's last
    engine::sounds().play(clips.name, {.volume = volume, .variant = variant});
}

void playAudioSword(SwordToward toward) { engine::sounds().play("sword", {.variant = int(toward) + 1}); }

}  // namespace Tovani::Game::Miner::AudioManager
