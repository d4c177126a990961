/*
 * Shows a pointing hand to players without a best above zero, testing the run afresh each time the
 * hand asks for its gesture.
 */
#include "platform/gameframework/first_run_hand.h"

#include "engine/input/input.h"

namespace Tovani::Game {

bool isFirstRun(Shell& shell) {
    const GameUser& user = shell.user();
    // A nonzero score ends the first run, except where lower is better.
    const bool scored = user.score != 0 && !shell.spec.gameOver.lowerIsBetter;  // else it is a running clock
    return shell.playing() && !scored &&
           std::ranges::none_of(shell.spec.bests(), [&](const Best& best) { return user[best.best].toDouble() > 0; });
}

void addFirstRunHand(Shell& shell, engine::Object& parent, std::function<look::Gesture()> gesture) {
    parent.child("Hand").ordered(9).add<look::Hand>([&shell, gesture = std::move(gesture)] {
        return isFirstRun(shell) && !engine::Input::held() ? gesture() : look::Gesture{};
    });
}

}  // namespace Tovani::Game
