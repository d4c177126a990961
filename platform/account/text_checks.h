#pragma once
#include <string>
#include <string_view>

namespace Tovani::Util {

/// A mobile number at the end or a landline number at the start is enough.
bool IsPhoneNo(const std::string& phone);
bool IsInteger(std::string_view text);  ///< digits only, and at least one
bool emailcheck(std::string_view email);

}  // namespace Tovani::Util
