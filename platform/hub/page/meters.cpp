/*
 * Puts two tappable meters on a page, both built by one helper from a pressable plate, a picture
 * and a label. The label is given a function instead of a finished string, so the balance is
 * fetched by the label and nobody has to push new values. The energy meter is then rearranged to
 * make room for a slider.
 */
#include "platform/hub/page/meters.h"

#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/number_texts.h"
#include "platform/farm/gloves.h"
#include "platform/hub/user/help_energy.h"
#include "platform/look/live_label.h"
#include "platform/look/meter.h"
#include "platform/look/pieces.h"

namespace Tovani {
namespace {

engine::Object& addHubMeter(engine::Object& page, engine::Vec2 at, float width, const char* picture,
                            std::function<std::string()> text, void (*tapped)()) {
    engine::Object& meter = look::place(page, at.x, at.y, {width, 92}, picture);
    auto& button = meter.add<engine::Button>();
    button.onTapped = [tapped] {
        engine::sounds().play("tap");
        tapped();
    };
    // The button sits on the same meter as this drawing, and its depth is asked for at each
    // drawing, so the plate follows the press.
    meter.add<look::Drawing>([&button](engine::Painter& p, engine::Rect face) {
        look::pressable(p, face, 33, look::white, look::white, look::sand, 8, button.depth());
    });
    look::sprite(meter, {42, 46}, picture, 52);
    meter.child("Value")
        .sized(width - 80, 44)
        .at(30, 0)
        .add<look::LiveLabel>(std::move(text), look::round(look::noteSize));
    return meter;
}

}  // namespace

void addHubMeters(engine::Object& page, engine::Vec2 right) {
    // The positions are centres: 168 wide at 84 covers 0 to 168 left of the given point, and 248
    // wide at 308 covers 184 to 432, which leaves a gap of 16.
    addHubMeter(
        page, right - engine::Vec2{84, 0}, 168, "gloves", [] { return withDecimals(BaseUser::GetGloves(), 1); },
        HelpGloveController::Show);
    engine::Object& energy =
        addHubMeter(page, right - engine::Vec2{308, 0}, 248, "high-voltage", energyValue, HelpEnergyController::Show);
    // Finds the label by the name that addHubMeter gave it and lifts it, so that the slider fits
    // underneath.
    energy.find("Value")->at(30, 11);
    energy.child("Slider").sized(148, 12).at(30, -24).add<look::Drawing>(
        [](engine::Painter& p, engine::Rect bar) { look::drawGlossyMeter(p, bar, BaseUser::GetHP(), look::sun); });
}

}  // namespace Tovani
