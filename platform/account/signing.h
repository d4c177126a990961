#pragma once

#include <map>
#include <string>

#include "engine/data/json.h"

// The key that the app and its servers sign requests with: the setting ORCHARD_SIGN_KEY,
// or the build's SIGN_KEY.
namespace Tovani {
const std::string& signingKey();
bool signsWithDevelopmentKey();
}  // namespace Tovani

namespace Tovani::Util {

/// A member of a record as it is signed: with so many decimals, or as it stands if that is negative. A fraction
/// that stands there has at most seven significant digits.
std::string signedText(const engine::Json& value, int decimals);

// Signature of a request: 32 upper-case hexadecimal digits over the sign fields in the order of
// their names. The signed text may hold a password, so it is never logged.
std::string GetAppSign(const std::map<std::string, std::string>& fields);

}  // namespace Tovani::Util
