#pragma once

#include "server/core/call.h"

namespace server {

// The state of an order as the server knows it: null when it was never placed.
Json readOrder(Store& store, const std::string& number);
void writeOrder(Store& store, const Json& order);
std::vector<Json> paidOrders(Store& store, const std::string& ucode);  // the newest first

}  // namespace server
