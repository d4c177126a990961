/*
 * Builds the touchable tiles and landscape spots of the farm's screens, along with network
 * pictures, meters and text lines. Both `onto` functions create an object, add the button to it
 * and fill in its fields; `draw` reads these later and shifts the parts by `depth()`, so a press
 * shows without further state. The helpers at the end send the back key to a scene and hide a
 * dialog while another lies over it.
 */
#include "platform/farm/farm_pieces.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/scene_loading.h"
#include "platform/account/web_picture.h"
#include "platform/look/panel.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

namespace {
constexpr float spotNameRoom = 64;
}

FarmTile& FarmTile::onto(engine::Object& screen, Vec2 at, const char* picture, std::string caption,
                         std::function<void()> tapped) {
    auto& tile = look::place(screen, at.x, at.y, {160, 168}, caption).add<FarmTile>();
    tile.picture = picture;
    tile.caption = std::move(caption);
    tile.onTapped = std::move(tapped);
    return tile;
}

void FarmTile::draw(Painter& p) {
    constexpr float lip = 12;
    const Rect face = object().rect();
    look::pressable(p, face, 48, look::white, engine::rgb(0xFFFDF8), look::sand, lip, depth());
    // Picture and caption sink with the face: at depth 1 they move down by 12 - 2 = 10.
    const Vec2 middle = face.centre() - Vec2{0, (lip - 2) * depth()};
    p.picture(picture, Rect::centred(middle + Vec2{0, 26}, {112, 92}));
    p.text(caption, middle - Vec2{0, 50}, look::round(look::noteSize));
    const std::string mark = badge ? badge() : "";
    if (mark.empty()) return;
    const auto style = look::round(look::noteSize, look::white);
    // The pill's right edge stays at 92 from the middle, 12 beyond the tile's own edge at 80, so
    // longer marks grow to the left. The least width equals the height, which makes a short mark a
    // circle.
    const float width = std::max(52.0f, engine::measureText(mark, style).x + 28);
    const Rect pill{middle.x + 92 - width, middle.y + 56, width, 52};
    p.roundBox(pill, 26, look::berry);
    p.text(mark, pill.centre(), style);
}

void FarmTile::onPress(const engine::Touch& t) {
    engine::sounds().play("tap");
    Button::onPress(t);
}

FarmSpot& FarmSpot::onto(engine::Object& parent, Vec2 foot, const char* picture, float height, std::string name,
                         std::function<void()> tapped) {
    const engine::Picture found(picture);
    // Room for the name is added below, and the pivot rises by the same amount, so `foot` stays at
    // the picture's base with or without a name.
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
    p.picture(picture, Vec2{0, tall / 2}, tall, engine::mix(look::white, look::sunLight, depth()));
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

void addWebPicture(engine::Object& object, std::string address, const char* meanwhile, int pixels) {
    object.add<look::Drawing>([address = std::move(address), standIn = engine::Picture(meanwhile),
                               suffix = pixels > 0 ? pictureSuffix(pixels) : ""](Painter& p, Rect box) {
        const engine::Picture picture = webPicture(address, suffix);
        p.picture(picture ? picture : standIn, box);
    });
}

std::string pictureSuffix(int pixels) {
    const char* pattern = std::getenv("ORCHARD_PICTURE_SIZE");
    return engine::fill(pattern ? pattern : "?width={0}", pixels);
}

void drawMeter(Painter& p, Rect bar, float filled, engine::Color colour) {
    p.roundBox(bar, bar.h / 2, look::line);
    if (filled <= 0) return;
    // A filled part narrower than the bar's height could not hold its round ends. In a bar of 300
    // by 32, 0.05 would give 15 and is drawn as 32; values above 1 stop at the full width.
    bar.w = std::max(bar.h, bar.w * std::min(filled, 1.0f));
    p.roundBox(bar, bar.h / 2, engine::Paint::vertical(bar, look::lit(colour), colour));
}

engine::Label& leftLine(engine::Object& card, Vec2 at, float width, std::string text, float size,
                        engine::Color colour) {
    auto style = size > look::noteSize ? look::round(size, colour, look::Align::Left)
                                       : look::body(size, colour, look::Align::Left);
    style.lines = 1;
    return look::label(card, at, std::move(text), style, width);
}

bool BackTo::onBack() { return Sences::LoadScene(scene); }

void stepBack(std::string_view name, engine::Object& front) {
    engine::Object* screen = engine::stage().find(name);
    auto* behind = screen ? screen->findBelow<look::Panel>() : nullptr;
    if (!behind) return;
    behind->object().fadeTo(0, 0.14f);
    // Both objects are passed as parameters because a coroutine keeps those in its frame, whereas
    // captures would go with the lambda. `front` is a Ref, which turns false when its object has
    // gone and so ends the wait.
    behind->run([](engine::Object& panel, engine::Ref<engine::Object> front) -> engine::Routine {
        while (front) co_await engine::frame();
        panel.fadeTo(1, 0.14f);
    }(behind->object(), front));
}

}  // namespace Tovani
