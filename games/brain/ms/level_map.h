#pragma once
#include "games/brain/ms/platforms.h"

namespace Tovani::Game::Brain::MS {

inline constexpr int levelCount = 250;

namespace CameraController {
inline constexpr float usualFieldOfView = 35;
float fieldOfView(int level);
/// How much more of the plane than the usual 9 by 16 units the level's picture shows.
float widening(int level);
}  // namespace CameraController

struct Shot {
    Vec2 startTouch, endTouch;
    int wait = 0;  ///< frames from the level's start
};

/// The goal: two walls on a floor, and the finish part between them.
struct BoxControl {
    Vec2 foot;
    float size = 1;

    std::array<RoundShape, 3> walls() const;
    RoundShape finish() const;
};

struct LevelMap {
    float Ground = 0;  ///< its height
    Rect touchArea;
    BoxControl box;
    std::vector<RoundShape> walls;
    std::vector<FindPath> paths;
    std::vector<PlatformMove> platforms;
    Shot solution;

    static std::optional<LevelMap> read(std::string_view text);
    static std::optional<LevelMap> load(int level);
    std::string written() const;
};

}  // namespace Tovani::Game::Brain::MS
