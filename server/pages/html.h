#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/data/decimal.h"
#include "engine/data/json.h"

namespace server {

// A piece of a page. Everything else that goes into one is text and can't become a part of its code.
struct Html {
    std::string code;

    Html& operator+=(const Html& more) {
        code += more.code;
        return *this;
    }
};

struct Value {
    std::string code;

    Value(const Html& html) : code(html.code) {}
    Value(std::string_view text);
    Value(const std::string& text) : Value(std::string_view(text)) {}
    Value(const char* text) : Value(std::string_view(text)) {}
    Value(int number) : code(std::to_string(number)) {}
};

// Puts the values in the place of the pattern's {names}.
Html fill(std::string_view pattern, std::initializer_list<std::pair<std::string_view, Value>> values);

// An address with the fields escaped: link("pro_list.aspx", {{"category1", "8"}}).
using AddressFields = std::initializer_list<std::pair<std::string_view, std::string>>;
std::string link(std::string_view page, AddressFields fields);

// The address that tells the app something.
std::string message(AddressFields fields);

// 39.90 as the shop writes it, the yuan sign smaller.
Html price(const engine::Decimal& yuan);

}  // namespace server
