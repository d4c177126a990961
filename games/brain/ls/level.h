#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/kit/openings.h"

namespace Tovani::Game::Brain::LS {

enum LoopBlockType { Noone, Point_1, Point_2_Dir_2, Point_2_Dir_4, Point_3, Point_4 };

/// Angles are whole degrees, counter-clockwise. At 0 an end opens upwards, a bend up and right, a junction all but
/// down.
constexpr Openings openingsOf(LoopBlockType type, int angle) {
    constexpr Openings upright[] = {0, 0b1000, 0b1010, 0b1001, 0b1101, 0b1111};
    return turnedClockwise(upright[type], -angle / 90);
}

struct RudirBlockDataModule {
    LoopBlockType type = Noone;
    int direction = 0, initDirection = 0;
};

struct RudirDataModule {
    int skinID = 0;
    std::vector<RudirBlockDataModule> goals;  ///< row by row, from the top
    int w = 0, h = 0;

    static std::optional<RudirDataModule> read(std::string_view json);
    std::string text() const;
    const RudirBlockDataModule& goal(Index cell) const { return goals[cell.y * w + cell.x]; }
};

}  // namespace Tovani::Game::Brain::LS
