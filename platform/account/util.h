#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/account/signing.h"

namespace Tovani::Util {

std::string GetMD5(std::string_view text);     ///< upper-case digits
std::string GetMD5Pwd(std::string_view text);  ///< lower-case digits
/// Names what two players have to do with one thing, a drift bottle.
std::string GetMD5(std::string_view hash, std::string_view from, std::string_view to);
std::string GetHash();  ///< a fresh name: 32 lower-case digits
/// The digit sum of the year, then month, day and time down to the millisecond.
std::int64_t getUid();

bool CheckNet();  ///< the servers may be within reach

/// "1.0.5" is 105; a text without a number is 0.
float StringToFloat(std::string_view text);
/// A mobile number at the end or a landline number at the start is enough.
bool IsPhoneNo(const std::string& phone);
bool IsInteger(std::string_view text);  ///< digits only, and at least one
bool emailcheck(std::string_view email);
int getRtLength(std::string_view number);  ///< the width of a badge that holds it
/// Numeral by numeral with its place, zeros included: 105 is 一百五, 10 is 一十零.
std::string NumberToChinese(int number);

}  // namespace Tovani::Util
