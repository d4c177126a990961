/*
 * Splits URL-encoded text into decoded fields and looks values up by name, the last of equal names
 * winning.
 */
#include "server/http/message.h"

#include <algorithm>

#include "engine/data/encoding.h"

namespace server {

std::string Request::header(std::string_view lowerCaseName) const { return valueOf(headers, lowerCaseName); }

static std::string decodeField(std::string_view text) {
    std::string blanks(text);
    // Plus signs become blanks before the percent codes are decoded, so that %2B still yields a
    // real plus.
    std::ranges::replace(blanks, '+', ' ');
    return engine::percentUnescaped(blanks);
}

Fields parseForm(std::string_view text) {
    Fields fields;
    while (!text.empty()) {
        auto pair = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(pair.size() + 1, text.size()));
        if (pair.empty()) continue;
        // Without an equals sign the whole pair is the name: "a&b=1" gives a with empty text and b
        // with 1.
        auto equals = std::min(pair.find('='), pair.size());
        fields.emplace_back(decodeField(pair.substr(0, equals)),
                            decodeField(pair.substr(std::min(equals + 1, pair.size()))));
    }
    return fields;
}

std::string valueOf(const Fields& fields, std::string_view name) {
    for (auto field = fields.rbegin(); field != fields.rend(); ++field)
        if (field->first == name) return field->second;
    return {};
}

}  // namespace server
