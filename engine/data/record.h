/*
 * Turns records, containers and single values into Json and back. RECORD gives a struct a static
 * eachField(), which calls a visitor with the name and a reference of each listed field. The
 * record overloads of toTree() and fromTree() pass it a lambda that calls the overload for the
 * field's own type, so nested types are resolved at compile time. A read stops at the first value
 * that does not fit, and fromJson() then gives nothing.
 */
#pragma once

#include <concepts>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/date_time.h"
#include "engine/data/decimal.h"
#include "engine/data/json.h"
#include "engine/data/text.h"

// Names the fields of a record once, at its end; toJson and fromJson then know it:
//
//     struct Prize { int count = 0; Text title; Decimal worth;  RECORD(count, title, worth) };
//     struct Gift : Prize { Text from;  RECORD_OF(Prize, from) };
//
#define RECORD(...)                                     \
    template <class Self, class Visitor>                \
    static void eachField(Self& self, Visitor& visit) { \
        ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__)          \
    }
// The base's fields are visited first, so they also come first in the written object.
#define RECORD_OF(Base, ...)                               \
    template <class Self, class Visitor>                   \
    static void eachField(Self& self, Visitor& visit) {    \
        Base::eachField(self, visit);                      \
        __VA_OPT__(ENGINE_EACH(ENGINE_FIELD, __VA_ARGS__)) \
    }

#define ENGINE_FIELD(name) visit(#name, self.name);
// Unrolls the list by rescanning, since a macro cannot call itself: each scan turns one more
// ENGINE_AGAIN into a step. ENGINE_W alone is passed 4 x 4 x 4 x 4 = 256 times, enough for as many
// fields.
#define ENGINE_EACH(macro, ...) __VA_OPT__(ENGINE_X(ENGINE_X(ENGINE_X(ENGINE_X(ENGINE_STEP(macro, __VA_ARGS__))))))
#define ENGINE_X(...) ENGINE_Y(ENGINE_Y(ENGINE_Y(ENGINE_Y(__VA_ARGS__))))
#define ENGINE_Y(...) ENGINE_Z(ENGINE_Z(ENGINE_Z(ENGINE_Z(__VA_ARGS__))))
#define ENGINE_Z(...) ENGINE_W(ENGINE_W(ENGINE_W(ENGINE_W(__VA_ARGS__))))
#define ENGINE_W(...) __VA_ARGS__
// ENGINE_AGAIN meets its parentheses only in the next scan; ENGINE_STEP written here directly
// would not be expanded within itself.
#define ENGINE_STEP(macro, first, ...) macro(first) __VA_OPT__(ENGINE_AGAIN ENGINE_PARENS(macro, __VA_ARGS__))
#define ENGINE_PARENS ()
#define ENGINE_AGAIN() ENGINE_STEP

namespace engine {

namespace detail {

struct AnyVisitor {
    void operator()(const char*, auto&) {}
};

}  // namespace detail

// True of a type with a static eachField(), its own or inherited. A struct derived from a record
// without RECORD_OF therefore counts too, but with the base's fields only.
template <class Type>
concept Record = requires(Type& record, detail::AnyVisitor& visit) { Type::eachField(record, visit); };

// Values to and from JSON. A read gives false, and leaves the value half done, when the JSON is of
// another kind; null leaves numbers as they are and makes texts absent.

inline Json toTree(const Json& value) { return value; }
inline Json toTree(bool value) { return value; }
inline Json toTree(const std::string& value) { return value; }
inline Json toTree(const Text& value) { return value.absent() ? Json() : Json(std::string(value)); }
inline Json toTree(const Decimal& value) { return value; }
inline Json toTree(const DateTime& value) { return value.toIso(); }

bool fromTree(const Json& json, bool& value);
bool fromTree(const Json& json, std::string& value);
bool fromTree(const Json& json, Text& value);
bool fromTree(const Json& json, Decimal& value);
bool fromTree(const Json& json, DateTime& value);
bool fromTree(const Json& json, std::int64_t& value);
bool fromTree(const Json& json, double& value);
inline bool fromTree(const Json& json, Json& value) {
    value = json;
    return true;
}

template <class Type>
    requires(std::is_arithmetic_v<Type> && !std::same_as<Type, bool>)
Json toTree(Type value) {
    // A number that JSON cannot write goes out as 0.
    const Json json = value;
    return json.isNull() ? Json(0) : json;
}

template <class Type>
    requires std::is_enum_v<Type>
Json toTree(Type value) {
    return static_cast<std::int64_t>(value);
}

// Declared ahead for the optional and shared_ptr templates below: when they hold a
// std::vector<int>, argument-dependent lookup does not search this namespace, so its toTree() must
// be known by then.
template <Record Type>
Json toTree(const Type& record);
template <Record Type>
bool fromTree(const Json& json, Type& record);
template <class Type>
Json toTree(const std::vector<Type>& list);
template <class Type>
bool fromTree(const Json& json, std::vector<Type>& list);
template <class Key, class Type>
Json toTree(const std::map<Key, Type>& map);
template <class Key, class Type>
bool fromTree(const Json& json, std::map<Key, Type>& map);

template <class Type>
    requires((std::is_arithmetic_v<Type> && !std::same_as<Type, bool>) || std::is_enum_v<Type>)
bool fromTree(const Json& json, Type& value) {
    using Wide = std::conditional_t<std::floating_point<Type>, double, std::int64_t>;
    // Starts from the present value, so that null leaves it unchanged. Wide has a plain overload,
    // which is preferred to this template; otherwise the next call would come back here.
    Wide wide = static_cast<Wide>(value);
    if (!fromTree(json, wide)) return false;
    value = static_cast<Type>(wide);
    // 300 read into an 8-bit unsigned type becomes 44 and is refused; a double may lose digits as
    // a float.
    return std::floating_point<Type> || static_cast<Wide>(value) == wide;
}

template <class Type>
Json toTree(const std::optional<Type>& value) {
    return value ? toTree(*value) : Json();
}
template <class Type>
bool fromTree(const Json& json, std::optional<Type>& value) {
    value.reset();
    return json.isNull() || fromTree(json, value.emplace());
}

template <class Type>
Json toTree(const std::shared_ptr<Type>& value) {
    return value ? toTree(*value) : Json();
}
template <class Type>
bool fromTree(const Json& json, std::shared_ptr<Type>& value) {
    // A new object, so those who share the old one keep what they had.
    value = json.isNull() ? nullptr : std::make_shared<Type>();
    return !value || fromTree(json, *value);
}

template <class Type>
Json toTree(const std::vector<Type>& list) {
    Json::List items;
    items.reserve(list.size());
    for (const Type& value : list) items.push_back(toTree(value));
    return items;
}
template <class Type>
bool fromTree(const Json& json, std::vector<Type>& list) {
    list.clear();
    if (!json.isList()) return json.isNull();
    list.reserve(json.size());
    for (const Json& item : json.items()) {
        // Fresh for each item, so null in a list of numbers gives 0.
        Type value{};
        if (!fromTree(item, value)) return false;
        list.push_back(std::move(value));
    }
    return true;
}

// Keys are texts or whole numbers.
template <class Key, class Type>
Json toTree(const std::map<Key, Type>& map) {
    Json::Object members;
    for (const auto& [key, value] : map) members.emplace_back(concat(key), toTree(value));
    return members;
}
template <class Key, class Type>
bool fromTree(const Json& json, std::map<Key, Type>& map) {
    map.clear();
    if (!json.isObject()) return json.isNull();
    for (const auto& [name, item] : json.members()) {
        Key key{};
        // The name is read as a text value, so "12" becomes 12 in a map with whole numbers as
        // keys.
        if (!fromTree(Json(name), key) || !fromTree(item, map[key])) return false;
    }
    return true;
}

template <Record Type>
Json toTree(const Type& record) {
    Json::Object members;
    const auto write = [&](const char* name, const auto& value) { members.emplace_back(name, toTree(value)); };
    Type::eachField(record, write);
    return members;
}
template <Record Type>
bool fromTree(const Json& json, Type& record) {
    // Null is refused here; a record that may be null needs an optional or a shared_ptr around it.
    bool good = json.isObject();
    const auto read = [&](const char* name, auto& value) {
        // A missing member leaves its field as it was, and members without a field are ignored.
        // After the first failure the other fields are skipped.
        if (good && json.has(name)) good = fromTree(json[name], value);
    };
    Type::eachField(record, read);
    return good;
}

template <class Type>
std::string toJson(const Type& value) {
    return toTree(value).toText();
}

// Broken text, or a member of another kind than the record's field, gives nothing.
template <class Type>
std::optional<Type> fromJson(std::string_view text) {
    const std::optional<Json> json = Json::parse(text);
    std::optional<Type> value;
    // The text null gives nothing too, and a half-read value is dropped.
    if (json && !json->isNull() && !fromTree(*json, value.emplace())) value.reset();
    return value;
}

}  // namespace engine
