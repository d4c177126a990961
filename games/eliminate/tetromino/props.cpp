/*
 * Sells three helpers for lucky gems during a run and offers the revive at its end. A tap on a
 * prop leads through bindData, which pauses the field and opens a panel, to onClickUse, which
 * starts the trade, and on to onPropsUse, which applies the effect and resumes play. Uses are
 * counted in settings under one key per prop, and the button labels are derived from those counts.
 * The buttons are made in awake, so it has to run before resetProps or displayPrompt.
 */
#include "games/eliminate/tetromino/props.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/gameframework/revive.h"

namespace Tovani::Game::Eliminate::TT {

using namespace engine;

static const Decimal backPrice = 1.0_dec, changePrice = 1.0_dec, pipePrice = 1.0_dec;

// The counter is the settings key holding the uses so far, most is their limit per run, and apply
// is the field method that the purchase triggers.
struct TetrominoProps::Prop {
    const char *exchange, *counter, *icon, *logo, *propName, *messages, *usedUp;
    int most;
    Decimal price;
    void (TetrominoManager::*apply)();
};

// Rows are indexed by TetrominoPropsType and the buttons array shares that index, so the order
// here must match the enum.
const TetrominoProps::Prop TetrominoProps::props[3]{
    {"getBack", "TetrominogoBack", "ui/undo", "right-arrow-curving-left", "返回上一步",
     "返回上一步，一局游戏内最多使用3次。", "本次返回道具已全部用完！", 3, backPrice, &TetrominoManager::goBack},
    {"buyChange", "TetrominochangeShape", "ui/shuffle", "shuffle-tracks-button", "变换工具",
     "随机变换某一个方块的形状，一局游戏内最多使用3次。", "本次变换道具已全部用完！", 3, changePrice,
     &TetrominoManager::change},
    {"buyWaterPipe", "Tetrominopipe", "ui/breath", "diving-mask", "通气管", "通气管，可以在水下呼吸一段时间。",
     "本次道具已全部用完！", 1, pipePrice, &TetrominoManager::playBreath},
};

namespace {

const Decimal revivePrice = 5;
constexpr const char* reviveCounter = "Tetrominorevive";

/// A trade as the servers know it from this game; the sign of the amount belongs to the kind of purchase.
Gems trade(Decimal amount, std::string exchange) {
    // Props pass a negative amount, such as -1 for an undo, while the revive passes a positive 5.
    Gems gems;
    gems.dappid = "tetromino";
    gems.amount = amount;
    gems.ex_type = std::move(exchange);
    gems.balance = BaseUser::GetLuckyGems();
    return gems;
}

}  // namespace

void TetrominoProps::awake() {
    object().sized(1080, 0).anchored({0.5f, 0}).at(0, stage().bottomInset);
    constexpr Vec2 places[]{{-358, 262}, {-358, 106}, {358, 106}};
    for (const TetrominoPropsType i : {getBack, buyChange, buyWaterPipe}) {
        Object& place =
            object().child("Prop").sized(TetrominoPropsButton::size.x, TetrominoPropsButton::size.y).at(places[i]);
        buttons[i] = place.add<TetrominoPropsButton>(props[i].icon, props[i].propName, props[i].price.toFixed(0));
        buttons[i]->onTapped = [this, i] { bindData(i); };
    }
    Object& gameCenter = object().child("Ranks").sized(300, 106).at(358, 254);
    gameCenter.add<look::Button>(look::ButtonLook{.text = "排行榜", .icon = "ui/medal"}).onTapped = [this] {
        if (!shell.playing() || panel) return;
        shell.pause();
        UIButtonRank::OnRank(shell.spec);
    };
}

void TetrominoProps::resetProps() {
    for (const Prop& prop : props) settings().setInt(prop.counter, 0);
    settings().setInt(reviveCounter, 0);
    displayPrompt();
}

void TetrominoProps::displayPrompt() {
    // With a limit of 3 and a stored count of 1, the button shows 2.
    for (size_t i = 0; i < 3; ++i) buttons[i]->left = props[i].most - settings().getInt(props[i].counter);
}

void TetrominoProps::bindData(TetrominoPropsType propsType) {
    const Prop& prop = props[propsType];
    // Refusals come before the pause below, so a tap that is turned down leaves the game running.
    if (!shell.playing() || panel) return;
    if (settings().getInt(prop.counter) >= prop.most) return toast(prop.usedUp);
    if (propsType == getBack && !field.canGoBack()) return toast("现在没有可以返回的方块");
    // This pause ends only in onClickClose, which the close button, the back key and a finished
    // purchase all reach.
    field.gameManager.gameState = GameState::pause;
    auto& p = look::Panel::onto(shell.canvas(), shell.palette);
    panel = p;
    p.medal(prop.logo).title(prop.propName).text(prop.messages);
    p.text(concat("价格 ", prop.price.toText(), " 个幸运宝石"), look::body());
    p.text(concat("当前有", BaseUser::GetLuckyGems().toFixed(1), "颗幸运宝石！"),
           look::body(look::noteSize, look::ink2));
    p.go("gem-stone", "使用", [this, propsType] { onClickUse(propsType); });
    p.button({.text = "关闭", .icon = "ui/close"}, [this] { onClickClose(); });
    p.onBackKey([this] { onClickClose(); }).open();
}

void TetrominoProps::onClickClose() {
    if (panel) panel->close();
    panel = nullptr;
    field.gameManager.gameState = GameState::running;
}

void TetrominoProps::onClickUse(TetrominoPropsType propsType) {
    // A tap can still arrive after the panel has gone, and then nothing may be bought.
    if (!panel) return;
    const Decimal price = props[propsType].price;
    if (BaseUser::GetLuckyGems() < price) return toast(" 幸运宝石不足 ：( ");
    buyOn(*panel, trade(-price, props[propsType].exchange), [this, propsType] { onPropsUse(propsType); });
}

void TetrominoProps::onPropsUse(TetrominoPropsType propsType) {
    const Prop& prop = props[propsType];
    // The use is counted and applied in the purchase callback, so closing the panel without buying
    // costs no use.
    settings().add(prop.counter, 1);
    std::invoke(prop.apply, field);
    displayPrompt();
    onClickClose();
}

look::Panel::Choice TetrominoProps::revive() {
    const int used = settings().getInt(reviveCounter);
    const auto goOn = [this, used] {
        // resetProps zeroes the revive counter too, which is why used was read beforehand and is
        // written back afterwards: on a second revive the counter goes from 1 to 0 to 2.
        resetProps();
        settings().setInt(reviveCounter, used + 1);
        field.onRevive();
    };
    return reviveButton(shell, {.trade = trade(revivePrice, "revive"),
                                .used = used,
                                .tooPoor = "您的幸运宝石不足，请先挖矿或购物赠送！",
                                .revived = goOn});
}

}  // namespace Tovani::Game::Eliminate::TT
