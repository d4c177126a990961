#pragma once

#include <filesystem>
#include <string>

#include "engine/draw/painter.h"

namespace Tovani {

/// A picture from the network. Empty until it has come, so ask again with every drawing and show
/// something else meanwhile. An address that doesn't begin with https:// is a path on the picture
/// servers; `suffix` asks them for a size or corners, and isn't added twice.
engine::Picture webPicture(const std::string& address, const std::string& suffix = {});

/// Whether one that was asked for may still come.
bool webPicturesUnderWay();

/// Where pictures are kept for the next start.
void keepWebPicturesIn(std::filesystem::path folder);

}  // namespace Tovani
