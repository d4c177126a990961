
#include "platform/hub/user/attribute_controller.h"

#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/number_texts.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/hub/login_controller.h"
#include "platform/look/meter.h"

namespace Tovani {

namespace {

void addBar(look::Panel& panel, std::string text, float share, engine::Color colour) {
    engine::Object& row = panel.space(100, 16).with<look::Card>(44.0f);
    auto style = look::round(look::noteSize, look::ink, look::Align::Left);
    look::label(row, {32, 50}, std::move(text), style, 410);
    look::place(row, 606, 50, {300, 28}, "Bar").add<look::Drawing>([=](engine::Painter& p, engine::Rect bar) {
        look::drawGlossyMeter(p, bar, share, colour);
    });
}

}  // namespace

void AttributeController::OnAttribute(std::string title) {
    if (!BaseUser::User()) return LoginController::Show([] { OnAttribute(std::string(BaseUser::GetClasses())); });
    BaseUser::Refresh(behindVeil<BaseUser>([title = std::move(title)](const BaseUser* fresh) {
        if (!fresh) toast("获取数据失败...");
        Show(title);  // with what is known
    }));
}

void AttributeController::Show(const std::string& title) {
    constexpr std::pair<const char*, float BaseUser::*> attributes[] = {
        {"智力", &BaseUser::inte}, {"智商", &BaseUser::iq},  {"情商", &BaseUser::eq},  {"攻击", &BaseUser::atk},
        {"防御", &BaseUser::def},  {"力量", &BaseUser::str}, {"经验", &BaseUser::exp}, {"幸福", &BaseUser::hi},
        {"幸运", &BaseUser::luk},  {"耐心", &BaseUser::pa},  {"魅力", &BaseUser::chr}, {"速度", &BaseUser::spd},
        {"学识", &BaseUser::ler},  {"影响", &BaseUser::inf}};
    const BaseUser* user = BaseUser::User();
    look::Panel* panel = user ? newPanel("Attribute", Game::Palette::grape) : nullptr;
    if (!panel) return;
    const std::string name = BaseUser::GetNickName();
    auto heading = look::round(look::sectionSize);
    heading.lines = 2;
    panel->medal("glowing-star").text(title.empty() ? name : engine::fill("{0}【{1}】", name, title), heading);
    panel->text(engine::fill("等级：{0}", user->lv), look::body(look::bodySize, look::ink2));
    const int need = GetLvExp(static_cast<int>(std::clamp(user->lv, 0.0f, 1e6f)));
    addBar(*panel, engine::fill("({0}/{1})", withDecimals(user->lv_exp, 2), need),
           user->lv_exp / static_cast<float>(need), look::sun);
    addBar(*panel, engine::fill("生命力：{0}%", withDecimals(user->hp * 100, 2)), user->hp, look::leaf);

    engine::Object& table = panel->space(7 * 104 - 12, 32);
    int index = 0;
    for (const auto& [caption, value] : attributes) {
        engine::Object& cell =
            look::place(table, index % 2 ? 594 : 194, static_cast<float>(46 + index / 2 * 104), {388, 92});
        cell.add<look::Card>(36.0f);
        look::label(cell, {28, 46}, caption, look::body(look::noteSize, look::ink2, look::Align::Left));
        look::label(cell, {360, 46}, withDecimals(user->*value, 2),
                    look::round(look::bodySize, look::ink, look::Align::Right), 250);
        ++index;
    }
    panel->open();
}

}  // namespace Tovani
