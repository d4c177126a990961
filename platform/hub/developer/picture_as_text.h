#pragma once
#include <functional>
#include <string>

namespace Tovani::Util {

/// Downloads a picture and hands it over as the Base64 text of a JPEG file; empty when no picture came.
void AsyncDownloadImage(const std::string& url, std::function<void(const std::string& base64)> callback);

}  // namespace Tovani::Util
