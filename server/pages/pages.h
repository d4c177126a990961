#pragma once

#include "server/core/call.h"

namespace server {

// The web shop's pages.
inline constexpr std::string_view pagesBase = "/shop/kupola/public/";

Response page(Services& services, const Request& request);

}  // namespace server
