#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/text_style.h"

namespace engine {

/// A letter's picture: coverage, rows from the top.
struct GlyphBitmap {
    int w = 0, h = 0;
    int left = 0, top = 0;  ///< from the pen on the baseline to the upper left corner, in pixels, up positive
    std::vector<uint8_t> coverage;
};

/// Metrics in em. No display needed. For the main thread.
namespace font {

/// Which glyph of the face stands for the character; 0 when it has none.
uint32_t glyph(Face face, char32_t character);
float advance(Face face, uint32_t glyph);
/// Height of digits and capitals.
float capHeight(Face face);
/// The letter at this many pixels an em, thickened all round by `outline` em.
GlyphBitmap rasterise(Face face, uint32_t glyph, float pixels, float outline);

}  // namespace font
}  // namespace engine
