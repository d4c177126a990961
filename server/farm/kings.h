#pragma once

#include "server/core/call.h"

namespace server {

// A run of the King game that caught more assassins than the reigning king makes the player king.
void claimThrone(Call& call, const Json& score);
void crownPlayer(Services& services, const Json& account, const Json& score);

// Counts a paid tribute for the king, if he still reigns.
void countTribute(Store& store, const std::string& ucode, const Decimal& worth);
bool reigns(Call& call);  // the account that asks is king

}  // namespace server
