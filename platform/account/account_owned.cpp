#include "platform/account/account_owned.h"

namespace Tovani {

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
