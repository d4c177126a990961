/*
 * Turns numbers into display texts and back, and works out the badge width for a number.
 */
#include "platform/account/number_texts.h"

#include <algorithm>
#include <climits>
#include <cstdlib>

#include "engine/data/decimal.h"

std::string Tovani::withDecimals(double value, int decimals) { return engine::Decimal(value).toFixed(decimals); }

namespace Tovani::Util {

float StringToFloat(std::string_view text) {
    // Copied because strtof needs a terminated string, which a string_view doesn't promise.
    std::string digits(text);
    std::erase(digits, '.');
    return std::strtof(digits.c_str(), nullptr);
}

// Empty and one-character texts both give 44; three characters give 68.
int getRtLength(std::string_view number) { return 12 * std::max(static_cast<int>(number.size()), 1) + 32; }

std::string NumberToChinese(int number) {
    constexpr std::string_view numerals[] = {"零", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
    constexpr std::pair<int, std::string_view> places[] = {{10'000, "万"}, {1000, "千"}, {100, "百"}, {10, "十"}};
    // The lowest int has no positive counterpart, so it's read as -INT_MAX instead of overflowing.
    if (number < 0) return "负" + NumberToChinese(-std::max(number, -INT_MAX));
    for (const auto& [place, word] : places) {
        if (number < place) continue;
        const int rest = number % place;
        // Only 10 to 19 drop the leading 一: 15 is 十五, while 25 is 二十五.
        std::string text = number / 10 == 1 ? "" : NumberToChinese(number / place);
        text += word;
        if (rest == 0) return text;
        // Skipped places get a single 零: 1005 leaves 5, which is below 100, so it becomes 一千零五.
        if (rest < place / 10) text += numerals[0];
        // Ten is written in full behind another place: 一百一十.
        if (rest / 10 == 1) text += numerals[1];
        return text + NumberToChinese(rest);
    }
    return std::string(numerals[number]);
}

}  // namespace Tovani::Util
