#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

/// Sells hints and the like for lucky gems, into a field of the record.
///
///     HintShop::open(shell);  // the usual hints
///     HintShop::open(shell, {{.field = "bombs", .name = "bombs", .icon = "bomb", .noun = "炸弹", .note =
///     "炸开一堵墙"}});
class HintShop {
public:
    struct Pack {
        int price, amount;
    };
    struct Product {
        Name field = {};    ///< of the record; else the one that the game's row names for hints
        Name name = "Gem";  ///< of the trade, as the server gets it
        Name icon = "light-bulb", noun = "提示", note = "难住了就看一眼";
        std::vector<Pack> packs = {{30, 20}, {60, 45}, {90, 100}};
    };

    static int owned(Shell& shell) { return shell.user().number(shell.spec.shop.hints); }
    static std::string countText(Shell& shell);  ///< "提示 3"
    /// Takes one from the record and saves. False when there is none: the shop opens.
    static bool spend(Shell& shell);
    static look::Panel::Choice way(Shell& shell);  ///< to the shop, for a panel

    /// `onBought` once the goods are in the record. A panel has room for five packs in all.
    static void open(Shell& shell, std::function<void()> onBought = {});
    static void open(Shell& shell, const std::vector<Product>& products, std::function<void()> onBought = {});

private:
    static void buy(const GameSpec& game, const Product& product, Pack pack, std::function<void()> onBought);
};

}  // namespace Tovani::Game
