#pragma once
#include <string_view>

#include "engine/assets/picture_pack.h"

namespace engine {

// A PNG or JPEG file's picture, halved until it has at most `mostPixels` on its longer side.
// Empty when the bytes are no such file, or one too large to be meant for a screen.
Bitmap decodeBitmap(std::string_view file, int mostPixels = 512);

// Half the size, each pixel the mean of four.
Bitmap halved(const Bitmap& from);

}  // namespace engine
