#pragma once

#include <span>

#include "server/core/call.h"

namespace server {

// The endpoints of each family.
std::span<const Endpoint> accountEndpoints();
std::span<const Endpoint> currencyEndpoints();
std::span<const Endpoint> dailyEndpoints();
std::span<const Endpoint> propsEndpoints();
std::span<const Endpoint> walletEndpoints();
std::span<const Endpoint> miningEndpoints();
std::span<const Endpoint> challengeEndpoints();
std::span<const Endpoint> farmTreeEndpoints();
void openFruits(Store& store, const std::string& ucode, int count);  // the ones before the last are passed
std::span<const Endpoint> cropEndpoints();
std::span<const Endpoint> waterEndpoints();
std::span<const Endpoint> kingEndpoints();
std::span<const Endpoint> rankingEndpoints();
std::span<const Endpoint> shopEndpoints();
std::span<const Endpoint> paymentEndpoints();
std::span<const Endpoint> bottleEndpoints();

struct Route {
    Endpoint endpoint;
    std::string tail;
};

// The endpoint that a request is for.
std::optional<Route> findRoute(const Request& request);

}  // namespace server
