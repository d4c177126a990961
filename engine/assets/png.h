#pragma once
#include <string>

#include "engine/assets/picture_pack.h"

namespace engine {

/// A PNG file's bytes; empty for no picture.
std::string toPng(const Bitmap& bitmap);

}  // namespace engine
