/*
 * Shows what one game holds, a row for each currency, and moves a balance to the account on a tap.
 * `Open` waits for the record's `Register`, then `display` builds the panel and its rows from the
 * record's user. A row's button leads to `transferAll`, which rewrites the label that `addRow` has
 * kept in `balances`. `update` keeps the gem count current and closes the panel once a run is
 * played.
 */
#include "platform/gameframework/reward/game_wallet.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "platform/account/base_user.h"
#include "platform/front/loading.h"
#include "platform/front/popup.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/reward/run_scene.h"

namespace Tovani::Game {

using engine::Decimal;

namespace {

struct Line {
    const char* picture;
    std::string_view balance, total;  // with {0} for the amount
    const char* moved;                // in place of the balance, once it is the account's
    int decimals;
    // These point to the fields of `GameUser` to read, so that one piece of code serves every
    // currency.
    Decimal GameUser::* held;
    Decimal GameUser::* gained;
};
// In the order of `Currency`.
constexpr Line lines[] = {
    {"ticket", "余额：{0}元", "总收入：{0}元", "余额：0", 2, &GameUser::bal_cash_voucher, &GameUser::gain_cash_voucher},
    {"candy", "超级积分：{0}个", "总收入：{0}个", "余额：0", 4, &GameUser::bal_dot, &GameUser::gain_dot},
    {"droplet", "水滴：{0}克", "总收入：{0}克", "水滴：0克", 2, &GameUser::bal_water, &GameUser::gain_water},
};
// The enum's value is the index, here and in `balances`: a new currency needs its line at the same
// position and one more label.
const Line& lineOf(Currency currency) { return lines[static_cast<int>(currency)]; }

/// Also when a slow answer has come: the veil goes before it.
bool isPlayed() {
    const auto* scene = engine::stage().find<RunScene>();
    return scene && scene->playing();
}

}  // namespace

GameWalletController* GameWalletController::Get() { return popup<GameWalletController>(Layer::dialog, "GameWallet"); }

void GameWalletController::Open(const GameSpec& game) {
    GameWalletController* wallet = Get();
    if (!wallet) return;
    Loading::Show();
    // The answer itself isn't looked at: the panel shows whatever the record holds by then. `game`
    // is kept by reference and must outlive the wait.
    GameRecord::of(game).Register([wallet = engine::Ref(*wallet), &game](const GameUser*) {
        Loading::Hide();
        if (wallet && !isPlayed()) wallet->display(game);
    });
}

void GameWalletController::display(const GameSpec& shown) {
    if (panel) return;
    // Set before the rows are added, because `addRow` and `balanceText` read it.
    game = &shown;
    panel = look::Panel::onto(object(), look::palette(shown.palette), 0.93f);  // maybe over a chest
    panel->medal("coin").title("钱包");
    engine::Object& gems = panel->space(72, 12);
    look::sprite(gems, {250, 36}, "gem-stone", 64);
    luckyGems = gems.child().sized(400, 60).at(100, 0).add<engine::Label>(
        std::string(), look::round(look::rowTitleSize, look::ink, look::Align::Left));
    for (Currency c : {Currency::cashVoucher, Currency::dot, Currency::water}) addRow(c);
    panel->button({.text = "关闭", .icon = "ui/close"}, [this] { OnClose(); }).onBackKey([this] { OnClose(); }).open();
    // Fills in the gem count at once; its label was made empty.
    update();
}

void GameWalletController::addRow(Currency currency) {
    const Line& line = lineOf(currency);
    engine::Object& row = panel->space(164);
    row.add<look::Card>(44.0f);
    look::sprite(row, {84, 82}, line.picture, 92);
    auto text = [&row](float y, look::TextStyle style) -> engine::Label& {
        style.width = 400;
        // Positions are those of the middle: 156 + 210 puts the left edge of a text 420 wide at
        // 156.
        return row.child().sized(420, 60).anchored({0, 1}).at(156 + 210, -y).add<engine::Label>(std::string(), style);
    };
    const GameUser& user = GameRecord::of(*game).user();
    engine::Label& balance = text(58, look::round(look::bodySize, look::ink, look::Align::Left));
    balance.text = balanceText(currency);
    balances[static_cast<int>(currency)] = &balance;
    text(114, look::body(look::noteSize, look::ink2, look::Align::Left)).text =
        engine::fill(line.total, (user.*line.gained).toFixed(line.decimals));
    look::button(
        row, {788 - 20 - 90, 80}, 180,
        {.kind = look::Kind::Game, .size = look::Size::Small, .text = "提取", .palette = &look::palette(game->palette)},
        [this, currency] { transferAll(currency); });
}

std::string GameWalletController::balanceText(Currency currency) const {
    const Line& line = lineOf(currency);
    return engine::fill(line.balance, (GameRecord::of(*game).user().*line.held).toFixed(line.decimals));
}

void GameWalletController::transferAll(Currency currency) {
    Loading::Show();
    transfer(*game, currency, [self = engine::Ref(*this), currency](bool moved) {
        Loading::Hide();
        if (!self) return;
        // The label can be gone although the wallet is still there, when the panel was closed
        // during the transfer. After a failure the balance is read from the record again.
        if (auto& label = self->balances[static_cast<int>(currency)])
            label->text = moved ? lineOf(currency).moved : self->balanceText(currency);
    });
}

void GameWalletController::OnClose() {
    if (panel) panel->close();
    // Forgotten at once, so that `display` can build a new panel.
    panel = nullptr;
}

void GameWalletController::update() {
    if (luckyGems) luckyGems->text = BaseUser::GetLuckyGems().toFixed(2);
    if (panel && isPlayed()) OnClose();
}

}  // namespace Tovani::Game
