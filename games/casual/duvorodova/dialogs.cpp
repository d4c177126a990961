/*
 * Fills the panels that the game scene opens and supplies the texts they share. Each function only
 * adds content and handlers; the caller creates the panel first and opens it afterwards. Values
 * that can change while a panel is up are read through functions, others are copied when it is
 * filled. Handlers keep references to the panel and the controller, so both must outlive them.
 * Gifts go through addClaim, which settles with the controller first, then tells the caller what
 * to animate, then closes.
 */
#include "games/casual/duvorodova/dialogs.h"

#include "engine/sound/sound.h"
#include "games/casual/duvorodova/art.h"
#include "platform/kit/number_text.h"
#include "platform/look/live_label.h"
#include "platform/look/meter.h"
#include "platform/look/stamp.h"
#include "platform/look/text_field.h"

namespace Tovani::Game::Casual::DuvorOdova {

using namespace engine;

namespace {

void addClose(look::Panel& panel) {
    const auto close = [&panel] { panel.close(); };
    panel.button({.text = "关闭", .icon = "ui/close"}, close).onBackKey(close);
}

// The label gets a function rather than a text, so that it can follow the game while the panel is
// up.
void addLive(look::Panel& panel, TextStyle style, std::function<std::string()> read) {
    panel.space(style.size * 1.2f, 20).add<look::LiveLabel>(std::move(read), style);
}

/// The yellow button; the back key takes the gift too.
void addClaim(look::Panel& panel, std::function<void()> claim) {
    const auto once = [&panel, claim] {
        // Button and back key share this handler. Without the test, a second press while the panel
        // is closing would claim the gift again.
        if (panel.isClosing()) return;
        claim();
        panel.close();
    };
    panel.go("ui/gift", "领取", once).onBackKey(once);
}

void drawHalo(Painter& p, float radius) {
    p.circle({}, radius, Paint::radial({}, radius, white, rgb(0xBFE4FC)));
    // Ten rays, 36 degrees apart and 16 wide, all turned by the same sway so that the gaps stay
    // equal.
    for (int i = 0; i < 10; ++i) {
        const float from = 36 * static_cast<float>(i) + 14 * look::sway(0.6f);
        p.pie({}, radius, from, from + 16, white.alpha(0.4f));
    }
}

}  // namespace

// The cap keeps llround within the range of a 64-bit integer, which ends near 9.22e18. This rounds
// to nearest, so 99.7 becomes 100; callers that must not show more than there is floor the value
// first.
std::string wholeText(double value) { return concat(std::llround(std::min(value, 9e18))); }

std::string speedTimeText(const MainController& game) {
    // Only the remainder within the hour reaches the clock text: 3725 seconds are passed on as
    // 125.
    return clockText(std::fmod(game.speedX2Left(), 3600), ClockForm::minutes);
}

void ShowExchangeDialog(look::Panel& panel, MainController& game) {
    panel.fromTop(260).medal(currencyIcons[speed]).title("兑换加速币");
    panel.text(concat(MainController::CONVERSION_RATE, " 金币换 1 加速币，用来买航线"),
               look::body(look::noteSize, look::ink2));
    auto& amountInput = look::textField(panel.space(120), 788, "ui/lightning", "要换多少", TextInput::Kind::Number, 9);
    // The preview and the exchange both read the amount here, without its sign, so they cannot
    // disagree.
    const auto amount = [&amountInput] { return std::abs(Json(amountInput.text()).toInt()); };
    amountInput.onChanged = [&amountInput, amount] {
        // Typing "-25" turns the field into "25". A minus that still reads as zero is left alone,
        // so the typing isn't disturbed. The new text has no minus, so setting it cannot set off
        // another rewrite.
        if (amountInput.text().starts_with('-') && amount() > 0) amountInput.setText(concat(amount()));
    };
    addLive(panel, look::round(look::rowTitleSize),
            [amount] { return "花费 " + wholeText(1.0 * amount() * MainController::CONVERSION_RATE) + " 金币"; });
    panel.go("ui/refresh", "兑换", [&panel, &game, amount] {
        // A refused exchange leaves the panel open with the entry intact. An accepted amount of
        // zero closes it without the sound.
        if (!game.exchange(amount())) return;
        if (amount() > 0) sounds().play("collect");
        panel.close();
    });
    addClose(panel);
}

void ShowSpeedX2Dialog(look::Panel& panel, MainController& game) {
    panel.medal("stopwatch").title("双倍速度");
    addLive(panel, look::round(look::scoreSize), [&game] { return speedTimeText(game); });
    panel.space(39).add<look::Drawing>([&game, &c = panel.palette](Painter& p, Rect) {
        // The meter is full at 960 seconds, so 240 seconds left fill a quarter of it.
        look::drawMeter(p, Rect::centred({}, {485, 39}), static_cast<float>(game.speedX2Left()) / 960, c.pop);
    });
    // The handler does not close the panel: clock, meter and ruby balance read the game again and
    // show what was bought.
    panel.offer("airplane", concat("+", MainController::BUY_TIME, " 秒"), "飞机快一倍", concat(MainController::COST),
                [&game] {
                    if (game.BuySpeedX2()) sounds().play("collect");
                });
    addLive(panel, look::body(look::noteSize, look::ink2),
            [&game] { return "你有 " + wholeText(game.ledger.GetBalance(ruby)) + " 颗宝石"; });
    addClose(panel);
}

void ShowCareerDialog(look::Panel& panel, MainController& game) {
    panel.title("生涯");
    // The plane's level is copied when the panel is filled, as is the player's level in the title
    // below, while income and total are read live.
    panel.space(400).add<look::Drawing>([level = game.ledger.unlocked_plane](Painter& p, Rect) {
        drawHalo(p, 200);
        drawPlane(p, level, {}, 320, true);
        drawLevelTag(p, level, {140, -140});
    });
    panel.title(concat("Level ", game.ledger.player_level), look::sectionSize);
    addLive(panel, look::body(), [&game] { return "收入 " + wholeText(game.shownIncome()) + "/秒"; });
    addLive(panel, look::body(),
            [&game] { return "累计赚到 " + wholeText(game.ledger.GetTotalEarning(coin)) + " 金币"; });
    addClose(panel);
}

void ShowRubyShop(look::Panel& panel) {
    panel.medal(currencyIcons[ruby])
        .title("宝石商店")
        .note("beaver", "这里的宝石只在本游戏里用，升到 5 级开始送", false);
    addClose(panel);
}

// `level` is the new plane's. For 0.7 seconds two planes of the level below spiral in on its
// silhouette, then it pops out; the "unlock" sound waits for the same moment.
void ShowMergeNewPlane(look::Panel& panel, int level) {
    constexpr float meeting = 0.7f;
    sounds().play("whoosh");
    panel.after(meeting, [] { sounds().play("unlock"); });
    panel.title("新飞机！");
    panel.space(560).add<look::Drawing>([level, began = look::Stamp::now()](Painter& p, Rect) {
        drawHalo(p, 280);
        const float way = began.share(meeting), out = clamp01((began.since() - meeting) / 0.35f);
        if (way < 1) {
            drawSilhouette(p, level, {}, 260);
            for (float side : {0.0f, 180.0f}) {
                // Squaring `way` makes the planes start slowly and rush together. Halfway through
                // the time they are still 195 of 260 units out and have turned 112.5 of their 450
                // degrees.
                const float turn = side + 450 * way * way;
                drawPlane(p, level - 1, {Vec2{260 * (1 - way * way), 0}.rotated(turn), turn}, 240, true);
            }
            return;
        }
        // Grows from the silhouette's 260 units to 440 within 0.35 seconds, overshooting a little
        // on the way.
        drawPlane(p, level, {{0, 8 * look::sway(3)}, 4 * look::sway(2)}, mix(260.0f, 440.0f, ease::outBack(out)), true);
        for (int i = 0; i < 7; ++i)
            p.sparkle(Vec2{300 * out, 0}.rotated(51.0f * static_cast<float>(i)), 24 + 12 * look::sway(5, i), look::sun);
    });
    const Plane plane{level};
    panel.chips({{"airplane", "等级", concat(level, " 级")}, {"coin", "每圈", trimNumberText(plane.model().earnings)}});
    const auto close = [&panel] { panel.close(); };
    panel.go("ui/check", "太棒了", close).onBackKey(close);
}

void ShowLevelUpBonus(look::Panel& panel, MainController& game, std::function<void(Currency)> claimed) {
    // bonusLevel() must hold a value here; Field::openWhatIsDue checks that before it opens this
    // panel.
    const int level = *game.bonusLevel();
    const auto bonus = LevelUpBonus::of(level);
    // Falls back to coin even for a bonus without money, so the currency means something only
    // where `pays` is true.
    const Currency currency = bonus.givesRuby() ? ruby : coin;
    const bool pays = bonus.type != BonusType::Park_Airline;
    sounds().play("success");
    panel.scene(380, "beaver", 300).title(concat("工厂升到 ", level, " 级"));
    panel.space(260).add<look::Drawing>([=, airline = game.ledger.unlocked_airline](Painter& p, Rect box) {
        const TextStyle caption = look::round(look::bodySize);
        p.roundBox(box, 44, white);
        if (pays) {
            p.picture(currencyIcons[currency], Vec2{0, 36}, 140);
            p.text(concat("+", bonus.value), {0, -84}, caption);
        }
        if (!bonus.givesPlace()) return;
        // With money in the middle the two places move out to 250; alone they sit closer, at 150.
        const float x = pays ? 250 : 150;
        // drawRunway paints at runwayAt, so that offset, scaled by 0.7, is taken off again: the
        // origin goes to x = 302.4 - 250 = 52.4, and the runway ends up at -250.
        p.push(Vec2{-x, 36} - runwayAt * 0.7f, 0, {0.7f, 0.7f});
        drawRunway(p, 1, 1, airline, false);
        p.pop();
        p.text("跑道 +1", {-x, -84}, caption);
        drawPontoon(p, {x, 42}, 136, false);
        p.text("停机位 +1", {x, -84}, caption);
    });
    addClaim(panel, [=, &game] {
        game.claimBonus();
        if (pays) claimed(currency);
    });
}

void ShowOfflineEarning(look::Panel& panel, MainController& game, std::function<void(Currency)> claimed) {
    panel.scene(380, "beaver", 300).title("欢迎回来").text("你不在的时候，飞机赚了这些金币");
    addLive(panel, look::round(look::scoreSize), [&game, shown = 0.0f]() mutable {
        // Once the earning is settled there is no value any more. `shown` keeps the last one, so
        // the text doesn't fall to 0 while the panel closes.
        return trimNumberText(std::round(shown = game.offlineEarning().value_or(shown)));
    });
    addClaim(panel, [&game, claimed] {
        game.settleOfflineEarning(true);
        claimed(coin);
    });
    panel.small({{"ui/close", "不要了", [&panel, &game] {
                      // Turning the money down still settles the earning, which keeps this panel
                      // from coming up again, but `claimed` is not called and no coins fly.
                      game.settleOfflineEarning(false);
                      panel.close();
                  }}});
}

}  // namespace Tovani::Game::Casual::DuvorOdova
