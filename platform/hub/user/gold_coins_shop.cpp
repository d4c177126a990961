
/*
 * Puts up a dialog with a gem balance and three coin offers, all of them locked. Show builds it in
 * one go, from the screen through the panel to the rows, and shows the dialog last.
 */
#include "platform/hub/user/gold_coins_shop.h"

#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/open_panel.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/kit/dialog.h"
#include "platform/look/grouped.h"
#include "platform/look/live_label.h"

namespace Tovani {

void GoldCoinsShopController::Show() {
    // The larger offers give more coins for a gem: 1000 / 10 = 100, then 5500 / 50 = 110, then
    // 12000 / 100 = 120.
    constexpr struct {
        const char *picture, *note;
        int coins, gems;
    } offers[] = {{"coin", "一小把", 1000, 10}, {"money-bag", "一大袋", 5500, 50}, {"chest", "一整箱", 12'000, 100}};

    engine::Object* screen = dialogScreen("GoldCoinsShop");
    if (!screen) return;
    look::Panel& panel = look::Panel::onto(*screen, look::palette(Game::Palette::lemon));
    auto& dialog = panel.object().add<Game::Dialog>();
    dialog.closesOnBack = false;
    look::iconButton(panel.object(), {868, 28}, "ui/close", [&dialog] { dialog.Close(); });
    panel.medal("coin").title("金币商店");
    // Takes a function instead of a finished text, so that the balance can be read again while the
    // dialog is open.
    panel.space(56, 16).add<look::LiveLabel>(
        [] { return engine::fill("幸运宝石余额：{0} ", BaseUser::GetLuckyGems().toFixed(2)); }, look::body());
    for (const auto& offer : offers) {
        auto& buy = panel.offer(offer.picture, look::grouped(offer.coins) + " 金币", offer.note,
                                engine::concat(offer.gems), {});
        // The offer has no action of its own; a tap on the locked button ends in onRefused.
        buy.setUsable(false);
        buy.onRefused = [] { toast("暂未开放"); };
    }
    panel.text("兑换暂未开放", look::body(look::noteSize, look::ink2));
    dialog.Show();
}

}  // namespace Tovani
