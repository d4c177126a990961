#pragma once
#include <map>
#include <set>

#include "engine/data/date_time.h"
#include "games/brain/wg/board_state.h"

namespace Tovani::Game::Brain::WG {

/// What is kept on the phone. Its text is JSON but for True and False, and for texts that are never escaped.
struct SaveFile {
    static constexpr std::string_view fileName = "brain_wg_save.dat";
    static constexpr int adLevelCompleteAmount = 5;

    std::string ActiveCategory;
    int ActiveLevelIndex = 0, ActiveDailyPuzzleIndex = -1;
    engine::DateTime NextDailyPuzzleAt;
    int LevelsToCompleteBeforeAd = adLevelCompleteAmount;
    std::map<std::string, BoardState> SavedBoardStates;
    std::set<std::string> CompletedLevels;

    static std::optional<SaveFile> read(std::string_view text);  ///< none when it is damaged
    std::string toText(int currentHints) const;
};

}  // namespace Tovani::Game::Brain::WG
