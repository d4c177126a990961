/*
 * Draws a text at the edge or centre of its object's box and reports what is shown and where.
 * Drawing and measuring both go through fitted(), so they agree on the line width.
 */
#include "engine/ui/label.h"

#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace engine {

// "<b>Hi</b>" becomes "Hi"; unknown tags and those without a '>' stay as text.
static std::string withoutTags(std::string_view text) {
    std::string out;
    for (size_t i = 0; i < text.size(); ++i) {
        auto rest = text.substr(i);
        bool tag = false;
        for (auto known : {"<size=", "</size>", "<color=", "</color>", "<b>", "</b>"}) tag |= rest.starts_with(known);
        auto end = tag ? rest.find('>') : std::string_view::npos;
        if (end != std::string_view::npos) i += end;
        else out += text[i];
    }
    return out;
}

std::string Label::shownText() const { return style.markup ? withoutTags(text) : text; }

TextStyle Label::fitted() const {
    TextStyle s = style;
    // Only a width of 0 is filled in from the box; one set in the style wins.
    if (s.width == 0 && object().hasSize()) s.width = object().size().x;
    return s;
}

Vec2 Label::at() const {
    if (!object().hasSize()) return {};
    Rect box = object().rect();
    float x = style.align == Align::Left ? box.x : style.align == Align::Right ? box.right() : box.centre().x;
    return {x, box.centre().y};
}

Vec2 Label::measured() const { return measureText(text, fitted()); }

void Label::draw(Painter& p) {
    if (!text.empty()) p.text(text, at(), fitted());
}

Rect Label::shownBox() const {
    Vec2 size = measured(), centre = at();
    // at() gives the edge here, not the centre: from 10, a text 40 wide has its centre at 30.
    if (style.align == Align::Left) centre.x += size.x / 2;
    if (style.align == Align::Right) centre.x -= size.x / 2;
    return Rect::centred(centre, size);
}

}  // namespace engine
