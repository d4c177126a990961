/*
 * Prints the number, then inserts commas from right to left.
 */
#include "platform/look/grouped.h"

#include <algorithm>
#include <cstdio>

namespace look {

std::string grouped(double value, int decimals) {
    char digits[64];
    std::snprintf(digits, sizeof digits, "%.*f", decimals, value);
    std::string text = digits;
    auto point = std::min(text.find('.'), text.size());
    // Stops at the sign: "-123" gives i = 1 and gets no comma.
    for (auto i = static_cast<long>(point) - 3; i > (text[0] == '-' ? 1 : 0); i -= 3)
        text.insert(static_cast<size_t>(i), ",");
    return text;
}

}  // namespace look
