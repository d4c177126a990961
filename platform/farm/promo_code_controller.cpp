/*
 * Asks who invited the player and binds the account to that code. Show builds the panel; the text
 * field's onDone and the panel's button both lead to OnBindingPromoCode, which checks the code,
 * sends it and reports the answer by toast and label.
 */
#include "platform/farm/promo_code_controller.h"

#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/promo_code.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/look/text_field.h"

namespace Tovani {
namespace {

// The panel and the label come as Refs and are tested before use, since the panel may be closed by
// the time the answer comes.
void OnBindingPromoCode(const std::string& code, engine::Ref<look::Panel> panel, engine::Ref<engine::Label> message) {
    // Counted in UTF-16 units: by bytes, two Chinese characters would pass, being six bytes in
    // UTF-8.
    if (engine::toUtf16(code).size() < 4) return toast("请输入正确的推广码！");
    if (BaseUser::User() && code == BaseUser::User()->promo) return toast("不能使用自己的邀请码！");
    Loading::Show();
    const auto bind = [&code](const Callback<PromoCode>& then) { PromoCode::SendPromoCode(code, then); };
    // Captures by value, because `code` refers to the caller's string and must be copied to
    // outlast this call.
    const auto bound = [=](const PromoCode* answer) {
        // Comes first, so that each way out below takes the loading sign away.
        Loading::Hide();
        if (!answer) return toast("绑定失败！");
        if (message) message->text = answer->error == 0 ? "绑定成功!" : std::string(answer->reason);
        if (answer->error != 0) {
            if (panel && PromoCode::isBound()) panel->close();  // on another phone
            return toast(engine::concat("绑定失败！", answer->reason, " 错误码：", answer->error));
        }
        BaseUser::SetPromo(code);
        BaseUser::Refresh([](const BaseUser*) {});  // with the gifts
        toast("绑定成功!");
        if (panel) panel->close();
    };
    askOnce<PromoCode>(bind, bound, code);
}

}  // namespace

void PromoCodeController::Show() {
    look::Panel* panel = newPanel("HelpPromoCode", Game::Palette::strawberry);
    if (!panel) return;
    stepBack("HelpInvite", panel->object());
    panel->medal("ticket").title("谁邀请了你？").fromTop(400);
    auto& promoCode =
        look::textField(panel->space(120), 788, "ui/link", "好友的邀请码", engine::TextInput::Kind::Text, 24);
    auto& message = panel->space(44, 20).add<engine::Label>("", look::body(look::noteSize, look::berry));
    promoCode.onDone = [panel, &promoCode, &message] {
        OnBindingPromoCode(engine::trimmed(promoCode.text()), panel, message);
    };
    panel->go("ui/check", "确认绑定", promoCode.onDone).open();
}

}  // namespace Tovani
