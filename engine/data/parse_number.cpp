/*
 * Reads a double off the front of a text with strtod, reports the end and errors as
 * std::from_chars does, and leaves value untouched on failure.
 */
#include "engine/data/parse_number.h"

#include <cmath>
#include <cstdlib>
#include <string>

namespace engine {

std::from_chars_result readFraction(const char* begin, const char* end, double& value) {
    const std::string_view text(begin, end);
    // strtod also takes blanks, a plus and hexadecimals.
    const std::string number(text.substr(0, text.find_first_not_of("0123456789.+-eEinftyaINFTYA")));
    char* stop = nullptr;
    const double read = std::strtod(number.c_str(), &stop);
    if (stop == number.c_str() || number[0] == '+') return {begin, std::errc::invalid_argument};
    const char* const after = begin + (stop - number.c_str());
    // 1e999 overflows to infinity and is an error; a written inf is not.
    if (std::isinf(read) && number.find_first_of("iI") == number.npos) return {after, std::errc::result_out_of_range};
    value = read;
    return {after, std::errc()};
}

}  // namespace engine
