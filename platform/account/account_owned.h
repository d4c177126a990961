#pragma once
#include <functional>

namespace Tovani {

/// Something that belongs to the signed-in player and goes when another one signs in.
/// Make these at namespace scope, so that all of them are known when that happens.
class AccountOwned {
public:
    explicit AccountOwned(std::function<void()> forget);
    ~AccountOwned();
    AccountOwned(const AccountOwned&) = delete;
    AccountOwned& operator=(const AccountOwned&) = delete;

    /// Leaves the saving of the settings to the caller, who writes the new account with it.
    static void forgetAll();

private:
    std::function<void()> onForget;
};

}  // namespace Tovani
