/*
 * Appends one JSON line for each entry and reads them back from a byte position. One mutex covers
 * both, and since() opens the file anew for each call. withoutSecrets() is a separate step that
 * add() doesn't take itself.
 */
#include "server/core/request_log.h"

#include <algorithm>

namespace server {

using engine::Json;

// Mobile numbers stand under many names and inside texts, so they are known by their form: 138********.
static std::string withoutMobileNumbers(std::string text) {
    constexpr const char* digits = "0123456789";
    // Goes from one run of digits to the next. Only a run of exactly 11 that starts with 1 is
    // masked, so a 12-digit number stays whole.
    for (size_t from = 0, to; (from = text.find_first_of(digits, from)) != text.npos; from = to) {
        to = std::min(text.find_first_not_of(digits, from), text.size());
        if (to - from == 11 && text[from] == '1') text.replace(from + 3, 8, 8, '*');
    }
    return text;
}

RequestLog::RequestLog(const std::filesystem::path& file) : logFile(file), stream(file, std::ios::app) {}

void RequestLog::add(const Json& entry) {
    std::lock_guard lock(mutex);
    // Flushed at once, because since() reads the file through another stream.
    stream << entry.toText() << '\n' << std::flush;
}

Json RequestLog::since(std::int64_t place) {
    std::lock_guard lock(mutex);
    std::ifstream file(logFile);
    file.seekg(place);
    Json entries = Json::List();
    for (std::string line; std::getline(file, line);) {
        entries.add(Json::parse(line).value_or(Json()));
        // The extra 1 is the line break: from place 0, lines of 10 and 20 bytes give 32 as the
        // next place. An unreadable line counts too and becomes a null entry.
        place += static_cast<std::int64_t>(line.size()) + 1;
    }
    return Json().set("next", place).set("entries", entries);
}

Json RequestLog::withoutSecrets(const Json& value) {
    constexpr std::array<std::string_view, 10> secrets = {
        "mobile", "pwd", "pwd_encry", "password", "token", "sign", "verify_code", "code", "activationCode", "acode"};
    if (value.isList()) {
        Json list = Json::List();
        for (auto& item : value.items()) list.add(withoutSecrets(item));
        return list;
    }
    if (value.isText()) return withoutMobileNumbers(value.text());
    if (!value.isObject()) return value;
    Json object = Json::Object();
    // A secret member is dropped with its name, at whatever depth it stands.
    for (auto& [name, member] : value.members())
        if (std::ranges::find(secrets, name) == secrets.end()) object.set(name, withoutSecrets(member));
    return object;
}

}  // namespace server
