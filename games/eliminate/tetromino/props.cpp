#include "games/eliminate/tetromino/props.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/account/loading.h"
#include "platform/account/notices.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/gameframework/revive.h"

namespace Tovani::Game::Eliminate::TT {

using namespace engine;

struct TetrominoProps::Prop {
    const char *exchange, *icon, *medal, *name, *message, *usedUp;
    int most;
    void (Field::*apply)();
};

const TetrominoProps::Prop TetrominoProps::props[3]{
    {"getBack", "ui/undo", "right-arrow-curving-left", "返回上一步", "返回上一步，一局游戏内最多使用3次。",
     "本次返回道具已全部用完！", 3, &Field::goBack},
    {"buyChange", "ui/shuffle", "shuffle-tracks-button", "变换工具",
     "随机变换某一个方块的形状，一局游戏内最多使用3次。", "本次变换道具已全部用完！", 3, &Field::change},
    {"buyWaterPipe", "ui/breath", "diving-mask", "通气管", "通气管，可以在水下呼吸一段时间。", "本次道具已全部用完！",
     1, &Field::breathe},
};

namespace {

const Decimal price = 1.0_dec, revivePrice = 5;

/// A trade as the servers know it from this game; the sign of the amount belongs to the kind of purchase.
Gems trade(Decimal amount, std::string exchange) {
    Gems gems;
    gems.dappid = "tetromino";
    gems.amount = amount;
    gems.ex_type = std::move(exchange);
    return gems;
}

}  // namespace

void TetrominoProps::awake() {
    object().sized(1080, 0).anchored({0.5f, 0}).at(0, stage().bottomInset);
    float x = 100;
    for (size_t i = 0; i < 3; ++i, x += 164) {
        Object& place = object().child("Prop").sized(128, 128).at(x, 150);
        buttons[i] = place.add<look::IconButton>(props[i].icon, "", look::white);
        buttons[i]->onTapped = [this, i] { bindData(i); };
    }
    Object& gameCenter = object().child("Ranks").sized(128, 128).at(x - 4 * 164, 150);
    gameCenter.add<look::IconButton>("ui/medal", "排名", look::white).onTapped = [this] {
        if (!shell.playing() || panel) return;
        shell.pause();
        UIButtonRank::OnRank(shell.spec);
    };
}

void TetrominoProps::startRun() {
    used = {};
    revived = 0;
    displayPrompt();
}

void TetrominoProps::displayPrompt() {
    for (size_t i = 0; i < 3; ++i) buttons[i]->caption = concat("剩 ", 3 - used[i]);
}

void TetrominoProps::bindData(size_t index) {
    const Prop& prop = props[index];
    if (!shell.playing() || panel) return;
    if (used[index] >= prop.most) return toast(prop.usedUp);
    field.resting = true;
    auto& p = look::Panel::onto(shell.canvas(), shell.palette);
    panel = p;
    p.medal(prop.medal).title(prop.name).text(prop.message);
    p.text(concat("价格 ", price.toText(), " 个幸运宝石"), look::body());
    p.text(concat("当前有", BaseUser::GetLuckyGems().toFixed(1), "颗幸运宝石！"),
           look::body(look::noteSize, look::ink2));
    p.go("gem-stone", "使用", [this, index] { use(index); });
    p.button({.text = "关闭", .icon = "ui/close"}, [this] { close(); });
    p.onBackKey([this] { close(); }).open();
}

void TetrominoProps::close() {
    if (panel) panel->close();
    panel = nullptr;
    field.resting = false;
}

void TetrominoProps::use(size_t index) {
    if (BaseUser::GetLuckyGems() < price) return toast(" 幸运宝石不足 ：( ");
    Loading::Show();
    buy(trade(-price, props[index].exchange), [self = Ref(*this), index](bool paid, std::string_view) {
        Loading::Hide();
        toast(paid ? "购买成功！" : "购买失败！");
        if (!paid || !self) return;
        ++self->used[index];
        std::invoke(props[index].apply, self->field);
        self->displayPrompt();
        self->close();
    });
}

look::Panel::Choice TetrominoProps::revive() {
    const auto goOn = [this] {
        startRun();
        revived = 1;
        field.onRevive();
    };
    return reviveButton(shell, {.trade = trade(revivePrice, "revive"),
                                .used = revived,
                                .tooPoor = "您的幸运宝石不足，请先挖矿或购物赠送！",
                                .revived = goOn});
}

}  // namespace Tovani::Game::Eliminate::TT
