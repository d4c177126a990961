/*
 * Holds the difficulty table and finds the row for a level. Rows cover ranges that follow each
 * other without gaps, and the last has no practical end, so later levels share its values. The
 * colour sets are reused along the table.
 */
#include "games/eliminate/jh/levels.h"

#include <algorithm>
#include <iterator>

namespace Tovani::Game::Eliminate::JH {
namespace {

using engine::rgb;
// The largest 32-bit value, as the upper bound of the last row.
constexpr int32_t forEver = 2147483647;
constexpr engine::Color berry = rgb(0xF02C54), cream = rgb(0xFFEFD8), lavender = rgb(0xE8C4EC);

constexpr LevelColors dusk{berry, cream, rgb(0xFFC386), rgb(0x14C9B2), lavender};
constexpr LevelColors mint{berry, rgb(0xF3FFF0), rgb(0xA5E3CB), rgb(0xFF9A2E), rgb(0xCDB4F2)};
constexpr LevelColors rose{rgb(0xE3203F), rgb(0xFFF1F0), rgb(0xCFC6FF), rgb(0x3B8EEA), rgb(0xE6B8E6)};
constexpr LevelColors honey{berry, rgb(0xFFFBE9), rgb(0xFFD97A), rgb(0x8A60E6), rgb(0xEDBBD6)};

// A ring takes 1.3 s when its gap is in place, and half a turn of the tower 3.6 s.
constexpr LevelData levelData[]{
    {1, 2, 6, 7, 4, 5, 0, 1, 32, 33, dusk},      {2, 3, 7, 8, 3, 5, 1, 2, 36, 37, dusk},
    {3, 4, 8, 9, 3, 5, 1, 2, 40, 41, dusk},      {4, 6, 8, 10, 3, 5, 1, 3, 44, 47, dusk},
    {6, 8, 9, 11, 2, 5, 1, 3, 48, 51, mint},     {8, 11, 10, 12, 2, 5, 2, 4, 52, 55, mint},
    {11, 14, 11, 13, 2, 4, 2, 4, 56, 59, rose},  {14, 16, 12, 14, 2, 4, 2, 5, 60, 63, rose},
    {16, 21, 12, 15, 2, 4, 3, 5, 64, 67, honey}, {21, 26, 13, 16, 2, 4, 3, 6, 68, 71, dusk},
    {26, 31, 14, 18, 1, 4, 3, 6, 76, 79, mint},  {31, 41, 15, 20, 1, 4, 4, 6, 84, 87, rose},
    {41, 61, 16, 22, 1, 4, 4, 7, 90, 95, honey}, {61, forEver, 18, 25, 1, 3, 4, 7, 100, 105, dusk},
};

}  // namespace

// The lower bound belongs to a row and the upper one does not: level 6 is in the row from 6 to 8,
// level 8 in the next. A level below 1 matches none and gets the first row. The reference stays
// valid, as the table is static.
const LevelData& dataOf(int level) {
    auto covers = [level](const LevelData& d) { return d.MinLevel <= level && level < d.MaxLevel; };
    auto entry = std::ranges::find_if(levelData, covers);
    return entry == std::end(levelData) ? levelData[0] : *entry;
}

}  // namespace Tovani::Game::Eliminate::JH
