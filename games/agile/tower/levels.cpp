/*
 * Builds the five challenges of a level and moves a player along them. Score events add to the
 * current challenge's count and the end of a run can add a finished game; after either, the same
 * check decides whether the challenge is done. The indices then move on at once, but the challenge
 * itself is swapped when the run is over.
 */
#include "games/agile/tower/levels.h"

#include <algorithm>

namespace Tovani::Game::Agile::TT {

bool Challenge::isCompleted() const {
    if (status != Status::Active) return status == Status::Completed;
    return gamesPlayed >= targetGames && achievedValue >= targetValue;
}

std::string Challenge::getDisplayText() const {
    // {0} becomes the target, {1} the progress and {2} the number of games; where games are asked
    // for, progress counts games, as in (2/3).
    const int values[]{targetValue, targetGames > 0 ? gamesPlayed : achievedValue, targetGames};
    std::string text = displayText;
    for (size_t at; (at = text.find('{')) != std::string::npos;)
        text.replace(at, 3, std::to_string(values[text[at + 1] - '0']));
    return text;
}

Level createLevel(int levelIndex) {
    using enum ChallengeType;
    const int n = levelIndex + 1;
    return {{{TotalScore, "Place {0} blocks total ({1}/{0})", 10 * n},
             {TotalPerfectScore, "Place {0} perfect blocks total ({1}/{0})", 5 * n},
             {ScoreThreeTimes, "Play {2} games by placing {0} blocks ({1}/{2})", 4 * n, 3},
             {SessionScore, "Place {0} blocks in 1 game", 5 * n},
             {SessionPerfectScore, "Place {0} perfect blocks in 1 game", 3 * n}}};
}

LevelManager::LevelManager(int levelIndex, int challengeIndex)
    : currentLevelIndex(std::clamp(levelIndex, 0, 1'000'000)),
      currentChallengeIndex(std::clamp(challengeIndex, 0, 4)),
      currentChallenge(getChallenge()) {}

bool LevelManager::countsPerfect() const {
    return currentChallenge.type == ChallengeType::TotalPerfectScore ||
           currentChallenge.type == ChallengeType::SessionPerfectScore;
}

void LevelManager::count(bool counts) {
    currentChallenge.achievedValue += counts;
    updateChallenge();
}

void LevelManager::updateChallenge() {
    // A completed challenge is no longer Active, so more blocks in the same run can't move the
    // indices twice.
    if (currentChallenge.status != Status::Active || !currentChallenge.isCompleted()) return;
    currentChallenge.status = Status::Completed;
    if (++currentChallengeIndex == 5) ++currentLevelIndex, currentChallengeIndex = 0;
}

void LevelManager::onGameOverEvent() {
    currentChallenge.gamesPlayed += currentChallenge.achievedValue >= currentChallenge.targetValue;
    // Must come before the reset below: the third game of three completes its challenge here,
    // while the count still stands at the target.
    updateChallenge();
    if (currentChallenge.type >= ChallengeType::ScoreThreeTimes) currentChallenge.achievedValue = 0;
    if (currentChallenge.status == Status::Completed) currentChallenge = getChallenge();
}

}  // namespace Tovani::Game::Agile::TT
