#pragma once
#include "engine/core/time.h"
#include "platform/account/base_user.h"

namespace Tovani {

/// The account is read once a second, not every frame, and at once when another player has it.
class OnceASecond {
public:
    bool isDue() {
        if (readAt >= 0 && engine::Time::real < readAt + 1 && player == BaseUser::GetUCode()) return false;
        readAt = engine::Time::real;
        player = BaseUser::GetUCode();
        return true;
    }

private:
    double readAt = -1;
    std::string player;
};

}  // namespace Tovani
