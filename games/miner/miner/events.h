#pragma once
#include "games/miner/miner/block.h"

namespace Tovani::Game::Miner {

enum class AudioType : uint8_t {
    Block,
    BlockStone,
    Diamond,
    DiamondDisappear,
    Rewards,
    LightTrace,
    FlashCrystal,
    JumpUp,
    JumpDown,
    Destroyed,
    Collision,
    Explosion,
    BlockdDisappear,
    Sword,
    Smash,     ///< silent
    Recovery,  ///< silent
    Smashed,
    GoldCoin,
    GameOver,
    ScoreCount,
    GameWin,
};
enum class SwordToward : uint8_t { up, down, left, right };

/// What the rules announce.
struct Event {
    enum Kind : uint8_t {
        Sound,      ///< `number` is the AudioType
        Music,      ///< may start again
        Swung,      ///< `number` is the SwordToward
        Chipped,    ///< bronze has taken a blow
        Broke,      ///< a block crumbles
        Cleared,    ///< a block goes quietly
        Landed,     ///< a block has arrived
        Grouped,    ///< `number` blocks went together
        Attacked,   ///< by a blow
        Crashed,    ///< by a fall
        Touchdown,  ///< the digger's
        Smashed,
        Energy,
        Bagged,
        BagFull,
        NewKind,
        LuckyGem,
        PropUsed,
        RewardPlaced,
        RewardKept,     ///< a continued game had earned it already
        LevelComplete,  ///< `number` is the score that turns into energy
        NextLevel,
        SaveDue,
        Died,  ///< `number` is the level
        Respawned,
    } kind;
    engine::Vec2 at = {};
    int number = 0;
    BlockType type = BlockType::empty;
};

constexpr int framesASecond = 60;
constexpr int frames(float seconds) { return static_cast<int>(seconds * framesASecond + 0.5f); }

}  // namespace Tovani::Game::Miner
