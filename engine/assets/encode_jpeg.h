#pragma once
#include <string>

#include "engine/assets/decode_bitmap.h"

namespace engine {

/// The bytes of a JPEG file; none for an empty bitmap.
std::string toJpeg(Bitmap bitmap);

}  // namespace engine
