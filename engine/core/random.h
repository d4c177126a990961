#pragma once
#include <cstdint>
#include <span>
#include <utility>

namespace engine {

/// Small, fast and the same on every machine. Rules take one by reference, so that a run can be played again.
class Random {
public:
    explicit Random(uint64_t seed = 1) { this->seed(seed); }
    void seed(uint64_t seed);
    uint32_t next();
    int range(int from, int to);        ///< `to` exclusive
    float range(float from, float to);  ///< both ends
    double unit();                      ///< 0 to 1, 1 exclusive
    bool chance(float probability) { return unit() < probability; }
    template <class C>
    auto& pick(C& items) {
        return items[range(0, static_cast<int>(std::size(items)))];
    }
    template <class C>
    void shuffle(C& items) {
        for (int i = static_cast<int>(std::size(items)) - 1; i > 0; --i) std::swap(items[i], items[range(0, i + 1)]);
    }

private:
    uint64_t state = 0;
};

/// The process's own source; seeded by the clock, or from outside to replay a run.
Random& dice();

}  // namespace engine
