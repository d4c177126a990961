// Plays a recipe into a file: bake_sounds RECIPE OUT.flac, or OUT.ogg for a music loop.
// A sound with variants gives OUT.flac, OUT.2.flac, OUT.3.flac ...
#include <FLAC/stream_encoder.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "engine/sound/loudness.h"
#include "tools/sounds/instruments.h"
#include "tools/sounds/loop_file.h"
#include "tools/sounds/recipe.h"

namespace {

using engine::Loudness, engine::Speaker;

// Levels are set by what a phone's speaker makes of a sound: at the usual level, an effect's loudest 100 ms lie 15 LU
// above the music.
constexpr double usualLevel = -9, usualEffect = -16, usualMusic = -31.5;  // in LUFS
constexpr double ceiling = -3;                                            // dB, of an effect's peak
constexpr double mostLost = 10;  // LU that an effect may lose where there is no bass

// Turns decibels into a factor for amplitudes: 0 gives 1, -6 about .5 and -20 gives .1.
double fromDecibel(double decibel) { return std::pow(10, decibel / 20); }

// Adds to what is there and lengthens a side when the sound ends later. Panning only lowers the
// far side: a pan of .5 gives left .5 and right 1. The time must not be negative, since the start
// is an unsigned index.
void mixIn(Track& track, const std::vector<float>& samples, double seconds, double pan) {
    const auto start = size_t(std::lround(seconds * sampleRate));
    for (size_t side = 0; side < 2; ++side) {
        const auto gain = float(std::min(1., 1 + (side ? pan : -pan)));
        std::vector<float>& out = track[side];
        if (out.size() < start + samples.size()) out.resize(start + samples.size());
        for (size_t i = 0; i < samples.size(); ++i) out[start + i] += samples[i] * gain;
    }
}

// A small wooden room: four combs, then two all-pass filters a side.
void addRoom(Track& track, double amount) {
    if (amount <= 0) return;
    for (size_t side = 0; side < 2; ++side) {
        std::vector<float>& out = track[side];
        // Half a second more, so that the echoes can die away after the last note.
        out.resize(out.size() + size_t(sampleRate * .5));
        std::vector<float> wet(out.size());
        for (size_t delay : {1116u, 1277u, 1422u, 1617u}) {
            // The right side's delays are 23 samples longer, so its echoes differ from the left's
            // and the room sounds wide.
            delay += side * 23;
            std::vector<float> comb(out.size());
            float dark = 0;
            for (size_t i = delay; i < out.size(); ++i) {
                // A low-pass within the feedback: each time round, the echo loses more treble than
                // bass, as between wooden walls. The factor .76 below 1 makes it fade.
                dark += (comb[i - delay] - dark) * .55f;
                comb[i] = out[i - delay] + dark * .76f;
                wet[i] += comb[i] * .25f;
            }
        }
        // These make the echoes denser without favouring some pitches as the combs do. Samples
        // before the delay stay zero, so the wet sound starts a little later.
        for (size_t delay : {556u, 225u}) {
            std::vector<float> passed(out.size());
            for (size_t i = delay; i < out.size(); ++i)
                passed[i] = wet[i - delay] + .5f * passed[i - delay] - .5f * wet[i];
            wet = std::move(passed);
        }
        for (size_t i = 0; i < out.size(); ++i) out[i] += wet[i] * float(amount);
    }
}

void scale(Track& track, double factor) {
    for (auto& side : track)
        for (float& sample : side) sample *= float(factor);
}

double peakOf(const Track& track) {
    float peak = 0;
    for (const auto& side : track)
        for (float sample : side) peak = std::max(peak, std::abs(sample));
    return peak;
}

// The order matters: the room's tail comes before the cut to length, and the loudness is measured
// after it, on what will be heard. `raise` goes to pitchOf() and so leaves notes named "x" alone.
Track playSound(const Recipe& recipe, int raise) {
    Track track;
    for (const Layer& layer : recipe.layers) {
        const Instrument& voice = instrument(layer.instrument);
        for (const Chord& chord : layer.chords)
            for (const std::string& name : chord.notes) {
                const double pitch = name == "x" ? voice.ownPitch : pitchOf(name, layer.octave, raise);
                // An effect's length, start and step are in milliseconds; in playMusic() they
                // count in beats.
                const Note note{pitch, layer.length / 1000, layer.glide, fromDecibel(layer.gain), layer.lowpass};
                mixIn(track, playNote(voice, note), (layer.at + chord.at * layer.step) / 1000, layer.pan);
            }
    }
    addRoom(track, recipe.room);

    std::vector<float>& samples = track[0];
    if (recipe.length > 0) {
        // A given length can shorten the sound but not draw it out.
        samples.resize(std::min(samples.size(), size_t(recipe.length / 1000 * sampleRate)));
        const size_t fade = samples.size() * 2 / 5;
        for (size_t left = 0; left < fade; ++left) {
            // Smooths the last two fifths down to silence: the factor is 1 where the fade begins,
            // .5 halfway and 0 at the very last sample.
            const float part = float(left) / float(fade);
            samples[samples.size() - 1 - left] *= part * part * (3 - 2 * part);
        }
    }
    track[1] = samples;  // an effect comes from both sides

    const double onPhone = Loudness(track, Speaker::phone).loudest();
    // How much quieter the effect is on a phone than on a full speaker. Without this limit, a deep
    // effect would be raised very far to reach its loudness on the phone.
    const double lost = Loudness(track, Speaker::full).loudest() - onPhone;
    if (lost > mostLost)
        throw std::runtime_error("a phone has no bass, and this effect loses " + std::to_string(lost) +
                                 " LU without: it needs a layer above 450 Hz");
    // A recipe at the usual level of -9 aims at -16 LUFS, and one at -6 at -13.
    const double wanted = usualEffect + recipe.level - usualLevel;
    // The smaller factor wins, so the peak stays at or below the ceiling of about .708, even if
    // the effect then ends up quieter than wanted.
    scale(track, std::min(fromDecibel(wanted - onPhone), fromDecibel(ceiling) / peakOf(track)));
    while (samples.size() > 1 && std::abs(samples.back()) < .0008f) samples.pop_back();
    // The silent end was taken off the left side alone, which is the one that run() writes; the
    // right side may be longer.
    return track;
}

Track playMusic(const Recipe& recipe) {
    double beats = 0;
    const auto stepOf = [](const Layer& layer) { return layer.step > 0 ? layer.step : .5; };
    // The longest pattern sets the loop. 16 steps of .5 make 8 beats; a pattern of 4 beats then
    // fits twice, but one of 3 beats is refused.
    for (const Layer& layer : recipe.layers) beats = std::max(beats, layer.steps * stepOf(layer));
    for (const Layer& layer : recipe.layers)
        if (const double times = beats / (layer.steps * stepOf(layer)); std::abs(times - std::round(times)) > 1e-6)
            throw std::runtime_error("the loop's " + std::to_string(beats) +
                                     " beats are no multiple of the pattern of \"" + layer.instrument + "\"");

    // A whole number of samples, so that what rings over the seam goes on exactly.
    const auto length = size_t(std::lround(beats * 60 / recipe.bpm * sampleRate));
    // Worked out again from the rounded length, so that the beats fill the loop exactly and do not
    // drift against the seam.
    const double beat = double(length) / sampleRate / beats;

    // Played twice; the second time round holds what rings over from the end.
    Track track;
    for (const Layer& layer : recipe.layers) {
        const Instrument& voice = instrument(layer.instrument);
        const double step = stepOf(layer);
        // The key leaves out glide and lowpass because they are the same throughout a layer. For
        // that reason the map must not outlive its layer.
        std::map<std::array<double, 3>, std::vector<float>> played;  // most notes come many times
        for (double start = 0; start < 2 * beats; start += layer.steps * step)
            for (const Chord& chord : layer.chords) {
                const double at = start + chord.at * step;
                // True halfway between two beats; these notes are the ones that swing delays.
                // Halves are exact in binary, so the comparison holds for steps such as .5 and
                // .25.
                const bool late = std::fmod(at, 1) == .5;
                // The first of four beats is loudest, the other beats follow at .88, and what
                // falls between them at .76.
                const double accent = std::fmod(at, 4) == 0 ? 1 : std::fmod(at, 1) == 0 ? .88 : .76;
                const double held = (layer.length > 0 ? layer.length : chord.length * step) * beat;
                for (size_t i = 0; i < chord.notes.size(); ++i) {
                    const std::string& name = chord.notes[i];
                    const double pitch = name == "x" ? voice.ownPitch : pitchOf(name, layer.octave, 0);
                    // An instrument that dies away by itself gets length 0 unless the layer sets
                    // one, and playNote() then lets it ring out. Held tones last for the chord's
                    // own length.
                    const bool rings = !voice.partials.empty() && voice.partials[0].decay > 0 && layer.length == 0;
                    const Note note{pitch, rings ? 0 : held, layer.glide, accent * fromDecibel(layer.gain),
                                    layer.lowpass};
                    std::vector<float>& samples = played[{note.pitch, note.length, note.gain}];
                    if (samples.empty()) samples = playNote(voice, note);
                    // Swing is a share of half a beat: .3 delays an offbeat by .15 beats. The
                    // notes of a chord follow each other by 12 ms, like a strum.
                    mixIn(track, samples, (at + layer.at + (late ? recipe.swing * .5 : 0)) * beat + .012 * double(i),
                          layer.pan);
                }
            }
    }
    addRoom(track, recipe.room);
    for (auto& side : track) {
        // Drops what rings on past the second round, then the first round. What remains begins
        // with the echoes of the loop's own end, so the seam cannot be heard as a gap.
        side.resize(2 * length);
        side.erase(side.begin(), side.begin() + std::ptrdiff_t(length));
    }

    // Music is measured over its whole length, effects by their loudest moment.
    const double wanted = usualMusic + recipe.level - usualLevel;
    scale(track, fromDecibel(wanted - Loudness(track, Speaker::phone).whole()));
    return track;
}

void writeFlac(const std::vector<float>& samples, const std::string& path) {
    std::vector<FLAC__int32> numbers;
    // Clamped first, so a sample beyond full scale is flattened and cannot wrap round to the other
    // sign.
    for (float sample : samples) numbers.push_back(FLAC__int32(std::lround(std::clamp(sample, -1.f, 1.f) * 32767)));
    FLAC__StreamEncoder* encoder = FLAC__stream_encoder_new();
    FLAC__stream_encoder_set_channels(encoder, 1);
    FLAC__stream_encoder_set_bits_per_sample(encoder, 16);
    FLAC__stream_encoder_set_sample_rate(encoder, sampleRate);
    FLAC__stream_encoder_set_compression_level(encoder, 8);
    // The settings above must be made before init. Finishing belongs to the test because it writes
    // out the last samples, which can fail too.
    const bool good = FLAC__stream_encoder_init_file(encoder, path.c_str(), nullptr, nullptr) ==
                          FLAC__STREAM_ENCODER_INIT_STATUS_OK &&
                      FLAC__stream_encoder_process_interleaved(encoder, numbers.data(), uint32_t(numbers.size())) &&
                      FLAC__stream_encoder_finish(encoder);
    FLAC__stream_encoder_delete(encoder);
    if (!good) throw std::runtime_error("cannot write " + path);
}

void run(const std::string& recipePath, const std::filesystem::path& out) {
    std::ifstream file(recipePath);
    if (!file) throw std::runtime_error("cannot read it");
    std::stringstream text;
    text << file.rdbuf();
    const Recipe recipe = readRecipe(text.str());
    // The recipe and the file's extension must agree: a bpm line goes with .ogg, its absence with
    // anything else.
    if ((recipe.bpm > 0) != (out.extension() == ".ogg"))
        throw std::runtime_error("music, and only music, has a bpm line");
    if (recipe.bpm > 0) return writeLoop(playMusic(recipe), out);
    for (int variant = 1; variant <= recipe.variants; ++variant) {
        const std::string suffix = variant > 1 ? "." + std::to_string(variant) : "";
        // Variant 1 is written as OUT.flac with raise 0, variant 3 as OUT.3.flac with raise 2. One
        // side is enough, since an effect has the same sound on both.
        writeFlac(playSound(recipe, variant - 1)[0], out.parent_path() / (out.stem().string() + suffix + ".flac"));
    }
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "bake_sounds RECIPE OUT\n";
        return 2;
    }
    try {
        run(arguments[1], arguments[2]);
    } catch (const std::exception& error) {
        // The recipe's path goes in front because messages such as "cannot read it" do not name
        // the file.
        std::cerr << arguments[1] << ": " << error.what() << '\n';
        return 1;
    }
}
