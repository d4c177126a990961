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

}  // namespace engine
