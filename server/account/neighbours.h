#pragma once

#include "server/core/call.h"

namespace server {

// The accounts of a few strangers, so that a single player isn't alone: they reign, hold scores
// and answer bottles. Made when first asked for.
std::vector<Json> neighbours(Services& services);

}  // namespace server
