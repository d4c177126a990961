/*
 * Draws the recipe of a level and answers what lies in a cell. A recipe is a list in which each
 * kind of rock stands as often as its weight, so a plain pick from it is a weighted draw. The
 * first cell asked for after a reset draws the recipe and scatters the specials over the map;
 * later cells look there first and then pick rock. The level must therefore stay the same until
 * the next reset.
 */
#include "games/miner/miner/level_data.h"

#include "games/miner/miner/maps.h"

namespace Tovani::Game::Miner {

using enum BlockType;

namespace {

constexpr BlockType intDiamond[]{diamondBlue,   diamondGreen,  diamondPurple, diamondRed,
                                 diamondYellow, diamondBronze, diamondGray};
constexpr BlockType intEnergy[]{crystalEnergyBlue, crystalEnergyRed};
constexpr BlockType colours[]{blockBlue, blockGreen, blockRed, blockYellow};

}  // namespace

std::map<int, LevelData> LevelData::dicLevelDataCache;

int LevelData::GetLevelLifePrice(int level) {
    constexpr int dearest = 128;
    const auto own = dicLevelDataCache.find(level);
    if (own != dicLevelDataCache.end()) return std::min(std::max(own->second.price, level), dearest);
    // Level 5 costs 25 and level 11 costs 121; from level 12 on the price stays at 128.
    return level < 12 ? level * level : dearest;
}

int LevelData::GetLevelMaxLuckyGems(int level) {
    // Doubles up to 64 at level 6, then doubles again after every ten levels: 128 at level 11, and
    // 2048 from level 51 on.
    return level <= 6 ? 1 << std::max(level, 0) : 64 << std::min((level - 1) / 10, 5);
}

LevelData LevelData::GetDefaultLevelData(int level, engine::Random& random) {
    LevelData recipe;
    const auto add = [&](BlockType type, int weight) {
        recipe.listLevelData.insert(recipe.listLevelData.end(), weight, type);
    };
    if (level == hardScenery) {
        for (BlockType colour : colours) add(colour, 3);
        add(blockBronze, 16);
        recipe.energy = random.range(0, 2);
        recipe.diamond = 6;
        return recipe;
    }
    if (level < 1) {
        for (BlockType colour : colours) add(colour, random.range(0, 5));
        add(blockBronze, 3 + random.range(3, 9));
        recipe.energy = random.range(1, 3);
        recipe.diamond = random.range(3, 12);
        return recipe;
    }
    if (level == 1) {
        // A number that is repeated adds another draw to the same kind's weight.
        for (int entry : {3, 3, 3, 3, 4, 4, 4, 4, 6, 6}) add(BlockType(entry), random.range(1, 5));
        recipe.energy = random.range(1, 3);
        recipe.diamond = random.range(36, 50);
        return recipe;
    }
    for (BlockType colour : colours) add(colour, random.range(0, 9));
    add(blockBronze, std::min(random.range(level, 2 * level), 21));
    // Special finds get rarer with depth: the ceiling is 12 at level 2, 8 at level 12, and 2 from
    // level 30 on.
    const int ceiling = std::max(2, 12 - 2 * (level / 6));
    recipe.energy = random.range(1, 4);
    recipe.diamond = random.range(ceiling / 2, ceiling);
    return recipe;
}

void GameLogic::InitLevelData(int level) {
    const LevelData recipe = LevelData::GetDefaultLevelData(level, random);
    const int limit = luckyGemLimit(level);
    // A limit below 1 places no lucky gem; a generous one is cut to 4 as the bound of the draw.
    const int luckyGems = limit < 1 ? 0 : random.range(1, std::clamp(limit, 2, 4));
    listLevelData = recipe.listLevelData;
    if (level < 1) return initLevelDiamondEnergy(recipe.diamond + recipe.energy);
    for (int i = 0; i < recipe.diamond; ++i) place(random.pick(intDiamond));
    for (int i = 0; i < recipe.energy; ++i) place(random.pick(intEnergy));
    for (int i = 0; i < luckyGems; ++i) place(diamondBlack);
}

// Diamonds and crystals from one draw, each kind as likely as any other.
void GameLogic::initLevelDiamondEnergy(int count) {
    // Two of the nine kinds are crystals: 2/9 times 1/2 gives a crystal 1/9, and 7/9 times 1/7
    // gives a diamond the same.
    constexpr float crystals = float(std::size(intEnergy)) / (std::size(intEnergy) + std::size(intDiamond));
    while (count-- > 0) place(random.chance(crystals) ? random.pick(intEnergy) : random.pick(intDiamond));
}

void GameLogic::place(BlockType special) {
    // try_emplace leaves a taken cell as it is, so the draw repeats until a free one comes up and
    // no special replaces another.
    while (!dicLevelDiamond.try_emplace({random.range(0, Maps::W), random.range(0, Maps::goalRow)}, special).second) {
    }
}

BlockType GameLogic::GetLevelDataObj(Index cell, int level) {
    if (cell.y > Maps::goalRow) return blockGround;
    // An empty list is the sign that this level hasn't been drawn yet.
    if (listLevelData.empty()) InitLevelData(level);
    const auto special = dicLevelDiamond.find(cell);
    return special != dicLevelDiamond.end() ? special->second : random.pick(listLevelData);
}

Block GameLogic::GetBlock(BlockType type) {
    if (type == blockBronze) {
        const int draw = random.range(0, 30);
        // Draws 0 and 1 give fossils 1 and 2, the others none.
        return {.blockType = type, .Health = Block::bronzeHealth, .fossil = Block::Fossil(draw < 2 ? draw + 1 : 0)};
    }
    const bool made = std::ranges::count(colours, type) || std::ranges::count(intEnergy, type) || type == blockGround ||
                      (type >= diamondBlue && type <= diamondGray);
    return {.blockType = made ? type : blockBlue};
}

void GameLogic::reset() {
    listLevelData.clear();
    dicLevelDiamond.clear();
}

}  // namespace Tovani::Game::Miner
