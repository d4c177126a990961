/*
 * Scans a map's columns and turns maps into text and back. text() and read() both go from the top
 * row down and from left to right, so a map's text looks like its board. mapReader() loads such a
 * text from the assets.
 */
#include "games/puzzles/diamondclassic/cells.h"

#include <sstream>

#include "engine/assets/assets.h"
#include "engine/core/log.h"

namespace Tovani::Game::DiamondClassic {

int Map::MinCell(int x) const {
    for (int y = 0; y < height(); ++y)
        if (isCell({x, y})) return y;
    return -1;
}

int Map::MaxCell(int x) const {
    int y = height() - 1;
    while (y >= 0 && !isCell({x, y})) --y;
    return y;
}

int Map::topLock(int x) const {
    int y = height() - 1;
    while (y >= 0 && !isLock({x, y})) --y;
    return y;
}

std::string Map::text() const {
    std::string all;
    for (int y = height() - 1; y >= 0; --y)
        for (int x = 0; x < width(); ++x) all += std::to_string((*this)[{x, y}]) + (x < width() - 1 ? '\t' : '\n');
    return all;
}

// The 63 numbers may be split by any whitespace, and a negative one becomes a hole.
std::optional<Map> Map::read(std::string_view text) {
    std::istringstream in{std::string(text)};
    Map map;
    for (int k = 0; k < map.width() * map.height(); ++k) {
        const Index cell{k % map.width(), map.height() - 1 - k / map.width()};
        int value = 0;
        if (!(in >> value)) return {};
        map[cell] = std::max(value, 0);
        // 24 passes as two layers under a lock; 20 has no known overlay, and 4 or 45 would mean
        // four layers.
        if (map.layers(cell) > 3 || (map.isCovered(cell) && value % 10 != lock && value % 10 != ice)) return {};
    }
    // A board of holes only counts as broken too.
    if (map == Map()) return {};
    return map;
}

std::optional<Map> CellScript::mapReader(std::string_view mapname) {
    const auto text = engine::readTextAsset(engine::concat("Maps/", mapname));
    auto map = text ? Map::read(*text) : std::nullopt;
    if (text && !map) engine::logWarning("The map ", mapname, " is broken");
    return map;
}

}  // namespace Tovani::Game::DiamondClassic
