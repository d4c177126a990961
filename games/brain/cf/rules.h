#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Linking equally coloured dots on a square grid. Cells are numbered from the lower left, row by row.
namespace Tovani::Game::Brain::CF {

struct Level {
    int size = 0;
    std::vector<std::vector<int>> dotPoses;  ///< one path of cells for each colour, from dot to dot

    /// A line of a level file: {"r":5,"l":[{"v":[{"x":0,"y":0}, …]}, …]}
    static std::optional<Level> read(std::string_view line);
    std::string line() const;
    /// What makes it unplayable; empty when nothing does.
    std::string fault() const;
};

inline constexpr int mostColors = 12;
inline constexpr int totalLevel[5] = {100, 100, 100, 100, 50};  ///< by difficulty

inline constexpr int levelSeconds = 120;
/// Of a win with so many of them left.
constexpr int starsFor(int timeCount) {
    const int taken = levelSeconds - timeCount;
    return taken <= 10 ? 3 : taken <= 15 ? 2 : taken <= 30 ? 1 : 0;
}

/// The board being played. Colours count from 1; 0 is none.
struct GameData {
    explicit GameData(Level level);

    Level levelData;
    int bsize, winLinkCount;
    std::vector<int> ColorData, DotColorData;  ///< by cell: of the path that covers it, and of its dot
    std::vector<std::vector<int>> paths;       ///< by colour, in the order of drawing
    std::vector<bool> linkedLines;             ///< by colour
    int pickColor = 0;                         ///< being drawn; 0 once it is linked
    int lasttx = -1, lastty = -1;              ///< the head of that path
    int tipUsed = 0;
    bool isHolding = false, isWin = false;

    int linkedCount() const;
    bool locked(int color) const { return color >= 1 && color <= tipUsed; }
    void removePath(int color, std::size_t kept);  ///< all but its first cells
    void clearOldPath(int color) { removePath(color, 0); }
    void addPath(int color, int cell);
    void release() { isHolding = false; }
};

/// What a finger does on one cell of the board.
class TouchDots {
public:
    enum class Step : unsigned char {
        none,
        started,
        drawn,
        linked,  ///< the path has reached its other dot
        shortened,
        cut,  ///< another colour's path gave way; the next hover enters the freed cell
    };

    TouchDots(GameData& data, int id) : data(data), id(id), tx(id % data.bsize), ty(id / data.bsize) {}

    Step press();
    /// The finger is over the cell; paths grow by one cell a call and only next to their head.
    Step hover();

private:
    GameData& data;
    int id, tx, ty;

    std::size_t placeIn(int color) const;  // of this cell in the colour's path
    void becomeHead();
    Step extend();
    Step addColor();
    void checkWin();
};

struct TipController {
    /// Lays out the answer of one more colour and clears what was drawn. Those paths are locked.
    static void ShowTip(GameData& data);
};

}  // namespace Tovani::Game::Brain::CF
