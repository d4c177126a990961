#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/kit/grid.h"

/// A cell's y counts away from the player.
namespace Tovani::Game::Brain::RTB {

/// As written in the level file. Any part of the block presses a switch; the other special tiles answer only to a
/// block that rests on them alone.
enum class Tile : char {
    Die = '.',
    Plain = '#',
    Start = 'S',
    Hole = 'H',
    Breakable = 'b',
    Feature1 = 'k',  ///< the switch
    Hidden = '=',    ///< there once the switch is pressed
    In = 'I',
    Out = 'O',
    ScaleDown = '-',
    ScaleUp = '+',
    SlideForward = '^',
    SlideBackward = 'v',
    SlideLeft = '<',
    SlideRight = '>',
    Wall = 'W',  ///< nothing gets past it; the switch takes a level's first one away
    End = 'E',   ///< in place of the hole: it lowers a block of any length
};
Index slideOf(Tile tile);  ///< no step for any but the sliding ones

enum class Roll : uint8_t { Up, Down, Right, Left };
inline constexpr Roll allRolls[]{Roll::Up, Roll::Down, Roll::Right, Roll::Left};
Index stepOf(Roll roll);
/// Of a finger that moved so far, y up. It may stray from its axis by less than `aside` of its way; sideways is asked
/// first.
std::optional<Roll> rollOfSwipe(float x, float y, float aside = 0.75f);

struct Block {
    Index at;  ///< the nearest, leftmost cell under it
    int width = 1, depth = 1, height = 2;
    bool switched = false;

    Index far() const { return at + Index{width - 1, depth - 1}; }
    bool onOneTile() const { return width == 1 && depth == 1; }
    Block rolled(Roll roll) const;
};

enum class Fate : uint8_t { rests, falls, breaksThrough, sinks, isLowered, stays };
constexpr bool isPass(Fate fate) { return fate == Fate::sinks || fate == Fate::isLowered; }

struct Turn {
    struct Effect {
        Tile tile;
        Block after;
    };
    Block block;  ///< at the end
    Fate fate = Fate::rests;
    std::vector<Effect> effects = {};  ///< of special tiles, in their order
};

struct Level {
    CellGrid<Tile> tiles{0, 0};

    /// Rows between slashes, the farthest first. None without a start, a goal, or an exit for its teleport.
    static std::optional<Level> read(std::string_view line);
    std::string text() const;

    Tile at(Index cell) const { return tiles.contains(cell) ? tiles[cell] : Tile::Die; }
    std::optional<Index> find(Tile tile) const;
    Index goal() const { return find(Tile::Hole).value_or(find(Tile::End).value_or(Index{})); }
    bool carries(Index cell, bool switched) const;
    Block playerPos() const { return {*find(Tile::Start)}; }
    bool hidesGap() const;  ///< behind the block at its start, with tiles beyond

    Turn turn(const Block& block, Roll roll) const;
    std::vector<Roll> shortestWay(const Block& from) const;  ///< empty when the goal is out of reach

private:
    bool isWalled(const Block& block) const;
};

constexpr int levelCount = 100;

/// The level that brings in a kind of tile, and what it tells.
struct Lesson {
    int level;
    std::string_view tiles, text;
};
inline constexpr Lesson lessons[]{
    {1, "", "滑动翻滚，让奶酪立着进洞"},      {6, "bbbb", "饼干很脆，只能躺着过"},
    {12, "k==", "压下红按钮，小桥就出现"},    {20, ">", "立在箭头上，会被推走一格"},
    {30, "IO", "立在紫圈上，从另一个圈出来"}, {40, "-+", "减号变小，加号变长才能进洞"},
    {50, "W", "压下红按钮，红墙就让路"},      {60, "E", "站上餐盘就过关，长短都行"},
};

}  // namespace Tovani::Game::Brain::RTB
