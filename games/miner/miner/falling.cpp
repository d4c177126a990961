#include "games/miner/miner/maps.h"

// A fall is booked in the grid at once. The block trembles for a second, and then follows.
namespace Tovani::Game::Miner {

void Maps::Falling() {
    for (int x = 0; x < W; ++x)
        for (int gap = H_END() - 1; gap > start; --gap) {
            if (at({x, gap})) continue;
            Index loose{x, gap - 1};
            while (loose.y > start && !at(loose)) --loose.y;
            if (loose.y == start) break;
            Cells group = isBlock(typeAt(loose)) ? GetAdjacentBlocks(loose) : Cells();
            if (group.size() > 1) moveBlocks(std::move(group));
            else moveSingle(loose, gap);
        }
}

// Rock catches on its own colour on the way.
void Maps::moveSingle(Index from, int gapRow) {
    const BlockType type = typeAt(from);
    const auto catches = [&](int y) {
        return isBlock(type) && (typeAt({from.x - 1, y}) == type || typeAt({from.x + 1, y}) == type);
    };
    int row = from.y + 1;
    while (row < gapRow && !catches(row)) ++row;
    push(from, row);
}

// As far as the lowest block of each column allows; only the outermost columns catch on their colour.
void Maps::moveBlocks(Cells group) {
    const BlockType type = typeAt(group[0]);
    std::erase_if(group, [&](Index cell) { return cell.y == start; });
    std::ranges::sort(group, {}, [](Index cell) { return Index{cell.x, -cell.y}; });
    int drop = H, column = -1;
    for (Index lowest : group) {
        if (std::exchange(column, lowest.x) == lowest.x) continue;
        int y = lowest.y;
        while (y < H_END() && !at({column, y + 1})) {
            ++y;
            if (column == group.front().x && typeAt({column - 1, y}) == type) break;
            if (column == group.back().x && typeAt({column + 1, y}) == type) break;
        }
        drop = std::min(drop, y - lowest.y);
    }
    if (drop < 1) return;
    for (Index cell : group) push(cell, cell.y + drop);
}

void Maps::push(Index from, int row) {
    const Index to{from.x, row};
    queue(to);
    grid[to] = std::exchange(grid[from], none);
    Block& block = *at(to);
    block.Y = row;
    block.MovingPosition = getPosY(row);
    block.updateCount = 0;
    block.falling = true;
}

void Maps::waitAndMoving() {
    constexpr float dropAFrame = 0.04f;
    std::vector<const Block*> arrived;
    for (Block& block : blocks) {
        if (!block.falling) continue;
        ++block.updateCount;
        if (block.wayLeft() <= dropAFrame / 2) {
            block.position.y = block.MovingPosition;
            block.falling = false;
            arrived.push_back(&block);
        } else if (block.updateCount > Block::tremblingFrames &&
                   !ray(block.position - engine::Vec2{0, SIZE / 2}, {0, -0.032f})) {
            block.position.y -= dropAFrame;
        }
    }
    for (const Block* block : arrived)
        if (!block->queued) moveing(*block);
}

// Four of a colour that meet by a fall break, once the last of them is there.
void Maps::moveing(const Block& arrived) {
    tell({Event::Landed, arrived.position, 0, arrived.blockType});
    if (!isBlock(arrived.blockType)) return;
    const Cells group = GetAdjacentBlocks({arrived.X, arrived.Y});
    if (group.size() < 4) return;
    sound(AudioType::Collision);
    if (std::ranges::any_of(group, [&](Index cell) { return at(cell)->wayLeft() > SIZE / 2; })) return;
    DestroyBlock(group);
    tell({Event::Crashed, arrived.position, int(group.size())});
}

}  // namespace Tovani::Game::Miner
