/*
 * Looks up three fixed accounts by mobile number and creates those that don't exist yet, so later
 * calls find the same people, in the order of the table.
 */
#include "server/account/neighbours.h"

#include "server/account/accounts.h"

namespace server {

std::vector<Json> neighbours(Services& services) {
    constexpr std::pair<const char*, const char*> people[] = {
        {"19900000001", "阿禾"}, {"19900000002", "老船长"}, {"19900000003", "小满"}};
    std::vector<Json> accounts;
    for (auto& [mobile, name] : people) {
        auto ucode = findAccountByMobile(services.store, mobile);
        accounts.push_back(ucode.empty() ? createAccount(services, mobile, name) : readAccount(services.store, ucode));
    }
    return accounts;
}

}  // namespace server
