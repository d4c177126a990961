#pragma once
#include <functional>
#include <string_view>

namespace Tovani {

/// Gives the phone to another player. What the settings hold is set aside for the old one, and the new one's comes
/// back; saving is left to the caller, who writes the new account with it.
void changePlayer(std::string_view from, std::string_view to);

/// What is held in memory for the signed-in player, or known only from the servers, and goes when another one signs in.
/// Make these at namespace scope, so that all of them are known when that happens.
class AccountOwned {
public:
    explicit AccountOwned(std::function<void()> forget);
    ~AccountOwned();
    AccountOwned(const AccountOwned&) = delete;
    AccountOwned& operator=(const AccountOwned&) = delete;

    static void forgetAll();

private:
    std::function<void()> onForget;
};

}  // namespace Tovani
