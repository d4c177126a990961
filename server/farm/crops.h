#pragma once

#include "server/core/call.h"

namespace server {

// The account's crop, as the app keeps it. `completed` becomes true when the shop has given the reward
// for a ripe one.
Json readCrop(Store& store, const std::string& ucode);
void writeCrop(Store& store, const std::string& ucode, const Json& crop);
// A rose (1) or a fortune tree (2) that has had so much water.
void growCrop(Services& services, const std::string& ucode, int kind, int grams);

}  // namespace server
