/*
 * Synthesises single notes from a table of instruments. A note is a sum of decaying sine waves,
 * the partials, plus noise through a band filter; both follow one pitch curve of glide and bend.
 * The sum then passes a low-pass and is shaped by attack and release. Callers look an instrument
 * up by name and hand it to playNote(), which keeps nothing between calls, so equal notes give
 * equal samples.
 */
#include "tools/sounds/instruments.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <map>
#include <numbers>
#include <random>
#include <stdexcept>

namespace {

// A partial is its ratio to the note's pitch, its gain and its decay in seconds; without a decay
// it holds until the release. Then come attack, release, the noise as gain, centre and decay, the
// own pitch, and the bend. The kick starts at 58 * 2.6 = 151 Hz and falls towards 58 with a time
// constant of .025 s.
const std::map<std::string, Instrument> instruments{
    // Bells and bars
    {"bell", {{{1, 1, .32}, {2.76, .3, .14}, {5.4, .07, .06}}}},
    {"glass", {{{1, 1, .9}, {2, .12, .5}, {2.76, .16, .3}, {5.4, .03, .1}}, .008}},
    {"musicbox", {{{1, 1, .5}, {3.01, .16, .2}, {6.2, .08, .07}}, .001}},
    {"marimba", {{{1, 1, .2}, {3.95, .2, .045}, {9.5, .05, .015}}, .002, .06, {.05, 2500, .004}}},
    {"xylophone", {{{1, 1, .12}, {3, .35, .05}, {6.1, .12, .02}}, .001, .06, {.08, 4000, .003}}},
    {"kalimba", {{{1, 1, .42}, {2, .07, .2}, {5.6, .1, .04}}, .002, .08, {.06, 3000, .006}}},
    // Strings
    {"pluck", {{{1, 1, .4}, {2, .5, .26}, {3, .28, .17}, {4, .16, .12}, {5, .1, .08}, {6, .06, .05}}, .002}},
    {"harp", {{{1, 1, .75}, {2, .3, .42}, {3, .14, .25}, {4, .06, .15}, {5, .03, .1}}, .004, .2}},
    {"banjo", {{{1, .8, .16}, {2, .8, .14}, {3, .5, .1}, {4, .4, .08}, {5, .2, .06}, {7, .1, .04}}, .001}},
    {"strings", {{{1, 1}, {1.004, .7}, {2, .45}, {3, .25}, {4, .14}, {5, .08}, {6, .05}}, .09, .16}},
    {"bass", {{{1, .7, .4}, {2, .55, .28}, {3, .22, .16}, {4, .08, .1}}, .006, .08}},
    // Wind and held tones
    {"sine", {{{1, 1}}, .004, .03}},
    {"triangle", {{{1, 1}, {3, -.111}, {5, .04}}, .003, .03}},
    {"flute", {{{1, 1}, {2, .16}, {3, .05}}, .045, .08, {.05, 0, 0}}},
    {"clarinet", {{{1, 1}, {2, .04}, {3, .32}, {5, .12}, {7, .04}}, .025, .06}},
    {"brass", {{{1, 1}, {2, .65}, {3, .42}, {4, .24}, {5, .13}, {6, .07}}, .035, .07}},
    {"accordion", {{{1, 1}, {1.006, .8}, {2, .4}, {3, .25}, {4, .12}, {5, .06}}, .04, .06}},
    {"organ", {{{1, 1}, {2, .5}, {3, .15}, {4, .2}, {8, .05}}, .015, .05}},
    {"pad", {{{1, 1}, {1.004, .8}, {.997, .8}, {2, .2}, {3, .05}}, .3, .6}},
    // Drums and noises; "x" plays their own pitch
    {"woodblock", {{{1, 1, .03}, {1.6, .35, .018}, {2.9, .15, .01}}, .001, .02, {.12, 3500, .003}, 880}},
    {"kick", {{{1, 1, .11}}, .002, .05, {.03, 900, .004}, 58, 2.6, .025}},
    {"drum", {{{1, 1, .16}, {1.6, .35, .08}}, .002, .05, {.1, 700, .02}, 98, 1.5, .03}},
    {"snare", {{{1, .5, .05}}, .001, .05, {.6, 2600, .06}, 190, 1.3, .01}},
    {"shaker", {{}, .006, .05, {.6, 7500, .028}, 440}},
    {"tick", {{}, .0005, .01, {1, 5200, .003}, 440}},
    {"snap", {{{1, .5, .012}}, .001, .02, {.8, 2100, .014}, 1500}},
    {"bubble", {{{1, 1, .06}}, .003, .03, {}, 600, .5, .03}},
    {"wind", {{}, .001, .02, {1, 0, 0}, 800}},
};

// Two-pole band filter.
class Band {
public:
    // Both states carry over from sample to sample, so a note needs its own Band, fed in order.
    // The frequency is capped because the feedback becomes unstable when f grows too large.
    float pass(float in, double hertz) {
        const double f = 2 * std::sin(std::numbers::pi * std::min(hertz, 9000.) / sampleRate), damping = .9;
        low += f * mid;
        mid += f * (in - low - damping * mid);
        return float(mid);
    }

private:
    double low = 0, mid = 0;
};

}  // namespace

// The reference points into the constant table and stays good as long as the program runs.
const Instrument& instrument(const std::string& name) {
    auto found = instruments.find(name);
    if (found == instruments.end()) throw std::runtime_error("no instrument \"" + name + "\"");
    return found->second;
}

std::vector<float> playNote(const Instrument& instrument, const Note& note) {
    double ring = instrument.noise.decay;
    for (const Partial& partial : instrument.partials) ring = std::max(ring, partial.decay);
    // Without a length, a note gets six times its longest decay, when about e^-6 = .0025 of the
    // amplitude is left. The bell rings for 6 * .32 = 1.92 s. The release is added on top.
    const double length = note.length > 0 ? note.length : std::max(.01, 6 * ring);
    const int count = int((length + instrument.release) * sampleRate);
    std::vector<float> samples(static_cast<size_t>(count));

    const auto pitchAt = [&](double t) {
        // Glides by equal intervals in equal times: an octave up is at 1.41 times the pitch
        // halfway. After `length` it stays at its goal through the release.
        const double glide = note.glideTo > 0 ? std::pow(note.glideTo / note.pitch, std::min(1., t / length)) : 1;
        const double bend =
            instrument.bendTime > 0 ? std::pow(instrument.bendFrom, std::exp(-t / instrument.bendTime)) : 1;
        return note.pitch * glide * bend;
    };

    constexpr int block = 32;  // samples between changes of pitch
    for (const Partial& partial : instrument.partials) {
        // Leaves out partials too high to matter, going by the note's written pitch: of a bell at
        // 3000 Hz, the one at 5.4 * 3000 = 16200 is dropped.
        if (note.pitch * partial.ratio > 15000) continue;
        // High notes die away sooner, as on real bars and strings.
        const double decay = partial.decay * std::clamp(std::sqrt(440 / note.pitch), .6, 1.6);
        // The factor per sample that leaves 1/e after `decay` seconds. A held partial keeps its
        // strength with 1.
        const double fall = decay > 0 ? std::exp(-1 / (decay * sampleRate)) : 1;
        // A pointer in the complex plane that is turned and shortened by one multiplication a
        // sample, sparing a sine and an exponential. It starts on the real axis, so the wave
        // begins near zero.
        std::complex<double> phase(partial.gain, 0), turn;
        for (int i = 0; i < count; ++i) {
            // Only the speed of turning changes here. The phase runs on, so a gliding pitch makes
            // no clicks.
            if (i % block == 0)
                turn = std::polar(fall,
                                  2 * std::numbers::pi * pitchAt(double(i) / sampleRate) * partial.ratio / sampleRate);
            phase *= turn;
            samples[size_t(i)] += float(phase.imag());
        }
    }

    if (const Noise& noise = instrument.noise; noise.gain > 0) {
        // Seeded by the pitch, so baking a note again gives the same noise, while raised variants
        // get another.
        std::minstd_rand random(unsigned(note.pitch * 16) + 1);
        std::uniform_real_distribution<float> white(-1, 1);
        Band band;
        for (int i = 0; i < count; ++i) {
            const double t = double(i) / sampleRate;
            // Noise without a decay rises and falls once over the note, strongest in the middle,
            // as for the flute's breath and the wind. With a centre of 0, its band follows the
            // note's pitch.
            const double swell = std::sin(std::numbers::pi * std::min(1., t / length));
            const double envelope = noise.decay > 0 ? std::exp(-t / noise.decay) : swell * swell;
            samples[size_t(i)] +=
                float(noise.gain * envelope) * band.pass(white(random), noise.centre > 0 ? noise.centre : pitchAt(t));
        }
    }

    // Two equal one-pole filters in a row. Without a lowpass, `keep` is 0 and the samples pass
    // unchanged.
    const double keep = note.lowpass > 0 ? std::exp(-2 * std::numbers::pi * note.lowpass / sampleRate) : 0;
    double first = 0, second = 0;
    for (int i = 0; i < count; ++i) {
        const double t = double(i) / sampleRate;
        // Attack and release are divisors and must be above zero. The release stays at 1 up to
        // `length` and falls from there; squared below, it is at a quarter halfway through.
        const double attack = std::min(1., t / instrument.attack);
        const double release = std::clamp((length + instrument.release - t) / instrument.release, 0., 1.);
        first += (samples[size_t(i)] - first) * (1 - keep);
        second += (first - second) * (1 - keep);
        samples[size_t(i)] = float(second * note.gain * attack * release * release);
    }
    return samples;
}
