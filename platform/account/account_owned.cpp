/*
 * Clears what memory holds for one player and hands the settings to the next. Each AccountOwned
 * enters itself in a shared list while it lives, and forgetAll runs their callbacks.
 */
#include "platform/account/account_owned.h"

#include <algorithm>
#include <vector>

#include "engine/data/settings.h"

namespace Tovani {

/// The phone's, whoever plays. All other settings are the player's.
static constexpr std::string_view phonesKeys[] = {
    "baseuserUser", "DeviceId",   "IsNewUser",        "IsShowAd",
    "SliderCount",  "AppVersion", "KingRankDataUser", "ProductCategoryUser",
};

void changePlayer(std::string_view from, std::string_view to) {
    AccountOwned::forgetAll();
    engine::settings().changeOwner(
        from, to, [](std::string_view key) { return std::ranges::find(phonesKeys, key) != std::end(phonesKeys); });
}

// Inside a function, so that the list exists before the first object at namespace scope enters
// itself, whichever source file starts first, and outlives them at exit.
static std::vector<AccountOwned*>& all() {
    static std::vector<AccountOwned*> list;
    return list;
}

AccountOwned::AccountOwned(std::function<void()> forget) : onForget(std::move(forget)) { all().push_back(this); }

AccountOwned::~AccountOwned() { std::erase(all(), this); }

void AccountOwned::forgetAll() {
    for (const AccountOwned* owned : all()) owned->onForget();
}

}  // namespace Tovani
