/*
 * Joins a request's fields as name=value& in the map's order, appends the key and hashes the
 * whole.
 */
#include "platform/account/signing.h"

#include <cstdlib>

#include "engine/data/hash.h"

namespace Tovani {

const std::string& signingKey() {
    // Read once, on the first call; a later change of the setting has no effect. An empty setting
    // counts as unset.
    static const std::string key = [] {
        const char* setting = std::getenv("ORCHARD_SIGN_KEY");
        return std::string(setting && *setting ? setting : SIGN_KEY);
    }();
    return key;
}

bool signsWithDevelopmentKey() { return signingKey() == DEVELOPMENT_KEY; }

std::string Util::signedText(const engine::Json& value, int decimals) {
    if (decimals >= 0) return value.toDecimal().toFixed(decimals);
    const std::string text = value.text();
    const bool isFraction = value.isNumber() && text.find_first_of(".eE") != text.npos;
    // A number such as 0.5 or 1e3 goes through float, while 12 or a string keeps its text.
    return isFraction ? engine::Decimal(value.toFloat()).toText() : text;
}

std::string Util::GetAppSign(const std::map<std::string, std::string>& fields) {
    std::string text;
    for (const auto& [name, value] : fields) text += name + '=' + value + '&';
    return engine::md5(text + "key=" + signingKey(), engine::HexCase::Upper);
}

}  // namespace Tovani
