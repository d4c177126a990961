#include "platform/home/my_wallet.h"

#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/account/popup.h"
#include "platform/home/portrait.h"

namespace Tovani {

MyWallet* MyWallet::Get() { return popup<MyWallet>(Layer::dialog, "MyWallet"); }

void MyWallet::Show() {
    if (panel) return;
    panel = look::Panel::onto(object(), look::palette(Game::Palette::blueberry));
    panel->space(190, 0).child("Portrait").sized(190, 190).add<Portrait>();
    panel->title(BaseUser::GetNickName(), look::sectionSize);
    auto row = [this](const char* picture, const char* name) -> engine::Label& {
        engine::Object& o = panel->space(136);
        o.add<look::Card>(44.0f);
        look::sprite(o, {78, 68}, picture, 80);
        o.child()
            .sized(300, 60)
            .anchored({0, 0.5f})
            .at(140 + 150, 0)
            .add<engine::Label>(name, look::body(look::bodySize, look::ink2, look::Align::Left));
        return o.child()
            .sized(330, 60)
            .anchored({1, 0.5f})
            .at(-40 - 165, 0)
            .add<engine::Label>(std::string(), look::round(look::rowTitleSize, look::ink, look::Align::Right));
    };
    textTovtovToken = row("high-voltage", "超级积分");
    textLuckyPower = row("gem-stone", "幸运宝石");
    textGoldCoins = row("coin", "金币");
    panel->button({.text = "VIP 特权", .icon = "crown"}, [] { toast("暂未开放，目前用户可以享受相关功能！"); });
    panel->small({{"ui/close", "关闭", [this] { OnClose(); }}}).onBackKey([this] { OnClose(); }).open();
    refresh();
    every(1, 1, [this] { refresh(); });
}

void MyWallet::refresh() {
    if (!panel) return;
    textTovtovToken->text = BaseUser::GetDots().toFixed(4);
    textLuckyPower->text = BaseUser::GetLuckyGems().toFixed(4);
    textGoldCoins->text = BaseUser::GetGoldCoins().toFixed(4);
}

void MyWallet::OnClose() {
    stopRoutines();
    if (panel) panel->close();
    panel = nullptr;
}

}  // namespace Tovani
