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

/// The board being played. Colours count from 1; 0 is none.
class GameData {
public:
    enum class Step : unsigned char {
        none,
        started,
        drawn,
        linked,  ///< the path has reached its other dot
        shortened,
        cut,  ///< another colour's path gave way; the next hover enters the freed cell
    };

    explicit GameData(Level level);

    Step press(int cell);
    /// The finger is over the cell; paths grow by one cell a call and only next to their head.
    Step hover(int cell);
    void release();
    /// Lays out the answer of one more colour and clears what was drawn. Those paths are locked.
    void showTip();

    const Level& level() const { return levelData; }
    int bsize() const { return levelData.size; }
    int winLinkCount() const { return static_cast<int>(levelData.dotPoses.size()); }
    int dotAt(int cell) const { return dotColorData[cell]; }
    int colorAt(int cell) const { return colorData[cell]; }
    const std::vector<int>& path(int color) const { return paths[color]; }
    bool linked(int color) const { return linkedLines[color]; }
    int linkedCount() const;
    int pickColor() const { return picked; }  ///< being drawn; 0 once it is linked
    bool isHolding() const { return holding; }
    bool isWin() const { return won; }
    int tipUsed() const { return tips; }

private:
    bool locked(int color) const { return color >= 1 && color <= tips; }
    bool besideHead(int cell) const;
    void addPath(int color, int cell);
    Step addColor(int cell);
    void clearOldPath(int color) { removePath(color, 0); }
    void removePath(int color, std::size_t length);
    void clearData();
    void checkWin();
    Step step(int cell);

    Level levelData;
    std::vector<int> colorData, dotColorData;
    std::vector<std::vector<int>> paths;
    std::vector<bool> linkedLines;
    int picked = 0, head = -1, tips = 0;
    bool holding = false, won = false;
};

}  // namespace Tovani::Game::Brain::CF
