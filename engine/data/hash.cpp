#include "engine/data/hash.h"

#include <array>
#include <map>
#include <memory>

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include "engine/core/log.h"
#include "engine/data/unicode.h"

namespace engine {

namespace {

const unsigned char* bytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* bytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string digest(std::string_view text, const EVP_MD* kind) {
    std::string bytes(EVP_MAX_MD_SIZE, '\0');
    unsigned length = 0;
    if (!EVP_Digest(text.data(), text.size(), bytesOf(bytes), &length, kind, nullptr)) logError("hashing failed");
    bytes.resize(length);
    return bytes;
}

struct CipherKey {
    std::array<unsigned char, 48> bytes{};  // 32 of the key, 16 of the vector
};

const CipherKey& keyOf(std::string_view password, std::string_view salt) {
    static std::map<std::pair<std::string, std::string>, CipherKey> keys;
    const auto [entry, isNew] = keys.try_emplace({std::string(password), std::string(salt)});
    if (isNew) {
        auto& bytes = entry->second.bytes;
        PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), bytesOf(salt), int(salt.size()), 1000,
                               int(bytes.size()), bytes.data());
    }
    return entry->second;
}

std::optional<std::string> runCipher(std::string_view input, const CipherKey& key, bool encrypting) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    std::string output(input.size() + 16, '\0');
    int length = 0, rest = 0;
    const bool good = EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.bytes.data(),
                                        key.bytes.data() + 32, encrypting) &&
                      EVP_CipherUpdate(context.get(), bytesOf(output), &length, bytesOf(input), int(input.size())) &&
                      EVP_CipherFinal_ex(context.get(), bytesOf(output) + length, &rest);
    if (!good) return {};
    output.resize(std::size_t(length + rest));
    return output;
}

int hexValue(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    const char letter = char(digit | 0x20);
    return letter >= 'a' && letter <= 'f' ? letter - 'a' + 10 : -1;
}

}  // namespace

std::string toHex(std::string_view bytes, HexCase letters) {
    const char* digits = letters == HexCase::Upper ? "0123456789ABCDEF" : "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const char byte : bytes) {
        text += digits[(byte >> 4) & 15];
        text += digits[byte & 15];
    }
    return text;
}

std::string md5(std::string_view text, HexCase letters) { return toHex(digest(text, EVP_md5()), letters); }
std::string sha512(std::string_view text) { return toHex(digest(text, EVP_sha512())); }

std::string hmacSha512(std::string_view key, std::string_view text) {
    std::string bytes(EVP_MAX_MD_SIZE, '\0');
    unsigned length = 0;
    HMAC(EVP_sha512(), key.data(), int(key.size()), bytesOf(text), text.size(), bytesOf(bytes), &length);
    bytes.resize(length);
    return toHex(bytes);
}

std::string randomHex(int digits) {
    std::string bytes(std::size_t(digits + 1) / 2, '\0');
    if (RAND_bytes(bytesOf(bytes), int(bytes.size())) != 1) logError("no random bytes to be had");
    return toHex(bytes).substr(0, std::size_t(digits));
}

std::string toBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(std::size_t(EVP_EncodeBlock(bytesOf(text), bytesOf(bytes), int(bytes.size()))));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(bytesOf(bytes), bytesOf(text), int(text.size())) != int(bytes.size())) return {};
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string percentEscaped(std::string_view text) {
    std::string out;
    for (const char c : text) {
        const char letter = char(c | 0x20);
        const bool plain =
            (letter >= 'a' && letter <= 'z') || (c >= '0' && c <= '9') || c == '-' || c == '.' || c == '_' || c == '~';
        out += plain ? std::string(1, c) : "%" + toHex({&c, 1}, HexCase::Upper);
    }
    return out;
}

std::string percentUnescaped(std::string_view text) {
    std::string out;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool escaped =
            text[i] == '%' && i + 2 < text.size() && hexValue(text[i + 1]) >= 0 && hexValue(text[i + 2]) >= 0;
        if (escaped) {
            out += char(hexValue(text[i + 1]) * 16 + hexValue(text[i + 2]));
            i += 2;
        } else {
            out += text[i];
        }
    }
    return out;
}

std::string encipher(std::string_view text, std::string_view password, std::string_view salt) {
    std::string bytes;
    for (const char16_t unit : toUtf16(text)) {
        bytes += char(unit & 0xFF);
        bytes += char(unit >> 8);
    }
    return toBase64(runCipher(bytes, keyOf(password, salt), true).value_or(""));
}

std::optional<std::string> decipher(std::string_view cipher, std::string_view password, std::string_view salt) {
    const auto input = fromBase64(cipher);
    if (!input) return {};
    const auto bytes = runCipher(*input, keyOf(password, salt), false);
    if (!bytes || bytes->size() % 2 != 0) return {};
    std::u16string units;
    for (std::size_t i = 0; i < bytes->size(); i += 2) {
        units += char16_t(static_cast<unsigned char>((*bytes)[i]) | static_cast<unsigned char>((*bytes)[i + 1]) << 8);
    }
    return toUtf8(units);
}

}  // namespace engine
