#pragma once
#include <cstdint>

#include "engine/core/color.h"
#include "engine/core/math.h"

namespace Tovani::Game::Eliminate::JH {

struct LevelColors {
    engine::Color DeadPieceColor, NormalPieceColor, BrokenPieceColor, BallColor, PillarColor;
};

/// What a level is built from. The upper end of every range is exclusive, but equal ends always give their value.
struct LevelData {
    int32_t MinLevel, MaxLevel;
    int32_t MinHelixNumber, MaxHelixNumber;
    int32_t MinDisablePiecesNumber, MaxDisablePiecesNumber;  ///< gaps in a ring
    int32_t MinDeadPiecesNumber, MaxDeadPiecesNumber;        ///< none in the top ring
    int32_t MinTimeToPassLevel, MaxTimeToPassLevel;          ///< seconds
    LevelColors colors;
};

const LevelData& dataOf(int level);
/// After a death the tower begins again at the last of these that was passed.
inline constexpr struct {
    int every = 5;
    constexpr bool contains(int level) const { return level % every == 0; }
} savedLevels;

}  // namespace Tovani::Game::Eliminate::JH
