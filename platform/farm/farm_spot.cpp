/*
 * Turns a picture in the landscape into a button that stands on its foot, with a name plate below
 * if it has a name. `onto` sizes the object and stores what `draw` needs; a press sounds first and
 * then goes on to Button, whose own handling must not be lost.
 */
#include "platform/farm/farm_spot.h"

#include "engine/sound/sound.h"
#include "platform/look/pieces.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

namespace {

constexpr float spotNameRoom = 64;

}  // namespace

FarmSpot& FarmSpot::onto(engine::Object& parent, Vec2 foot, const char* picture, float height, std::string name,
                         std::function<void()> tapped) {
    const engine::Picture found(picture);
    const float below = name.empty() ? 0 : spotNameRoom;
    auto& spot = parent.child(picture)
                     .sized(height * found.aspect() * 0.85f, height + below)
                     .pivoted({0.5f, below / (height + below)})
                     .at(foot.x, foot.y)
                     .add<FarmSpot>();
    spot.picture = found;
    spot.height = height;
    spot.name = std::move(name);
    spot.onTapped = std::move(tapped);
    return spot;
}

void FarmSpot::draw(Painter& p) {
    const float tall = height * (1 - 0.05f * depth());
    p.glow({-height * 0.04f, height * 0.06f}, {height * 0.55f, height * 0.1f}, engine::rgb(0x1B4A27, 0.3f));
    // Drawn before the picture, so that the light shines from behind it and grows with the press.
    if (depth() > 0) p.glow({0, tall / 2}, Vec2{height, height} * 0.8f, look::sunLight.alpha(0.8f * depth()));
    // Centred at half the shrunken height, the picture gets smaller without leaving the ground.
    p.picture(picture, Vec2{0, tall / 2}, tall);
    if (name.empty()) return;
    const auto style = look::round(look::noteSize);
    const Rect pill = Rect::centred({0, -24}, {engine::measureText(name, style).x + 48, 60});
    look::pressable(p, pill, 30, look::white, look::white, look::sand, 6, depth());
    p.text(name, pill.centre() - Vec2{0, 4 * depth()}, style);
}

void FarmSpot::onPress(const engine::Touch& t) {
    engine::sounds().play("tap");
    Button::onPress(t);
}

}  // namespace Tovani
