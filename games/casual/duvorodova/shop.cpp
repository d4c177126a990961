/*
 * Builds the shop dialog: a line of balances above two tabs, one with a card for each plane and
 * one with a card for each airline. The cards keep no state of the purchase. They ask the
 * `MainController` again at each update whether their item is locked, owned or affordable, and set
 * their button to match. A tap runs the card's purchase on the controller, and its boolean answer
 * decides whether the card celebrates.
 */
#include "engine/sound/sound.h"
#include "engine/ui/scroll_view.h"
#include "games/casual/duvorodova/art.h"
#include "games/casual/duvorodova/dialogs.h"
#include "platform/account/notices.h"
#include "platform/kit/number_text.h"
#include "platform/kit/radio_group.h"

namespace Tovani::Game::Casual::DuvorOdova {

using namespace engine;

namespace {

/// A card with a button, both of which follow the balances.
class ShopItem : public Behaviour {
public:
    // The card holds a reference, so the controller has to outlive the dialog.
    ShopItem(MainController& game, int index) : game(game), index(index) {}

protected:
    MainController& game;
    const int index;
    Ref<look::Button> buyBtn;

    // `buy` must return whether the purchase went through: false ends the tap without sound or
    // swelling. Call this in `awake` before the first `show`, which writes to `buyBtn`.
    void addButton(Vec2 at, float width, std::function<bool()> buy) {
        buyBtn = look::button(object(), at, width, {.kind = look::Kind::Go, .size = look::Size::Small}, [this, buy] {
            if (!buy()) return;
            sounds().play("collect");
            look::swell(object());
        });
    }
    void show(std::string text, const char* icon, bool usable) {
        buyBtn->look.text = std::move(text);
        buyBtn->look.icon = icon;
        buyBtn->setUsable(usable);
    }
};

class PlaneItem : public ShopItem {
public:
    using ShopItem::ShopItem;
    static constexpr Vec2 size{384, 250};

    void awake() override {
        const auto BuyPlaneClick = [this] { return game.CheckAndSpawnNewPlane(index, true); };
        addButton({size.x / 2, 188}, size.x - 32, BuyPlaneClick);
        // A locked plane gets a toast, while one that is on sale but too dear runs the purchase
        // anyway, since the refusal carries the reason.
        buyBtn->onRefused = [this, BuyPlaneClick] {
            if (game.onSale(index)) BuyPlaneClick();  // says what is missing
            else toast(index + 2 > topLevel ? "最高级的飞机只能合成" : concat("造出 ", index + 2, " 级飞机后出售"));
        };
        // Fills in text, icon and state at once, so the button isn't blank until the first regular
        // update.
        update();
    }
    void update() override {
        if (!game.onSale(index)) return show("", "ui/lock", false);
        const auto price = game.priceOf(index);
        show(wholeText(price.amount), currencyIcons[price.currency], game.affords(price));
    }
    void draw(Painter& p) override {
        p.roundBox(object().rect(), 44, white);
        const Vec2 at{-104, 54};
        p.circle(at, 62, game.onSale(index) ? rgb(0xDDF2FF) : look::line);
        if (game.onSale(index)) drawPlane(p, index + 1, {at}, 130);
        else drawSilhouette(p, index + 1, at, 112);
        p.text(concat(index + 1, " 级"), {-22, 78}, look::round(look::rowTitleSize, look::ink, Align::Left));
        p.text(trimNumberText(Plane{index + 1}.GetEarningPerSecond()) + "/秒", {-22, 24},
               look::body(look::noteSize, look::ink2, Align::Left));
    }
};

class AirlineItem : public ShopItem {
public:
    using ShopItem::ShopItem;

    void awake() override {
        // The first card sells airline level 2, because level 1 has no price. Hence the offset of
        // 2 between card index and airline level.
        const auto buy = [this] { return game.BuyAirline(index + 2); };
        addButton({788 - 20 - 150, 96}, 300, buy);
        buyBtn->onRefused = [this, buy] {
            // With `unlocked_airline` at 1, card 0 compares 1 > 1 and tries to buy, while card 1
            // compares 2 > 1 and asks for the airline before it.
            if (index + 1 > game.ledger.unlocked_airline) toast("先买下前一条航线");
            else buy();
        };
        update();
    }
    void update() override {
        // `next` is the index of the one card that can be bought now. At airline level 1 it is 0,
        // with the price 20; at level 6 it is 5, past the last card, so all of them show as owned.
        const int next = game.ledger.unlocked_airline - 1, price = Const::AIRLINE_LEVEL_PRICES[index];
        if (index < next) show("OWNED", nullptr, false);
        else if (index > next) show("", "ui/lock", false);
        else show(concat(price), currencyIcons[speed], game.affords({speed, static_cast<float>(price)}));
    }
    void draw(Painter& p) override {
        p.roundBox(object().rect(), 44, white);
        // Subtracting the scaled `goalPlace` cancels the position that `drawGoal` draws at, so the
        // small picture is centred on {-296, 0} of the card.
        p.push(Vec2{-296, 0} - goalPlace * 0.85f, 0, {0.85f, 0.85f});
        drawGoal(p, index + 2, 0);
        p.pop();
        p.text(concat(index + 2, " 级航线"), {-196, 28}, look::round(look::rowTitleSize, look::ink, Align::Left));
        // The factor table has an entry for level 1 and the price table doesn't, so card 0 pairs
        // the price at 0 with the factor at 1, which is 1.1.
        p.text(concat("收入 ×", Const::AIRLINE_INCREASE_PERCENT[index + 1]), {-196, -30},
               look::body(look::noteSize, look::ink2, Align::Left));
    }
};

}  // namespace

void ShowShopDialog(look::Panel& panel, MainController& game, std::function<void()> close) {
    panel.title("商店");
    // The lambda reads the balances whenever it draws, so the line follows a purchase without
    // being told.
    panel.space(56, 8).add<look::Drawing>([&game](Painter& p, Rect box) {
        for (auto [currency, x] : {std::pair{coin, 0.0f}, {speed, 440.0f}, {ruby, 620.0f}}) {
            const std::string text = wholeText(std::floor(game.ledger.GetBalance(currency)));
            // Shrinks a long number to the room before the next icon and doesn't enlarge a short
            // one. A coin text measuring 700 is drawn at 350 / 700, half the size.
            const float room = currency == coin ? 350 : 96,
                        size = look::bodySize * std::min(1.0f, room / measureText(text, look::round(look::bodySize)).x);
            p.picture(currencyIcons[currency], Vec2{box.x + x + 40, 0}, 52);
            p.text(text, {box.x + x + 78, 0}, look::round(size, look::ink, Align::Left));
        }
    });
    auto& tab = panel.space(92).add<RadioGroup>(panel.palette, std::vector<std::string>{"飞机", "航线"});
    Object& pages = panel.space(1130, 32);

    Object& planes = pages.child("Planes").stretched();
    const Vec2 pitch = PlaneItem::size + Vec2{20, 12};
    // Two cards a row: 20 planes make 10 rows of 262, so 2620 in height. The integer division
    // relies on an even `topLevel`; an odd one would leave no room for the last row.
    Object& content = planes.add<ScrollView>().content().sized(788, pitch.y * (topLevel / 2));
    for (int i = 0; i < topLevel; ++i) {
        // `i % 2` is the column and `i / 2` the row. Card 3 is centred at 192 + 404 = 596 across
        // and 125 + 262 = 387 down.
        const Vec2 at = PlaneItem::size / 2 + pitch * Vec2(static_cast<float>(i % 2), static_cast<float>(i / 2));
        // The virtual player finds a card by this name, "Plane" followed by the index, so change
        // both together.
        look::place(content, at.x, at.y, PlaneItem::size, concat("Plane", i)).add<PlaneItem>(game, i);
    }
    Object& airlines = pages.child("Airlines").stretched();
    // Five cards end at 102 + 228 * 4 + 102 = 1116, within the page's 1130, so this tab needs no
    // scroll view. A sixth would not fit.
    for (int i = 0; i < std::ssize(Const::AIRLINE_LEVEL_PRICES); ++i)
        look::place(airlines, 394, 102 + 228 * static_cast<float>(i), {788, 204}).add<AirlineItem>(game, i);
    // The order has to match the labels given to the `RadioGroup`: planes first, then airlines.
    tab.tabContents = {planes, airlines};
    panel.button({.text = "关闭", .icon = "ui/close"}, close).onBackKey(close);
}

}  // namespace Tovani::Game::Casual::DuvorOdova
