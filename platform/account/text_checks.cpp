/*
 * Checks the form of typed text, not whether the number or address exists.
 */
#include "platform/account/text_checks.h"

#include <algorithm>
#include <regex>

namespace Tovani::Util {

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

}  // namespace Tovani::Util
