#pragma once
#include <cstdint>
#include <string>

/// Names that nobody else has.
namespace Tovani::Util {

std::string GetHash();  ///< 32 lower-case digits
/// The digit sum of the year, then month, day and time down to the millisecond.
std::int64_t getUid();

}  // namespace Tovani::Util
