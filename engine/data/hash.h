#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Hashes over the text's bytes, as hexadecimal digits.
enum class HexCase { Lower, Upper };
std::string toHex(std::string_view bytes, HexCase letters = HexCase::Lower);
std::string md5(std::string_view text, HexCase letters = HexCase::Lower);
std::string sha512(std::string_view text);
std::string hmacSha512(std::string_view key, std::string_view text);

std::string randomHex(int digits);  // unguessable

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);

// Everything but letters, digits and -._~ as %XX.
std::string percentEscaped(std::string_view text);
std::string percentUnescaped(std::string_view text);

// Text under a password: AES-256-CBC with key and vector from PBKDF2 (HMAC-SHA1, 1000 rounds), as
// Base64 of the UTF-16 text's cipher. Keys are kept, so that only the first use of a password is slow.
std::string encipher(std::string_view text, std::string_view password, std::string_view salt);
std::optional<std::string> decipher(std::string_view cipher, std::string_view password, std::string_view salt);

}  // namespace engine
