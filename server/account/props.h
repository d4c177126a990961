#pragma once

#include "server/core/call.h"

namespace server {

// Takes all the player's things of this kind, and tells how many gems they are worth: 0 when he has none.
Decimal sellProps(Store& store, const std::string& ucode, int type);

}  // namespace server
