/*
 * Holds the rules of the brick grid without any drawing. Merge and Normalize change the numbers at
 * once and return what moved, so that a caller can animate it afterwards.
 */
#include "platform/kit/bricks/brick_field.h"
#include "platform/kit/wave_algorithm.h"

#include <utility>

namespace Tovani::Game {

std::vector<Index> BrickField::groupOf(Index cell) const {
    return WaveAlgorithm::GetArea(*this, cell, [own = (*this)[cell]](int number) { return own > 0 && number == own; });
}

bool BrickField::hasGroup() const {
    return std::ranges::any_of(cells(), [this](Index cell) { return groupOf(cell).size() > 1; });
}

int BrickField::highest() const {
    int number = 0;
    for (Index cell : cells()) number = std::max(number, (*this)[cell]);
    return number;
}

std::vector<BrickField::Group> BrickField::Merge(const std::vector<Index>& into) {
    std::vector<Group> groups;
    for (Index cell : into) {
        Group group{cell, {}};
        const auto same = [own = (*this)[cell]](int number) { return number == own; };
        // All paths are found before the cells are emptied below, because a path runs only through
        // cells of the same number. A later cell of `into` that was drawn in here is 0 by then and
        // forms no group.
        for (Index other : groupOf(cell))
            if (other != cell) group.paths.push_back(WaveAlgorithm::GetPath(*this, other, cell, same));
        for (const auto& path : group.paths) (*this)[path.front()] = 0;
        if (group.size() > 1) groups.push_back(std::move(group));
    }
    return groups;
}

std::vector<BrickField::Fall> BrickField::Normalize() {
    std::vector<Fall> falls;
    // `to` marks the lowest free cell while `from` climbs. A column 0, 3, 0, 5 becomes 3, 5, 0, 0
    // and yields the falls 1 to 0 and 3 to 1, lowest first.
    for (int x = 0; x < width(); ++x)
        for (Index from{x, 0}, to{x, 0}; from.y < height(); ++from.y) {
            if ((*this)[from] == 0) continue;
            if (to != from) {
                std::swap((*this)[from], (*this)[to]);
                falls.push_back({from, to});
            }
            ++to.y;
        }
    return falls;
}

}  // namespace Tovani::Game
