/*
 * Makes random pieces and works out the cells that they take when turned. A shape is drawn from a
 * fixed table, then its cells are coloured one after another, each checked against those before
 * it. Turning never changes the stored cells; it is applied when the shape is asked for.
 */
#include "games/casual/match30/pieces.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Casual::match30 {

namespace {

// Cells of a 5 x 5 box, numbered row by row from 1.
constexpr int pentominoIndexList[29][5]{
    {1, 6, 11, 16, 21},
    {2, 3, 6, 7, 12},
    {1, 2, 7, 8, 12},
    {2, 7, 12, 16, 17},
    {1, 6, 11, 16, 17},
    {1, 2, 6, 7, 12},
    {1, 2, 6, 7, 11},
    {2, 7, 11, 12, 16},
    {1, 6, 11, 12, 17},
    {1, 2, 3, 7, 12},
    {1, 3, 6, 7, 8},
    {3, 8, 11, 12, 13},
    {3, 7, 8, 11, 12},
    {2, 6, 7, 8, 12},
    {2, 6, 7, 12, 17},
    {1, 6, 7, 11, 16},
    {2, 3, 7, 11, 12},
    {1, 2, 7, 12, 13},
    {1},
    {1, 2},
    {1, 2, 3},
    {1, 6, 7},
    {1, 6, 11, 16},
    {1, 2, 6, 7},
    {1, 2, 6, 11},
    {2, 6, 7, 11},
    {1, 2, 7, 12},
    {1, 6, 7, 12},
    {2, 6, 7, 8},
};

// Picks the size first and then a row of that size, so the 18 rows of five cells don't crowd out
// the single one. The upper bounds are exclusive: size index 0 can give row 18 only. Shorter rows
// are padded with zeros, which the cut to size + 1 leaves out.
std::span<const int> Randompolyomino(int sizes, engine::Random& random) {
    constexpr std::pair<int, int> rowsOfSize[]{{18, 19}, {19, 20}, {20, 22}, {22, 29}, {0, 18}};
    const int size = random.range(0, sizes);
    return std::span(pentominoIndexList[random.range(rowsOfSize[size].first, rowsOfSize[size].second)]).first(size + 1);
}

}  // namespace

// With the default start of 2 and step of 20, score 20 gives 3 colours, and 99 gives 6, which is
// held to the 5 that exist.
int Tunables::coloursAt(int score) const {
    if (!increaseNumberOfColorBaseOnPlayerScore) return 4;
    return std::min(numberOfStartColor + score / colorIncreasementStep, 5);
}

PentominoHolder PentominoHolder::CreatePentoMino(const Tunables& tunables, int score, engine::Random& random) {
    const int colours = tunables.coloursAt(score);
    PentominoHolder piece;
    CellGrid<int> box(5, 5);
    for (int entry : Randompolyomino(tunables.numberOfpolyominoType, random)) {
        const Index cell{(entry - 1) % 5, (entry - 1) / 5};
        int colour = random.range(1, colours + 1);
        const auto CheckpolyominoNew = [&] {
            const auto group = WaveAlgorithm::GetArea(box, cell, [&](int other) { return other == colour; });
            return std::ssize(group) < tunables.numberOfpolyominoUnitStandNextToEachOthers;
        };
        // Tries the next colour, going from the last back to 1, until the group at this cell stays
        // small enough. The limit ends the loop when no colour passes.
        for (int changes = 0; changes <= 100 && !CheckpolyominoNew(); ++changes) colour = colour % colours + 1;
        box[cell] = colour;
        piece.pentominoUnitList.push_back({cell, static_cast<pentominoColor>(colour)});
    }
    return piece;
}

std::vector<Index> PentominoHolder::shape() const {
    std::vector<Index> steps;
    for (const PentominoUnit& unit : pentominoUnitList) {
        Index step = unit.pentominoUnitIndex - pentominoUnitList[0].pentominoUnitIndex;
        // As y grows downwards, this turns against the clock: right {1, 0} becomes up {0, -1}.
        for (int turn = 0; turn < rotatePosition; ++turn) step = {step.y, -step.x};
        steps.push_back(step);
    }
    return steps;
}

}  // namespace Tovani::Game::Casual::match30
