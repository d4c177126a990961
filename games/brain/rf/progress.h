#pragma once
#include "engine/data/settings.h"
#include "games/brain/rf/rules.h"
#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game::Brain::RF {

inline constexpr Name MENU = "DurizavSelectLevel", MAIN = "DurizavMain";

namespace Constants {
inline constexpr Name PrefsIsSoundOn = "IsSoundOn", PrefsSessionCount = "SessionCount",
                      PrefsIsAvailable = "IsAvailable";
}

inline std::string availableKey(int index) { return engine::concat(Constants::PrefsIsAvailable, index); }
inline bool isSoundOn() { return engine::settings().getInt(Constants::PrefsIsSoundOn) == 1; }

/// The record's best is an index, so only the phone knows whether the first level has been passed.
inline int levelsPassed(const GameUser& user) {
    return std::min(levelCount, user.best_level > 0 ? user.best_level + 1 : engine::settings().getInt(availableKey(1)));
}

}  // namespace Tovani::Game::Brain::RF
