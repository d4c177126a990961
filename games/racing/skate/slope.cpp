/*
 * Lays the slope tile by tile: follow() moves the covered stretch along with the skater, and
 * CreateObstacles() fills a tile, first with obstacles outside the lane given by laneAt(), then
 * now and then with a few coins on spots still free.
 */
#include "games/racing/skate/slope.h"

namespace Tovani::Game::Racing::SS {

namespace {

constexpr float laneHalfWidth = 6, collectorBehind = 24;
constexpr Vec2 spots[]{{-21.5f, 3}, {-17, 9},  {-13, 3}, {-8.5f, 9}, {-4.5f, 3}, {0, 9},
                       {4.5f, 3},   {8.5f, 9}, {13, 3},  {17, 9},    {21.5f, 3}};

}  // namespace

Slope::Slope(engine::Random dice)
    : listGround(firstGroundEnd, groundLength, [this](auto& tile) { CreateObstacles(tile.piece, tile.from); }),
      random(dice),
      windings{random.range(0.0f, 6.28f), random.range(0.0f, 6.28f)} {
    // Covers 48 to 348 from the start: (4 + 25) * 12 = 348, which makes 25 tiles.
    follow(0);
}

void Slope::follow(float skater) {
    const float behind = std::max(firstGroundEnd, skater - collectorBehind);
    listGround.cover(behind, (std::floor(behind / groundLength) + firstGroundNumber) * groundLength);
}

float Slope::laneAt(float z) const {
    return engine::smoothstep(0, 200, z) * (12 * std::sin(z / 58 + windings[0]) + 4 * std::sin(z / 33 + windings[1]));
}

void Slope::CreateObstacles(GroundController& tile, float from) {
    tile = {};
    std::vector<Vec2> listPos;
    for (Vec2 spot : spots) listPos.push_back(spot + Vec2{0, from});
    random.shuffle(listPos);

    int count = random.range(minObstacleOnOnePath, maxObstacleOnOnePath);
    // A spot given to an obstacle leaves the list, so no coin lands on it. Half the lane is 6 wide
    // and a touch needs less than 2.1 + 1.1, which leaves 2.8 for inexact steering.
    std::erase_if(listPos, [&](Vec2 spot) {
        if (count <= 0 || std::fabs(spot.x - laneAt(spot.y)) < laneHalfWidth) return false;
        tile.obstacles.push_back({spot, obstacleIndex, random.range(0, 360)});
        return --count, true;
    });
    if (!random.chance(coinFrequency)) return;
    listPos.resize(std::min<size_t>(listPos.size(), random.range(minCoinOnOnePath, maxCoinOnOnePath)));
    for (Vec2 spot : listPos) tile.coins.push_back({spot});
}

}  // namespace Tovani::Game::Racing::SS
