#pragma once
#include <string>
#include <string_view>

namespace Tovani {
std::string withDecimals(double value, int decimals);
}

namespace Tovani::Util {

/// "1.0.5" is 105; a text without a number is 0.
float StringToFloat(std::string_view text);
int getRtLength(std::string_view number);  ///< the width of a badge that holds it
/// As it is read out: 105 is 一百零五, 10 is 十.
std::string NumberToChinese(int number);

}  // namespace Tovani::Util
