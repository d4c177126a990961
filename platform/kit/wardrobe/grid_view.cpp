/*
 * Opens a panel with the wardrobe's items in three scrolling columns and the purse above them.
 * Each card reads its state from the counter's wardrobe as it draws, so wearing or buying needs no
 * message to the cards. A tap goes from the card to the counter's `take`, which calls back after a
 * purchase to punch the card and spark over it. Counter, bursts and cards sit on the panel and
 * hold plain references to each other.
 */
#include "engine/ui/scroll_view.h"
#include "platform/kit/wardrobe/counter.h"
#include "platform/look/bursts.h"

namespace Tovani::Game {

using namespace engine;

namespace {

/// One item of the grid: its picture, its name, and its price or state.
class WardrobeCard : public Button, public ShowsText {
public:
    static constexpr Vec2 size{244, 296}, pitch{272, 328};
    WardrobeCard(WardrobeCounter& counter, int item) : counter(counter), item(item) {}

    void draw(Painter& p) override {
        const Wardrobe& wardrobe = counter.wardrobe;
        const look::Palette& c = counter.palette;
        const bool owned = wardrobe.owns(item), worn = item == wardrobe.worn();
        const Rect box = object().rect();
        // At a depth of 1 the card sinks by 8 while its lip lies 10 below, so 2 of the lip still
        // show.
        const float sink = 8 * depth();
        p.roundBox({box.x, box.y - 10, box.w, box.h}, 44, worn ? look::leafLip : look::sand);
        p.push({0, -sink});
        p.roundBox(box, 44, worn ? look::leaf : look::white);
        // Leaves a rim of 7; the radius shrinks by the same 7 to keep it even round the corners.
        if (worn) p.roundBox(box.grown(-7), 37, look::white);

        const Rect window{box.x + 14, box.y + 88, box.w - 28, box.h - 102};
        p.roundBox(window, 32, owned ? Paint::vertical(window, c.sky, mix(c.sky, c.field, 0.6f)) : Paint(look::line));
        p.glow({0, window.y + 24}, {64, 13}, c.deep.alpha(0.25f));
        counter.drawItem(p, item, window.centre() + Vec2{0, 4}, 148);
        const Vec2 corner{window.right() - 26, window.top() - 26};
        if (worn) p.circle(corner + Vec2{8, 8}, 32, look::leaf);
        if (worn) p.picture("ui/check", corner + Vec2{8, 8}, 42);
        if (!owned) p.picture("ui/lock", corner, 36, look::ink2.alpha(0.7f));

        const Rect strip{box.x + 14, box.y + 14, box.w - 28, 64};
        const bool sold = !owned && wardrobe.affords(item);
        if (sold) p.roundBox(strip, 28, Paint::vertical(strip, look::sunLight, look::sun));
        TextStyle style = look::round(42, worn ? look::leafLip : owned || sold ? look::ink : look::ink2);
        const float icon = owned || counter.look.priceText ? 0 : 54;
        style.width = strip.w - 8 - icon;
        const std::string caption = counter.caption(item);
        if (icon > 0) {
            // Icon and caption are centred as one: for a caption 100 wide the icon spans -78 to
            // -34, and the text, moved right by 27, spans -23 to 77.
            const Vec2 at = strip.centre() - Vec2{measureText(caption, style).x / 2 + 6, 0};
            if (sold) p.circle(at, 25, look::white);
            p.picture(wardrobe.purse.icon, at, 44);
        }
        p.text(caption, strip.centre() + Vec2{icon / 2, 0}, style);
        p.pop();
    }
    std::string shownText() const override { return counter.wardrobe.items[item].title + " " + counter.caption(item); }
    Rect shownBox() const override { return object().rect(); }

private:
    WardrobeCounter& counter;
    int item;
};

}  // namespace

look::Panel& openWardrobeGrid(Object& canvas, const look::Palette& palette, Wardrobe wardrobe, WardrobeLook look) {
    constexpr Vec2 pitch = WardrobeCard::pitch;
    // Read before the wardrobe is moved into the counter. Rows round up: 7 items make 3.
    const int count = wardrobe.count(), rows = (count + 2) / 3, worn = wardrobe.worn();
    look::Panel& panel = look::Panel::onto(canvas, palette);

    Object& head = panel.space(104);
    head.add<Label>(look.title, look::round(look::panelTitleSize, look::ink, Align::Left));
    auto& counter = look::place(head, 788 - 130, 52, {260, 96}, "Purse")
                        .add<WardrobeCounter>(palette, std::move(wardrobe), std::move(look));

    // Half a row more shows that it goes on.
    const float height = pitch.y * std::min(static_cast<float>(rows), 3.4f) + 12;
    auto& list = panel.space(height, 16).child("Cards").sized(860, height).add<ScrollView>();
    list.content().sized(860, pitch.y * static_cast<float>(rows) + 12);
    auto& bursts = panel.veil().child("Bursts").add<look::Bursts>(palette);
    for (int item = 0; item < count; ++item) {
        // The columns have their middles at 158, 430 and 702, in a list 860 wide.
        const Vec2 at{430 + pitch.x * static_cast<float>(item % 3 - 1),
                      4 + pitch.y * (static_cast<float>(item / 3) + 0.5f)};
        Object& card = look::place(list.content(), at.x, at.y, WardrobeCard::size, "Card");
        card.add<WardrobeCard>(counter, item).onTapped = [&counter, &card, &bursts, item] {
            counter.take(item, card, [&card, &bursts] {
                card.punch(0.14f, 0.18f).realTime();
                // The card's place is converted through world space, since the card scrolls with
                // the list while the bursts sit on the panel's veil.
                bursts.spark((bursts.object().world().inverse() * card.worldPosition()).xy(), 150);
            });
        };
    }
    // Asks for the row above the worn item's at the top: item 7 is in row 2, so the list begins at
    // row 1.
    list.scrollTo({0, pitch.y * static_cast<float>(worn / 3 - 1)}, false);

    const auto close = [&panel, &counter] {
        panel.close();
        if (counter.look.onClosed) counter.look.onClosed();
    };
    return panel.button({.text = "关闭", .icon = "ui/close"}, close).onBackKey(close).open();
}

}  // namespace Tovani::Game
