/*
 * Shows the player's invitation code with the gifts it brings, and lets them share it or bind
 * somebody else's. Each Show asks for the rules first and builds the panel only from an accepted
 * answer. The code itself comes from BaseUser, while PromoCode decides whether sharing is allowed
 * and whether binding is still offered.
 */
#include "platform/farm/help_invite.h"

#include "platform/account/base_user.h"
#include "platform/account/promo_code.h"
#include "platform/farm/invite.h"
#include "platform/farm/promo_code_controller.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/shop/sharing.h"

namespace Tovani {
namespace {

void OnBindPromo() {
    if (PromoCode::isBound()) toast("您已经绑定了邀请码！");
    else PromoCodeController::Show();
}

void OnWxShare() {
    if (!PromoCode::isBound()) return toast("请先绑定一个邀请码！");
    PayController::WxShareWeb("", engine::fill("我的邀请码：{0} ，很好玩的！", BaseUser::User()->promo));
}

void showInvitation(const Invite& rules) {
    // The user is checked before a panel is made, because the card below reads the promo code from
    // it.
    look::Panel* panel = BaseUser::User() ? newPanel("HelpInvite", Game::Palette::strawberry) : nullptr;
    if (!panel) return;
    panel->medal("red-envelope").title("邀请好友");
    engine::Object& card = panel->space(176).with<look::Card>(44.0f);
    look::label(card, {394, 44}, "我的邀请码", look::body(look::noteSize, look::ink2));
    look::label(card, {394, 116}, BaseUser::User()->promo, look::round(look::panelTitleSize, look::berry), 720);
    std::string lines = rules.giftLines();
    // A line break at the end would add an empty line above the share button.
    if (lines.ends_with('\n')) lines.pop_back();
    auto style = look::body(look::bodySize, look::ink, look::Align::Left);
    style.lineHeight = 1.5f;
    panel->text(lines, style).go("ui/share", "分享给好友", OnWxShare);
    // Offered only if nothing is bound when the panel opens. Binding happens in another panel, so
    // the label is looked up again every 0.2 seconds; the button stays, and a later tap just says
    // that a code is bound.
    if (!PromoCode::isBound()) {
        auto& bind =
            look::button(panel->space(116), {394, 53}, 788, {.text = "绑定邀请码", .icon = "ui/link"}, OnBindPromo);
        bind.every(0, 0.2f, [&bind] { bind.look.text = PromoCode::isBound() ? "已绑定" : "绑定邀请码"; });
    }
    panel->open();
}

}  // namespace

void HelpInviteController::Show() {
    Invite::Get(behindVeil<Invite>([](const Invite* rules) {
        if (acceptedOrTold(rules, "获取数据错误！")) showInvitation(*rules);
    }));
}

}  // namespace Tovani
