#pragma once
#include "games/brain/wg/categories.h"
#include "games/brain/wg/save_file.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game::Brain::WG {

/// Which board is played, what is done, the daily puzzle and the hints. Every change is saved at once.
class GameManager : public SaveFile {
public:
    static constexpr int startingHints = 5;
    static constexpr int totalLevels = [] {
        int sum = 0;
        for (const CategoryInfo& category : categoryInfos) sum += category.levelCount;
        return sum;
    }();

    explicit GameManager(GameRecord& record);
    GameManager(const GameManager&) = delete;

    BoardState* ActiveBoardState = nullptr;  ///< none between boards

    /// These are false when the board can't be read.
    bool StartLevel(std::string_view category, int levelIndex);
    bool StartDailyPuzzle();
    bool StartNextLevel();  ///< or when there is no next one; then no category is active any more

    std::optional<int> OnWordFound(const Chain& tiles);
    bool BoardComplete();  ///< whether it has earned a hint
    bool DisplayNextHint();
    void RestartBoard();

    int hints() const { return record.user().number("hint"); }
    bool isDaily() const { return ActiveCategory == dailyPuzzleId; }
    bool IsLevelCompleted(const CategoryInfo& category, int levelIndex) const;
    int GetCompletedLevelCount(const CategoryInfo& category) const;
    int firstOpenLevel(const CategoryInfo& category) const;  ///< its level count when all are done
    int totalCompleted() const;
    void restore(int passed);  ///< on a new phone; only their number is known, so they are the first ones

private:
    void AddHint(int count = 1);
    void Save() const;
    bool LoadSave();

    GameRecord& record;
};

}  // namespace Tovani::Game::Brain::WG
