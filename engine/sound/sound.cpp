/*
 * Plays effects on mixer channels and one music loop, and keeps its books whether or not a device
 * is open. play() finds or loads a clip, decides whether it may start, records it and only then
 * looks for a free channel. The music calls merely note what is wanted; update() moves the fades
 * towards it and changes the file once the old loop is silent. So update() must be called
 * regularly, as it also drives the clock that lets sounds start again. What exists only with a
 * device lives in `voices`, which is null without one.
 */
#include "engine/sound/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <utility>

#include "engine/assets/assets.h"
#include "engine/assets/decode_sound.h"
#include "engine/core/log.h"
#include "engine/core/math.h"

namespace engine {
namespace {

constexpr float lowered = .35f, loweringTime = .5f;
constexpr double countedPart = .7;  // of a clip's length; its tail no longer disturbs the next copy

std::vector<int16_t> readSound(const std::string& file, std::string_view name) {
    std::vector<int16_t> samples = decodeSound(file);
    if (samples.empty()) logError("no sound \"", name, "\"");
    return samples;
}

// Between the milliseconds that `span` names ("@100-250"). It fades in and out, or the cuts would click.
std::vector<int16_t> partOf(const std::vector<int16_t>& whole, const std::string& span) {
    int start = 0, stop = 0;
    // A span that can't be read leaves both at 0, or the stop before the start, and gives an empty
    // part.
    std::sscanf(span.c_str(), "@%d-%d", &start, &stop);
    // At 44.1 kHz "@100-250" becomes samples 4410 to 11025. The product is taken in 64 bits, and
    // ends beyond the sound are drawn back to it.
    const auto at = [&](int ms) { return std::clamp<int64_t>(int64_t{ms} * sampleRate / 1000, 0, std::ssize(whole)); };
    std::vector<int16_t> part(whole.begin() + at(start), whole.begin() + at(std::max(start, stop)));
    // The fade in takes 100 samples, the fade out 2000; the first and the last sample become 0.
    for (size_t i = 0; i < part.size(); ++i)
        part[i] = int16_t(part[i] * std::min({1., double(i) / 100, double(part.size() - 1 - i) / 2000}));
    return part;
}

// Stereo, as the device wants it.
std::vector<int16_t> atPitch(const std::vector<int16_t>& mono, double pitch) {
    // Pitch 2 halves the number of frames, pitch .5 doubles it; it must be above 0. An empty sound
    // gives no frames, so the loop never reaches `mono.size() - 1`.
    std::vector<int16_t> stereo(size_t(double(mono.size()) / pitch) * 2);
    for (size_t i = 0; i < stereo.size() / 2; ++i) {
        // At pitch 1.5, frame 3 falls on place 4.5, halfway between samples 4 and 5.
        const double place = double(i) * pitch;
        const size_t left = std::min(size_t(place), mono.size() - 1), right = std::min(left + 1, mono.size() - 1);
        stereo[2 * i] = stereo[2 * i + 1] =
            int16_t(std::lerp(double(mono[left]), double(mono[right]), place - double(left)));
    }
    return stereo;
}

// Without a fade the speed is so high that the next step of update() reaches the goal.
float speedOf(float fadeSeconds) { return fadeSeconds > 0 ? 1 / fadeSeconds : 1e9f; }

}  // namespace

// One voice for each mixer channel. A chunk only points into its voice's samples, so these must
// stay unchanged in memory as long as the channel plays.
struct SoundPlayer::Voices {
    struct Voice {
        std::vector<int16_t> samples;
        Mix_Chunk chunk{};
    };
    std::array<Voice, 32> all;
    Mix_Music* music = nullptr;
};

SoundPlayer& sounds() {
    static SoundPlayer player;
    return player;
}

SoundPlayer::~SoundPlayer() {
    closeDevice();
    if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundPlayer::openDevice() {
    if (voices) return;
    if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        return logInfo("no sound: ", SDL_GetError());
    if (Mix_OpenAudioDevice(sampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0)
        return logInfo("no sound yet: ", Mix_GetError());  // SDL tells when a device comes
    voices = new Voices;
    Mix_AllocateChannels(int(voices->all.size()));
    // The wish for music was followed without a device too, so the current loop can begin now, at
    // its present fade.
    startMusic();
}

// SDL's audio goes on: it tells when a device comes, and where none is left, starting it anew may end the app.
void SoundPlayer::closeDevice() {
    if (!voices) return;
    // The mixer reads the voices' samples while it plays, so it has to be halted and closed before
    // they are deleted.
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    if (voices->music) Mix_FreeMusic(voices->music);
    Mix_CloseAudio();
    delete std::exchange(voices, nullptr);
}

void SoundPlayer::update(double seconds) {
    // The clock stands still too, so copies and rests last across a pause.
    if (allPaused) return;
    clock += seconds;
    for (auto& [name, clip] : clips) {
        for (double& left : clip.countedFor) left -= seconds;
        std::erase_if(clip.countedFor, [](double left) { return left <= 0; });
    }

    musicVolume = moveTowards(musicVolume, wantedVolume, volumeSpeed * float(seconds));
    lowering = moveTowards(lowering, musicLowered ? lowered : 1, float(seconds) / loweringTime);
    // If the running loop is wanted again during its fade out, this turns false and the fade
    // climbs back without a restart.
    const bool leaving = runningFile != wantedFile;
    musicFade = moveTowards(musicFade, leaving ? 0.f : 1.f, fadeSpeed * float(seconds));
    if (leaving && musicFade <= 0) {
        runningFile = wantedFile;
        startMusic();
    }
    applyVolumes();
}

// Loads on first use and returns a reference into `clips`, which stays valid when more are added.
// "coin" at variant 3 tries coin.3.flac, then coin.2.flac, and ends at coin.flac with the variant
// lowered to 1.
SoundPlayer::Clip& SoundPlayer::clip(std::string_view name, int& variant) {
    const std::string span(name.substr(std::min(name.find('@'), name.size())));  // of an excerpt
    name.remove_suffix(span.size());
    std::filesystem::path file = findAsset(concat("sounds/", name, ".flac"));
    for (; variant > 1; --variant) {
        const auto step = std::filesystem::path(file).replace_extension(concat(variant, ".flac"));
        if (file.empty() || !std::filesystem::exists(step)) continue;
        file = step;
        break;
    }
    // The span is part of the key, so excerpts of one file are clips of their own. A missing sound
    // is kept as an empty clip under its name, and thus is logged once and not at each play.
    auto [found, isNew] = clips.try_emplace((file.empty() ? std::string(name) : file.string()) + span);
    if (isNew) found->second.samples = span.empty() ? readSound(file, name) : partOf(readSound(file, name), span);
    return found->second;
}

bool SoundPlayer::play(std::string_view name, PlayOptions options) {
    Clip& clip = this->clip(name, options.variant);
    // clip() has lowered the variant by now, so the record names the step really played.
    const std::string chosen = options.variant > 1 ? concat(name, "_", options.variant) : std::string(name);
    if (clip.samples.empty() || int(clip.countedFor.size()) >= maxCopies) return false;
    // By the name without the variant: the steps of a chain share one rest. The clock moves only
    // in update(), so a second start within the same frame is refused.
    double& rest = rests[std::string(name)];
    if (clock < rest) return false;
    rest = clock + leastApart;

    float pitch = options.pitch;
    if (options.vary) {
        // The product wraps at 32 bits on purpose. The upper 24 bits give a chance from 0 to just
        // below 1, hence a pitch factor of .997 to 1.003 and a volume factor of .8 to 1.
        random = random * 1664525u + 1013904223u;
        const float chance = float(random >> 8) / float(1 << 24);
        pitch *= 1 + .006f * (chance - .5f);
        options.volume *= 1 - .2f * chance;
    }
    pitch = std::clamp(pitch, .1f, 8.f);
    // A clip of one second at pitch 2 counts for .7 / 2 = .35 s. The new copy is added before the
    // volume is worked out, so with two others still counted it gets a third.
    clip.countedFor.push_back(countedPart * double(clip.samples.size()) / sampleRate / pitch);
    const float volume = std::clamp(options.volume, 0.f, 1.f) / (options.shared ? float(clip.countedFor.size()) : 1.f);

    if (played.size() == 100) played.erase(played.begin());
    played.push_back({chosen, effectsMuted ? 0 : volume, pitch});

    if (!voices || effectsMuted) return true;
    for (int channel = 0; channel < int(voices->all.size()); ++channel) {
        // Only a channel that has finished may get new samples, as the mixer still reads those of
        // the others. If all are busy, nothing is started and the result is still true.
        if (Mix_Playing(channel)) continue;
        Voices::Voice& voice = voices->all[size_t(channel)];
        voice.samples = atPitch(clip.samples, pitch);
        // The leading 0 tells the mixer that it doesn't own the buffer and must not free it. The
        // length is in bytes, two to a sample.
        voice.chunk = {0, reinterpret_cast<Uint8*>(voice.samples.data()), Uint32(voice.samples.size() * 2),
                       MIX_MAX_VOLUME};
        Mix_Volume(channel, int(std::lround(volume * MIX_MAX_VOLUME)));
        Mix_PlayChannel(channel, &voice.chunk, 0);
        break;
    }
    return true;
}

void SoundPlayer::stopEffects() {
    if (voices) Mix_HaltChannel(-1);
    // With copies and rests forgotten, the same sounds may start again at once.
    for (auto& [name, clip] : clips) clip.countedFor.clear();
    rests.clear();
}

double SoundPlayer::length(std::string_view name) {
    int variant = 1;
    return double(clip(name, variant).samples.size()) / sampleRate;
}

void SoundPlayer::playMusic(std::string_view name, float fadeSeconds) {
    // A name without a file leaves this empty, so the running loop fades out as it does for
    // stopMusic().
    wantedFile = name.empty() ? "" : findAsset(concat("music/", name, ".ogg")).string();
    if (!name.empty() && wantedFile.empty()) logError("no music \"", name, "\"");
    wantedMusic = name;
    fadeSpeed = speedOf(fadeSeconds);
}

void SoundPlayer::stopMusic(float fadeSeconds) { playMusic({}, fadeSeconds); }

void SoundPlayer::setMusicVolume(float volume, float fadeSeconds) {
    wantedVolume = std::clamp(volume, 0.f, 1.f);
    volumeSpeed = speedOf(fadeSeconds);
    if (fadeSeconds <= 0) musicVolume = wantedVolume;
    applyVolumes();
}

void SoundPlayer::lowerMusic(bool lowered) { musicLowered = lowered; }

float SoundPlayer::musicHeard() const { return musicMuted ? 0 : masterVolume * musicVolume * musicFade * lowering; }

void SoundPlayer::muteEffects(bool muted) {
    effectsMuted = muted;
    applyVolumes();
}

void SoundPlayer::muteMusic(bool muted) {
    musicMuted = muted;
    applyVolumes();
}

void SoundPlayer::setMasterVolume(float volume) {
    masterVolume = std::clamp(volume, 0.f, 1.f);
    applyVolumes();
}

void SoundPlayer::resetDefaults() {
    effectsMuted = musicMuted = musicLowered = false;
    masterVolume = 1;
    // Comes last because it also hands the flags and the master volume set above to the mixer.
    setMusicVolume(1);
}

void SoundPlayer::pauseAll(bool paused) {
    // Kept without a device as well: startMusic() reads it and holds a loop that begins during the
    // pause.
    allPaused = paused;
    if (!voices) return;
    if (paused) {
        Mix_Pause(-1);
        Mix_PauseMusic();
    } else {
        Mix_Resume(-1);
        Mix_ResumeMusic();
    }
}

void SoundPlayer::startMusic() {
    if (!voices) return;
    Mix_HaltMusic();
    // The pointer is cleared along with it, since the return below would otherwise leave a freed
    // one for closeDevice() to free again.
    if (voices->music) Mix_FreeMusic(std::exchange(voices->music, nullptr));
    if (runningFile.empty()) return;
    voices->music = Mix_LoadMUS(runningFile.c_str());
    if (!voices->music) return logError("music \"", runningFile, "\" can't be played");
    // Before the start, or the loop's first moments would sound at the volume of the one before.
    applyVolumes();
    Mix_PlayMusic(voices->music, -1);
    if (allPaused) Mix_PauseMusic();
}

void SoundPlayer::applyVolumes() {
    if (!voices) return;
    const auto level = [](float volume) { return int(std::lround(volume * MIX_MAX_VOLUME)); };
    // The mixer's master volume acts on the channels alone; the music gets its share through
    // musicHeard().
    Mix_MasterVolume(level(effectsMuted ? 0 : masterVolume));
    Mix_VolumeMusic(level(musicHeard()));
}

}  // namespace engine
