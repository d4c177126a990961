#pragma once
#include <string>
#include <string_view>

namespace Tovani::Util {

std::string GetMD5(std::string_view text);     ///< upper-case digits
std::string GetMD5Pwd(std::string_view text);  ///< lower-case digits
/// Names what two players have to do with one thing, a drift bottle.
std::string GetMD5(std::string_view hash, std::string_view from, std::string_view to);

}  // namespace Tovani::Util
