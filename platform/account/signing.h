#pragma once

#include <map>
#include <string>

// The key that the app and its servers sign requests with: the setting ORCHARD_SIGN_KEY,
// or the build's SIGN_KEY.
namespace Tovani {
const std::string& signingKey();
bool signsWithDevelopmentKey();
}  // namespace Tovani

namespace Tovani::Util {

// Signature of a request: 32 upper-case hexadecimal digits over the sign fields in the order of
// their names. The signed text may hold a password, so it is never logged.
std::string GetAppSign(const std::map<std::string, std::string>& fields);

}  // namespace Tovani::Util
