#pragma once
#include <string>

namespace engine {

struct UrlParts {
    std::string scheme, host, port, path;
};
UrlParts splitUrl(const std::string& address);  // all empty when it is not valid

// An address for messages: its query may hold secrets.
std::string shownUrl(const std::string& address);

// True for https, and for http to this machine itself.
bool isAllowedUrl(const std::string& url);

// Requests and web views reach no host but this machine until the program allows it; tools and tests never do.
void allowOtherMachines();
bool isWithinReach(const std::string& url);

}  // namespace engine
