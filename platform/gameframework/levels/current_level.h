#pragma once
#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game {

/// For records that hold the level being played twice, as `level` and as "current_level".
inline void setCurrentLevel(GameUser& user, int level) {
    user.level = level;
    user.set("current_level", level);
}

}  // namespace Tovani::Game
