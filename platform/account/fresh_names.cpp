#include "platform/account/fresh_names.h"

#include "engine/core/concat.h"
#include "engine/data/hash.h"
#include "platform/account/hashes.h"
#include "platform/account/time_helper.h"

namespace Tovani::Util {

// The key is long enough that two players never draw the same one in the same second.
std::string GetHash() {
    return GetMD5Pwd(engine::hmacSha512(engine::randomHex(32), TimeHelper::FormatTime(engine::DateTime::now())));
}

std::int64_t getUid() {
    const engine::DateTime now = engine::DateTime::now();
    int yearNumber = 0;
    for (char digit : now.format("yyyy")) yearNumber += digit - '0';
    return std::stoll(engine::concat(yearNumber, now.format("MMddHHmmssfff")));
}

}  // namespace Tovani::Util
