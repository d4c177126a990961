#pragma once
#include <array>
#include <cstdint>

#include "engine/core/random.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::Casual::match30 {

enum class pentominoColor : uint8_t { Black = 1, White, Red, Green, Blue };

struct Tunables {
    int numberOfRows = 10, numberOfColumns = 10;
    int numberOfpolyominoUnitStandNextToEachOthers = 3;  ///< the smallest group that is cleared
    int numberOfpolyominoType = 5;                       ///< pieces have 1 to so many cells, at most 5
    bool increaseNumberOfColorBaseOnPlayerScore = false;
    int numberOfStartColor = 2, colorIncreasementStep = 20;
    float refillDelayTime = 0.3f;

    int coloursAt(int score) const;
};

/// A cell's x is its column; its row, y, grows downwards.
struct PentominoUnit {
    Index pentominoUnitIndex;
    pentominoColor pentominoUnitColor;
};

/// A piece.
struct PentominoHolder {
    std::vector<PentominoUnit> pentominoUnitList;
    int rotatePosition = 0;  ///< quarter turns against the clock

    /// Each size is as likely as the others, and no piece brings a group that would be cleared.
    static PentominoHolder CreatePentoMino(const Tunables& tunables, int score, engine::Random& random);
    void RotatePentominoHolder() { rotatePosition = (rotatePosition + 1) % 4; }
    std::vector<Index> shape() const;  ///< as it is turned: the steps from its first unit to each
};

}  // namespace Tovani::Game::Casual::match30
