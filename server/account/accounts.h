#pragma once

#include "server/core/call.h"

namespace server {

// The account's whole record, as the app keeps it.
Json readAccount(Store& store, const std::string& ucode);
void writeAccount(Store& store, const Json& account);

// An account with the start gifts, kept under its mobile number.
Json createAccount(Services& services, const std::string& mobile, const std::string& nickname);
std::string findAccountByMobile(Store& store, const std::string& mobile);

// Adds to a balance of the account ("gem", "gold", "dot", "cash_voucher", "water"...), which never
// falls below 0, and gives the new one.
Decimal credit(Store& store, const std::string& ucode, std::string_view balance, const Decimal& amount);

// The factor on what games grant: full for VIPs.
Decimal vitality(const Json& account);

}  // namespace server
