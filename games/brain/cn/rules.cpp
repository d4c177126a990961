/*
 * Holds the rules without any drawing. A map line is checked and turned into cells, then
 * TableUnitPress() lengthens or shortens the path one cell at a time. The path, the cell states
 * and currentNumber change together and must stay in step.
 */
#include "games/brain/cn/rules.h"
#include "platform/kit/wave_algorithm.h"

#include <sstream>

namespace Tovani::Game::Brain::CN {

std::optional<ObjectMap> ObjectMap::read(std::string_view line, int size) {
    ObjectMap map{size, {}};
    std::istringstream pieces{std::string(line)};
    for (int value; pieces >> value;) map.listMap.push_back(value);
    // Reading stops at the first piece that is no number, so a broken line comes out too short.
    // The count is tested first because an empty list has no minimum.
    if (std::ssize(map.listMap) != size * size || std::ranges::min(map.listMap) < -1) return {};
    // Each number from 1 to the highest must occur exactly once, and there must be at least 1 and
    // 2. So totalBox is never zero.
    for (int number = std::max(2, std::ranges::max(map.listMap)); number > 0; --number)
        if (std::ranges::count(map.listMap, number) != 1) return {};
    return map;
}

std::string ObjectMap::text() const {
    std::string line;
    for (int value : listMap) line += std::to_string(value) + ' ';
    return line;
}

GamePlaying::GamePlaying(const ObjectMap& map)
    : listScipt(map.size, map.size),
      duration(map.size == 4   ? 20
               : map.size == 6 ? 40
                               : 80) {
    for (int entry = 0; entry < map.size * map.size; ++entry) {
        const int value = map.listMap[entry];
        listScipt[map.cellOf(entry)] = {value < 0 ? TableUnit::Block : TableUnit::Free, std::max(0, value)};
        totalBox += value >= 0;
        // One more than the highest number: with four stations it is 5.
        max = std::max(max, value + 1);
    }
}

GamePlaying::Step GamePlaying::TableUnitPress(Index cell) {
    if (isGameOver()) return Step::none;
    return listScipt[cell].state == TableUnit::Free ? FreePress(cell) : SelectPress(cell);
}

GamePlaying::Step GamePlaying::FreePress(Index cell) {
    TableUnit& unit = listScipt[cell];
    // A path begins on a numbered cell, which the next check narrows to 1. Distance is tested
    // before the turn, so a far station is not reported as out of turn.
    if (length() == 0 ? unit.tableNumber == 0 : !CheckRoad(cell, listArrayScript.back())) return Step::none;
    if (!inTurn(unit.tableNumber)) return Step::outOfTurn;
    unit.state = TableUnit::Select;
    listArrayScript.push_back(cell);
    currentNumber += unit.tableNumber > 0;
    return Step::extended;
}

GamePlaying::Step GamePlaying::SelectPress(Index cell) {
    // Only the cell before the last takes a step back. Blocked cells arrive here too, but are
    // never on the path.
    if (length() < 2 || cell != listArrayScript[length() - 2]) return Step::none;
    TableUnit& last = listScipt[listArrayScript.back()];
    currentNumber -= last.tableNumber > 0;
    last.state = TableUnit::Free;
    listArrayScript.pop_back();
    return Step::shortened;
}

void GamePlaying::Reset() {
    if (isGameOver()) return;
    for (Index cell : listArrayScript) listScipt[cell].state = TableUnit::Free;
    listArrayScript.clear();
    currentNumber = 0;
}

void GamePlaying::advance(float seconds) {
    // Stops at a win, so the time left stays on show.
    if (!isWin()) elapsed += seconds;
}

bool GamePlaying::isStuck() const {
    if (length() == 0 || isWin()) return false;
    return std::ranges::none_of(WaveAlgorithm::GetAdjacentOnes(listScipt, listArrayScript.back()), [this](Index cell) {
        return listScipt[cell].state == TableUnit::Free && inTurn(listScipt[cell].tableNumber);
    });
}

std::string GamePlaying::prompt() const {
    const int next = currentNumber + 1;
    // All the numbers are taken, though plain cells may still be open.
    if (next == max) return isWin() ? "Done !" : "Must go through all the boxes";
    return (next == 1 ? "Start at number " : "Go to number ") + std::to_string(next);
}

}  // namespace Tovani::Game::Brain::CN
