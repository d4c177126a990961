#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "games/puzzles/diamondclassic/cells.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::DiamondClassic {

using engine::Vec2;

constexpr float frameTime = 1.0f / 60;  ///< the rules go by whole frames
constexpr int colourBomb = 9, starPiece = 99;
enum class PlayMode : uint8_t { classic, arcade };
enum class Power : uint8_t { none, bomb, row, column, clock, colourBomb = 9, star = 99 };

using Run = std::vector<Index>;
using Move = std::array<Index, 2>;

inline Vec2 pointOf(Index cell) { return {float(cell.x), float(cell.y)}; }

struct Jewel : std::enable_shared_from_this<Jewel> {
    static constexpr float droptime = 0.45f, BonusTime = 22;

    int type = 0;  ///< a colour, `colourBomb` or `starPiece`
    Power PowerUp = Power::none;
    Index PosMap;                      ///< while it moves, already its goal
    Vec2 position;                     ///< in cells
    std::optional<float> X, Y, baseY;  ///< goals of a swap, and of a fall
    Run listX, listY;                  ///< what its last processing found
    bool isDestroy = false, isSound = false;

    look::Stamp landedAt, nudgedAt, destroyedAt, poweredAt;  ///< for the picture
    Index nudge;

    bool isMove() const { return X || Y || baseY; }
    bool isCrossing() const { return !listX.empty() && !listY.empty(); }
};

/// What the picture is told.
struct Event {
    enum Kind : uint8_t {
        number,  ///< `value`: the combo step
        burst,   ///< `value`: the jewel's type
        clearSound,
        layer,  ///< `value`: the layers that the cell had
        boom,
        rowLighting,
        columnLighting,
        lightingPoint,
        powerUp,
        clock,
        swap,
        unswap,
        ice,
        lock,  ///< `value` 1: the topmost of its column
        deal,
        noMove,
        star,
        levelUp,
    } kind;
    Vec2 at = {};
    int value = 0;
};

/// One level in play: what all its rules share. They are the namespaces of the headers beside this one.
class Board {
public:
    /// `score`: what a classic run brings along from its last level.
    Board(const Map& map, PlayMode mode, float seconds, engine::Random& random, int64_t score = 0);
    Board(const Board&) = delete;

    void step();  ///< one frame
    void after(float seconds, std::function<void()> action);
    float age() const { return float(frame) * frameTime; }
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }
    void tell(Event event) { events.push_back(event); }

    static constexpr float slideAt = 1.5f, dealAt = 3.3f, runAt = 5;
    const PlayMode Mode;
    bool arcade() const { return Mode == PlayMode::arcade; }
    engine::Random& random;

    // --- cells ---
    Map map;
    CellGrid<int> layers{columns, rows};  ///< still to clear
    int CellNotEmpty = 0;
    void playAnimation(Index cell);  ///< takes a layer
    void RemoveCellEffect(Index cell);

    // --- jewels ---
    std::vector<std::shared_ptr<Jewel>> jewels;  ///< also those that have left the grid and are still seen
    CellGrid<Jewel*> JewelList{columns, rows};
    Jewel* jewelAt(Index cell) const { return JewelList.contains(cell) ? JewelList[cell] : nullptr; }
    Jewel* starwin = nullptr;
    bool showstar = false, spawnStart = true;
    float DropTimer = 0;

    // --- the finger and the hint ---
    Jewel* JewelSelected = nullptr;
    float clicktime = 0, supportTime = 7.5f, supportTimeRp = 5;
    std::optional<Move> SupportObj;
    void resetHint() { supportTime = 3, supportTimeRp = 1.5f, SupportObj.reset(); }
    bool isSP() const { return SupportObj && supportTime <= 0 && isRun(); }  ///< the hint shows

    // --- clock, score and end ---
    static constexpr float TIMEPLAYER = 200;
    static constexpr int timeValue = 5000;
    float time;
    int64_t score;
    int scorebar = 0, Combo = 0, bonusLighting = 0, SetCount = 0;
    bool isResetCombo = true, IsWin = false, IsLose = false;
    bool levelledUp = false;  ///< a classic level is over, and the next is due
    /// Each owner takes its own hold back, so that none frees the board for another.
    int inputLocks = 0, clockStops = 1;
    bool over() const { return IsWin || IsLose; }
    bool down() const { return inputLocks > 0 || over(); }
    bool isRun() const { return clockStops == 0 && !over(); }

private:
    int frame = 0;
    std::multimap<int, std::function<void()>> due;
    std::vector<Event> events;
};

}  // namespace Tovani::Game::DiamondClassic
