#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/data/json.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::Brain::UB {

struct BarInfo {
    std::string key;
    Index pos, size;  ///< its lower left cell; width and height
    bool operator==(const BarInfo&) const = default;
};

/// Rows from the top, parted by "."; cells of one token are one bar, "-" is empty and "0" the red bar.
std::vector<BarInfo> GetBars(std::string_view text);

struct Level {
    int matrixSize = 6, designMove = 0;
    std::vector<BarInfo> bars;

    /// None unless its bars are straight and on the board, and the red one lies in the exit's row.
    static std::optional<Level> read(const engine::Json& node);
};

int starsFor(int move, int designMove);

struct Bar {
    Index pos;
    int sizeH = 2, sizeV = 1;
    bool isRedBar = false;
    float dragged = 0;  ///< cells that a finger has pulled it from `pos`

    bool isHorizontal() const { return sizeH > sizeV; }
    Index axis(int cells = 1) const { return isHorizontal() ? Index{cells, 0} : Index{0, cells}; }
    int along() const { return isHorizontal() ? pos.x : pos.y; }
    int length() const { return std::max(sizeH, sizeV); }
    /// While it is dragged it holds every cell from where it was to where it is.
    bool holds(Index cell) const;
};

/// The board. Bars are named by their place in `listBars`.
class BarRegion {
public:
    explicit BarRegion(const Level& level);

    const int matrixSize, designMove;
    const std::vector<Bar>& listBars() const { return bars; }
    int redBar() const { return red; }
    int moveCount() const { return static_cast<int>(movingSteps.size()); }
    bool isSolved() const { return solved; }
    bool isWayOutClear() const { return limit(red).highest >= matrixSize - 1; }

    struct Limit {
        int lowest, highest;  ///< the cells between which it can slide
    };
    Limit limit(int bar) const;

    void drag(int bar, float cells);  ///< as far as it can go
    bool drop(int bar);               ///< into the nearest cell; true when that was a move
    void letGo();                     ///< all that are being dragged go back
    std::optional<int> Undo();        ///< the bar that went back

private:
    struct StackItem {
        int bar, moveAmount;
    };
    std::vector<Bar> bars;
    std::vector<StackItem> movingSteps;
    int red = 0;
    bool solved = false;
};

}  // namespace Tovani::Game::Brain::UB
