// Plays a recipe into a file: bake_sounds RECIPE OUT.flac, or OUT.ogg for a music loop.
// A sound with variants gives OUT.flac, OUT.2.flac, OUT.3.flac ...
#include <FLAC/stream_encoder.h>
#include <vorbis/vorbisenc.h>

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

#include "tools/sounds/instruments.h"
#include "tools/sounds/recipe.h"

namespace {

using Track = std::array<std::vector<float>, 2>;  // left and right

double fromDecibel(double decibel) { return std::pow(10, decibel / 20); }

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
        out.resize(out.size() + size_t(sampleRate * .5));
        std::vector<float> wet(out.size());
        for (size_t delay : {1116u, 1277u, 1422u, 1617u}) {
            delay += side * 23;
            std::vector<float> comb(out.size());
            float dark = 0;
            for (size_t i = delay; i < out.size(); ++i) {
                dark += (comb[i - delay] - dark) * .55f;
                comb[i] = out[i - delay] + dark * .76f;
                wet[i] += comb[i] * .25f;
            }
        }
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

Track playSound(const Recipe& recipe, int raise) {
    Track track;
    for (const Layer& layer : recipe.layers) {
        const Instrument& voice = instrument(layer.instrument);
        for (const Chord& chord : layer.chords)
            for (const std::string& name : chord.notes) {
                const double pitch = name == "x" ? voice.ownPitch : pitchOf(name, layer.octave, raise);
                const Note note{pitch, layer.length / 1000, layer.glide, fromDecibel(layer.gain), layer.lowpass};
                mixIn(track, playNote(voice, note), (layer.at + chord.at * layer.step) / 1000, layer.pan);
            }
    }
    addRoom(track, recipe.room);
    scale(track, fromDecibel(recipe.level) / peakOf(track));

    std::vector<float>& samples = track[0];
    if (recipe.length > 0) {
        samples.resize(std::min(samples.size(), size_t(recipe.length / 1000 * sampleRate)));
        const size_t fade = samples.size() * 2 / 5;
        for (size_t left = 0; left < fade; ++left) {
            const float part = float(left) / float(fade);
            samples[samples.size() - 1 - left] *= part * part * (3 - 2 * part);
        }
    }
    while (samples.size() > 1 && std::abs(samples.back()) < .0008f) samples.pop_back();
    return track;
}

Track playMusic(const Recipe& recipe) {
    const double beat = 60 / recipe.bpm;
    double beats = 0;
    const auto stepOf = [](const Layer& layer) { return layer.step > 0 ? layer.step : .5; };
    for (const Layer& layer : recipe.layers) beats = std::max(beats, layer.steps * stepOf(layer));

    // Played twice; the second time round holds what rings over from the end.
    Track track;
    for (const Layer& layer : recipe.layers) {
        const Instrument& voice = instrument(layer.instrument);
        const double step = stepOf(layer);
        std::map<std::array<double, 3>, std::vector<float>> played;  // most notes come many times
        for (double start = 0; start < 2 * beats; start += layer.steps * step)
            for (const Chord& chord : layer.chords) {
                const double at = start + chord.at * step;
                const bool late = std::fmod(at, 1) == .5;
                const double accent = std::fmod(at, 4) == 0 ? 1 : std::fmod(at, 1) == 0 ? .88 : .76;
                const double length = (layer.length > 0 ? layer.length : chord.length * step) * beat;
                for (size_t i = 0; i < chord.notes.size(); ++i) {
                    const std::string& name = chord.notes[i];
                    const double pitch = name == "x" ? voice.ownPitch : pitchOf(name, layer.octave, 0);
                    const bool rings = !voice.partials.empty() && voice.partials[0].decay > 0 && layer.length == 0;
                    const Note note{pitch, rings ? 0 : length, layer.glide, accent * fromDecibel(layer.gain),
                                    layer.lowpass};
                    std::vector<float>& samples = played[{note.pitch, note.length, note.gain}];
                    if (samples.empty()) samples = playNote(voice, note);
                    mixIn(track, samples, (at + layer.at + (late ? recipe.swing * .5 : 0)) * beat + .012 * double(i),
                          layer.pan);
                }
            }
    }
    addRoom(track, recipe.room);
    const auto length = size_t(std::lround(beats * beat * sampleRate));
    for (auto& side : track) {
        side.resize(2 * length);
        side.erase(side.begin(), side.begin() + std::ptrdiff_t(length));
    }

    double power = 0;
    for (const auto& side : track)
        for (float sample : side) power += double(sample) * sample;
    const double usual = fromDecibel(-15);  // with the level of -9 that recipes start from: 24 dB under full scale
    scale(track, usual * fromDecibel(recipe.level) / std::sqrt(power / double(2 * length)));
    if (const double peak = peakOf(track); peak > .6) scale(track, .6 / peak);
    return track;
}

void writeFlac(const std::vector<float>& samples, const std::string& path) {
    std::vector<FLAC__int32> numbers;
    for (float sample : samples) numbers.push_back(FLAC__int32(std::lround(std::clamp(sample, -1.f, 1.f) * 32767)));
    FLAC__StreamEncoder* encoder = FLAC__stream_encoder_new();
    FLAC__stream_encoder_set_channels(encoder, 1);
    FLAC__stream_encoder_set_bits_per_sample(encoder, 16);
    FLAC__stream_encoder_set_sample_rate(encoder, sampleRate);
    FLAC__stream_encoder_set_compression_level(encoder, 8);
    const bool good = FLAC__stream_encoder_init_file(encoder, path.c_str(), nullptr, nullptr) ==
                          FLAC__STREAM_ENCODER_INIT_STATUS_OK &&
                      FLAC__stream_encoder_process_interleaved(encoder, numbers.data(), uint32_t(numbers.size())) &&
                      FLAC__stream_encoder_finish(encoder);
    FLAC__stream_encoder_delete(encoder);
    if (!good) throw std::runtime_error("cannot write " + path);
}

void writeOgg(const Track& track, const std::string& path) {
    std::ofstream file(path, std::ios::binary);
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    ogg_packet packet, comments, codebooks;
    ogg_page page;
    const auto writePage = [&] {
        file.write(reinterpret_cast<const char*>(page.header), page.header_len);
        file.write(reinterpret_cast<const char*>(page.body), page.body_len);
    };
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 2, sampleRate, .3f) != 0) throw std::runtime_error("cannot encode");
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_stream_init(&stream, 1);
    vorbis_analysis_headerout(&state, &comment, &packet, &comments, &codebooks);
    for (ogg_packet* header : {&packet, &comments, &codebooks}) ogg_stream_packetin(&stream, header);
    while (ogg_stream_flush(&stream, &page)) writePage();

    constexpr size_t chunk = 4096;
    for (size_t at = 0; at <= track[0].size(); at += chunk) {
        const size_t count = std::min(chunk, track[0].size() - at);
        float** buffer = vorbis_analysis_buffer(&state, chunk);
        for (size_t side = 0; side < 2; ++side)
            std::copy_n(track[side].begin() + std::ptrdiff_t(at), count, buffer[side]);
        vorbis_analysis_wrote(&state, int(count));
        if (count > 0 && count < chunk) vorbis_analysis_wrote(&state, 0);
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                while (ogg_stream_pageout(&stream, &page)) writePage();
            }
        }
    }
    while (ogg_stream_flush(&stream, &page)) writePage();
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    if (!file.flush()) throw std::runtime_error("cannot write " + path);
}

void run(const std::string& recipePath, const std::filesystem::path& out) {
    std::ifstream file(recipePath);
    if (!file) throw std::runtime_error("cannot read it");
    std::stringstream text;
    text << file.rdbuf();
    const Recipe recipe = readRecipe(text.str());
    if ((recipe.bpm > 0) != (out.extension() == ".ogg"))
        throw std::runtime_error("music, and only music, has a bpm line");
    if (recipe.bpm > 0) return writeOgg(playMusic(recipe), out);
    for (int variant = 1; variant <= recipe.variants; ++variant) {
        const std::string suffix = variant > 1 ? "." + std::to_string(variant) : "";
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
        std::cerr << arguments[1] << ": " << error.what() << '\n';
        return 1;
    }
}
