/*
 * Issues session tokens and checks passwords, storing hashes in place of both. A token's hash is
 * the key of its session, so the owner is found by hashing what a request brings. A password is
 * checked by repeating its derivation with the salt kept beside the hash.
 */
#include "server/account/sessions.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "engine/data/encoding.h"
#include "engine/data/hash.h"
#include "server/http/message.h"

namespace server {
namespace {

constexpr int secretDigits = 64;

std::string hashToken(const std::string& token) { return engine::sha512(token); }

std::string hashPassword(const std::string& passwordHash, const std::string& salt) {
    // The count isn't stored with the hash, so changing it would make every kept password fail.
    constexpr int rounds = 10'000;
    auto text = lowerCase(passwordHash);
    std::string hash(32, '\0');
    PKCS5_PBKDF2_HMAC(text.data(), static_cast<int>(text.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                      static_cast<int>(salt.size()), rounds, EVP_sha256(), static_cast<int>(hash.size()),
                      reinterpret_cast<unsigned char*>(hash.data()));
    return engine::toHex(hash);
}

}  // namespace

std::string openSession(Store& store, const std::string& ucode) {
    auto token = engine::randomHex(secretDigits);
    store.write(hashToken(token), "session", ucode);
    return token;
}

std::string sessionOwner(Store& store, const std::string& token) {
    return store.read(hashToken(token), "session").text();
}

void setPassword(Store& store, const std::string& ucode, const std::string& passwordHash) {
    // A new salt each time gives equal passwords different hashes.
    auto salt = engine::randomHex(secretDigits);
    store.write(ucode, "password", Json().set("salt", salt).set("hash", hashPassword(passwordHash, salt)));
}

bool isPassword(Store& store, const std::string& ucode, const std::string& passwordHash) {
    auto kept = store.read(ucode, "password");
    auto hash = hashPassword(passwordHash, kept["salt"].text());
    auto right = kept["hash"].text();
    // The sizes must match first, as CRYPTO_memcmp reads that many bytes from both. Without a
    // stored password the kept hash is empty and the check fails.
    return right.size() == hash.size() && CRYPTO_memcmp(right.data(), hash.data(), hash.size()) == 0;
}

}  // namespace server
