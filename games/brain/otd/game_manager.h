#pragma once
#include "platform/gameframework/levels/localization.h"
#include "platform/gameframework/levels/paid_answers.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game::Brain::OTD {

inline constexpr Name MENU = "ZozAdeduVavoLevelMenu", MAIN = "ZozAdeduVavoMain";
inline constexpr PaidAnswers answers{"ZozAdeduVavo"};

struct Datas {
    static std::vector<std::string> getData();  ///< the levels, a line each
};

Localization& texts();

/// What the player has reached, as the settings store keeps it. Levels are counted from 0.
class GameManager {
public:
    /// The one being played or to be played next in this run of the app.
    static int cLevel();
    static void setLevel(int level);  ///< -1: the next one that isn't passed

    static int levelPassed();  ///< the highest open level; 260 once all are passed
    /// Takes up what the player's record knows and this phone doesn't: after a new installation.
    static void restore(int passed);
    static int score(int level);
    static int lvStar(int level);
    static int bestScore();  ///< sum over all levels

    /// Keeps the better time of the two, and opens the next level.
    static void win(int level, int secondsLeft, int stars);
};

}  // namespace Tovani::Game::Brain::OTD
