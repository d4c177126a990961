/*
 * Draws the app's text buttons, icon buttons and switches within their objects' rects. The
 * engine's base classes supply the state (`depth`, `usable`, `slid`), and the draw methods turn it
 * into colours and offsets. The press handlers add sound or a shake and then hand the touch on to
 * the base, whether the button is usable or not.
 */
#include "platform/look/buttons.h"

#include "engine/sound/sound.h"

namespace look {

using engine::mix;
using engine::rgb;

namespace {

struct Measures {
    float lip, text;
};
constexpr Measures measures(Size s) {
    return s == Size::Large ? Measures{16, 72} : s == Size::Medium ? Measures{10, 50} : Measures{8, 50};
}
struct Colours {
    Color top, bottom, lip, text;
};
// The order matters: unusable wins over any kind, and a Game look without a palette falls through
// to the plain colours.
Colours colours(const ButtonLook& look, bool usable) {
    if (!usable) return {rgb(0xEFE6D8), rgb(0xEADFCE), rgb(0xD8C9B2), rgb(0xA99AA6)};
    if (look.kind == Kind::Go) return {sunLight, sun, sunLip, ink};
    if (look.kind == Kind::Game && look.palette)
        return {look.palette->lit(), look.palette->main, look.palette->shaded(), look.palette->onMain};
    return {white, rgb(0xFFFDF8), sand, ink};
}
// Interface icons are white shapes that take the text's colour; sprites keep their own.
bool isSprite(std::string_view icon) { return !icon.starts_with("ui/"); }

}  // namespace

void Button::draw(Painter& p) {
    auto [lip, text] = measures(look.size);
    auto c = colours(look, usable());
    Rect face = object().rect();
    pressable(p, face, 0.36f * face.h, c.top, c.bottom, c.lip, lip, depth());
    // The same sink as in `pressable`, so that the label stays on the moving face.
    Vec2 middle = face.centre() - Vec2{0, (lip - 2) * depth()};
    TextStyle style = round(text, c.text);
    float iconSize = look.icon ? 0.8f * text : 0, gap = look.icon && !look.text.empty() ? 20 : 0;
    const float room = face.w - 48 - iconSize - gap, whole = engine::measureText(look.text, style).x;
    // A text of 400 in a room of 320 is scaled by 0.8. Below 0.6 it shrinks no further, and
    // `style.width` has to deal with the rest.
    if (whole > room) style.size *= std::max(0.6f, room / whole);  // smaller, rather than in two lines
    style.width = room;
    // Measured again, since the size may have changed; icon, gap and words are then centred as one
    // group.
    float words = look.text.empty() ? 0 : engine::measureText(look.text, style).x;
    float left = middle.x - (iconSize + gap + words) / 2;
    if (look.icon) {
        Color tint = !isSprite(look.icon) ? c.text : usable() ? white : white.alpha(0.5f);
        p.picture(look.icon, Vec2{left + iconSize / 2, middle.y}, iconSize, tint);
    }
    if (!look.text.empty()) p.text(look.text, {left + iconSize + gap + words / 2, middle.y}, style);
}

void Button::onPress(const engine::Touch& t) {
    if (usable()) engine::sounds().play("tap");
    else object().shake(18, 0.3f);
    engine::Button::onPress(t);
}

void IconButton::draw(Painter& p) {
    Rect face = object().rect();
    float lip = 0.09f * face.h;
    whiteKey(p, face, 0.36f * face.h, lip, depth());
    Vec2 middle = face.centre() - Vec2{0, (lip - 2) * depth()};
    p.picture(icon, middle, 0.52f * face.h, usable() ? ink : rgb(0xA99AA6));
    // The caption hangs below the lip, outside the object's rect.
    if (!caption.empty()) p.text(caption, {face.centre().x, face.y - lip - 36}, body(noteSize, captionColor));
}

void IconButton::onPress(const engine::Touch& t) {
    if (usable()) engine::sounds().play("tap");
    engine::Button::onPress(t);
}

void Switch::draw(Painter& p) {
    Rect box = Rect::centred(object().rect().centre(), {156, 88});
    Color track = mix(rgb(0xD9CCB8), leaf, slid());
    p.roundBox(box, 44, mix(track, engine::black, 0.06f));
    // Leaves 2 of the darker box at the sides and bottom but 8 at the top, which makes the track
    // look sunken.
    p.roundBox({box.x + 2, box.y + 2, box.w - 4, box.h - 10}, 39, track);
    Vec2 knob{mix(box.x + 44, box.right() - 44, slid()), box.centre().y};
    p.glow(knob - Vec2{0, 6}, {46, 46}, ink.alpha(0.25f));
    p.circle(knob, 38, white);
}

}  // namespace look
