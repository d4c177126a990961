#include "platform/account/number_texts.h"

#include <algorithm>
#include <cstdlib>

#include "engine/data/decimal.h"

std::string Tovani::withDecimals(double value, int decimals) { return engine::Decimal(value).toFixed(decimals); }

namespace Tovani::Util {

float StringToFloat(std::string_view text) {
    std::string digits(text);
    std::erase(digits, '.');
    return std::strtof(digits.c_str(), nullptr);
}

int getRtLength(std::string_view number) { return 12 * std::max(static_cast<int>(number.size()), 1) + 32; }

std::string NumberToChinese(int number) {
    constexpr std::string_view numerals[] = {"零", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
    constexpr std::string_view places[] = {"", "", "十", "百", "千", "万", "十", "百"};
    const std::string digits = std::to_string(number);
    const char first = digits[0];
    std::string text(numerals[first >= '1' && first <= '9' ? first - '0' : 0]);
    if (digits.size() == 1) return text;
    if (digits.size() < std::size(places)) text += places[digits.size()];
    return text + NumberToChinese(std::atoi(digits.c_str() + 1));
}

}  // namespace Tovani::Util
