#pragma once

#include <string>
#include <string_view>

#include "engine/data/encoding.h"

namespace engine {

// Hashes over the text's bytes, as hexadecimal digits.
std::string md5(std::string_view text, HexCase letters = HexCase::Lower);
std::string sha512(std::string_view text);
std::string hmacSha512(std::string_view key, std::string_view text);

std::string randomHex(int digits);  // unguessable

}  // namespace engine
