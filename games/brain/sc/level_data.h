#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/math.h"

namespace Tovani::Game::Brain::SC {

using engine::Rect, engine::Vec2;

inline constexpr int levelCount = 100;

enum class ClockType : uint8_t { NORMAL, BIG_BULLET, FILL_GRID, SPEED_UP, SPEED_DOWN, WALL };
enum class ArrowRotatingDirection : uint8_t { CLOCKWISE, COUNTER_CLOCKWISE };

struct ClockData {
    bool isShootingClock = false;
    ClockType clockType = ClockType::NORMAL;
    ArrowRotatingDirection arrowRoratingDirection = ArrowRotatingDirection::CLOCKWISE;  // so spelt in the files
    float arrowRotatingSpeed = 0;
    Vec2 position, scale;

    float radius() const { return 0.85f * scale.x; }
};

struct LevelData {
    int levelNumber = 0;
    float getStarTime = 0;
    std::vector<ClockData> listClockData;

    std::string written() const;
};

namespace LevelManager {
/// The pieces of a text that each end with ";".
std::vector<std::string> pieces(std::string_view text);
/// None also for a level that can't be played.
std::optional<LevelData> LoadLevelData(int levelNumber, const std::vector<std::string>& data);
const std::vector<std::string>& shipped();
}  // namespace LevelManager

}  // namespace Tovani::Game::Brain::SC
