/*
 * Holds a ladder of challenges, five to a level, and the rung a player stands on. A run feeds it
 * in order: started, then a score event for each placed block, followed by a perfect event where
 * earned, then game over.
 */
#pragma once
#include <array>
#include <string>

namespace Tovani::Game::Agile::TT {

enum class Status { Inactive, Active, Completed };
// The order matters: from ScoreThreeTimes on, the block count goes back to zero after each run.
enum class ChallengeType { TotalScore, TotalPerfectScore, ScoreThreeTimes, SessionScore, SessionPerfectScore };

struct Challenge {
    ChallengeType type;
    const char* displayText;
    int targetValue, targetGames = 0;
    int achievedValue = 0, gamesPlayed = 0;
    Status status = Status::Inactive;

    bool isCompleted() const;
    std::string getDisplayText() const;
};

using Level = std::array<Challenge, 5>;
Level createLevel(int levelIndex);

/// The ladder. A challenge that is completed stays the current one until its run is over.
class LevelManager {
public:
    explicit LevelManager(int levelIndex = 0, int challengeIndex = 0);
    // Declared before currentChallenge, whose initializer reads both indices.
    int currentLevelIndex, currentChallengeIndex;
    Challenge currentChallenge;

    void onGameStartedEvent() { currentChallenge.status = Status::Active; }
    void onScoreEvent() { count(!countsPerfect()); }
    void onPerfectScoreEvent() { count(countsPerfect()); }
    void onGameOverEvent();

private:
    Challenge getChallenge() const { return createLevel(currentLevelIndex)[currentChallengeIndex]; }
    bool countsPerfect() const;
    void count(bool counts);
    void updateChallenge();
};

/// How far up it is.
inline int rungOf(const LevelManager& levels) { return 5 * levels.currentLevelIndex + levels.currentChallengeIndex; }

}  // namespace Tovani::Game::Agile::TT
