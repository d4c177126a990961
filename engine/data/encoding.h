#pragma once
#include <optional>
#include <string>
#include <string_view>

// Bytes as plain text, and back.
namespace engine {

enum class HexCase { Lower, Upper };
std::string toHex(std::string_view bytes, HexCase letters = HexCase::Lower);

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);

// Everything but letters, digits and -._~ as %XX.
std::string percentEscaped(std::string_view text);
std::string percentUnescaped(std::string_view text);

}  // namespace engine
