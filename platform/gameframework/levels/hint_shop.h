#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// Sells hints for lucky gems, into the record field that the catalogue names.
class HintShop {
public:
    struct Pack {
        int price, hints;
    };
    static constexpr Pack packs[] = {{30, 20}, {60, 45}, {90, 100}};

    /// `onBought` once the hints are in the record.
    static int owned(Shell& shell) { return shell.user().number(shell.spec.shop.hints); }
    static void open(Shell& shell, std::function<void()> onBought = {});
    static void buy(const GameSpec& game, const Pack& pack, std::function<void()> onBought);
};

}  // namespace Tovani::Game
