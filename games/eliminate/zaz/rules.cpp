/*
 * Deals, shuffles and collapses the grid of gems and turns pops and levels into points. gems()
 * lists the filled cells in one fixed order; PopBlock() and onResetBlock() walk it to build
 * shifts, which apply() carries out before they are returned.
 */
#include "games/eliminate/zaz/rules.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Eliminate::ZAZ {

Board Board::dealt(engine::Random& random) {
    Board board;
    for (Index cell : board.cells()) board[cell] = random.range(0, colorTypes);
    return board;
}

std::vector<Index> Board::gems() const {
    std::vector<Index> all = cells();
    std::erase_if(all, [this](Index cell) { return !holds(cell); });
    std::ranges::sort(all);
    return all;
}

std::vector<Index> Board::GetAdjacentBlocks(Index cell) const {
    static constexpr Index leftUpRightDown[]{{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
    const auto same = [own = (*this)[cell]](int color) { return color == own; };
    return WaveAlgorithm::GetArea(*this, cell, same, leftUpRightDown);
}

bool Board::hasGroup() const {
    return std::ranges::any_of(gems(), [this](Index cell) { return GetAdjacentBlocks(cell).size() > 1; });
}

void Board::apply(const std::vector<Shift>& shifts) {
    // The colours come from a copy, and the sources are cleared before the first target is filled,
    // since one gem's target may be another's source.
    const Board before = *this;
    for (Shift shift : shifts) (*this)[shift.from] = noGem;
    for (Shift shift : shifts) (*this)[shift.to] = before[shift.from];
}

std::vector<Shift> Board::PopBlock() {
    std::vector<Shift> shifts;
    Index to{-1, 0};
    int column = -1;
    for (Index from : gems()) {
        // A gem in the same column goes one above the last, one in a new column to the foot of the
        // next: gems at {0,0}, {0,2} and {2,2} get the targets {0,0}, {0,1} and {1,0}.
        to = std::exchange(column, from.x) == from.x ? Index{to.x, to.y + 1} : Index{to.x + 1, 0};
        if (to != from) shifts.push_back({from, to});
    }
    apply(shifts);
    return shifts;
}

std::vector<Shift> Board::onResetBlock(engine::Random& random) {
    std::vector<Shift> shifts;
    std::vector<Index> left = gems();
    for (Index to : gems()) {
        // The last of those left is kept out of the draw until it is alone, so it ends in the last
        // cell; max() keeps the range from being empty then.
        const auto drawn = left.begin() + random.range(0, std::max(1, static_cast<int>(left.size()) - 1));
        shifts.push_back({*drawn, to});
        left.erase(drawn);
    }
    apply(shifts);
    return shifts;
}

std::vector<int> flashesOf(int gained) {
    if (gained >= 120) return std::vector<int>(5, gained / 5);
    std::vector<int> flashes(gained / 20, 20);
    if (gained % 20 > 0) flashes.push_back(gained % 20);
    return flashes;
}

int GetGoalScore(int level) {
    static constexpr std::array GoalScore{1000, 1000, 3000, 6000, 8000, 10000, 13000, 15000, 18000};
    return level < 9 ? GoalScore.at(level) : 3000 * level - 6000;
}

int rewardFor(int gemsLeft) { return gemsLeft == 0 ? 2000 : std::max(0, 2000 - 20 * (gemsLeft + 1) * (gemsLeft + 1)); }

}  // namespace Tovani::Game::Eliminate::ZAZ
