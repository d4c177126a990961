
/*
 * Shows the account's balances in a panel and, from three of its rows, a second panel with the
 * transfer address as text and as a picture. Rows get functions instead of numbers, so that their
 * labels can read the balance anew. The panel reference tells whether the wallet is open: Show
 * does nothing while it is set, and OnClose empties it.
 */
#include "platform/home/my_wallet.h"

#include "engine/device/phone.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/popup.h"
#include "platform/home/portrait.h"
#include "platform/look/code_picture.h"
#include "platform/look/live_label.h"

namespace Tovani {

namespace {

// The picture, the text and the copy button all take the address from here, so they agree.
std::string contractAddress() { return BaseUser::GetUCode(); }

void onClickTransferIn() {
    engine::phone().copyText(contractAddress());
    toast("地址已复制到剪贴板，或扫描二维码进行转账！");
}

// Without a balance the row shows no number; without an action it has neither arrow nor button.
// The address row is of the first sort, the gold coins of the second.
void addWalletRow(look::Panel& panel, const char* picture, const char* name, engine::Decimal (*balance)(),
                  std::function<void()> more = {}) {
    engine::Object& row = panel.space(124, 16).with<look::Card>(44.0f);
    look::sprite(row, {78, 62}, picture, 76);
    look::label(row, {140, 62}, name, look::body(look::bodySize, look::ink2, look::Align::Left));
    if (balance)
        look::place(row, 520, 62, {360, 60})
            .add<look::LiveLabel>([balance] { return balance().toFixed(4); },
                                  look::round(look::rowTitleSize, look::ink, look::Align::Right));
    if (!more) return;
    look::sprite(row, {738, 62}, "ui/right", 48, look::ink2);
    row.add<engine::Button>().onTapped = std::move(more);
}

void addVipOffers(look::Panel& panel) {
    constexpr struct {
        const char *name, *answer;
    } offers[] = {{"畅玩", "暂未开放，目前用户可以享受相关功能！"}, {"免单", "正在建设中！"}, {"畅聊", "正在建设中！"}};
    panel.text("VIP 特权", look::body(look::noteSize, look::ink2));
    engine::Object& row = panel.space(look::heightOf(look::Size::Small) + 10, 16);
    // The middles are 124, 394 and 664: half a button's width of 248 to start with, then steps
    // that leave gaps of 22.
    float x = 124;
    for (auto& offer : offers) {
        look::button(row, {x, 46}, 248, {.size = look::Size::Small, .text = offer.name, .icon = "crown"},
                     [answer = offer.answer] { toast(answer); });
        x += 270;
    }
}

}  // namespace

MyWallet* MyWallet::Get() { return popup<MyWallet>(Layer::dialog, "MyWallet"); }

void MyWallet::Show() {
    if (panel) return;
    panel = look::Panel::onto(object(), look::palette(Game::Palette::blueberry));
    panel->space(170, 0).child("Portrait").sized(170, 170).add<Portrait>();
    panel->title(BaseUser::GetNickName(), look::sectionSize);
    const auto detailed = [this](const char* picture, const char* name, engine::Decimal (*balance)(),
                                 const char* about) {
        // Names and texts are captured by value, since the tap comes long after Show and its
        // lambda have ended.
        addWalletRow(*panel, picture, name, balance, [=, this] { showTransferIn(picture, name, about); });
    };
    detailed("candy", "超级积分", BaseUser::GetDots, "来自海边的泡泡和游戏的钱包");
    detailed("gem-stone", "幸运宝石", BaseUser::GetLuckyGems, "在游戏里换提示、道具和复活");
    addWalletRow(*panel, "coin", "金币", BaseUser::GetGoldCoins);
    detailed("credit-card", "转入地址", nullptr, "这个地址只属于你的账号");
    addVipOffers(*panel);
    panel->small({{"ui/close", "关闭", [this] { OnClose(); }}}).onBackKey([this] { OnClose(); }).open();
}

void MyWallet::showTransferIn(const char* picture, const char* title, const char* about) {
    // Needs the open wallet for its palette. It lies on the same object and leaves the wallet's
    // panel alone, so closing it leads back there.
    look::Panel& details = look::Panel::onto(object(), panel->palette);
    const auto close = [&details] { details.close(); };
    details.medal(picture).title(title, look::sectionSize).text(about, look::body(look::bodySize, look::ink2));
    details.space(440).child("Code").sized(440, 440).add<look::CodePicture>(contractAddress());
    details.text(contractAddress(), look::body(look::noteSize)).go("ui/copy", "复制地址", onClickTransferIn);
    details.small({{"ui/back", "返回", close}}).onBackKey(close).open();
}

void MyWallet::OnClose() {
    if (panel) panel->close();
    // Emptied at once, so the next Show builds a new panel without regard to how far the old one
    // has closed.
    panel = nullptr;
}

}  // namespace Tovani
