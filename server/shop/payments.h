#pragma once

#include "server/core/call.h"

namespace server {

// The state of an order as the server knows it: null when it was never placed.
Json readOrder(Store& store, const std::string& number);

}  // namespace server
