#pragma once

#include <string>
#include <string_view>

#include "platform/account/signing.h"

namespace Tovani::Util {

std::string GetMD5(std::string_view text);     ///< upper-case digits
std::string GetMD5Pwd(std::string_view text);  ///< lower-case digits

bool CheckNet();  ///< the servers may be within reach

/// "1.0.5" is 105; a text without a number is 0.
float StringToFloat(std::string_view text);
/// A mobile number at the end or a landline number at the start is enough.
bool IsPhoneNo(const std::string& phone);
/// Numeral by numeral with its place, zeros included: 105 is 一百五, 10 is 一十零.
std::string NumberToChinese(int number);

}  // namespace Tovani::Util
