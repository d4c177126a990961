/*
 * Settles what a tap on an item does, and draws items and the purse's balance for the wardrobe's
 * views. `take` tries to wear, then to buy, and at last explains the refusal; success is told
 * through the look's callbacks and `cheer`. The balance shown trails the real one: `update` moves
 * it, and the text, the box and the drawing follow from it.
 */
#include "platform/kit/wardrobe/counter.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "platform/account/notices.h"
#include "platform/look/grouped.h"

namespace Tovani::Game {

using namespace engine;

void WardrobeCounter::take(int item, Object& tapped, std::function<void()> cheer) {
    if (wardrobe.wear(item)) {
        sounds().play("pop");
        if (look.onWorn) look.onWorn(item);
        if (look.onChosen) look.onChosen();
        return;
    }
    // Holds a `Ref` because the counter may be gone when the purchase is through. The check has to
    // come before `cheer`, whose captures belong to the view.
    const auto bought = [self = Ref(*this), item, cheer = std::move(cheer)] {
        if (!self) return;
        sounds().play("unlock");
        cheer();
        if (self->wardrobe.buyingWears && self->look.onWorn) self->look.onWorn(item);
    };
    if (wardrobe.buy(item, bought) || look.refusesSilently) return;
    sounds().play("drop");
    tapped.shake(14, 0.3f).realTime();
    object().punch(0.12f, 0.18f).realTime();
    // Without `spendsAll` one more is missing: a price of 100 against a balance of 80 lacks 20
    // with it and 21 without.
    const auto missing = wardrobe.items[item].price - wardrobe.purse.balance().toInt() + !wardrobe.spendsAll;
    toast(look.tooDearText.empty() ? concat("还差 ", missing) : look.tooDearText);
}

std::string WardrobeCounter::caption(int item) const {
    if (wardrobe.owns(item)) return item == wardrobe.worn() ? look.wornText : look.wearText;
    const int price = wardrobe.items[item].price;
    return look.priceText ? look.priceText(price) : std::to_string(price);
}

Color WardrobeCounter::tint(int item) const {
    return wardrobe.owns(item) ? look::white : look.lockedAsSilhouette ? look::ink : rgb(0xCFC6DC);
}

void WardrobeCounter::drawItem(Painter& p, int item, Vec2 middle, float size) const {
    // Everything inside is drawn as if the item were 200 units large, whatever `size` is.
    p.push(middle, 0, Vec2{size, size} / 200);
    const bool hidden = !look.lockedSprite.empty() && !wardrobe.owns(item);
    // Sprites keep their colours: they fade.
    p.pushTint(look.lockedAsSilhouette ? tint(item) : look::white);
    p.pushAlpha(wardrobe.owns(item) || hidden || look.lockedAsSilhouette ? 1 : 0.62f);
    if (const std::string& sprite = hidden ? look.lockedSprite : wardrobe.items[item].sprite; !sprite.empty())
        p.picture(std::string_view(sprite), Rect::centred({}, {200, 200}));
    else if (look.picture) look.picture(p, item);
    p.popAlpha();
    p.popTint();
    p.pop();
}

void WardrobeCounter::update() {
    const auto balance = static_cast<double>(wardrobe.purse.balance().toInt());
    // The first update jumps to the balance. Later ones close about 23% of the gap per frame at 60
    // frames a second, and the last 0.5 at once.
    shown = shown && std::abs(*shown - balance) > 0.5 ? mix(*shown, balance, clamp01(14 * Time::realDelta)) : balance;
}

std::string WardrobeCounter::shownText() const { return look::grouped(std::round(shown.value_or(0))) + look.moneySign; }

Rect WardrobeCounter::shownBox() const {
    constexpr float mostWide = 320;
    const Rect box = object().rect();
    const float wide = std::clamp(besideText + measureText(shownText(), look::round(54)).x, box.w, mostWide);
    return {box.right() - wide, box.y, wide, box.h};
}

void WardrobeCounter::draw(Painter& p) {
    const Rect box = shownBox();
    p.roundBox(box, box.h / 2, look::white);
    p.picture(wardrobe.purse.icon, Vec2{box.x + 52, box.centre().y}, 60);
    TextStyle style = look::round(54);
    style.width = box.w - besideText;
    p.text(shownText(), {box.centre().x + 34, box.centre().y}, style);
}

}  // namespace Tovani::Game
