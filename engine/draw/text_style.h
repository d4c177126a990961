#pragma once
#include "engine/core/color.h"
#include "engine/core/math.h"

namespace engine {

enum class Face : uint8_t {
    Body,   ///< bold, for reading
    Round,  ///< regular weight thickened with round joins: titles, buttons, all digits
    Black,  ///< the heaviest, for pop-up words
};
enum class Align : uint8_t { Left, Centre, Right };

/// How a text is set. Sizes are in the units of the surface it stands on (interface: 1080 across).
struct TextStyle {
    float size = 44;
    Color color = rgb(0x3B2A52);
    Face face = Face::Body;
    Align align = Align::Centre;
    float width = 0;  ///< when set: shrinks to 80 %, then breaks the line, then ends in "…"
    int lines = 0;    ///< most lines; 0: as many as it takes
    float lineHeight = 1.2f;
    float outline = 0;  ///< thickness around the letters, in the same units
    Color outlineColor = black;
    float lift = 0;  ///< the outline drawn again this much lower: letters with a lip
    /// <size=50>, <color=#RRGGBB>, <b> and their ends count. Never for words of a player or of a server.
    bool markup = false;
};

}  // namespace engine
