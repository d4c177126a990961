#pragma once
#include <string>

#include "games/brain/urb/rules.h"
#include "platform/gameframework/record/game_user.h"

/// Worlds and levels are counted from 0.
namespace Tovani::Game::Brain::URB {

namespace Const {
constexpr int NUMWORLD = 4, NUMLEVEL = 60;
}

/// Which level.
struct Selection {
    std::string mode;  ///< "Classic" or "Star"
    int world = 0, level = 0;

    static Selection of(const GameUser& user);  ///< the continue point, until the record has a mode
    void putInto(GameUser& user) const;
    bool operator==(const Selection&) const = default;
};

engine::Json levelRecord(const Selection& at);
std::optional<Level> GetLevel(const Selection& at);

/// The progress, in the plain settings.
namespace Prefs {
int GetUnlockedLevel(std::string_view mode, int world);  ///< also the number passed
bool IsWorldUnlocked(std::string_view mode, int world);
int GetCompletedLevel();
/// On a new phone the levels are those that the record counts; of its two numbers the larger worlds are not known
/// apart.
void restore(const GameUser& user);
int bestMove(const Selection& at);  ///< -1: never solved
int GetNumStar(const Selection& at);
void noteSolved(const Selection& at, int moves, int stars);  ///< the fewest moves, but the latest stars
void OnComplete(const Selection& at);                        ///< opens what follows, and continues there
Selection continuePlay();
void setContinuePlay(const Selection& at);
}  // namespace Prefs

}  // namespace Tovani::Game::Brain::URB
