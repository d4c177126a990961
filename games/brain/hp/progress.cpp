#include "games/brain/hp/progress.h"

#include "platform/gameframework/levels/hint_shop.h"
#include "platform/kit/settings_store.h"

namespace Tovani::Game::Brain::HP {

using engine::concat;

namespace {

StoredValue<int> unlocked(int world) { return {concat("duriZezovu_unlocked_level_world_", world), 1}; }
StoredValue<int> storedHints() { return {"hint", 5}; }
std::string dataKey(int world, int level) { return concat("duriZezovu_level_data_", world, "_", level); }

}  // namespace

int GetUnlockLevel(int world) { return std::clamp(unlocked(world).getValue(), 1, Const::MAX_LEVEL + 1); }
void SetUnlockLevel(int world, int level) { unlocked(world).raiseTo(level); }
std::string GetLevelData(int world, int level) { return CSettingsStore::getString(dataKey(world, level)); }
void SetLevelData(int world, int level, std::string_view text) {
    CSettingsStore::setString(dataKey(world, level), text);
}

int chosenWorld(Shell& shell) { return std::clamp(shell.user().number("chosen_world"), 1, Const::WORLDS); }

// The shop fills the record's copy, also when its answer comes after the game was left.
int hintCount(Shell& shell) { return std::max(storedHints().getValue(), HintShop::owned(shell)); }

void AddHint(Shell& shell, int delta) {
    const int count = hintCount(shell) + delta;
    storedHints().setValue(count);
    shell.user().set("hint", count);
    shell.save();
}

void openShop(Shell& shell, std::function<void()> onBought) {
    AddHint(shell, 0);
    HintShop::open(shell, [&shell, onBought] {
        AddHint(shell, 0);
        if (onBought) onBought();
    });
}

}  // namespace Tovani::Game::Brain::HP
