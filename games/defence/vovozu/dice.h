#pragma once
#include <array>
#include <vector>

#include "engine/core/math.h"

namespace Tovani::Game::VovoZU {

using engine::Vec2;

enum Type : uint8_t { Black, Red, Blue, Yellow };
constexpr int topLevel = 6;

struct Stats {
    float fireRate = 1;  ///< cycles a second; in a cycle every point fires once
    int dmg = 0, howmanySplits = 0, goldRate = 0, upgradeCost = 0;
    float slowpercent = 0;
};
Stats statsOf(Type type, int level);

/// Of the next die of a colour, when the board holds the worth of so many of level 1.
int priceAfter(int owned);

/// A pip, which is where a die shoots from.
struct Point {
    Vec2 place;  ///< -1 to 1 on the face
    float waitTimer = 0, sinceShot = 1;
    int target = 0;
    bool previousShoot = false;
};

/// A bought die.
struct Item {
    Item(Type type, int level, Vec2 at, float turn = 0);
    Type type;
    int level;
    Vec2 at;
    float turn;  ///< degrees by which its face lies turned
    float fireCountdown, targetCountdown = 0, age = 0;
    std::vector<Point> points;

    void Upgrade();
    Vec2 firePoint(const Point& point) const { return at + point.place * 3.5f; }
};

}  // namespace Tovani::Game::VovoZU
