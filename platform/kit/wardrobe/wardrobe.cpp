/*
 * Connects a shop's items to stored state: purses supply a balance and a way to pay, ownerships
 * and choices read and write what the player has, and the `Wardrobe` methods combine them. A
 * purchase runs from `buy` into the purse's `pay`, which takes the price, calls back to grant the
 * item and perhaps put it on, saves, and then reports. `worn` and `wear` both go through `owns`.
 */
#include "platform/kit/wardrobe/wardrobe.h"

#include "engine/data/settings.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/gameframework/record/wallet.h"

namespace Tovani::Game {

using engine::Decimal;
using engine::settings;

// Spending more than is there ends at zero: from 30, a count of 50 gives -20, which is then set to
// 0.
static void reduceDimondCount(GameUser& user, Name field, int count) {
    user.add(field, -count);
    if (user[field].toDecimal() < 0) user.set(field, 0);
}

// The functions hold `game` by reference, so the spec must outlive the purse.
Purse Purse::inRecord(const GameSpec& game, Name field, const char* icon) {
    return {icon, [&game, field] { return GameRecord::of(game).user()[field].toDecimal(); },
            [&game, field](int price, Step grant, Step saved) {
                reduceDimondCount(GameRecord::of(game).user(), field, price);
                grant();
                GameRecord::of(game).save();
                saved();
            }};
}

namespace {

Purse settingPurse(const char* icon, std::function<Decimal()> balance, std::function<void(int)> take) {
    return {icon, std::move(balance), [take](int price, Purse::Step grant, Purse::Step saved) {
                // With ownership kept in the settings, price and item are both written before the
                // one save, so neither is stored without the other.
                take(price);
                grant();
                settings().save();
                saved();
            }};
}

}  // namespace

Purse Purse::inSetting(std::string key, const char* icon) {
    return settingPurse(
        icon, [key] { return Decimal(settings().getInt(key)); }, [key](int price) { settings().add(key, -price); });
}

Purse Purse::inFloatSetting(std::string key, const char* icon) {
    return settingPurse(
        icon, [key] { return Decimal(settings().getFloat(key)); },
        [key](int price) { settings().setFloat(key, settings().getFloat(key) - static_cast<float>(price)); });
}

Purse Purse::luckyGems(const GameSpec& game) {
    return {"gem-stone", [] { return BaseUser::GetLuckyGems(); },
            [&game](int price, Step grant, Step saved) {
                Loading::Show();
                // A refusal ends in the notice alone: neither `grant` nor `saved` runs. Both are
                // copied, as the answer may come after `pay` has returned.
                buy(game, "Gem", price, GemExchangeType::buyProps, [grant, saved](bool paid, std::string_view reason) {
                    Loading::Hide();
                    if (!paid) return tellBought(false, reason);
                    grant();
                    settings().save();
                    saved();
                });
            }};
}

Wardrobe::Ownership Wardrobe::Ownership::asFlag() {
    return {[](const Item& item) { return settings().getInt(item.key) == 1; },
            [](const Item& item) { settings().setInt(item.key, 1); }};
}

Wardrobe::Ownership Wardrobe::Ownership::asWord(std::string word) {
    return {[word](const Item& item) { return settings().getText(item.key) == word; },
            [word](const Item& item) { settings().setText(item.key, word); }};
}

Wardrobe::Choice Wardrobe::Choice::asIndex(std::string key) {
    return {[key](const Items&) { return settings().getInt(key); },
            [key](const Items&, int item) { settings().setInt(key, item); }};
}

// A text that matches no key reads as `items.size()`, which `owns` rejects, so `worn` falls back
// to 0.
Wardrobe::Choice Wardrobe::Choice::asItemKey(std::string key) {
    return {[key](const Items& items) {
                return static_cast<int>(std::ranges::find(items, settings().getText(key), &Item::key) - items.begin());
            },
            [key](const Items& items, int item) { settings().setText(key, items[item].key); }};
}

// The first flag set wins; with none, the index is one past the last key. Writing covers the whole
// list, which clears the former choice.
Wardrobe::Choice Wardrobe::Choice::asFlags(std::vector<std::string> keys) {
    return {[keys](const Items&) {
                const auto set = [](const std::string& key) { return settings().getInt(key) == 1; };
                return static_cast<int>(std::ranges::find_if(keys, set) - keys.begin());
            },
            [keys](const Items&, int item) {
                for (int i = 0; i < std::ssize(keys); ++i) settings().setInt(keys[i], i == item);
            }};
}

bool Wardrobe::owns(int item) const {
    if (item < 0 || item >= count()) return false;
    // Asks `choice` directly: `worn` calls `owns`, so using it here would recurse without end.
    if (keepsWorn && choice.read(items) == item) return true;
    return items[item].price == 0 || (purse.pay ? ownership.has(items[item]) : affords(item));
}

int Wardrobe::worn() const {
    const int stored = choice.read(items);
    return owns(stored) ? stored : 0;
}

bool Wardrobe::wear(int item) const {
    if (!owns(item)) return false;
    choice.write(items, item);
    settings().save();
    return true;
}

bool Wardrobe::buy(int item, std::function<void()> bought) const {
    // Without `pay`, a priced item that can be afforded is already owned, so one of these tests
    // stops here and the empty function is never called.
    if (item < 0 || item >= count() || owns(item) || !affords(item)) return false;
    // A copy: the server's answer may come when the shop has been left.
    const auto grant = [copy = *this, item] {
        copy.ownership.grant(copy.items[item]);
        if (copy.buyingWears) copy.choice.write(copy.items, item);
    };
    // An empty `bought` is replaced, because calling an empty std::function throws. True means
    // only that payment was started.
    purse.pay(items[item].price, grant, bought ? std::move(bought) : [] {});
    return true;
}

}  // namespace Tovani::Game
