#pragma once
#include <string_view>
#include <vector>

#include "engine/assets/picture_pack.h"

namespace engine {

/// The pictures among the letters, which players write and the type has none of. Measures in em. For the main thread.
namespace emoji {

struct Sign {
    uint32_t glyph = 0;
    float advance = 0;
};

/// The emoji that the text begins with, one sign for all its characters as a rule: a flag, a family, a skin's colour.
/// It is taken from the text. Empty when none stands there or the font is missing.
const std::vector<Sign>& take(std::string_view& text);
/// Not much larger than this many pixels, nor much smaller. `width` and `height` say how large it is to be drawn.
Bitmap picture(uint32_t glyph, float pixels, float& width, float& height);

}  // namespace emoji
}  // namespace engine
