#pragma once
#include "games/miner/miner/backpack.h"
#include "games/miner/miner/digger.h"

namespace Tovani::Game::Miner {

struct SavedGame {
    std::string level_data;
    Index cell;
    int level = 1, health = 0, score = 0;
    int blows = 0;  ///< of this level, which its gold counts
};

/// How a finished level's score runs down to the energy that it is worth.
struct ScoreEffect {
    ScoreEffect(int score, int level);
    float score, energy, step;
    int countFrames;  ///< between a second's flight to the middle and another to the health bar
};

/// The whole game without a picture, a frame at a time. A copy plays on by itself.
class GameControl {
public:
    static constexpr int smashCost = 10, crystalEnergy = 20;

    GameControl(uint64_t seed, GameLogic::LuckyGemLimit limit) : maps({seed, std::move(limit)}) {}

    Maps maps;
    Player player;
    Backpack backpack;
    std::vector<PropsItem> ListPropsItems;  ///< the kinds that are held first

    void StartNewGame(const Backpack& carried);
    void StartContinueGame(const SavedGame& saved, const Backpack& carried);
    /// None in a level's first two rows, and none on the way down to them.
    std::optional<SavedGame> save() const;

    void advance();  ///< a sixtieth of a second
    std::vector<Event> takeEvents() { return std::exchange(maps.events, {}); }

    void attack(SwordToward toward);  ///< it lands a few frames later
    void walk(PlayerDirection direction);
    void gameRespawn();

    // --- props.cpp ---
    void take(MinerPropsType kind, int number);
    void UsePropsItem(MinerPropsType kind);

private:
    enum class Step : uint8_t { newRows, music, respawn, shock, flash, scoreCount, levelEnergy };
    struct Delayed {
        int frames;
        Step step;
        Index cell = {};
        int number = 0;
    };
    bool awaits(Step step) const { return std::ranges::count(delayed, step, &Delayed::step) > 0; }
    void runDelayed();
    void tick();
    void swing();
    void sense();

    void OnAttack(Index cell);
    void onHitPlayer(const Block& block);
    void useingEnergy(int points);
    void takeEnergy(int points);
    void GameLevelComplete();
    void NextLevel();

    void fillBar(const Backpack& carried);
    void show(MinerPropsType kind, int number);
    void sort();
    void onColliderDiamond(const Block& block);
    void smashColours();

    std::vector<Delayed> delayed;
    Backpack lost;  ///< with the last energy; a revive brings it back
    int refreshTimeLeft = frames(0.5f), saveCount = 1;
};

}  // namespace Tovani::Game::Miner
