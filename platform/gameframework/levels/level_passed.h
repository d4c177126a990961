#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// What stands on the panel after a level.
struct PassedLevel {
    int stars = -1;                           ///< below 0: the game gives none
    float starTimes[3] = {0.3f, 0.4f, 0.5f};  ///< seconds until each one lands
    std::string level;                        ///< "LEVEL:12"
    std::vector<look::Panel::Fact> facts;
    std::function<void()> next;
    std::string nextText = "下一关";
    std::function<void()> replay;  ///< in place of the shell's
    float celebration = 1;         ///< seconds that the game itself takes to be glad
};

/// Ends the run: the record holds the level by then. Counts and reports it, and opens the panel.
void passLevel(Shell& shell, PassedLevel passed);

/// The panel alone, for games that report only the last level of a run.
void showPassedLevel(Shell& shell, const PassedLevel& passed, bool rewarded = false);

}  // namespace Tovani::Game
