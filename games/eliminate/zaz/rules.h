#pragma once
#include <array>

#include "engine/core/random.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::Eliminate::ZAZ {

constexpr int WIDTH = 10, HEIGHT = 10;
constexpr int colorTypes = 5;  ///< blue, green, purple, red, yellow
constexpr int noGem = -1;

struct Shift {
    Index from, to;
};

/// The colour in each cell; row 0 is the lowest.
class Board : public CellGrid<int> {
public:
    Board() : CellGrid(WIDTH, HEIGHT, noGem) {}
    static Board dealt(engine::Random& random);

    bool holds(Index cell) const { return contains(cell) && (*this)[cell] != noGem; }
    std::vector<Index> gems() const;                         ///< column by column, each from the bottom
    std::vector<Index> GetAdjacentBlocks(Index cell) const;  ///< its group, in the order in which it pops
    bool hasGroup() const;

    std::vector<Shift> PopBlock();  ///< gems fall and columns close up to the left; gives those that moved
    std::vector<Shift> onResetBlock(engine::Random& random);  ///< shuffles; the last gem keeps its place

private:
    void apply(const std::vector<Shift>& shifts);
};

constexpr int scoreOf(int gems) { return 5 * gems * gems; }
std::vector<int> flashesOf(int gained);  ///< the numbers in which a gain is shown
int GetGoalScore(int level);
int rewardFor(int gemsLeft);

}  // namespace Tovani::Game::Eliminate::ZAZ
