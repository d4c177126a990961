#pragma once
#include <array>
#include <list>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Casual::VuzeZudiro {

using engine::Vec2;

/// Places are counted in cells from the middle of the lower left one.
struct Cell {
    int x = 0, y = 0;
    Vec2 centre() const { return {static_cast<float>(x), static_cast<float>(y)}; }
    Cell operator+(Cell b) const { return {x + b.x, y + b.y}; }
    Cell operator-(Cell b) const { return {x - b.x, y - b.y}; }
    bool operator==(const Cell&) const = default;
};

struct Block {
    int id;  ///< its number
    Cell cell;
    Vec2 at;
    Block* attachedTo = nullptr;
    float glide = 0;  ///< seconds until it is at its cell
    bool rising = false;
    float sinceMerge = 9;
};

enum class GameState { MENU, PLAYING, LOSE };

struct Event {
    enum Kind { merged, landed, rose, washedAway, lost } kind;
    Vec2 at = {};
    int id = 0;
};

class GameplayControl {
public:
    static constexpr int boardW = 6, boardH = 8, _timeMax = 25, highestID = 19;

    explicit GameplayControl(engine::Random& random) : random(random) {}
    GameplayControl(const GameplayControl&) = delete;

    GameState state = GameState::MENU;
    int levelMax = 3, score = 0, wins = 0;
    int largest = 0;  ///< the highest number that the run has seen: `levelMax` may only be its start
    int heart = 0;    ///< continues left
    std::list<Block> listAllBlocks;

    /// A ceiling below 5 is none.
    void StartNewGame(int startFromLevel);
    void AddNewLine();
    void Continue();
    void advance(float seconds);
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }
    float timeShare() const { return std::max(0.0f, timeLeft / interval); }

    bool press(Vec2 at);
    void MoveBlockSelected(Vec2 mousePos);
    void release();
    const Block* selected() const { return blockSelected; }
    bool held(const Block& b) const {
        return blockSelected && (&b == blockSelected || &b == blockSelected->attachedTo);
    }
    bool isMoving(const Block& b) const { return b.glide > 0 || held(b); }

    const Block* blockAt(Cell cell) const;
    int height() const;  ///< rows in use
    /// The cells over which the block can be dragged into an equal one, its own first; none when there is no way.
    std::vector<Cell> wayToMerge(const Block& block) const;
    int nextLine(int x) const { return 1 + static_cast<int>(coming[x] * (levelMax - 1)); }  ///< its number in a column

private:
    engine::Random& random;
    std::vector<Event> events;
    Block* blockSelected = nullptr;
    float interval = 1, timeLeft = 1, calm = 0;
    std::array<double, boardW> coming{};

    void startInterval();
    void drawLine();
    void TimeLineCounter(float seconds);
    bool fits(const Block& block, Cell cell, bool overEquals = false) const;
    void takeNearestCell(Block& block);
    void slide(float Vec2::* along, float Vec2::* across, float to);
    bool merge(Block& moving);
    void UnAttach(Block& block);
    void AllBlocksMoveDown();
};

}  // namespace Tovani::Game::Casual::VuzeZudiro
