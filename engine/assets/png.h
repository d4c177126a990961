#pragma once
#include <string>

#include "engine/assets/picture_pack.h"

namespace engine {

/// A PNG file's bytes; empty for no picture.
std::string toPng(const Bitmap& bitmap);

/// False with a log line when the file can't be written.
bool writePng(const Bitmap& bitmap, const std::string& path);

}  // namespace engine
