#pragma once

#include "server/core/call.h"

namespace server {

// A run of the King game that caught more assassins than the reigning king makes the player king.
void claimThrone(Call& call, const Json& score);

}  // namespace server
