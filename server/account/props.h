#pragma once

#include "server/core/call.h"

namespace server {

// Takes all the player's things of this kind for so many gems. False when they aren't worth that.
bool sellProps(Store& store, const std::string& ucode, int type, const Decimal& gems);

}  // namespace server
