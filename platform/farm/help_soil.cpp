/*
 * Builds the soil panel from two records: the crop supplies the meter and the nutrient figures,
 * and the user supplies the stock of small and large bags. The figures are copied in while the
 * panel is built, so one that stays open doesn't follow later changes. Feeding goes through the
 * farm controller after the panel has closed.
 */
#include "platform/farm/help_soil.h"

#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/farm/farm_controller.h"
#include "platform/farm/text_lines.h"
#include "platform/front/open_panel.h"
#include "platform/look/meter.h"
#include "platform/shop/web_host.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;

void HelpSoilController::Show() {
    // Without a user no panel is made, and the bag rows below rely on that when they read the
    // stock through BaseUser::User().
    look::Panel* panel = BaseUser::User() ? newPanel("HelpSoil", Game::Palette::coconut) : nullptr;
    if (!panel) return;
    const FarmCropsUser& crop = FarmCropsUser::User();
    panel->medal("potted-plant").title("土壤养分");
    engine::Object& card = panel->space(210).with<look::Card>(44.0f);
    look::place(card, 290, 60, {500, 32})
        .add<look::Drawing>([soilValue = crop.soil.toFloat() / 100](Painter& p, Rect bar) {
            look::drawGlossyMeter(p, bar, soilValue, look::leaf);
        });
    look::label(card, {752, 60}, engine::fill("{0}/100", crop.soil.toFixed(1)),
                look::round(look::noteSize, look::ink, look::Align::Right));
    look::label(
        card, {394, 146},
        engine::fill("您的树苗吸收了{0}养分 目前节省了{1}克水", crop.nutri.toFixed(2), crop.save_water.toFixed(2)),
        look::body(look::noteSize, look::ink2), 772);

    const auto bag = [panel](FarmCropsUser::Action kind, int count, const char* name, const char* none) {
        const bool large = kind == FarmCropsUser::largeBag;
        engine::Object& row = panel->space(164, 20).with<look::Card>(44.0f);
        look::sprite(row, {88, 82}, large ? "fertiliser-large" : "fertiliser-small", large ? 128 : 100);
        leftLine(row, {168, 56}, 360, name, look::rowTitleSize, look::ink);
        leftLine(row, {168, 114}, 360, engine::concat("X", count));
        auto& feed = look::button(
            row, {660, 78}, 200,
            {.kind = look::Kind::Go, .size = look::Size::Small, .text = large ? "施大袋" : "施小袋"}, [panel, kind] {
                panel->close();
                if (FarmController::Instance) FarmController::Instance->OnFertilizer(kind);
            });
        // With a count of 0 the button is unusable, and a refused press shows this size's own
        // message.
        feed.setUsable(count >= 1);
        feed.onRefused = [none] { toast(none); };
    };
    bag(FarmCropsUser::smallBag, BaseUser::User()->npk, "小袋化肥", "没有小袋化肥！");
    bag(FarmCropsUser::largeBag, BaseUser::User()->npk_big, "大袋化肥", "没有大袋化肥！");
    panel->button({.text = "去商城", .icon = "ui/store"}, [] { CanvasWebView::ShowOnHub(ShopPage::index); }).open();
}

}  // namespace Tovani
