/*
 * Takes addresses apart with curl's URL parser and judges them by their parts. splitUrl() does the
 * parsing for the functions after it, so an address that curl refuses reaches them as empty parts.
 * The one shared state is the flag that opens hosts beyond this machine; it starts closed, and
 * nothing here closes it again.
 */
#include "engine/net/url.h"

#include <arpa/inet.h>
#include <curl/curl.h>
#include <atomic>
#include <memory>

#include "engine/core/concat.h"

namespace engine {

namespace {

std::atomic<bool> otherMachinesAllowed = false;

std::string urlPart(CURLU* url, CURLUPart part) {
    char* text = nullptr;
    // With no port in the address curl gives the scheme's own, so https yields 443; a part that is
    // absent comes back empty.
    if (curl_url_get(url, part, &text, CURLU_DEFAULT_PORT) != CURLUE_OK) return {};
    std::string result = text;
    curl_free(text);
    return result;
}

bool isLoopback(const std::string& host) {
    in_addr address{};
    if (inet_pton(AF_INET, host.c_str(), &address) == 1) return ntohl(address.s_addr) >> 24 == 127;
    return host == "localhost" || host == "[::1]";
}

}  // namespace

UrlParts splitUrl(const std::string& address) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) return {};
    return {urlPart(url.get(), CURLUPART_SCHEME), urlPart(url.get(), CURLUPART_HOST),
            urlPart(url.get(), CURLUPART_PORT), urlPart(url.get(), CURLUPART_PATH)};
}

std::string shownUrl(const std::string& address) {
    const UrlParts parts = splitUrl(address);
    return parts.host.empty() ? "an address that is not valid" : concat(parts.scheme, "://", parts.host, parts.path);
}

bool isAllowedUrl(const std::string& url) {
    const UrlParts parts = splitUrl(url);
    return parts.scheme == "https" || (parts.scheme == "http" && isLoopback(parts.host));
}

void allowOtherMachines() { otherMachinesAllowed = true; }

bool isWithinReach(const std::string& url) {
    const std::string host = splitUrl(url).host;
    return otherMachinesAllowed || host.empty() || isLoopback(host);
}

}  // namespace engine
