#pragma once
#include "engine/draw/text_style.h"
#include "platform/look/palette.h"

/// How texts are set. At most four sizes in a panel, nothing below 36.
namespace look {

using engine::Align;
using engine::TextStyle;

constexpr float resultSize = 204, scoreSize = 132, gameTitleSize = 112, panelTitleSize = 84, bigButtonSize = 72,
                sectionSize = 60, rowTitleSize = 50, bodySize = 44, noteSize = 36;

constexpr TextStyle body(float size = bodySize, Color color = ink, Align align = Align::Centre) {
    return {.size = size, .color = color, .face = engine::Face::Body, .align = align};
}
/// Titles, buttons and all digits.
constexpr TextStyle round(float size, Color color = ink, Align align = Align::Centre) {
    return {.size = size, .color = color, .face = engine::Face::Round, .align = align};
}
/// Pop-up words: white, outlined, with a lip.
constexpr TextStyle shout(const Palette& p, float size = 96, bool chinese = true) {
    return {.size = size,
            .color = white,
            .face = chinese ? engine::Face::Black : engine::Face::Round,
            .outline = 0.1f * size,
            .outlineColor = p.deep,
            .lift = 0.08f * size};
}

}  // namespace look
