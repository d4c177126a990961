#pragma once

#include "server/core/call.h"

namespace server {

// The state of an order as the server knows it: null when it was never placed.
Json readOrder(Store& store, const std::string& number);
void writeOrder(Store& store, const Json& order);
// Whether the player still has the vouchers that the order takes.
bool vouchersCover(Store& store, const Json& order);
struct Thanks {
    Decimal gems, water;
};
// What a buyer gets for it besides the goods; nothing for a gift.
Thanks thanksFor(const Json& order);
// The order as paid: its vouchers are spent, its buyer is thanked, and a king has his tribute.
Json settle(Store& store, Json order);
// Those paid and those whose payment was begun, the newest first.
std::vector<Json> placedOrders(Store& store, const std::string& ucode);

// The account's record that holds the numbers of a won product's cards, one for each win that isn't claimed.
std::string prizeName(int product);

}  // namespace server
