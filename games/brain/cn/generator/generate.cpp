#include <cmath>
#include <numeric>

#include "engine/core/concat.h"
#include "games/brain/cn/generator/map_key.h"
#include "games/brain/cn/path_search.h"
#include "tools/levels/generator.h"
#include "tools/levels/harvest.h"

namespace Tovani::Game::Brain::CN {

namespace {

struct Recipe {
    int size, numberBlock, numberNumber;
    int candidates;  // of which the levels are picked; the smallest board hardly has more
};
constexpr Recipe recipes[] = {{4, 2, 4, 320}, {6, 4, 8, 600}, {8, 7, 10, 900}};
constexpr int tooHard = 20'000;  // visits; nobody finds such a path before the time is up

struct Rated {
    ObjectMap map;
    double difficulty;
};

/// Blocks some cells, and gives another one to start from.
Index GetBlock(ObjectMap& map, int numberBlock, engine::Random& random) {
    std::vector<int> entries(map.listMap.size());
    std::iota(entries.begin(), entries.end(), 0);
    random.shuffle(entries);
    for (int i = 0; i < numberBlock; ++i) map.listMap[entries[i]] = -1;
    return map.cellOf(entries[numberBlock]);
}

void InsertNumber(ObjectMap& map, const std::vector<Index>& path, int lenghtNumber, engine::Random& random) {
    std::vector<Index> numbered;
    for (std::size_t i = 0; i + 3 < path.size(); i += 4) numbered.push_back(path[i]);
    numbered.push_back(path.back());
    while (std::ssize(numbered) > lenghtNumber)
        numbered.erase(numbered.begin() + random.range(1, static_cast<int>(numbered.size()) - 1));
    int number = 0;
    for (Index cell : numbered) map.listMap[cell.x * map.size + cell.y] = ++number;
}

/// The steps of a solution that pass by a tighter corner, which is where people go first.
int trapsOn(const std::vector<Index>& path) {
    int traps = 0;
    for (auto next = path.begin() + 1; next != path.end(); ++next) {
        const std::set<Index> open(next, path.end());
        const auto exits = [&](Index cell) {
            return std::ranges::count_if(sideSteps, [&](Index step) { return open.contains(cell + step); });
        };
        traps += std::ranges::any_of(sideSteps, [&](Index step) {
            const Index other = next[-1] + step;
            return other != *next && open.contains(other) && exits(other) <= exits(*next);
        });
    }
    return traps;
}

/// Its traps, and how long a search strays, whichever way it likes to go first.
std::optional<double> difficultyOf(const ObjectMap& map) {
    PathSearch search(map);
    search.visitLimit = tooHard;
    const auto path = search.solve();
    if (path.empty()) return {};
    double sum = trapsOn(path);
    std::ranges::sort(search.steps);
    do {
        search.solve();
        sum += std::log(search.demNext) / 12;
    } while (std::ranges::next_permutation(search.steps).found);
    return sum;
}

std::optional<Rated> makeMap(const Recipe& recipe, engine::Random& random) {
    ObjectMap map{recipe.size, std::vector<int>(recipe.size * recipe.size)};
    const Index start = GetBlock(map, recipe.numberBlock, random);
    PathSearch search(map);
    if (recipe.size == 4) search.chance = &random;  // in one order there are only 144 different maps
    const auto path = search.from(start);
    if (path.empty()) return {};
    InsertNumber(map, path, recipe.numberNumber, random);
    const auto difficulty = difficultyOf(map);
    return difficulty ? std::optional(Rated{map, *difficulty}) : std::nullopt;
}

}  // namespace

}  // namespace Tovani::Game::Brain::CN

void levels::generate(const std::filesystem::path& assets) {
    using namespace Tovani::Game::Brain::CN;
    for (const Recipe& recipe : recipes) {
        auto found = harvest<Rated>(
            recipe.candidates, recipe.size, [&](engine::Random& random) { return makeMap(recipe, random); },
            [](const Rated& rated) { return keyOf(rated.map); });
        std::vector<std::string> lines{found.back().map.text()};  // line 0 stands in for a missing one
        found.pop_back();
        for (const Rated& rated : rising<Rated>(found, levelsOfASize, 10, &Rated::difficulty))
            lines.push_back(rated.map.text());
        writeLines(assets / "Data" / engine::concat("Map", recipe.size, ".txt"), lines);
    }
}
