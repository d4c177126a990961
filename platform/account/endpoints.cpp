/*
 * Turns a `Base` into the start of an address, either the real server's or a path below one local
 * server that stands in for all of them. The choice is made anew at each call.
 */
#include "platform/account/endpoints.h"

#include <cstdlib>

namespace Tovani {
namespace {

struct Address {
    std::string_view real;
    std::string_view local;  ///< behind the local server's address
};

// In the order of `Base`.
constexpr Address addresses[] = {
    {"https://" HOST_ACCOUNT "/", "/account/"},     {"https://" HOST_PLATFORM "/api/", "/platform/api/"},
    {"https://" HOST_GAMES "/api/", "/games/api/"}, {"https://" HOST_RANKS "/api/", "/ranks/api/"},
    {"https://" HOST_SHOP "/", "/shop/"},           {"https://" HOST_ROOT "/old/", "/old/"},
    {"https://" HOST_PICTURES "/", "/pictures/"},
};

// The environment is read once, at the first call; after that `useLocalServer` alone changes the
// text.
std::string& localServer() {
    static std::string address = [] {
        const char* setting = std::getenv("ORCHARD_SERVER");
        return std::string(setting ? setting : "");
    }();
    return address;
}

}  // namespace

std::string baseAddress(Base base) {
    const Address& address = addresses[static_cast<std::size_t>(base)];
    if (localServer().empty()) return std::string(address.real);
    return localServer() + std::string(address.local);
}

const std::string& localServerAddress() { return localServer(); }

void useLocalServer(std::string address) { localServer() = std::move(address); }

}  // namespace Tovani
