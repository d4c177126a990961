/*
 * Keeps a list of faults and hands them out to matching requests, each as often as its count says.
 * parse() turns a wish into a fault within fixed limits, and response() builds what is sent in the
 * endpoint's place. A mutex guards the list.
 */
#include "server/core/faults.h"

#include <algorithm>

namespace server {

std::optional<Fault> Fault::parse(const engine::Json& wish) {
    // The order must be that of Kind, because the index found here is cast to it.
    constexpr std::string_view kinds[] = {"error",  "status", "garbage", "empty", "silence",
                                          "answer", "late",   "delay",   "lost",  "cut"};
    auto kind = std::ranges::find(kinds, wish["kind"].text());
    if (kind == std::end(kinds)) return {};
    const int pause = wish["kind"].text() == "delay" ? 1000 : 0;
    return Fault{.kind = static_cast<Kind>(kind - std::begin(kinds)),
                 .endpoint = lowerCase(wish["endpoint"].text()),
                 .reason = wish["reason"].text("服务器繁忙，请稍后再试！"),
                 .status = std::clamp(wish["status"].toInt(500), 400, 599),
                 .milliseconds = std::clamp(wish["ms"].toInt(pause), 0, 60'000),
                 .times = std::max(wish["times"].toInt(1), 1)};
}

Response Fault::response() const {
    switch (kind) {
        case Kind::error: return {.body = engine::Json().set("error", 1).set("reason", reason).toText()};
        case Kind::status:
        case Kind::lost: return {.status = status, .body = "{}"};
        case Kind::garbage: return {.type = "text/html", .body = "<html>{\"error\":0,\"gem\":"};
        case Kind::silence: return {.silent = true};
        case Kind::late:
        case Kind::cut: return {.cut = true};
        case Kind::answer: return {.body = reason};
        // An empty answer is simply a default Response.
        default: return {};
    }
}

void Faults::add(Fault fault) {
    std::lock_guard lock(mutex);
    faults.push_back(std::move(fault));
}

void Faults::clear() {
    std::lock_guard lock(mutex);
    faults.clear();
}

std::optional<Fault> Faults::take(std::string_view path) {
    std::lock_guard lock(mutex);
    // The added slash lets the last part match whole: "gems" fits "/platform/api/gems" but not
    // "/platform/api/gemshop".
    auto parts = lowerCase(path) + '/';
    auto found = std::ranges::find_if(faults, [&](auto& fault) {
        return fault.endpoint.empty() || parts.find('/' + fault.endpoint + '/') != std::string::npos;
    });
    if (found == faults.end()) return {};
    // Copied first, since erasing would leave nothing to return.
    auto fault = *found;
    if (--found->times == 0) faults.erase(found);
    return fault;
}

}  // namespace server
