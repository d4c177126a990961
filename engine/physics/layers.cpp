/*
 * Keeps a symmetric 32 by 32 bit table of which layers touch, filled with ones at program start,
 * and counts up a version with each change.
 */
#include "engine/physics/layers.h"

#include <algorithm>
#include <iterator>

namespace engine {

uint32_t Layers::table[32];
uint32_t Layers::version = 0;

void Layers::meet(int a, int b, bool touching) {
    auto set = [&](int x, int y) { touching ? table[x] |= 1u << y : table[x] &= ~(1u << y); };
    set(a, b);
    set(b, a);
    ++version;
}
void Layers::reset() {
    std::fill(std::begin(table), std::end(table), ~0u);
    ++version;
}

namespace {
// Runs during static initialisation; the zeroed table would otherwise mean that no layers touch.
const bool ready = (Layers::reset(), true);
}

}  // namespace engine
