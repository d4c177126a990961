/*
 * Reads single values out of Json for the record templates, each overload returning false when the
 * value does not fit. Null is accepted by all of them: it empties a string, makes a Text absent
 * and leaves the other kinds as they were.
 */
#include "engine/data/record.h"

#include <cmath>

namespace engine {

bool fromTree(const Json& json, bool& value) {
    value = json.toBool(value);
    return json.isBool() || json.isNull() || json.isNumber() || json.text() == "true" || json.text() == "false";
}

bool fromTree(const Json& json, std::string& value) {
    value = json.isBool() ? concat(json.toBool()) : json.text();
    return !json.isList() && !json.isObject();
}

bool fromTree(const Json& json, Text& value) {
    if (json.isNull()) {
        value = nullptr;
        return true;
    }
    std::string text;
    const bool good = fromTree(json, text);
    value = std::move(text);
    return good;
}

bool fromTree(const Json& json, Decimal& value) {
    if (json.isNull()) return true;
    const auto number = Decimal::parse(json.text());
    value = number.value_or(value);
    return number.has_value();
}

bool fromTree(const Json& json, DateTime& value) {
    if (json.isNull()) return true;
    const auto moment = DateTime::parse(json.text());
    value = moment.value_or(value);
    return moment.has_value();
}

bool fromTree(const Json& json, std::int64_t& value) {
    if (json.isNull()) return true;
    const auto number = Decimal::parse(json.text());
    // 2.5 cannot equal a Decimal made of a whole number, so it is refused here and not cut to 2 as
    // in Json::toInt64().
    if (!number || *number != Decimal(number->toInt())) return false;
    value = number->toInt();
    return true;
}

bool fromTree(const Json& json, double& value) {
    if (json.isNull()) return true;
    const double missing = std::nan("");
    const double number = json.toDouble(missing);
    if (std::isnan(number)) return false;
    value = number;
    return true;
}

}  // namespace engine
