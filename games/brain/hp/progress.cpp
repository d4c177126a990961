/*
 * Keeps what outlasts a scene: unlocked levels and finished boards in the phone's settings, the
 * chosen world and the hints in the user's record. Hint changes go through AddHint, which keeps
 * the stored copy in step with the record.
 */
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

int GetUnlockLevel(Shell& shell, int world) {
    // The higher of the two wins: a stored 1 and a best of 6 give 7. The upper limit is 61, for a
    // world that is passed.
    const int passed = shell.user().number(shell.spec.bests()[world - 1].best);
    return std::clamp(std::max(unlocked(world).getValue(), passed + 1), 1, Const::MAX_LEVEL + 1);
}
void SetUnlockLevel(int world, int level) { unlocked(world).raiseTo(level); }
std::string GetLevelData(int world, int level) { return CSettingsStore::getString(dataKey(world, level)); }
void SetLevelData(int world, int level, std::string_view text) {
    CSettingsStore::setString(dataKey(world, level), text);
}

// Clamped, so callers may use `world - 1` as an index.
int chosenWorld(Shell& shell) { return std::clamp(shell.user().number("chosen_world"), 1, Const::WORLDS); }

// The record has them, as the server knows it; the stored value is a copy.
int hintCount(Shell& shell) { return HintShop::owned(shell); }

void AddHint(Shell& shell, int delta) {
    // The record changes first, as the copy is taken from it.
    shell.user().add("hint", delta);
    storedHints().setValue(hintCount(shell));
    shell.save();
}

void openShop(Shell& shell) {
    // Adding 0 leaves the count alone but refreshes the copy and saves.
    HintShop::open(shell, [&shell] { AddHint(shell, 0); });
}

}  // namespace Tovani::Game::Brain::HP
