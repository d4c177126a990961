#pragma once
#include <span>
#include <vector>

namespace engine {

enum class Speaker {
    full,
    phone,  // gives little below 450 Hz
};

// Loudness in LUFS as in ITU-R BS.1770: 10 more are twice as loud to the ear.
class Loudness {
public:
    // One track for each side, at `sampleRate`.
    Loudness(std::span<const std::vector<float>> sides, Speaker speaker);

    double whole() const;    // of music; its silence doesn't count
    double loudest() const;  // of an effect: its loudest 100 ms

private:
    std::vector<double> power;  // of each 10 ms

    double powerAt(size_t start, size_t count) const;
};

}  // namespace engine
