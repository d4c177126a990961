/*
 * Finds the endpoint for a request by trying the whole path first, then the path without its last
 * part, which becomes the tail.
 */
#include "server/core/endpoints.h"

#include "server/games/game_records.h"

namespace server {
namespace {

// Expects the path in lower case, as only the endpoint's name is lowered here. The first match
// wins, and game endpoints are asked last.
std::optional<Endpoint> findEndpoint(std::string_view method, std::string_view path) {
    for (auto family : {accountEndpoints, currencyEndpoints, dailyEndpoints, propsEndpoints, walletEndpoints,
                        miningEndpoints, challengeEndpoints, farmTreeEndpoints, cropEndpoints, waterEndpoints,
                        kingEndpoints, rankingEndpoints, shopEndpoints, paymentEndpoints, bottleEndpoints})
        for (auto& endpoint : family())
            if (path.starts_with(endpoint.base) && lowerCase(endpoint.name) == path.substr(endpoint.base.size()) &&
                (endpoint.method.empty() || endpoint.method == method))
                return endpoint;
    return findGameEndpoint(path);
}

}  // namespace

std::optional<Route> findRoute(const Request& request) {
    auto path = lowerCase(request.path);
    if (auto endpoint = findEndpoint(request.method, path)) return Route{*endpoint, {}};
    auto slash = path.rfind('/');
    if (slash == std::string::npos) return {};
    if (auto endpoint = findEndpoint(request.method, std::string_view(path).substr(0, slash)))
        return Route{*endpoint, request.path.substr(slash + 1)};
    return {};
}

}  // namespace server
