#pragma once
#include <bitset>
#include <string>

#include "games/miner/miner/events.h"
#include "games/miner/miner/level_data.h"

namespace Tovani::Game::Miner {

/// The dig grid. Rows count downwards; only a window of them, which follows the digger, is alive.
class Maps {
public:
    static constexpr int W = 8, H = 100, goalRow = H - 10, rewardRow = H - 5;
    static constexpr float SIZE = 0.64f;
    using Cells = std::vector<Index>;

    explicit Maps(GameLogic logic) : logic(std::move(logic)) {}

    int LEVEL = 1;
    int score = 0;
    std::vector<Block> blocks;  ///< all that are to be seen, and retired ones
    std::vector<Event> events;

    void tell(Event event) { events.push_back(event); }
    void sound(AudioType type) { tell({.kind = Event::Sound, .number = int(type)}); }

    // --- places ---
    static float getPosX(int column) { return SIZE * float(column); }
    float getPosY(int row) const { return -SIZE * float(row + H * (LEVEL - 1)); }
    engine::Vec2 getPos(Index cell) const { return {getPosX(cell.x), getPosY(cell.y)}; }
    int getY(float height) const { return int((getPosY(0) - height) / SIZE); }
    Index getTap(engine::Vec2 point) const;  ///< the cell that it lies in
    int H_START() const { return start; }
    int H_END() const { return std::min(start + windowRows, H - 1); }

    Block* at(Index cell) { return idAt(cell) == none ? nullptr : &blocks[idAt(cell)]; }
    const Block* at(Index cell) const { return idAt(cell) == none ? nullptr : &blocks[idAt(cell)]; }
    BlockType typeAt(Index cell) const { return at(cell) ? at(cell)->blockType : BlockType::empty; }
    /// The nearest block that is seen on a straight way, wherever the grid has booked it.
    const Block* ray(engine::Vec2 from, engine::Vec2 way, bool rockOnly = false) const;

    // --- rows ---
    void put(Index cell, BlockType type);  ///< into an empty cell
    void SetupNewMap();
    void resetStart(int diggerRow);
    std::string getMapData() const;
    void setupContinueMap(std::string_view levelData);  ///< broken lines are skipped
    void clean();

    // --- groups and targets ---
    Cells GetAdjacentBlocks(Index cell) const;
    Cells getHitList(Index cell) const;
    Cells getShockCrystalList(Index centre) const;
    Cells getLightCrystalList(Index top) const;
    Cells getSameTypeBolcks(BlockType type, int highest = 0, int lowest = H) const;
    Cells getSameTypeBolcksCenterOfPlayer(BlockType type, int diggerRow) const {
        return getSameTypeBolcks(type, diggerRow - 7, diggerRow + 8);
    }

    // --- destruction ---
    void queue(Index cell);  ///< its block leaves the grid, and crumbles in its turn
    void DestroyBlock(const Cells& group);
    void DestroyBlock(Index cell);
    void DestroyBlockImmediate(Index cell);
    void hitBlock(Index cell);
    void remove(Index cell, Event::Kind how);
    void ClearAll();
    void crumbleNext();  ///< once a frame

    // --- falls: falling.cpp ---
    void Falling();
    void waitAndMoving();  ///< once a frame

private:
    static constexpr int none = -1, windowRows = 18, rowsBehind = 10;

    int idAt(Index cell) const { return grid.contains(cell) ? grid[cell] : none; }
    void createRows(int first, int last);
    bool readRow(std::string_view line);
    bool isBreakable(Index cell) const { return at(cell) && typeAt(cell) != BlockType::blockGround; }
    void retire(Block& block, Event::Kind how);

    void moveSingle(Index from, int gapRow);
    void moveBlocks(Cells group);
    void push(Index from, int row);
    void moveing(const Block& arrived);

    GameLogic logic;
    CellGrid<int> grid{W, H, none};
    std::bitset<H> dicMap;  // the rows that have been created
    std::deque<int> listDestory;
    int start = 0;
};

}  // namespace Tovani::Game::Miner
