#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/concat.h"
#include "engine/data/decimal.h"

namespace engine {

// A JSON value. Objects keep the order of their members, numbers their digits. Reading what is not
// there, or is of another kind, gives null and the default:  level["rows"][2]["name"].text()
class Json {
public:
    using List = std::vector<Json>;
    using Member = std::pair<std::string, Json>;
    using Object = std::vector<Member>;

    // None of these is inline: the variant's code would be compiled again in nearly every unit.
    Json();
    Json(std::nullptr_t);
    Json(bool value);
    template <class Value>
        requires(std::is_arithmetic_v<Value> && !std::same_as<Value, bool>)
    Json(Value value) : Json(Number{value - value == 0 ? concat(value) : ""}) {}  // JSON knows no infinity
    Json(const Decimal& value);
    Json(const char* text);
    Json(std::string_view text);
    Json(std::string text);
    Json(List list);
    Json(Object members);
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    // Broken text gives nothing.
    static std::optional<Json> parse(std::string_view text);
    std::string toText() const;

    bool isNull() const { return std::holds_alternative<std::monostate>(held); }
    bool isBool() const { return std::holds_alternative<bool>(held); }
    bool isNumber() const { return std::holds_alternative<Number>(held); }
    bool isText() const { return std::holds_alternative<std::string>(held); }
    bool isList() const { return std::holds_alternative<List>(held); }
    bool isObject() const { return std::holds_alternative<Object>(held); }

    const Json& operator[](std::string_view name) const;
    const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
    const Json& operator[](std::size_t index) const;
    const Json& operator[](int index) const { return (*this)[static_cast<std::size_t>(index)]; }
    bool has(std::string_view name) const { return find(name) != nullptr; }
    std::size_t size() const;        // of a list or an object; else 0
    const List& items() const&;      // empty for anything but a list
    const Object& members() const&;  // empty for anything but an object
    // Of a value that is about to go, so that a loop over them is safe.
    List items() &&;
    Object members() &&;

    std::string text(std::string_view otherwise = "") const;  // of a text; of a number its digits
    // Numbers, and texts that hold one.
    int toInt(int otherwise = 0) const;
    std::int64_t toInt64(std::int64_t otherwise = 0) const;
    float toFloat(float otherwise = 0) const { return static_cast<float>(toDouble(otherwise)); }
    double toDouble(double otherwise = 0) const;
    Decimal toDecimal(const Decimal& otherwise = {}) const;
    bool toBool(bool otherwise = false) const;

    // A null value becomes an object or a list by the first set() or add().
    Json& set(std::string_view name, Json value);
    Json& add(Json value);

private:
    struct Number {
        std::string digits;
    };
    struct Builder;

    explicit Json(Number number);  // null when it has no digits
    const Json* find(std::string_view name) const;

    std::variant<std::monostate, bool, Number, std::string, List, Object> held;
};

}  // namespace engine
