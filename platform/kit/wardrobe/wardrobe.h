#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/data/decimal.h"
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// What a wardrobe is paid from.
struct Purse {
    const char* icon = "coin";
    std::function<engine::Decimal()> balance;
    using Step = std::function<void()>;
    /// Takes the price, calls `grant`, saves both at once, and calls `saved`. Without it nothing is ever spent: an
    /// item is the player's while the balance reaches its price, as with `Purse{"trophy", levelReached}`.
    std::function<void(int price, Step grant, Step saved)> pay = {};

    static Purse inRecord(const GameSpec& game, Name field, const char* icon = "coin");
    static Purse inSetting(std::string key, const char* icon = "coin");
    static Purse inFloatSetting(std::string key, const char* icon = "coin");
    static Purse luckyGems(const GameSpec& game);  ///< paid through the server: the item comes with its answer
};

/// A game's skins, cars or characters: what they cost, which are owned and which one is worn. It keeps nothing
/// itself, so make one wherever it is needed, and ask `wardrobe().worn()` when a run begins:
///
///     Wardrobe wardrobe() {
///         return {.items = {{"小狐", 0, "SS_FOX", "fox"}, {"熊猫", 50, "SS_PANDA", "panda"}},
///                 .purse = Purse::inRecord(spec(), "gold_coins"),
///                 .choice = Wardrobe::Choice::asIndex("SS_CURRENT_CHARACTER")};
///     }
///
/// All games share one settings store: keys must be the game's own. `views.h` shows it.
struct Wardrobe {
    struct Item {
        std::string title;
        int price = 0;            ///< 0: everybody has it. The first item should be such a one
        std::string key = {};     ///< of its ownership in the settings
        std::string sprite = {};  ///< unless the game draws it
    };
    using Items = std::vector<Item>;

    /// How ownership is stored. For a file or a record field, give two functions of your own.
    struct Ownership {
        std::function<bool(const Item&)> has;
        std::function<void(const Item&)> grant;
        static Ownership asFlag();                  ///< 1 under the item's key
        static Ownership asWord(std::string word);  ///< this text under it
    };
    /// How the worn item is stored; the same holds.
    struct Choice {
        std::function<int(const Items&)> read;
        std::function<void(const Items&, int)> write;
        static Choice asIndex(std::string key);
        static Choice asItemKey(std::string key);              ///< the item's key, as a text
        static Choice asFlags(std::vector<std::string> keys);  ///< one for each item: 1 for the worn one, else 0
    };

    Items items;
    Purse purse;
    Choice choice;
    Ownership ownership = Ownership::asFlag();
    bool buyingWears = true;
    bool spendsAll = true;   ///< false: the balance must be above the price
    bool keepsWorn = false;  ///< the worn item stays the player's when a balance that is only compared has fallen

    int count() const { return static_cast<int>(items.size()); }
    bool owns(int item) const;
    bool affords(int item) const {
        return spendsAll ? purse.balance() >= items[item].price : purse.balance() > items[item].price;
    }
    int worn() const;           ///< the first item when the stored one is unknown or not owned
    bool wear(int item) const;  ///< false: not owned
    /// False, and nothing happens, when it is owned already or too dear. `bought` comes once it is the player's.
    bool buy(int item, std::function<void()> bought = {}) const;
};

}  // namespace Tovani::Game
