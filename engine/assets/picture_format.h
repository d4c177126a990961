#pragma once
#include <cstdint>

// Layout of the picture pack: a header, the entries sorted by name, then a WebP file for each level.
namespace engine::pack {

constexpr uint32_t magic = 0x43495032;  // "2PIC"
constexpr int maxLevels = 5;

struct Header {
    uint32_t magic;
    uint32_t count;
};

struct Level {
    uint16_t width;
    uint16_t height;
    uint32_t bytes;
    uint64_t offset;
};

struct Entry {
    char name[60];  // padded with zeros
    uint32_t levelCount;
    Level levels[maxLevels];  // largest first
};

}  // namespace engine::pack
