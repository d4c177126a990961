/*
 * Shows the gold store and moves the gold of the miner's record into the player's account. Storing
 * sends the sum through GoldCoins::Trading, and the record changes when an accepted answer comes
 * back. The exchange button makes no trade: it just shows what the gold would buy.
 */
#include "games/miner/miner/shop.h"
#include "platform/account/base_user.h"
#include "platform/account/gold_coins.h"
#include "platform/account/refusal.h"
#include "platform/look/live_label.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

Decimal GetGoldCoins() { return minerRecord().user().gain_gold; }

void OnClickStartExchange() {
    const Decimal gold = GetGoldCoins();
    if (gold <= 0.1_dec) return toast("游戏币不足，请先获取足够的游戏币！");
    auto& tip = minePanel().medal("gem-stone").title("金币兑换", look::sectionSize);
    tip.text("金币 : " + gold.toText()).text("可购买 : " + (gold / 1000).toFixed(4));
    tip.text("1000 枚金币合 1 个幸运宝石，兑换暂未开放", look::body(look::noteSize, look::ink2)).open();
}

}  // namespace

void storeGold() {
    static bool storing = false;
    // One request at a time: a second tap ends here until the answer clears the flag.
    if (std::exchange(storing, true)) return;
    const Decimal amount = GetGoldCoins();
    GoldCoins::Trading(DAPPID, amount, GoldExchangeType::storage, 3, [amount](const GoldCoins* answer) {
        // Cleared before the answer is judged, so that a refused request can be tried again.
        storing = false;
        if (!acceptedOrTold(answer, "网络出了点小状况：）")) return;
        GameUser& user = minerRecord().user();
        // Takes off the sum that was sent instead of zeroing, so gold won while the request was
        // under way stays.
        user.gain_gold -= amount;
        user.gain_dot += user.number("gold");
        user.set("gold", 0);
        minerRecord().save();
        toast("操作成功！");
    });
}

void showGoldStorage() {
    auto& panel = minePanel().medal("coin").title("金币仓库");
    panel.space(84).add<look::LiveLabel>([] { return GetGoldCoins().toFixed(4) + "枚金币"; },
                                         look::round(look::bigButtonSize));
    panel.space(52, 12).add<look::LiveLabel>([] { return BaseUser::GetLuckyGems().toFixed(2) + " 个幸运宝石"; },
                                             look::body(look::bodySize, look::ink2));
    panel.go("ui/wallet", "存入账户", storeGold);
    panel.button({.text = "兑换", .icon = "gem-stone"}, OnClickStartExchange).open();
}

}  // namespace Tovani::Game::Miner
