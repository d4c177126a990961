/*
 * Runs two panels: one spends a glove on the tree's current fruit, the other trades lucky gems for
 * more glove energy. Both read their figures from BaseUser through live labels, so whatever
 * changes the account shows up while they are open. A successful unlock or trade first writes the
 * new balance there and then refreshes the whole account. The unlock can be started from either
 * panel and closes whichever are still open.
 */
#include "platform/farm/gloves.h"

#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/gems.h"
#include "platform/account/number_texts.h"
#include "platform/farm/farm_controller.h"
#include "platform/farm/tree_controller.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/gameframework/reward/victory_effect.h"
#include "platform/look/live_label.h"
#include "platform/shop/web_host.h"

namespace Tovani {
namespace {

// Remembered so that unlockByGlove can close them; either may be empty or already gone, so each is
// tested before use.
engine::Ref<look::Panel> gloveHelp, gloveShop;

void unlockByGlove() {
    // Energy comes in fractions, and a whole point is needed: 0.75 is refused, and told with two
    // decimals so that the player sees why.
    if (BaseUser::GetGloves() < 1)
        return toast(engine::fill(" 您的手套能量值为：{0} ", withDecimals(BaseUser::GetGloves(), 2)));
    if (!TreeController::CurrentFruitView) return toast(" 当前解锁关卡错误！");
    // Taken before the request, because the current fruit may be another one by the time the
    // answer comes, and the effect belongs where this one hung.
    const engine::Vec3 picked = TreeController::CurrentFruitView->object().worldPosition();
    constexpr const char* failure = "解锁失败，请稍后再试";
    const auto unlocked = [picked](const FarmTreeUser& tree) {
        // The tree's answer already carries the new glove figures, so the labels are right before
        // the refresh comes back.
        BaseUser::SetGlovesUsed(tree.glove);
        BaseUser::SetGloves(tree.gloves.toFloat());
        BaseUser::Refresh([](const BaseUser*) {});  // the fruit's water
        for (const auto& panel : {gloveHelp, gloveShop})
            if (panel) panel->close();
        engine::sounds().play("unlock");
        if (auto* effect = Game::VictoryEffectsController::Get()) effect->Show(), effect->Show(picked);
        // Moves the tree on to its new state; Instance is empty when there is no tree to move.
        if (TreeController::Instance) TreeController::Instance->SetLocation();
    };
    // An accepted answer unlocks. A refusal that did arrive renews the account, since the balance
    // shown here may be old. With no answer at all there is only the message.
    const auto answered = behindVeil<FarmTreeUser>([unlocked](const FarmTreeUser* tree) {
        if (acceptedOrTold(tree, failure)) unlocked(*tree);
        else if (tree) BaseUser::Refresh([](const BaseUser*) {});  // another phone may have used it
    });
    const auto unlock = [](const FarmTreeUser::Callback& then) {
        FarmTreeUser::UnlockUpdate(TreeController::CurrentFruitView->game.dappid, -1, then, FarmTreeUser::byGlove);
    };
    askOnce<FarmTreeUser>(unlock, answered);
}

void OnBuyGlove() {
    const engine::Decimal price(BaseUser::GetGlovePrice());
    // A balance that just equals the price is enough.
    if (price > BaseUser::GetLuckyGems()) return toast("当前幸运宝石余额不足！\n 可挖矿(矿洞探险)或购物赠送获得！");
    Gems trade("glove", price, GemExchangeType::exchange);
    trade.action = 3;
    trade.name = "Gem-Glove";
    trade.served = "glove";
    // pay borrows the local trade by reference, so askOnce must call it before OnBuyGlove returns.
    const auto pay = [&trade](const Callback<Gems>& then) { Gems::Trade(trade, then); };
    // held is the balance at the time of asking. Starting from 2, the result is at least 3; if a
    // refresh has already brought 3, max keeps it there instead of counting the glove twice.
    askOnce<Gems>(pay, behindVeil<Gems>([held = BaseUser::GetGloves()](const Gems* answer) {
                      const bool paid = answer && answer->error == 0;
                      // Without an answer there is no reason to pass on, so tellBought gets an
                      // empty one.
                      if (!paid) return Game::tellBought(paid, answer ? std::string_view(answer->reason) : "", "兑换");
                      engine::sounds().play("coin");
                      BaseUser::SetGloves(std::max(BaseUser::GetGloves(), held + 1));  // should no account come
                      BaseUser::Refresh(behindVeil<BaseUser>([](const BaseUser* account) {
                          if (!account) toast("获取数据失败...");
                      }));
                  }));
}

// Takes a function instead of a finished text, so the line can follow the balance while the panel
// stays open.
void addLiveLine(look::Panel& panel, std::function<std::string()> text, engine::TextStyle style) {
    panel.space(style.size * 1.2f, 20).add<look::LiveLabel>(std::move(text), style);
}

}  // namespace

void HelpGloveController::Show() {
    // Show hands itself to the sign-in as its callback, as there is no balance to show without a
    // user.
    if (!BaseUser::User()) return CanvasWebView::AskToSignIn(Show);
    look::Panel* panel = newPanel("HelpGlove", Game::Palette::melon);
    if (!panel) return;
    gloveHelp = panel;
    panel->medal("gloves")
        .title("摘果手套")
        .text("用掉 1 点能量，不用过关就能摘下当前的果子", look::body(look::noteSize, look::ink2));
    addLiveLine(
        *panel,
        [] {
            const auto& fruit = TreeController::CurrentFruitView;
            return fruit ? engine::fill("当前待过关：{0}", fruit->game.title) : "当前没有过关项目";
        },
        look::round(look::rowTitleSize));
    addLiveLine(
        *panel, [] { return engine::fill("当前能量值：{0}", BaseUser::GetGloves()); },
        look::round(look::rowTitleSize, look::leafLip));
    panel->go("ui/unlock", "使用手套", [] {
        // With less than one point the shop opens, and unlockByGlove then only tells the balance
        // and returns, so both calls are meant to run.
        if (BaseUser::GetGloves() < 1) GloveController::Show();
        unlockByGlove();
    });
    // A glove needs a current fruit, so away from the tree the panel also offers the way there.
    if (TreeController::Instance) panel->button({.text = "兑换手套", .icon = "gem-stone"}, GloveController::Show);
    else
        panel->pair({"gem-stone", "兑换手套", GloveController::Show},
                    {"ui/tree", "去果树", FarmController::OnFarmTree});
    panel->open();
}

void GloveController::Show() {
    look::Panel* panel = newPanel("GloveController", Game::Palette::melon);
    if (!panel) return;
    gloveShop = panel;
    stepBack("HelpGlove", panel->object());
    panel->medal("gem-stone").title("手套小铺");
    addLiveLine(
        *panel, [] { return engine::fill("当前宝石余额：{0}", BaseUser::GetLuckyGems()); },
        look::body(look::bodySize, look::ink2));
    addLiveLine(
        *panel, [] { return engine::fill("当前能量{0}", withDecimals(BaseUser::GetGloves(), 1)); },
        look::round(look::rowTitleSize, look::leafLip));
    look::Button& price = panel->offer("gloves", "摘果手套", "能量 +1", "", OnBuyGlove);
    // The button is 300 wide with its centre at 618, so its right edge lies at 768, 20 inside the
    // row's 788.
    price.object().sized(300, 92).at(788 - 20 - 150, -82);
    // The offer is made with an empty price; this fills it in and follows any change ten times a
    // second.
    price.every(0, 0.1f, [&price] { price.look.text = withDecimals(BaseUser::GetGlovePrice(), 2); });
    panel->button({.text = "马上解锁", .icon = "ui/unlock"}, unlockByGlove).open();
}

}  // namespace Tovani
