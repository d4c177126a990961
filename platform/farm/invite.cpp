#include "platform/farm/invite.h"

#include "engine/core/concat.h"
#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "platform/account/daily.h"
#include "platform/account/loading.h"
#include "platform/account/open_panel.h"
#include "platform/account/refusal.h"
#include "platform/farm/farm_calls.h"
#include "platform/farm/farm_pieces.h"
#include "platform/look/text_field.h"
#include "platform/shop/pay_controller.h"

namespace Tovani {
namespace {

AccountRecord<Invite> keptInvite("InviteDatasUser", {.prepare = stampWhenStale<Invite>});

bool isInvited() { return BaseUser::User() && !BaseUser::User()->parent.empty(); }

void OnBindPromo() {
    if (isInvited()) toast("您已经绑定了邀请码！");
    else PromoCodeController::Show();
}

void OnWxShare() {
    if (!isInvited()) return toast("请先绑定一个邀请码！");
    PayController::WxShareWeb("", engine::fill("我的邀请码：{0} ，很好玩的！", BaseUser::User()->promo));
}

void showInvitation(const Invite& rules) {
    look::Panel* panel = BaseUser::User() ? newPanel("HelpInvite", Game::Palette::strawberry) : nullptr;
    if (!panel) return;
    panel->medal("red-envelope").title("邀请好友");
    engine::Object& card = panel->space(176).with<look::Card>(44.0f);
    look::label(card, {394, 44}, "我的邀请码", look::body(look::noteSize, look::ink2));
    look::label(card, {394, 116}, BaseUser::User()->promo, look::round(look::panelTitleSize, look::berry), 720);
    std::string lines = rules.giftLines();
    if (lines.ends_with('\n')) lines.pop_back();
    auto style = look::body(look::bodySize, look::ink, look::Align::Left);
    style.lineHeight = 1.5f;
    panel->text(lines, style).go("ui/share", "分享给好友", OnWxShare);
    if (!isInvited()) {
        auto& bind =
            look::button(panel->space(116), {394, 53}, 788, {.text = "绑定邀请码", .icon = "ui/link"}, OnBindPromo);
        bind.every(0, 0.2f, [&bind] { bind.look.text = isInvited() ? "已绑定" : "绑定邀请码"; });
    }
    panel->open();
}

void OnBindingPromoCode(const std::string& code, engine::Ref<look::Panel> panel, engine::Ref<engine::Label> message) {
    if (engine::toUtf16(code).size() < 4) return toast("请输入正确的推广码！");
    if (BaseUser::User() && code == BaseUser::User()->promo) return toast("不能使用自己的邀请码！");
    Loading::Show();
    PromoCode::SendPromoCode(code, [=](const PromoCode* answer) {
        Loading::Hide();
        if (!answer) return toast("绑定失败！");
        if (message) message->text = answer->error == 0 ? "绑定成功!" : std::string(answer->reason);
        if (answer->error != 0) return toast(engine::concat("绑定失败！", answer->reason, " 错误码：", answer->error));
        BaseUser::SetPromo(code);
        BaseUser::Refresh([](const BaseUser*) {});  // with the gifts
        toast("绑定成功!");
        if (panel) panel->close();
    });
}

}  // namespace

std::string Invite::giftLines() const {
    std::string lines;
    const auto line = [&](const std::string& readyMade, const engine::Decimal& gift, const char* usual,
                          const std::string& amount) {
        lines += !readyMade.empty() ? readyMade : gift > 0 ? engine::fill(usual, amount) : "";
    };
    line(cash_voucher, gif_cash_voucher, "● 最高{0}元现金红包\n", gif_cash_voucher.toFixed(0));
    line(energy, gif_energy, "● 活力值增加{0}%/每邀请一人\n", (gif_energy * 100).toFixed(0));
    line(water, gif_water, "● 奖励水滴{0}克\n", gif_water.toText());
    line(npk, gif_npk, "● {0}小袋化肥\n", gif_npk.toFixed(0));
    line(gem, gif_gem, "● {0}颗幸运宝石\n", gif_gem.toText());
    line(dot, gif_dot, "● {0}个糖果\n", gif_dot.toFixed(2));
    return lines;
}

void Invite::Get(Callback<Invite> callback) {
    if (keptInvite.savedWithin(engine::TimeSpan::fromHours(2))) return callback(keptInvite.get());
    askAndKeep({.endpoint = Constant::Invite, .method = "GET", .tail = BaseUser::GetUCode()}, {}, keptInvite,
               std::move(callback));
}

void HelpInviteController::Show() {
    Invite::Get(behindVeil<Invite>([](const Invite* rules) {
        if (acceptedOrTold(rules, "获取数据错误！")) showInvitation(*rules);
    }));
}

void PromoCodeController::Show() {
    look::Panel* panel = newPanel("HelpPromoCode", Game::Palette::strawberry);
    if (!panel) return;
    stepBack("HelpInvite", panel->object());
    panel->medal("ticket").title("谁邀请了你？").fromTop(400);
    auto& promoCode =
        look::textField(panel->space(120), 788, "ui/link", "好友的推广码", engine::TextInput::Kind::Text, 24);
    auto& message = panel->space(44, 20).add<engine::Label>("", look::body(look::noteSize, look::berry));
    promoCode.onDone = [panel, &promoCode, &message] {
        OnBindingPromoCode(engine::trimmed(promoCode.text()), panel, message);
    };
    panel->go("ui/check", "确认绑定", promoCode.onDone).open();
}

}  // namespace Tovani
