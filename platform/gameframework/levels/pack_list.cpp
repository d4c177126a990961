/*
 * Shows packs of levels with the player's progress, as slim rows on a panel or as large scrolling
 * cards. Both use one button class, which tells the two forms apart by its height alone. Rows get
 * a renew function and read their pack again at every update, so progress and openness can change
 * under the player's eyes; cards keep the pack they were made with. A tap on an open pack runs its
 * choose function, and a refused one shows its locked text.
 */
#include "platform/gameframework/levels/pack_list.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/scroll_view.h"
#include "platform/account/notices.h"
#include "platform/look/hud.h"
#include "platform/look/meter.h"

namespace Tovani::Game {

using namespace engine;

namespace {

class PackButton : public Button, public ShowsText {
public:
    static constexpr float rowHeight = 108, cardHeight = 260;
    bool shortBar = false;             ///< of a row: leaves room for a long title
    std::function<LevelPack()> renew;  ///< none: it stays as it is

    PackButton(const look::Palette& palette, LevelPack shown, int number)
        : palette(palette), pack(std::move(shown)), number(number) {
        setUsable(pack.open);
        // Copied once: a renewed pack brings new titles, counts and openness, but the tap keeps
        // the first choose function.
        onTapped = pack.choose;
        onRefused = [this] {
            sounds().play("drop");
            object().shake(12, 0.3f);
            toast(pack.lockedText);
        };
    }

    void update() override {
        Button::update();
        if (!renew) return;
        pack = renew();
        setUsable(pack.open);
    }
    void draw(Painter& p) override {
        const Rect box = object().rect();
        // A row is made exactly rowHeight high, so anything higher is a card.
        const bool card = box.h > rowHeight;
        const float corner = card ? 52 : 44, lip = card ? 12 : 10;
        if (pack.open) look::whiteKey(p, box, corner, lip, depth());
        else p.roundBox(box, corner, card ? look::paper.alpha(0.72f) : look::line);
        p.push({0, -(lip - 2) * depth()});
        card ? drawCard(p, box) : drawRow(p, box);
        p.pop();
    }
    void onPress(const Touch& touch) override {
        if (pack.open) sounds().play("tap");
        Button::onPress(touch);
    }
    std::string shownText() const override { return pack.title; }
    Rect shownBox() const override { return object().rect(); }

private:
    Color titleColor() const { return pack.open ? look::ink : look::ink2; }
    // Capped, so that 65 passed of 60 reads 60/60.
    std::string count() const { return concat(std::min(pack.passed, pack.total), "/", pack.total); }

    void drawRow(Painter& p, Rect box) const {
        const float y = box.centre().y;
        drawEmblem(p, {box.x + 70, y}, 76);
        TextStyle title = look::round(look::rowTitleSize, titleColor(), Align::Left);
        // What the title gains the bar loses: its width goes from 232 to 132 and its start from
        // 330 to 430, so its right end stays at 562.
        const float more = shortBar ? 100 : 0;
        title.width = 184 + more;
        p.text(pack.title, {box.x + 134, y}, title);
        if (pack.open) drawBar(p, {box.x + 330 + more, y - 13, 232 - more, 26});
        p.text(count(), {box.right() - 36, y}, look::round(40, look::ink2, Align::Right));
    }

    void drawCard(Painter& p, Rect box) const {
        const Rect window{box.x + 24, box.y + 24, box.h - 48, box.h - 48};
        p.roundBox(window, 36, pack.open ? Paint::vertical(window, palette.sky, palette.field) : Paint(look::line));
        drawEmblem(p, window.centre(), 156);
        const float left = window.right() + 40, right = box.right() - 48, upper = box.top() - 86, lower = box.y + 78;
        p.text(pack.title, {left, upper}, look::round(72, titleColor(), Align::Left));
        // A closed pack shows what would open it in place of the bar, the count and the stars.
        if (!pack.open) return p.text(pack.lockedText, {left, lower}, look::body(40, look::ink2, Align::Left));
        drawBar(p, {left, lower - 15, right - left - 190, 30});
        p.text(count(), {right, lower}, look::round(look::bodySize, look::ink2, Align::Right));
        if (pack.stars < 0) return;
        const TextStyle figure = look::round(54, look::ink, Align::Right);
        p.text(concat(pack.stars), {right, upper}, figure);
        // The figure ends at the right edge, so the star's place follows from its measured width
        // and moves left as digits are added.
        p.picture("star", Vec2{right - measureText(concat(pack.stars), figure).x - 42, upper}, 60);
    }

    void drawEmblem(Painter& p, Vec2 at, float size) const {
        // Emblems are drawn within 100 of their origin; dividing by 200 makes them fill the given
        // size, a scale of 0.38 in a row and 0.78 on a card.
        p.push(at, 0, Vec2{size, size} / 200);
        if (!pack.open) {
            p.picture("ui/lock", Vec2{}, 140, look::ink2.alpha(0.6f));
        } else if (pack.picture) {
            pack.picture(p);
        } else {
            p.circle({}, 100, Paint::radial({36, 52}, 190, palette.lit(), palette.main));
            p.text(concat(number), {}, look::round(120, palette.onMain));
        }
        p.pop();
    }

    void drawBar(Painter& p, Rect bar) const {
        // The floor of 1 avoids a division by zero for a pack without levels. 45 of 60 fills 0.75;
        // the bar changes colour only when full.
        const float share = clamp01(static_cast<float>(pack.passed) / static_cast<float>(std::max(1, pack.total)));
        look::drawMeter(p, bar, share, share < 1 ? look::sun : look::leaf);
    }

    const look::Palette& palette;
    LevelPack pack;
    int number;
};

}  // namespace

// All titles are measured before the first row is made, because one long title shortens the bars
// of all rows and keeps them aligned. Each row holds its own copy of packOf and calls it at every
// update, so it should be cheap, and whatever it refers to must outlive the panel.
void addPackRows(look::Panel& panel, int count, std::function<LevelPack(int)> packOf) {
    bool longTitles = false;
    for (int i = 0; i < count; ++i)
        longTitles = longTitles || measureText(packOf(i).title, look::round(look::rowTitleSize)).x > 230;
    for (int i = 0; i < count; ++i) {
        auto& row =
            panel.space(PackButton::rowHeight, i == 0 ? 16 : 22).add<PackButton>(panel.palette, packOf(i), i + 1);
        row.shortBar = longTitles;
        row.renew = [packOf, i] { return packOf(i); };
    }
}

Object& addPackPage(Object& canvas, const look::Palette& palette, std::vector<LevelPack> packs) {
    constexpr float pitch = PackButton::cardHeight + 44;
    const float top = look::Hud::topInset() + 200, height = stage().screen().y - top;
    auto& list = look::place(canvas, 540, top + height / 2, {1080, height}, "Packs").add<ScrollView>();
    list.content().sized(1080, pitch * static_cast<float>(packs.size()) + 96 + stage().bottomInset);
    const auto unfinished = std::ranges::find_if(packs, [](auto& pack) { return pack.passed < pack.total; });
    // Leaves two cards above the first unfinished one: for index 5 the list scrolls to 3 * 304 =
    // 912.
    list.scrollTo({0, pitch * static_cast<float>(unfinished - packs.begin() - 2)}, false);
    for (int i = 0; i < std::ssize(packs); ++i)
        look::place(list.content(), 540, 24 + pitch * (static_cast<float>(i) + 0.5f), {984, PackButton::cardHeight})
            .add<PackButton>(palette, std::move(packs[i]), i + 1);
    return list.object();
}

}  // namespace Tovani::Game
