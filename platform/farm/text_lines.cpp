/*
 * Puts a one-line, left-aligned label on a card, with the text trimmed and the style picked by
 * size.
 */
#include "platform/farm/text_lines.h"

#include "engine/data/trimmed.h"
#include "platform/look/pieces.h"

namespace Tovani {

using engine::Vec2;

engine::Label& leftLine(engine::Object& card, Vec2 at, float width, std::string text, float size,
                        engine::Color colour) {
    // Only sizes above noteSize get the round type; noteSize itself still gets the body type.
    auto style = size > look::noteSize ? look::round(size, colour, look::Align::Left)
                                       : look::body(size, colour, look::Align::Left);
    style.lines = 1;
    return look::label(card, at, engine::trimmed(text), style, width);  // the servers pad their names
}

}  // namespace Tovani
