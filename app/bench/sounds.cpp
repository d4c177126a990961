/*
 * Plays each game, notes its effects and music, and prints how far each effect stands above the
 * music on a phone's speaker. listenTo() calls Listener::listen() after each frame; the Listener
 * gathers effects, music and the sounds that follow the end of a run. tell() turns these into text
 * in the Mix, which benchSounds() prints.
 */
#include <SDL.h>
#include <SDL_mixer.h>

#include <cmath>
#include <cstring>
#include <map>

#include "app/bench/bench.h"
#include "app/bench/trials.h"
#include "app/play/game_player.h"
#include "app/play/playthrough.h"
#include "engine/assets/assets.h"
#include "engine/assets/decode_sound.h"
#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/sound/loudness.h"
#include "engine/sound/sound.h"

namespace app {

namespace {

using Tovani::Game::GameSpec;

struct Mix {
    const GameSpec* game;
    char text[6000] = "";
};

constexpr double heardFor = 60, endingLasts = 3.5;

double loudnessOf(const std::string& effect) {
    std::vector<float> samples;
    // 16-bit samples become -1 to just under 1: 16384 turns into 0.5. The same samples then serve
    // as both sides, to be compared with stereo music.
    for (int16_t sample : engine::decodeSound(engine::findAsset("sounds/" + effect + ".flac")))
        samples.push_back(float(sample) / 32768);
    return engine::Loudness(std::vector{samples, samples}, engine::Speaker::phone).loudest();
}

double loudnessOfMusic(const std::string& name) {
    // SDL_mixer converts the file to the format of the open device, so tell() has to open that
    // first; the loop below relies on its 16-bit stereo.
    Mix_Chunk* loop = Mix_LoadWAV(engine::findAsset("music/" + name + ".ogg").c_str());
    if (!loop) return -INFINITY;
    std::vector<std::vector<float>> sides(2);
    for (size_t i = 0; i < loop->alen / 2; ++i) {
        int16_t sample;
        std::memcpy(&sample, loop->abuf + 2 * i, 2);
        sides[i % 2].push_back(float(sample) / 32768);
    }
    Mix_FreeChunk(loop);
    return engine::Loudness(sides, engine::Speaker::phone).whole();
}

/// What is played, by the game's own player and with the volumes that the game asks for.
class Listener {
public:
    std::string music;
    struct Effect {
        double loudness = -INFINITY;  // as played loudest
        int times = 0;
    };
    std::map<std::string, Effect> effects;
    std::map<bool, std::string> endings;  // won or not: what sounded, by the second
    double heard = 0;

    void listen(double now) {
        const bool playing = inPlay();
        // True just when play begins or ends. An end starts the clock for the closing sounds; a
        // new start puts it at infinity, where no sound counts as part of an ending.
        if (std::exchange(wasInPlay, playing) != playing) {
            noteEnding();
            ended = playing ? INFINITY : now;
        }
        if (playing) heard += 1 / 60.;
        if (playing && !engine::sounds().music().empty()) music = engine::sounds().music();
        won |= engine::stage().findByTag("GameoverCrown") != nullptr;
        for (const auto& played : engine::sounds().lastPlayed()) {
            // For a run that ends at 20.0, a sound at 20.5 is noted as 0.50; at 23.5 the ending is
            // filed.
            if (now >= ended) ending += engine::concat("  ", engine::Decimal(now - ended).toFixed(2), " ", played.name);
            note(played);
        }
        engine::sounds().forgetPlayed();
        if (now >= ended + endingLasts) noteEnding(), ended = INFINITY;
    }

private:
    bool wasInPlay = false;
    double ended = INFINITY;
    std::string ending;
    bool won = false;  // the result shows a crown, a medal or a glad friend

    std::map<std::string, double> measured;

    void noteEnding() {
        // Only the first won and the first lost ending are kept; try_emplace leaves an existing
        // one as it is.
        if (!ending.empty()) endings.try_emplace(won, std::move(ending));
        ending.clear();
        won = false;
    }
    void note(const engine::SoundPlayer::Played& played) {
        // What follows an @ isn't part of the file's name. Without a file, the last underscore and
        // its tail go too: pop_3 is counted as pop.
        std::string name = played.name.substr(0, played.name.find('@'));
        if (engine::findAsset("sounds/" + name + ".flac").empty()) name.resize(name.rfind('_'));  // a chain step
        Effect& effect = effects[name];
        if (++effect.times == 1) measured[name] = loudnessOf(name);
        // Volume enters as decibels: 1 adds nothing, 0.5 takes off about 6. The loudest playing of
        // an effect is what stays.
        effect.loudness = std::max(effect.loudness, measured[name] + 20 * std::log10(double(played.volume)));
    }
};

void tell(const Listener& heard, Mix& mix) {
    // The dummy driver needs no sound card; the hint must come before the device is opened.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    Mix_OpenAudioDevice(engine::sampleRate, AUDIO_S16SYS, 2, 1024, nullptr, 0);
    const double music = loudnessOfMusic(heard.music);
    std::vector<std::pair<double, std::string>> rows;
    for (const auto& [name, effect] : heard.effects) rows.push_back({effect.loudness - music, name});
    std::ranges::sort(rows, std::greater());
    const auto number = [](double value) { return engine::Decimal(value).toFixed(1); };
    // The typical effect is the middle row: of five the third, of four also the third.
    std::string text =
        engine::concat(mix.game->code, ": \"", heard.music, "\" at ", number(music), " LUFS, the typical effect ",
                       rows.empty() ? "" : number(rows[rows.size() / 2].first), " above it\n");
    // 12 times within 40 seconds of play make 18 a minute; less than a second of play counts as
    // one, so nothing is divided by zero.
    for (const auto& [above, name] : rows)
        text += engine::concat("  ", number(above), "  ", name, "  ",
                               number(heard.effects.at(name).times * 60 / std::max(1., heard.heard)), " a minute\n");
    for (const auto& [won, sounds] : heard.endings) text += engine::concat(won ? "  won: " : "  lost:", sounds, "\n");
    text.copy(mix.text, sizeof mix.text - 1);
}

void listenTo(Mix& mix) {
    engine::setLogHook([](engine::LogLevel, std::string_view) {});
    engine::dice().seed(1);
    VirtualPlayer player;
    LocalAccount account(withFruit(*mix.game));
    enterFromTree(*mix.game);
    Listener listener;
    player.runFrame = [&] {
        engine::sounds().muteEffects(false);  // some games begin silent
        engine::stage().runFrame();
        listener.listen(player.now());
    };
    playLikeAPerson(player, account, *mix.game, heardFor, 1);
    player.wait(endingLasts);
    tell(listener, mix);
    engine::stage().clear();
}

}  // namespace

int benchSounds(std::span<const GameSpec* const> games) {
    std::vector<Mix> mixes;
    for (const GameSpec* game : games) mixes.push_back({game});
    bool good = true;
    runSideBySide(mixes, listenTo, [&](const Mix& mix, int status, double) {
        // Loudness isn't judged here: only a process that ends badly makes the result 1.
        good &= status == 0;
        if (status == 0) std::printf("%s", mix.text);
        else std::printf("%s crashed\n", std::string(mix.game->code).c_str());
    });
    return good ? 0 : 1;
}

}  // namespace app
