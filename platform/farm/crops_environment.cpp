/*
 * Draws the crop on its bed and keeps the picture moving smoothly while the record jumps. Show()
 * copies the kept record into crop and compares it with the previous copy to choose between a
 * bounce, a celebration and a fresh start. update() then eases growth, filled and wet frame by
 * frame, and the draw methods only read these values. awake() must have run before Show(), Hide()
 * or OnEffectGrowth(), since they use the objects it builds.
 */
#include "platform/farm/crops_environment.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/farm/crop_picture.h"
#include "platform/farm/farm_scenery.h"
#include "platform/farm/text_lines.h"
#include "platform/front/web_picture.h"
#include "platform/look/meter.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;
using engine::rgb;
using engine::Vec2;

namespace {

// One number for the plant's whole life: the stage while it grows, 7 once ripe. Glow and glitter
// begin above 6, so they fade in during the last step to ripeness.
float growthOf(const FarmCropsUser& crop) { return crop.ripe ? 7 : static_cast<float>(crop.stage()); }

void drawSoilSign(Painter& p, Rect board) {
    p.glow({-6, board.y - 74}, {70, 16}, rgb(0x1B4A27, 0.35f));
    p.roundBox({-11, board.y - 78, 22, 110}, 8, rgb(0xA9664C));
    look::lipBox(p, board, 28, rgb(0xFFE6B4), rgb(0xF6CE8E), rgb(0xCB8C56), 10);
}

}  // namespace

void CropsEnvironment::awake() {
    const look::Palette& apple = look::palette(Game::Palette::apple);
    main = &object().child("Crop").sized(360, 400).pivoted({0.5f, 0});
    main->add<look::Drawing>([this](Painter& p, Rect) { drawPlant(p); });
    main->add<engine::Button>().onTapped = [this] {
        look::squash(*main);
        if (onCrop) onCrop();
    };

    soil = &object().child("Soil").sized(156, 116).at(-404, 76).turned(4).with<look::Drawing>(drawSoilSign);
    soil_value = &soil->add<engine::Label>("", look::round(look::noteSize, rgb(0x57301E)));
    soil->add<engine::Button>().onTapped = [this] { onSoil(); };

    engine::Object& seat = object().child("Rabbit").at(-326, -160);
    seat.add<look::Drawing>([](Painter& p, Rect) { p.glow({0, 12}, {96, 20}, rgb(0x1B4A27, 0.35f)); });
    rabbit = &seat.add<look::Friend>("rabbit", 156.0f);
    bursts = &object().child("Bursts").add<look::Bursts>(apple);

    card.add<look::Drawing>([this](Painter& p, Rect box) { drawCard(p, box); });
    growth_message = &leftLine(card, {44, 52}, 760, "", look::bodySize, look::ink);
    water_message = &look::label(card, {800, 116}, "", look::round(look::noteSize, look::ink2, look::Align::Right));
    look::place(card, 900, 80, {136, 136}, "Next").add<engine::Button>().onTapped = [this] {
        if (crop)
            toast(crop->level < FarmCropsUser::stages ? CropsController::roseGrowthMessage(*crop)
                                                      : crop->growthMessage());
    };
    // Comes last because it writes to main, soil and both messages, which are set only by the
    // lines above.
    Hide();
}

void CropsEnvironment::Show() {
    const FarmCropsUser& now = FarmCropsUser::User();
    const bool same = crop && crop->no == now.no;
    // Both comparisons need the old copy, so they stand before crop is overwritten, while
    // celebrate() below needs the new one.
    const bool rises = same && growthOf(now) > growthOf(*crop);
    if (same && !rises && now.given() > crop->given()) look::squash(*main);
    crop = now;
    // A crop not shown before starts one step short of its goal, so stage 4 unfolds from 3 without
    // a celebration, and its bar starts at the right mark. After Hide() the same crop counts as
    // new as well.
    if (!same) growth = growthOf(now) - 1, filled = now.progress();
    main->setActive(true);
    soil->setActive(true);
    growth_message->text = now.growthMessage();
    water_message->text = engine::fill("{0}克", now.given());
    soil_value->text = engine::fill("养分\n{0}", now.soil.toFixed(1));
    main->sized(360, std::max(260.0f, cropHeight(growthOf(now))));
    if (rises) celebrate();
}

void CropsEnvironment::Hide() {
    crop.reset();
    main->setActive(false);
    soil->setActive(false);
    growth_message->text = FarmCropsUser::IsKnown() ? "地还空着，挑一颗种子种下吧" : "还不知道地里长着什么，正在打听";
    water_message->text.clear();
    filled = 0;
}

void CropsEnvironment::celebrate() {
    const Vec2 crown{0, cropHeight(growthOf(*crop)) * 0.7f};
    engine::sounds().play(crop->ripe ? "cheer" : "success");
    bursts->spark(crown, 230);
    rabbit->hop();
    // Dividing by 0.7 gives back the full height: at 500 the crown is 350, and the text would
    // stand at 610 but is held at 560.
    look::shoutOut(object(), {0, std::min(crown.y / 0.7f + 110, 560.0f), 0},
                   crop->ripe ? "成熟啦" : engine::fill("第{0}阶段", crop->stage()),
                   look::palette(Game::Palette::apple));
    if (!crop->ripe) return;
    engine::Object& confetti = card.parent()->child("Confetti");
    confetti.add<look::Bursts>(look::palette(Game::Palette::apple)).confetti();
    confetti.destroy(2);
}

void CropsEnvironment::OnEffectGrowth() {
    effectLeft = 10;
    rabbit->hop();
}

float CropsEnvironment::height() const { return crop ? cropHeight(growthOf(*crop)) : 0; }

void CropsEnvironment::update() {
    const float dt = engine::Time::delta;
    effectLeft = std::max(0.0f, effectLeft - dt);
    // OnEffectGrowth() sets 10 seconds: wet climbs to 1 within the first, holds until 2 are left,
    // then falls at half speed and reaches 0 as the time runs out.
    wet = engine::clamp01(wet + (effectLeft > 2 ? dt : -dt / 2));
    if (!crop) return;
    const float goal = growthOf(*crop);
    growth = std::min(goal, growth + dt * 1.1f);
    // The bar runs to its end before it begins the new stage.
    const float share = crop->ripe ? 1 : crop->progress();
    // A share below the bar means a new stage. From 0.9 with a share of 0.3, the bar fills to 1,
    // drops to 0 on the next frame and climbs to 0.3.
    if (share < filled - 0.001f) filled = filled >= 1 ? 0 : std::min(1.0f, filled + dt * 2);
    else filled = std::min(share, filled + dt * 0.8f);
}

void CropsEnvironment::draw(Painter& p) {
    const float light = std::max(wet * 0.8f, crop ? engine::clamp01(growth - 6) : 0);
    if (light > 0) p.glow({0, height() * 0.6f}, {470, 470}, rgb(0xFFF6C4, 0.85f * light));
    drawFarmBed(p, wet);
    if (crop) p.glow({-8, 0}, {60 + 14 * growth, 26}, rgb(0x42263F, 0.55f));
}

void CropsEnvironment::drawPlant(Painter& p) const {
    drawCrop(p, crop->type == FarmCropsUser::rose, growth, farmClock(),
             crop->type >= FarmCropsUser::product ? webPicture(crop->pic) : engine::Picture());
    const float glitter = std::max(wet, engine::clamp01(growth - 6));
    for (int i = 0; glitter > 0 && i < 9; ++i) {
        // Offsets of 0.37 spread the nine lives, each about 2.2 seconds long. The sine below makes
        // a sparkle's size zero at both ends, so none pops in or out.
        const float n = static_cast<float>(i), life = std::fmod(farmClock() * 0.45f + n * 0.37f, 1.0f);
        const Vec2 at{std::sin(n * 2.4f) * (130 + height() * 0.24f),
                      height() * (0.15f + std::fmod(n * 0.29f, 0.7f)) + life * 150};
        p.sparkle(at, 30 * std::sin(life * engine::pi) * glitter, i % 3 ? look::white : look::sunLight);
    }
}

void CropsEnvironment::drawCard(Painter& p, Rect box) const {
    look::floatShadow(p, box, 52);
    p.roundBox(box, 52, look::white);
    look::drawGlossyMeter(p, {box.x + 44, box.y + 30, crop ? 580.0f : 756.0f, 28}, filled, rgb(0x3B9EF0));
    const Rect window = Rect::centred({box.right() - 84, box.centre().y}, {128, 128});
    p.roundBox(window, 36, rgb(0xF1FACF));
    const float next = crop ? std::min(growthOf(*crop) + 1, 7.0f) : 1;
    // Scales the preview so that the plant plus 90 spare units come to 108: at a height of 410 the
    // factor is 108 / 500 = 0.216.
    p.push({window.centre().x, window.y + 10}, 0, Vec2{1, 1} * (108 / (cropHeight(next) + 90)));
    drawCrop(p, !crop || crop->type == FarmCropsUser::rose, next, 0);
    p.pop();
}

// The card asks for this only below the last stage, so level + 1 names a stage that exists.
std::string CropsController::roseGrowthMessage(const FarmCropsUser& crop) {
    return engine::fill("再浇{0}次水就可以生长第{1}阶段了", crop.wateringsLeft(BaseUser::GetWater()), crop.level + 1);
}

}  // namespace Tovani
