/*
 * Derives hashes, ids and display text from its arguments and the clock, checks typed text and
 * asks the HTTP layer about the connection. The digest helpers build on each other: the name for a
 * pair uses the upper-case form, the fresh name the lower-case one.
 */
#include "platform/account/util.h"

#include <algorithm>
#include <cstdlib>
#include <regex>

#include "engine/core/concat.h"
#include "engine/data/hash.h"
#include "engine/net/http.h"
#include "platform/account/endpoints.h"
#include "platform/account/time_helper.h"

namespace Tovani::Util {

std::string GetMD5(std::string_view text) { return engine::md5(text, engine::HexCase::Upper); }
std::string GetMD5Pwd(std::string_view text) { return engine::md5(text); }

std::string GetMD5(std::string_view hash, std::string_view from, std::string_view to) {
    // No separator goes between the parts, and swapping from and to gives another name.
    return GetMD5(engine::concat(hash, from, to));
}

// The key is long enough that two players never draw the same one in the same second.
std::string GetHash() {
    return GetMD5Pwd(engine::hmacSha512(engine::randomHex(32), TimeHelper::FormatTime(engine::DateTime::now())));
}

std::int64_t getUid() {
    const engine::DateTime now = engine::DateTime::now();
    int yearNumber = 0;
    for (char digit : now.format("yyyy")) yearNumber += digit - '0';
    // In 2024 the sum is 8, so 5 March gives 80305 and nine more digits, well inside 64 bits.
    return std::stoll(engine::concat(yearNumber, now.format("MMddHHmmssfff")));
}

// With a local server set, the device's connection doesn't matter, just the offline switch.
bool CheckNet() { return localServerAddress().empty() ? engine::http().connected() : !engine::http().offline; }

float StringToFloat(std::string_view text) {
    std::string digits(text);
    std::erase(digits, '.');
    return std::strtof(digits.c_str(), nullptr);
}

bool IsPhoneNo(const std::string& phone) {
    static const std::regex pattern(
        R"(^(0\d{2,3}-?\d{7,8}(-\d{3,5}){0,1})|(((13[0-9])|(15([0-3]|[5-9]))|(18[0-9])|(17[0-9])|(19[0-9])|(14[0-9]))\d{8})$)");
    return std::regex_search(phone, pattern);
}

bool IsInteger(std::string_view text) { return !text.empty() && text.find_first_not_of("0123456789") == text.npos; }

bool emailcheck(std::string_view email) {
    return std::ranges::count(email, '@') == 1 && email.find('.', email.find('@')) != email.npos &&
           !email.ends_with('.');
}

// One character or none gives 44, three give 68.
int getRtLength(std::string_view number) { return 12 * std::max(static_cast<int>(number.size()), 1) + 32; }

std::string NumberToChinese(int number) {
    constexpr std::string_view numerals[] = {"零", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
    constexpr std::string_view places[] = {"", "", "十", "百", "千", "万", "十", "百"};
    const std::string digits = std::to_string(number);
    const char first = digits[0];
    std::string text(numerals[first >= '1' && first <= '9' ? first - '0' : 0]);
    if (digits.size() == 1) return text;
    // The index is the count of digits, so 3 finds the hundreds; the test keeps longer numbers
    // from reading past the table.
    if (digits.size() < std::size(places)) text += places[digits.size()];
    // atoi drops leading zeros, so 105 goes on with 5. Each round has fewer characters, which ends
    // the recursion.
    return text + NumberToChinese(std::atoi(digits.c_str() + 1));
}

}  // namespace Tovani::Util
