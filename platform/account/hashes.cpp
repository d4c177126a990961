/*
 * Wraps the engine's MD5 for plain texts and for joined triples.
 */
#include "platform/account/hashes.h"

#include "engine/core/concat.h"
#include "engine/data/hash.h"

namespace Tovani::Util {

std::string GetMD5(std::string_view text) { return engine::md5(text, engine::HexCase::Upper); }
std::string GetMD5Pwd(std::string_view text) { return engine::md5(text); }

// Joined without separators in this order, so swapping the two players names something else.
std::string GetMD5(std::string_view hash, std::string_view from, std::string_view to) {
    return GetMD5(engine::concat(hash, from, to));
}

}  // namespace Tovani::Util
