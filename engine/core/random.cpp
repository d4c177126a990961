/*
 * Steps one 64-bit state per draw, so equal seeds give equal sequences, and scales the 32-bit
 * results to ranges.
 */
#include "engine/core/random.h"

namespace engine {

void Random::seed(uint64_t seed) {
    state = seed * 0x9E3779B97F4A7C15ull + 0xD1B54A32D192ED03ull;
    next();
}

// PCG: a 64-bit counter step, its upper bits stirred.
uint32_t Random::next() {
    uint64_t old = state;
    state = old * 6364136223846793005ull + 1442695040888963407ull;
    auto stirred = static_cast<uint32_t>(((old >> 18) ^ old) >> 27);
    auto turn = static_cast<uint32_t>(old >> 59);
    return (stirred >> turn) | (stirred << ((32 - turn) & 31));
}

int Random::range(int from, int to) {
    // An empty range returns from without a draw, so the sequence doesn't move on.
    if (to <= from) return from;
    auto span = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    // Takes the top 32 bits of the product: with span 6, a draw of 2147483648 gives 3.
    return static_cast<int>(from + static_cast<int64_t>((next() * span) >> 32));
}
float Random::range(float from, float to) { return from + (to - from) * static_cast<float>(next() / 4294967295.0); }
double Random::unit() { return next() / 4294967296.0; }

Random& dice() {
    static Random r;
    return r;
}

}  // namespace engine
