#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "platform/kit/grid.h"

namespace Tovani::Game::Brain::CN {

inline constexpr int sizes[] = {4, 6, 8};
inline constexpr int levelsOfASize = 200;

/// One line of a map file: row by row, -1 for a blocked cell, 0 for a plain one, else its number.
struct ObjectMap {
    int size = 0;
    std::vector<int> listMap;

    static std::optional<ObjectMap> read(std::string_view line, int size);
    std::string text() const;
    /// Rows run across the screen.
    Index cellOf(int entry) const { return {entry / size, entry % size}; }
};

struct TableUnit {
    enum State { Free, Select, Block } state = Free;
    int tableNumber = 0;
};

/// One level: the path, and the time that is left for it.
class GamePlaying {
public:
    enum class Step { none, extended, shortened, outOfTurn };

    explicit GamePlaying(const ObjectMap& map);

    Step TableUnitPress(Index cell);  ///< the finger is on this cell
    void Reset();                     ///< takes the path away; the countdown goes on
    void advance(float seconds);

    bool isWin() const { return length() == totalBox; }
    bool isGameOver() const { return isWin() || elapsed >= duration; }
    bool isStuck() const;  ///< only the way back is left
    int length() const { return static_cast<int>(listArrayScript.size()); }
    float timeLeft() const { return std::max(0.0f, duration - elapsed); }
    std::string prompt() const;

    CellGrid<TableUnit> listScipt;
    std::vector<Index> listArrayScript;  ///< the path
    int totalBox = 0, max = 1, currentNumber = 0;
    float duration;

private:
    static bool CheckRoad(Index a, Index b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1; }
    bool inTurn(int number) const { return number == 0 || number == currentNumber + 1; }
    Step FreePress(Index cell);
    Step SelectPress(Index cell);

    float elapsed = 0;
};

}  // namespace Tovani::Game::Brain::CN
