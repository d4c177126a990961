/*
 * Names the music and declares the calls that play the miner's sounds.
 */
#pragma once
#include "games/miner/miner/events.h"

namespace Tovani::Game::Miner::AudioManager {

inline constexpr const char* music = "burrow";

void playAudio(AudioType type, float volume = 1);
void playAudioSword(SwordToward toward);

}  // namespace Tovani::Game::Miner::AudioManager
