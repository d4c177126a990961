#include "platform/gameframework/levels/hint_shop.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/loading.h"
#include "platform/account/notices.h"
#include "platform/gameframework/record/wallet.h"

namespace Tovani::Game {

using engine::concat;

namespace {

/// Follows the balance, which any answer of the server may change.
class Balance : public engine::Behaviour {
public:
    void update() override {
        object().find<engine::Label>()->text = concat("幸运宝石余额：", BaseUser::GetLuckyGems().toFixed(2), " ");
    }
};

}  // namespace

void HintShop::open(Shell& shell, std::function<void()> onBought) {
    look::Panel& panel = look::Panel::onto(shell.canvas(), shell.palette);
    panel.medal("light-bulb").title("提示商店");
    auto bought = [self = engine::Ref(shell), onBought = std::move(onBought)] {
        if (self && onBought) onBought();
    };
    engine::Object& balance = panel.space(52, 16);
    balance.with<engine::Label>("", look::body(look::bodySize, look::ink2)).add<Balance>();
    for (const Pack& pack : packs)
        panel.offer("light-bulb", concat(pack.hints, " 个提示"), "难住了就看一眼", concat(pack.price),
                    [&game = shell.spec, &pack, bought] { buy(game, pack, bought); });
    panel.button({.text = "关闭", .icon = "ui/close"}, [&panel] { panel.close(); });
    panel.onBackKey([&panel] { panel.close(); }).open();
}

void HintShop::buy(const GameSpec& game, const Pack& pack, std::function<void()> onBought) {
    if (BaseUser::GetLuckyGems() < pack.price) return toast("当前幸运宝石余额不足！");
    Loading::Show();
    Game::buy(game, "Gem", pack.price, GemExchangeType::buyProps, [&game, pack, onBought](bool paid, std::string_view) {
        Loading::Hide();
        toast(paid ? "购买成功！" : "购买失败！");
        if (!paid) return;
        engine::sounds().play("coin");
        GameRecord& record = GameRecord::of(game);
        record.user().add(game.shop.hints, pack.hints);
        record.save();
        onBought();
    });
}

}  // namespace Tovani::Game
