#pragma once
#include <cstdint>
#include <string>
#include <string_view>

/// Digests, and names that nobody else has.
namespace Tovani::Util {

std::string GetMD5(std::string_view text);     ///< upper-case digits
std::string GetMD5Pwd(std::string_view text);  ///< lower-case digits
/// Names what two players have to do with one thing, a drift bottle.
std::string GetMD5(std::string_view hash, std::string_view from, std::string_view to);
std::string GetHash();  ///< a fresh name: 32 lower-case digits
/// The digit sum of the year, then month, day and time down to the millisecond.
std::int64_t getUid();

}  // namespace Tovani::Util
