/*
 * Turns decoded samples into loudness figures. The constructor sends each side through a filter
 * chain of its own and adds the squared results into slots of 10 ms, summed over the sides. From
 * then on only these slots are needed: powerAt() averages a run of them, and loudest() and whole()
 * pick or average such runs before inLufs() makes a level of the result.
 */
#include "engine/sound/loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/assets/decode_sound.h"

namespace engine {
namespace {

// A filter of the second order.
class Filter {
public:
    static Filter highPass(double hertz, double quality) {
        const double k = std::tan(std::numbers::pi * hertz / sampleRate);
        return Filter({1, -2, 1}, k, quality);
    }
    // The head's effect: high notes sound louder.
    static Filter shelf(double hertz, double quality, double decibel) {
        const double k = std::tan(std::numbers::pi * hertz / sampleRate);
        const double high = std::pow(10, decibel / 20), middle = std::pow(high, .4996667741545416);
        return Filter({high + middle * k / quality + k * k, 2 * (k * k - high), high - middle * k / quality + k * k}, k,
                      quality);
    }

    // `first` and `second` carry what earlier samples left behind, so samples must come in order,
    // and each side needs fresh filters.
    double pass(double in) {
        const double out = b[0] * in + first;
        first = b[1] * in - a[0] * out + second;
        second = b[2] * in - a[1] * out;
        return out;
    }

private:
    double b[3], a[2], first = 0, second = 0;

    Filter(const double (&numerator)[3], double k, double quality) {
        const double whole = 1 + k / quality + k * k;
        std::ranges::transform(numerator, b, [=](double part) { return part / whole; });
        a[0] = 2 * (k * k - 1) / whole;
        a[1] = (1 - k / quality + k * k) / whole;
    }
};

constexpr size_t hop = sampleRate / 100;

// The floor keeps the logarithm finite: a power of 0 gives about -120.7.
double inLufs(double power) { return -.691 + 10 * std::log10(std::max(power, 1e-12)); }

}  // namespace

Loudness::Loudness(std::span<const std::vector<float>> sides, Speaker speaker) {
    for (const std::vector<float>& side : sides) {
        std::vector<Filter> filters{Filter::shelf(1681.974450955533, .7071752369554196, 3.999843853973347),
                                    Filter::highPass(38.13547087602444, .5003270373238773)};
        // Two passes of second order in a row make one of fourth order, flat above the cut and
        // steep below it.
        if (speaker == Speaker::phone)
            for (double quality : {.541196, 1.306563}) filters.push_back(Filter::highPass(450, quality));
        // The extra slot takes the remainder: with a hop of 441, 1000 samples need 1000 / 441 + 1
        // = 3. A shorter later side must not shrink it.
        power.resize(std::max(power.size(), side.size() / hop + 1));
        for (size_t i = 0; i < side.size(); ++i) {
            double sample = side[i];
            for (Filter& filter : filters) sample = filter.pass(sample);
            power[i / hop] += sample * sample / hop;
        }
    }
}

double Loudness::powerAt(size_t start, size_t count) const {
    double sum = 0;
    // Slots past the end count as silence, because the sum is still divided by the full count.
    for (size_t i = start; i < std::min(start + count, power.size()); ++i) sum += power[i];
    return sum / double(count);
}

double Loudness::loudest() const {
    double most = 0;
    for (size_t i = 0; i < power.size(); ++i) most = std::max(most, powerAt(i, 10));
    return inLufs(most);
}

double Loudness::whole() const {
    double least = std::pow(10, (-70 + .691) / 10), mean = 0;
    // The first pass leaves out blocks up to -70 LUFS, the second those 10 or more below the first
    // mean: with a mean of -14, up to -24.
    for (int pass = 0; pass < 2; ++pass) {
        double sum = 0, blocks = 0;
        // Blocks of 400 ms start 100 ms apart. A shorter track has none, and its mean stays 0.
        for (size_t i = 0; i + 40 <= power.size(); i += 10)
            if (const double block = powerAt(i, 40); block > least) sum += block, ++blocks;
        mean = blocks > 0 ? sum / blocks : 0;
        least = mean / 10;
    }
    return inLufs(mean);
}

}  // namespace engine
