#pragma once
#include <string>

namespace look {

/// 12960 → "12,960"
std::string grouped(double value, int decimals = 0);

}  // namespace look
