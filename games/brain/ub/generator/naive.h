#pragma once
#include "games/brain/ub/rules.h"
#include "tools/levels/naive_search.h"

namespace Tovani::Game::Brain::UB {

inline levels::Search solveNaively(const Level& level) {
    const auto keyOf = [](const BarRegion& region) {
        std::string key;
        for (const Bar& bar : region.listBars()) key += static_cast<char>(bar.along());
        return key;
    };
    return levels::naiveSearch(BarRegion(level), 100'000, keyOf, [](BarRegion region, auto visit) {
        for (int i = 0; i < std::ssize(region.listBars()); ++i) {
            const Bar bar = region.listBars()[i];
            const auto [lowest, highest] = region.limit(i);
            for (int to = lowest; to + bar.length() <= highest + 1; ++to) {
                region.drag(i, static_cast<float>(to - bar.along()));
                if (!region.drop(i)) continue;
                visit(region, region.isSolved());
                if (region.isSolved()) return;
                region.Undo();
            }
        }
    });
}

}  // namespace Tovani::Game::Brain::UB
