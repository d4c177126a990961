#pragma once

#include "server/core/call.h"

namespace server {

// A bottle that a stranger threw.
Json strangersBottle(Services& services);

}  // namespace server
