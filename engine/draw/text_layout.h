#pragma once
#include <string_view>
#include <vector>

#include "engine/draw/text_style.h"

namespace engine {

struct TextGlyph {
    uint32_t glyph = 0;
    Face face = Face::Body;
    bool isEmoji = false;  ///< the glyph is of their font, not of the face
    float size = 0;
    Color color;
    Vec2 pen;  ///< on the baseline, from the point the text is placed at
};

/// A text set by its style: tags read, lines broken, shrunk where it must.
struct TextLayout {
    std::vector<TextGlyph> glyphs;
    Vec2 size;
    float scale = 1;  ///< below 1 when the text was shrunk
};

/// Fills `layout`, using its memory again.
void layOut(std::string_view text, const TextStyle& style, TextLayout& layout);

}  // namespace engine
