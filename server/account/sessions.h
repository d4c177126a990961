#pragma once

#include "server/core/store.h"

namespace server {

// Who is signed in. Tokens and passwords are kept as hashes only.

// A new token for the account.
std::string openSession(Store& store, const std::string& ucode);
// The account that the token belongs to, or empty.
std::string sessionOwner(Store& store, const std::string& token);

// `passwordHash` is the MD5 that the app sends, in either letter case.
void setPassword(Store& store, const std::string& ucode, const std::string& passwordHash);
bool isPassword(Store& store, const std::string& ucode, const std::string& passwordHash);

}  // namespace server
