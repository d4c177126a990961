/*
 * Sells packs for lucky gems and books them in the game's record. `open` builds a panel with one
 * offer for each pack, a tap leads to `buy`, and the goods are added only after the trade reports
 * success. `spend` takes from the same count, and opens the shop when it is empty. While the panel
 * is up, `Balance` keeps the prices in step with the gems.
 */
#include "platform/gameframework/levels/hint_shop.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/gameframework/record/wallet.h"

namespace Tovani::Game {

using engine::concat;

namespace {

/// Follows the balance, which any answer of the server may change, and greys the prices above it.
class Balance : public engine::Behaviour {
public:
    std::vector<std::pair<int, look::Button*>> prices;

    void update() override {
        const auto gems = BaseUser::GetLuckyGems();
        object().find<engine::Label>()->text = concat("幸运宝石余额：", gems.toFixed(2), " ");
        // Checked every frame: with 45 gems the pack for 30 is usable, those for 60 and 90 are
        // grey.
        for (auto& [price, button] : prices) button->setUsable(gems >= price);
    }
};

}  // namespace

std::string HintShop::countText(Shell& shell) { return concat("提示 ", owned(shell)); }

bool HintShop::spend(Shell& shell) {
    // False also when the player then buys: nothing is taken for this call, so the caller must
    // give no hint and let the player ask again.
    if (owned(shell) < 1) return open(shell), false;
    shell.user().add(shell.spec.shop.hints, -1);
    shell.save();
    return true;
}

look::Panel::Choice HintShop::way(Shell& shell) {
    return {"ui/bulb", "提示", [&shell] { open(shell); }};
}

void HintShop::open(Shell& shell, std::function<void()> onBought) {
    // One default product: hints, at 20 for 30 gems, 45 for 60 or 100 for 90.
    open(shell, std::vector<Product>(1), std::move(onBought));
}

void HintShop::open(Shell& shell, const std::vector<Product>& products, std::function<void()> onBought) {
    look::Panel& panel = look::Panel::onto(shell.canvas(), shell.palette);
    panel.medal(products.front().icon).title(concat(products.size() == 1 ? products.front().noun : "道具", "商店"));
    // The answer to a trade may come after the scene has gone; the reference then is empty and
    // `onBought` is skipped.
    auto bought = [self = engine::Ref(shell), onBought = std::move(onBought)] {
        if (self && onBought) onBought();
    };
    auto& balance = panel.space(52, 16).with<engine::Label>("", look::body(look::bodySize, look::ink2)).add<Balance>();
    for (const Product& product : products)
        for (const Pack pack : product.packs) {
            // `product` and `pack` are copied, since the caller's list may be gone by the time of
            // the tap.
            look::Button& button = panel.offer(
                product.icon, concat(pack.amount, " 个", product.noun), std::string(product.note), concat(pack.price),
                [&game = shell.spec, product, pack, bought] { buy(game, product, pack, bought); });
            // A grey button runs the same `buy`, whose first check names the lack of gems and ends
            // there.
            button.onRefused = button.onTapped;  // tells what is missing
            balance.prices.emplace_back(pack.price, &button);
        }
    panel.button({.text = "关闭", .icon = "ui/close"}, [&panel] { panel.close(); });
    panel.onBackKey([&panel] { panel.close(); }).open();
}

void HintShop::buy(const GameSpec& game, const Product& product, Pack pack, std::function<void()> onBought) {
    if (BaseUser::GetLuckyGems() < pack.price) return toast("当前幸运宝石余额不足！");
    Loading::Show();
    const Name field = product.field.empty() ? game.shop.hints : product.field;
    Game::buy(game, std::string(product.name), pack.price, GemExchangeType::buyProps,
              [&game, field, pack, onBought](bool paid, std::string_view reason) {
                  Loading::Hide();
                  tellBought(paid, reason);
                  if (!paid) return;
                  engine::sounds().play("coin");
                  // Taken from the game, not from the shell, so paid goods are booked even if the
                  // scene has gone meanwhile.
                  GameRecord& record = GameRecord::of(game);
                  record.user().add(field, pack.amount);
                  record.save();
                  record.Register([](const GameUser*) {});  // no report carries them to a new phone
                  onBought();
              });
}

}  // namespace Tovani::Game
