#pragma once
#include "platform/account/gems.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// A run that goes on for lucky gems.
struct Revive {
    Gems trade;              ///< its amount is the price
    int used = 0, most = 3;  ///< in this run; at most 0: as often as it is paid for
    const char* tooPoor = " 幸运宝石不足 ：( ";
    std::function<void()> revived;  ///< paid, and the run goes on
};

/// For the `buttons` of an `Ending`.
look::Panel::Choice reviveButton(Shell& shell, Revive revive);

}  // namespace Tovani::Game
