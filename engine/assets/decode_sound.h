#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

constexpr int sampleRate = 44100;

// The samples of a FLAC file. Empty when it is missing, damaged, or not mono with 16 bits at `sampleRate`.
std::vector<int16_t> decodeSound(const std::string& path);

}  // namespace engine
