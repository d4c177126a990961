#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Text under a password: AES-256-CBC with key and vector from PBKDF2 (HMAC-SHA1, 1000 rounds), as
// Base64 of the UTF-16 text's cipher. Keys are kept, so that only the first use of a password is slow.
std::string encipher(std::string_view text, std::string_view password, std::string_view salt);
std::optional<std::string> decipher(std::string_view cipher, std::string_view password, std::string_view salt);

}  // namespace engine
