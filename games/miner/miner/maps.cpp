/*
 * Keeps the rock of the mine: blocks lie in a vector, and the grid holds their indexes. Rows are
 * created ahead of the digger and cleared behind, and dicMap remembers which exist. Breaking goes
 * one of two ways: at once, or through a queue that frees the cell now and retires the block
 * later. What happens is told as events, which the caller collects.
 */
#include "games/miner/miner/maps.h"

#include <charconv>
#include <ranges>

#include "engine/core/concat.h"
#include "engine/core/log.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Miner {

using engine::Vec2;

const Block* Maps::ray(Vec2 from, Vec2 way, bool rockOnly) const {
    // The way becomes a thin box that is tested against the blocks themselves, because a falling
    // block may be seen elsewhere than in its grid cell.
    const auto path = engine::Rect::centred(from + way / 2, {std::fabs(way.x), std::fabs(way.y)});
    const Block* nearest = nullptr;
    for (const Block& block : blocks)
        if (block.touches(path) && (!rockOnly || isBlock(block.blockType)))
            if (!nearest || distance(block.position, from) < distance(nearest->position, from)) nearest = &block;
    return nearest;
}

Index Maps::getTap(Vec2 point) const {
    // Blocks are centred on their places, hence the added half. With SIZE 0.64, x = 1.0 gives 1.56
    // + 0.5 and so column 2.
    return {int(std::floor(point.x / SIZE + 0.5f)), -int(std::floor((point.y - getPosY(0)) / SIZE + 0.5f))};
}

// --- rows ---

void Maps::put(Index cell, BlockType type) {
    auto slot = std::ranges::find_if_not(blocks, &Block::exists);
    // Retired slots are used again first. Growing the vector may move the blocks, so a pointer
    // from at() mustn't be kept across this call.
    if (slot == blocks.end()) slot = blocks.emplace(slot);
    *slot = logic.GetBlock(type);
    slot->X = cell.x;
    slot->Y = cell.y;
    slot->position = getPos(cell);
    slot->MovingPosition = slot->position.y;
    grid[cell] = int(slot - blocks.begin());
}

void Maps::createRows(int first, int last) {
    for (int y = std::max(first, 1); y <= std::min(last, H - 1); ++y) {
        // A row is drawn once, so one that has been dug empty isn't filled again.
        if (dicMap[y]) continue;
        dicMap[y] = true;
        for (int x = 0; x < W; ++x) put({x, y}, logic.GetLevelDataObj({x, y}, LEVEL));
        if (y == rewardRow) tell({Event::RewardPlaced});
    }
}

void Maps::SetupNewMap() {
    start = 0;
    dicMap.reset();
    createRows(1, H_END() + 1);
}

void Maps::resetStart(int diggerRow) {
    if (start >= diggerRow - rowsBehind) return;
    // For a digger in row 25, start goes from 0 to 15, rows up to 35 are created and rows 0 to 14
    // are cleared. It stops at 82, where the window reaches the bottom.
    const int before = std::exchange(start, std::min(diggerRow - rowsBehind, H - windowRows));
    createRows(start, H_END() + 2);
    for (int y = before; y < start; ++y)
        for (int x = 0; x < W; ++x) remove({x, y}, Event::Cleared);
}

std::string Maps::getMapData() const {
    std::string text;
    // Only kinds are written, so a chipped block comes back with full health.
    for (int y = start; y < H_END(); ++y) {
        text += engine::concat("\n", y, "#");
        for (int x = 0; x < W; ++x) text += engine::concat(int(typeAt({x, y})), ",");
    }
    return text;
}

bool Maps::readRow(std::string_view line) {
    int numbers[W + 1];
    const char *next = line.data(), *const end = next + line.size();
    for (int i = 0; i <= W; ++i) {
        // A '#' follows the row number and commas part the kinds. Reading ends with the last kind,
        // so the closing comma that getMapData writes does no harm.
        if (i > 0 && (next == end || *next++ != (i == 1 ? '#' : ','))) return false;
        const auto read = std::from_chars(next, end, numbers[i]);
        if (read.ec != std::errc()) return false;
        next = read.ptr;
    }
    const int y = numbers[0];
    // Nothing has been changed up to here, so a refused line leaves its row for createRows to
    // draw.
    if (y < 0 || y >= H || dicMap[y]) return false;
    if (dicMap.none()) start = std::min(y, H - windowRows);
    dicMap[y] = true;
    for (int x = 0; x < W; ++x)
        if (numbers[x + 1] != -1) put({x, y}, BlockType(numbers[x + 1]));
    return true;
}

void Maps::setupContinueMap(std::string_view levelData) {
    dicMap.reset();
    for (auto line : std::views::split(levelData, '\n'))
        if (!line.empty() && !readRow({line.begin(), line.end()}))
            engine::logInfo("a broken row of the saved mine is drawn anew");
    createRows(start, H_END() + 2);
    if (!dicMap[rewardRow]) return;
    // The reward was given before the save. Had createRows just announced it as new, it would be
    // paid twice.
    std::erase_if(events, [](const Event& event) { return event.kind == Event::RewardPlaced; });
    tell({Event::RewardKept});
}

void Maps::clean() {
    for (Index cell : grid.cells()) remove(cell, Event::Cleared);
    logic.reset();
}

// --- groups and targets ---

Maps::Cells Maps::GetAdjacentBlocks(Index cell) const {
    if (cell.y < start || cell.y >= H_END() || !at(cell)) return {};
    constexpr Index neighbours[]{{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
    const auto joins = [&, type = typeAt(cell)](int id) {
        return id != none && blocks[id].blockType == type && blocks[id].Y >= start && blocks[id].Y < H_END();
    };
    // Spreads over the four sides through blocks of the same kind, within the living window.
    return WaveAlgorithm::GetArea(grid, cell, joins, neighbours);
}

Maps::Cells Maps::getHitList(Index cell) const {
    Cells cells;
    for (; cell.y > start && cell.y < H_END(); --cell.y)
        if (at(cell)) cells.push_back(cell);
    return cells;
}

Maps::Cells Maps::getShockCrystalList(Index centre) const {
    Cells cells;
    // Columns beyond the edge need no test here, as at() finds nothing outside the grid.
    for (int x = centre.x - 3; x <= centre.x + 3; ++x)
        for (int y = std::max(centre.y - 3, start); y <= std::min(centre.y + 3, H_END()); ++y)
            if (isBreakable({x, y})) cells.push_back({x, y});
    return cells;
}

Maps::Cells Maps::getLightCrystalList(Index top) const {
    Cells cells;
    for (; top.y < H_END() && cells.size() < 8; ++top.y)
        if (isBreakable(top)) cells.push_back(top);
    return cells;
}

Maps::Cells Maps::getSameTypeBolcks(BlockType type, int highest, int lowest) const {
    Cells cells;
    for (int x = W - 1; x >= 0; --x)
        for (int y = std::min(lowest, H_END() - 1); y >= highest; --y)
            if (at({x, y}) && typeAt({x, y}) == type) cells.push_back({x, y});
    return cells;
}

// --- destruction ---

void Maps::retire(Block& block, Event::Kind how) {
    // The event takes its copy first; clearing the block then frees its slot for put.
    tell({how, block.position, 0, block.blockType});
    block = {};
}

void Maps::remove(Index cell, Event::Kind how) {
    if (at(cell)) retire(blocks[std::exchange(grid[cell], none)], how);
}

void Maps::queue(Index cell) {
    if (!at(cell)) return;
    at(cell)->queued = true;
    // The cell is empty from now on, but the block keeps its slot and stays in sight until
    // crumbleNext reaches it.
    listDestory.push_back(std::exchange(grid[cell], none));
}

void Maps::ClearAll() {
    for (Index cell : grid.cells()) queue(cell);
}

void Maps::crumbleNext() {
    if (listDestory.empty()) return;
    retire(blocks[listDestory.front()], Event::Broke);
    listDestory.pop_front();
}

void Maps::DestroyBlock(const Cells& group) {
    if (group.empty()) return;
    const int n = int(group.size());
    // Told before queueing, which empties the cell that typeAt reads.
    tell({Event::Grouped, getPos(group[0]), n, typeAt(group[0])});
    for (Index cell : group) queue(cell);
    // Larger groups pay far more: 2 blocks give 4 points, 5 give 25.
    score += n * n;
}

void Maps::DestroyBlock(Index cell) {
    score += at(cell) != nullptr;
    queue(cell);
}

void Maps::DestroyBlockImmediate(Index cell) {
    score += at(cell) != nullptr;
    remove(cell, Event::Broke);
}

void Maps::hitBlock(Index cell) {
    Block* block = at(cell);
    // The last blow breaks the block; earlier ones take one health and tell how much is left.
    if (!block || block->Health <= 1) return DestroyBlockImmediate(cell);
    tell({Event::Chipped, block->position, --block->Health, block->blockType});
}

}  // namespace Tovani::Game::Miner
