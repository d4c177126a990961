/*
 * Moves props between the mine, the bag and the bar. backpack counts what is carried and
 * ListPropsItems holds the numbers for the bar, so take and UsePropsItem change both. A touched
 * find is bagged, turned into energy, announced as a lucky gem or lost; a used prop acts at once,
 * through delayed, or by countdowns that smashColours runs down.
 */
#include "games/miner/miner/game_control.h"

namespace Tovani::Game::Miner {

void GameControl::fillBar(const Backpack& carried) {
    backpack = carried;
    // show adds to the number already there, so the bar's items must stand at zero beforehand.
    for (const auto& [kind, number] : backpack.BackpackList) show(kind, number);
}

void GameControl::show(MinerPropsType kind, int number) {
    auto item = std::ranges::find(ListPropsItems, kind, &PropsItem::propsType);
    if (item == ListPropsItems.end()) item = ListPropsItems.insert(item, {kind});
    item->Number += number;
    sort();
}

void GameControl::sort() {
    // Kinds in hand come first and keep their order: numbers 0, 2, 0, 1 become 2, 1, 0, 0.
    std::ranges::stable_partition(ListPropsItems, [](const PropsItem& item) { return item.Number > 0; });
}

void GameControl::take(MinerPropsType kind, int number) {
    // Asked before the += below, which creates the key. A kind used up keeps its key at 0 and
    // isn't announced as new again.
    if (!backpack.BackpackList.contains(kind)) maps.tell({.kind = Event::NewKind, .type = kind});
    backpack.BackpackList[kind] += number;
    show(kind, number);
}

// A full bag loses whatever is touched, also what would never have gone into it.
void GameControl::onColliderDiamond(const Block& block) {
    const Index cell{block.X, block.Y};
    const BlockType kind = block.blockType;
    if (cell.y < maps.H_START() || cell.y >= maps.H_END()) return;
    if (backpack.QueryPropsCount() >= Backpack::pickUpLimit) {
        maps.remove(cell, Event::Broke);
        maps.tell({Event::BagFull, player.position});
        return maps.sound(AudioType::DiamondDisappear);
    }
    if (kind == BlockType::crystalEnergyRed) {
        maps.remove(cell, Event::Energy);
        return takeEnergy(crystalEnergy);
    }
    maps.sound(AudioType::Diamond);
    // The black diamond never enters the bag; it is only announced, with its level.
    if (kind == BlockType::diamondBlack) maps.tell({Event::LuckyGem, block.position, maps.LEVEL, kind});
    else take(kind, 1);
    maps.remove(cell, Event::Bagged);
}

void GameControl::UsePropsItem(MinerPropsType kind) {
    const auto item = std::ranges::find(ListPropsItems, kind, &PropsItem::propsType);
    if (player.died || item == ListPropsItems.end() || item->Number < 1) return;
    --item->Number;
    --backpack.BackpackList[kind];
    sort();

    const Index cell = player.getPlayerPosition();
    maps.tell({Event::PropUsed, maps.getPos(cell), 0, kind});
    if (kind == BlockType::diamondPurple) {
        maps.sound(AudioType::FlashCrystal);
        delayed.push_back({frames(0.5f), Step::shock, cell});
    } else if (kind == BlockType::diamondGray) {
        maps.sound(AudioType::LightTrace);
        delayed.push_back({frames(0.5f), Step::flash, cell});
    } else if (kind == BlockType::crystalEnergyBlue) {
        maps.tell({Event::Energy, player.position, 0, kind});
        takeEnergy(crystalEnergy);
    } else {
        maps.sound(AudioType::Explosion);
        for (Index target : maps.getSameTypeBolcksCenterOfPlayer(propsTypeToBlockType(kind), cell.y))
            if (int& smashIn = maps.at(target)->smashIn; smashIn == 0) smashIn = framesASecond;
    }
}

// The blocks are marked and not their cells: they may fall meanwhile.
void GameControl::smashColours() {
    const int before = maps.score;
    for (Block& block : maps.blocks)
        if (block.smashIn > 0 && --block.smashIn == 0 && !block.queued) maps.DestroyBlock(Index{block.X, block.Y});
    // One sound for the whole call, however many blocks went.
    if (maps.score > before) maps.sound(AudioType::Block);
}

}  // namespace Tovani::Game::Miner
