#pragma once
#include <algorithm>
#include <atomic>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/random.h"

namespace levels {

/// Tries seed after seed on all cores until there are `count` different levels. The same `seed` gives the same
/// levels on every machine. `keyOf` names what makes two levels alike.
template <class Level>
std::vector<Level> harvest(int count, uint64_t seed, const std::function<std::optional<Level>(engine::Random&)>& make,
                           const std::function<std::string(const Level&)>& keyOf) {
    const int batch = 64;
    std::vector<Level> found;
    std::set<std::string> known;
    for (uint64_t from = 0; static_cast<int>(found.size()) < count; from += batch) {
        std::vector<std::optional<Level>> tried(batch);
        std::atomic<int> next = 0;
        std::vector<std::jthread> workers;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            workers.emplace_back([&] {
                for (int at; (at = next++) < batch;) {
                    engine::Random random((seed << 32) + from + at);
                    tried[at] = make(random);
                }
            });
        workers.clear();
        for (auto& level : tried)
            if (level && static_cast<int>(found.size()) < count && known.insert(keyOf(*level)).second)
                found.push_back(std::move(*level));
    }
    return found;
}

/// Takes `count` levels spread evenly over all difficulties and puts them in an order that rises, the first
/// `teaching` ones strictly, the others in waves of five, so that an easier one follows each hard one.
template <class Level>
std::vector<Level> rising(std::vector<Level> levels, int count, int teaching,
                          const std::function<double(const Level&)>& difficulty) {
    std::stable_sort(levels.begin(), levels.end(),
                     [&](const Level& a, const Level& b) { return difficulty(a) < difficulty(b); });
    std::vector<Level> picked;
    for (int i = 0; i < count; ++i) picked.push_back(levels[i * levels.size() / count]);
    constexpr int wave[5] = {1, 3, 0, 4, 2};
    std::vector<Level> ordered(picked.begin(), picked.begin() + std::min(teaching, count));
    for (int from = teaching; from < count; from += 5)
        for (int at : wave)
            if (from + at < count) ordered.push_back(picked[from + at]);
    return ordered;
}

}  // namespace levels
