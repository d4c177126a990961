#pragma once

#include "platform/look/palette.h"

namespace Tovani {

/// The app's own world: morning over green hills.
const look::Palette& orchard();

}  // namespace Tovani
