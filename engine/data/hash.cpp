#include "engine/data/hash.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include "engine/core/log.h"
#include "engine/data/bytes_of.h"

namespace engine {

namespace {

std::string digest(std::string_view text, const EVP_MD* kind) {
    std::string bytes(EVP_MAX_MD_SIZE, '\0');
    unsigned length = 0;
    if (!EVP_Digest(text.data(), text.size(), bytesOf(bytes), &length, kind, nullptr)) logError("hashing failed");
    bytes.resize(length);
    return bytes;
}

}  // namespace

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

}  // namespace engine
