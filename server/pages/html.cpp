/*
 * Puts pages together from patterns and values. Plain text is escaped once, as it becomes a Value,
 * while Html goes in as it is, so fill can copy codes without looking into them.
 */
#include "server/pages/html.h"

#include <algorithm>

#include "engine/data/encoding.h"
#include "platform/account/build_settings.h"

namespace server {

Value::Value(std::string_view text) {
    for (char c : text) {
        switch (c) {
            case '&': code += "&amp;"; break;
            case '<': code += "&lt;"; break;
            case '>': code += "&gt;"; break;
            case '"': code += "&quot;"; break;
            case '\'': code += "&#39;"; break;
            default: code += c;
        }
    }
}

Html fill(std::string_view pattern, std::initializer_list<std::pair<std::string_view, Value>> values) {
    Html page;
    while (true) {
        // Braces are looked for in the pattern alone, so one inside a value stays text. Each {
        // needs its }, since the loop moves on past the closing one.
        auto open = pattern.find('{');
        page.code += pattern.substr(0, open);
        if (open == pattern.npos) return page;
        auto close = pattern.find('}', open);
        auto name = pattern.substr(open + 1, close - open - 1);
        auto value = std::ranges::find(values, name, [](auto& v) { return v.first; });
        // A name without a value leaves nothing behind.
        if (value != values.end()) page.code += value->second.code;
        pattern.remove_prefix(close + 1);
    }
}

std::string link(std::string_view page, AddressFields fields) {
    std::string address(page);
    char mark = '?';
    for (auto& [name, value] : fields) {
        // The first field gets '?' and later ones '&'. Names aren't escaped.
        address += std::exchange(mark, '&') + std::string(name) + '=' + engine::percentEscaped(value);
    }
    return address;
}

std::string message(AddressFields fields) {
    return link(std::string(Tovani::BuildSettings::pageMessages) + ":", fields);
}

Html price(const engine::Decimal& yuan) {
    return fill("<b class=price><small>¥</small>{yuan}</b>", {{"yuan", yuan.toFixed(2)}});
}

}  // namespace server
