/*
 * Opens boards, records found words and finished levels, and pays and spends hints. Starting a
 * level points ActiveBoardState at an entry of SavedBoardStates, which moves, hints and restarts
 * then change in place. Completing the board removes that entry but leaves the category and index,
 * from which the next level is started. The hint count lives in the user record, and the save file
 * is written with it.
 */
#include "games/brain/wg/game_manager.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/data/files.h"

namespace Tovani::Game::Brain::WG {

using namespace engine;

GameManager::GameManager(GameRecord& record) : record(record) {
    // Without a readable save the hints are topped up to 5: someone with 2 gets 3, someone with 7
    // none.
    if (!LoadSave()) AddHint(std::max(0, startingHints - hints()));
    const CategoryInfo* active = GetCategoryInfo(ActiveCategory);
    if (!active || ActiveLevelIndex < 0 || ActiveLevelIndex >= active->levelCount)
        ActiveCategory = "", ActiveLevelIndex = 0;
}

bool GameManager::LoadSave() {
    const auto text = files::read(fileName);
    const auto save = text ? read(*text) : std::nullopt;
    // Only the SaveFile part is replaced; the record reference and the active board pointer are
    // not part of it.
    if (save) SaveFile::operator=(*save);
    else if (text) logWarning(fileName, " is damaged: the boards begin afresh");
    return save.has_value();
}

void GameManager::Save() const {
    if (!files::write(fileName, toText(hints()))) logWarning("Could not write ", fileName);
}

bool GameManager::StartLevel(std::string_view category, int levelIndex) {
    const std::string id = FormatBoardId(category, levelIndex);
    const auto board = LoadWordBoard(id);
    // Nothing has changed yet at this point, so a failed load leaves the former board active.
    if (!board) {
        logError("Could not load WordBoard with the boardId: ", id);
        return false;
    }
    // The view may refer to ActiveCategory itself, as in StartNextLevel, so it is copied before
    // the assignment.
    ActiveCategory = std::string(category);
    ActiveLevelIndex = levelIndex;
    const BoardState fresh = BoardState::of(*board);
    BoardState& saved = SavedBoardStates[id];
    // A new entry is empty and differs from the fresh board, so it is filled here. So is a save
    // whose words, letters or size no longer match.
    if (saved.words != fresh.words || saved.tileLetters != fresh.tileLetters || saved.wordBoardSize != board->size)
        saved = fresh;
    ActiveBoardState = &saved;
    Save();
    return true;
}

bool GameManager::StartDailyPuzzle() {
    // The same puzzle stays until the time set on its completion has come; -1 means none was drawn
    // yet.
    if (ActiveDailyPuzzleIndex == -1 || DateTime::now() >= NextDailyPuzzleAt) {
        const std::string last = FormatBoardId(dailyPuzzleId, ActiveDailyPuzzleIndex);
        // The pointer may lead into the entry erased next, so it is cleared first.
        ActiveBoardState = nullptr;
        SavedBoardStates.erase(last);
        CompletedLevels.erase(last);
        ActiveDailyPuzzleIndex = dice().range(0, DailyPuzzleInfo.levelCount);
    }
    return StartLevel(dailyPuzzleId, ActiveDailyPuzzleIndex);
}

bool GameManager::StartNextLevel() {
    const bool last = isDaily() || ActiveLevelIndex + 1 >= GetCategoryInfo(ActiveCategory)->levelCount;
    if (!last && StartLevel(ActiveCategory, ActiveLevelIndex + 1)) return true;
    ActiveCategory = "", ActiveLevelIndex = -1;
    Save();
    return false;
}

std::optional<int> GameManager::OnWordFound(const Chain& tiles) {
    const auto word = ActiveBoardState->TrySelectWord(tiles);
    if (word) Save();
    return word;
}

bool GameManager::BoardComplete() {
    const std::string id = FormatBoardId(ActiveCategory, ActiveLevelIndex);
    const CategoryInfo& category = *GetCategoryInfo(ActiveCategory);
    const bool first = CompletedLevels.insert(id).second;
    // The level is inserted before counting, so the 25th of 25 sees a full category. Replaying it
    // later earns nothing, as the insert is no longer new.
    const bool rewarded = isDaily() || (first && GetCompletedLevelCount(category) == category.levelCount);
    if (isDaily()) NextDailyPuzzleAt = DateTime::today().addDays(1);
    ActiveBoardState = nullptr;
    SavedBoardStates.erase(id);
    --LevelsToCompleteBeforeAd;
    // Adds 1 or 0. The call is needed even for 0, because it also saves the completion.
    AddHint(rewarded);
    return rewarded;
}

bool GameManager::DisplayNextHint() {
    // The order matters: a letter is uncovered only if a hint can pay for it, and paid for only if
    // one was uncovered.
    if (!ActiveBoardState || hints() < 1 || !ActiveBoardState->DisplayNextHint()) return false;
    AddHint(-1);
    return true;
}

void GameManager::AddHint(int count) {
    record.user().add("hint", count);
    record.save();
    Save();
}

void GameManager::RestartBoard() {
    if (!ActiveBoardState) return;
    ActiveBoardState->restart();
    Save();
}

bool GameManager::IsLevelCompleted(const CategoryInfo& category, int levelIndex) const {
    return CompletedLevels.contains(FormatBoardId(category.name, levelIndex));
}

int GameManager::GetCompletedLevelCount(const CategoryInfo& category) const {
    int count = 0;
    for (int level = 0; level < category.levelCount; ++level) count += IsLevelCompleted(category, level);
    return count;
}

// Stops at the first gap: with levels 0, 1 and 3 done it gives 2, while the completed count is 3.
int GameManager::firstOpenLevel(const CategoryInfo& category) const {
    int level = 0;
    while (level < category.levelCount && IsLevelCompleted(category, level)) ++level;
    return level;
}

int GameManager::totalCompleted() const {
    int count = 0;
    for (const CategoryInfo& category : categoryInfos) count += GetCompletedLevelCount(category);
    return count;
}

void GameManager::restore(int passed) {
    int missing = passed - totalCompleted();
    if (missing <= 0) return;
    for (const CategoryInfo& category : categoryInfos)
        for (int level = 0; level < category.levelCount && missing > 0; ++level)
            missing -= CompletedLevels.insert(FormatBoardId(category.name, level)).second;
    Save();
}

}  // namespace Tovani::Game::Brain::WG
