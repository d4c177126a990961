/*
 * Mixes the raw bytes of values into one 64-bit sum, eight at a time and the rest singly, and
 * compares sums instead of frames. Order counts, and different contents can, rarely, end in the
 * same sum.
 */
#pragma once
#include <cstdint>
#include <cstring>
#include <type_traits>

namespace engine {

/// Tells whether two frames consist of the same things. Takes only types without gaps between their members.
class Fingerprint {
public:
    void addBytes(const void* data, size_t size) {
        const char* bytes = static_cast<const char*>(data);
        for (; size >= 8; bytes += 8, size -= 8) mix(read<uint64_t>(bytes));
        for (; size > 0; ++bytes, --size) mix(static_cast<unsigned char>(*bytes));
    }
    template <class... Values>
    void add(const Values&... values) {
        static_assert((std::is_trivially_copyable_v<Values> && ...));
        (addBytes(&values, sizeof values), ...);
    }
    bool operator==(const Fingerprint&) const = default;

private:
    template <class Value>
    static Value read(const char* bytes) {
        Value value;
        std::memcpy(&value, bytes, sizeof value);
        return value;
    }
    void mix(uint64_t value) {
        sum = (sum ^ value) * 0x9E3779B97F4A7C15u;
        // A product carries bits only upwards; this brings the upper half down into the lower.
        sum ^= sum >> 32;
    }
    uint64_t sum = 1;
};

}  // namespace engine
