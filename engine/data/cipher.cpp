/*
 * Turns text into Base64 of an AES cipher and back. encipher lays the text out as UTF-16 bytes,
 * runs the cipher and encodes the result; decipher takes the reverse way and returns none as soon
 * as a step fails. Both get key and vector from keyOf, which derives them once for each password
 * and salt and keeps them while the process runs.
 */
#include "engine/data/cipher.h"

#include <openssl/evp.h>
#include <array>
#include <map>
#include <memory>

#include "engine/data/bytes_of.h"
#include "engine/data/encoding.h"
#include "engine/data/unicode.h"

namespace engine {

namespace {

struct CipherKey {
    std::array<unsigned char, 48> bytes{};  // 32 of the key, 16 of the vector
};

const CipherKey& keyOf(std::string_view password, std::string_view salt) {
    // std::map doesn't move its entries, so a returned reference stays valid as more keys are
    // added.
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
    // Padding adds 1 to 16 bytes, so one extra block is room enough.
    std::string output(input.size() + 16, '\0');
    int length = 0, rest = 0;
    // The final step writes the last block and, when deciphering, checks the padding, so a wrong
    // password mostly shows up as a failure there.
    const bool good = EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, key.bytes.data(),
                                        key.bytes.data() + 32, encrypting) &&
                      EVP_CipherUpdate(context.get(), bytesOf(output), &length, bytesOf(input), int(input.size())) &&
                      EVP_CipherFinal_ex(context.get(), bytesOf(output) + length, &rest);
    if (!good) return {};
    output.resize(std::size_t(length + rest));
    return output;
}

}  // namespace

std::string encipher(std::string_view text, std::string_view password, std::string_view salt) {
    std::string bytes;
    for (const char16_t unit : toUtf16(text)) {
        // Low byte first: 'A' becomes the bytes 0x41, 0x00.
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
        // Without the casts a signed char of 0x80 or more would be sign-extended and fill the
        // other byte with ones.
        units += char16_t(static_cast<unsigned char>((*bytes)[i]) | static_cast<unsigned char>((*bytes)[i + 1]) << 8);
    }
    return toUtf8(units);
}

}  // namespace engine
