/*
 * Keeps a run in the settings: the wave, the coins, and a type code and level for each cell.
 * SaveBoard sets the cells first and leaves the call of save to savePurse, so board and purse go
 * out together. load reads them back within bounds, and startOver stores the state of a new
 * GameManager.
 */
#include "games/defence/vovozu/save_manager.h"

#include "engine/core/log.h"
#include "engine/data/settings.h"

namespace Tovani::Game::VovoZU::SaveManager {

using namespace engine;

namespace {

constexpr const char *Delete = "VovoZUDelete", *CurrentWave = "VovoZUCurrentWave", *Coins = "VovoZUCoins",
                     *FirstLaunch = "VovoZUFirstLaunch";

std::string cellName(int cell) { return concat("VovoZUCell", cell < 9 ? "0" : "", cell + 1); }

int within(const std::string& key, int least, int most) {
    const int stored = settings().getInt(key), sound = std::clamp(stored, least, most);
    if (stored != sound) logWarning(key, " holds ", stored, ", read as ", sound);
    return sound;
}

void savePurse(const GameManager& game) {
    settings().setInt(CurrentWave, game.waveIndex);
    settings().setInt(Coins, game.coins);
    settings().save();
}

}  // namespace

void load(GameManager& game) {
    game.waveIndex = within(CurrentWave, 0, 100'000);
    // Without the flag a new game's 20 coins stay. startOver leaves the flag set, so its 20 are
    // read from the settings.
    if (settings().getInt(FirstLaunch) != 0) game.coins = within(Coins, 0, 1'000'000'000);
    settings().setInt(FirstLaunch, 1);
    for (int cell = 0; cell < cellCount; ++cell)
        if (const int code = settings().getInt(cellName(cell)); code >= 1 && code <= 4)
            game.slots[cell].emplace(static_cast<Type>(code - 1), within(cellName(cell) + "lvl", 1, topLevel),
                                     cellPlace(cell));
    savePurse(game);
}

void SaveBoard(const GameManager& game) {
    for (int cell = 0; cell < cellCount; ++cell) {
        const auto& die = game.slots[cell];
        // The code is the type plus one, with 0 for an empty cell. An old level may stay behind,
        // as load asks for it only after a valid code.
        settings().setInt(cellName(cell), die ? die->type + 1 : 0);
        if (die) settings().setInt(cellName(cell) + "lvl", die->level);
    }
    savePurse(game);
}

void startOver() { SaveBoard(GameManager(dice())); }

void markGameOver() { settings().setText(Delete, "yes"); }

}  // namespace Tovani::Game::VovoZU::SaveManager
