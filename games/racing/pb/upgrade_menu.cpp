/*
 * Builds the upgrade cards in three settings: values only, the earnings after a run, and a menu of
 * their own. Labels and buttons keep reading the one MoneyManager they were given, so a purchase
 * shows up without anyone being told. They hold it by reference, and the buttons the palette too,
 * so both must outlive the panels.
 */
#include "games/racing/pb/upgrade_menu.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "games/racing/pb/numbers.h"
#include "games/racing/pb/summer.h"
#include "platform/account/notices.h"
#include "platform/look/bursts.h"
#include "platform/look/live_label.h"

namespace Tovani::Game::Racing::PB {

using namespace engine;

namespace {

constexpr Upgrade bothUpgrades[]{Upgrade::damage, Upgrade::atkSpeed};

void addLive(Object& parent, Vec2 at, float width, std::function<std::string()> read, TextStyle style) {
    look::place(parent, at.x, at.y, {width, 60}).add<look::LiveLabel>(std::move(read), style);
}

// In one half of a row: the upgrade's sign, level and value.
Object& addCard(Object& row, const MoneyManager& money, Upgrade upgrade) {
    const bool damage = upgrade == Upgrade::damage;
    // Places are centres: the cards span 0 to 382 and 406 to 788, with a gap of 24.
    Object& card = look::place(row, damage ? 191 : 597, row.size().y / 2, {382, row.size().y});
    card.add<look::Card>(44.0f);
    look::place(card, 66, 67, {}).add<look::Drawing>([damage](Painter& p, Rect) {
        drawBoost(p, damage ? BoostType::dmg : BoostType::atkSpeed, {}, 44);
    });
    // Levels are stored from 0 but shown from 1, so a new plane reads Lv 1.
    addLive(
        card, {252, 42}, 250,
        [=, &money] { return concat(damage ? "伤害" : "射速", " Lv ", money.level(upgrade) + 1); },
        look::body(look::noteSize, look::ink2, Align::Left));
    // Attack speed is kept as seconds between shots and shown as shots per second: 0.3 reads
    // 3.33/sec.
    addLive(
        card, {252, 92}, 250,
        [=, &money] { return damage ? concat(money.dmg()) : look::grouped(1 / money.atkSpeed(), 2) + "/sec"; },
        look::round(look::bodySize, look::ink, Align::Left));
    return card;
}

class BuyButton : public Behaviour {
public:
    BuyButton(MoneyManager& money, Upgrade upgrade, const look::Palette& palette)
        : money(money), upgrade(upgrade), palette(palette) {}

    void awake() override {
        button = look::button(object(), {191, 184}, 334, {look::Kind::Game, look::Size::Small, "", "coin", &palette},
                              [this] { buy(); });
        // Tells the two refusals apart: with no price the top level is reached, otherwise the
        // balance isn't above the price. Having exactly the price is not enough.
        button->onRefused = [this] { toast(money.price(upgrade) ? "金币要比价格多才能升级" : "已经满级了"); };
        bursts = object().child().add<look::Bursts>(palette);
        // Sets caption and state at once, as the button is made with an empty text.
        update();
    }
    void update() override {
        // Asked anew on each update, because buying one upgrade can put the other out of reach.
        const auto price = money.price(upgrade);
        button->look.text = price ? GetMoneyString(*price) : "MAX";
        button->setUsable(money.affords(upgrade));
    }

private:
    void buy() {
        // Buy makes the final decision and takes the money; sound and sparks follow only if it
        // succeeds.
        if (!money.Buy(upgrade)) return;
        sounds().play("unlock");
        object().punch(0.06f, 0.18f);
        bursts->spark({-125, 60});
    }
    MoneyManager& money;
    Upgrade upgrade;
    const look::Palette& palette;
    Ref<look::Button> button;
    Ref<look::Bursts> bursts;
};

void addBalance(Object& row, float x, const MoneyManager& money) {
    look::sprite(row, {x, 46}, "coin", 64);
    addLive(
        row, {x + 148, 46}, 200, [&money] { return GetMoneyString(money.money); },
        look::round(look::rowTitleSize, look::ink, Align::Left));
}

void addUpgrades(look::Panel& panel, MoneyManager& money) {
    // 256 high to hold the buy button at 184 below the values; addValues has no buttons and makes
    // do with 134.
    Object& row = panel.space(256, 12);
    for (Upgrade upgrade : bothUpgrades) addCard(row, money, upgrade).add<BuyButton>(money, upgrade, panel.palette);
}

}  // namespace

void addValues(look::Panel& panel, const MoneyManager& money) {
    Object& row = panel.space(134);
    for (Upgrade upgrade : bothUpgrades) addCard(row, money, upgrade);
}

// `earned` is only displayed: nothing here adds it to `money`. A crowded panel moves the balance
// left from 200 to 40, which makes room for a button to the menu in place of the cards.
void addEarnings(look::Panel& panel, MoneyManager& money, int earned, bool crowded) {
    Object& purse = panel.space(92, 20);
    const float x = crowded ? 40 : 200;
    addBalance(purse, x, money);
    look::label(purse, {x + 350, 46}, "+" + GetMoneyString(earned), look::round(look::rowTitleSize, look::leafLip));
    if (!crowded) return addUpgrades(panel, money);
    // The menu goes onto the parent of this panel's veil, so it lies beside the panel in the tree,
    // not inside it.
    look::button(purse, {658, 42}, 260, {look::Kind::Game, look::Size::Small, "升级", "ui/hammer", &panel.palette},
                 [&panel, &money] { OpenUpgradeMenu(*panel.veil().parent(), panel.palette, money); });
}

void OpenUpgradeMenu(Object& canvas, const look::Palette& palette, MoneyManager& money) {
    auto& panel = look::Panel::onto(canvas, palette, 0.88f);
    panel.medal("small-airplane")
        .title("升级飞机")
        .text("每局的得分都会变成金币", look::body(look::noteSize, look::ink2));
    addBalance(panel.space(92, 12), 320, money);
    addUpgrades(panel, money);
    // Captures only a reference to the panel, so the button and the back key can each take a copy
    // and close the same one.
    const auto close = [&panel] { panel.close(); };
    panel.go("ui/check", "完成", close).onBackKey(close).open();
}

}  // namespace Tovani::Game::Racing::PB
