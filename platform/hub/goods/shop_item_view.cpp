
/*
 * Paints the featured product as a card and keeps it up to date. start fills it with the stored
 * card or, without one, the built-in one, so there is something to draw before the server answers;
 * then fetch asks for today's card, and again when the server's day begins. Whatever arrives goes
 * through setData, which prepares the shortened texts that drawCard paints.
 */
#include "platform/hub/goods/shop_item_view.h"

#include "engine/core/time.h"
#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "platform/account/build_settings.h"
#include "platform/front/new_day.h"
#include "platform/front/web_image.h"
#include "platform/front/web_picture.h"
#include "platform/hub/goods/menu_controller.h"
#include "platform/hub/goods/shop_links.h"

namespace Tovani {

// The closure is handed to the base before this class's own members exist; it only keeps the
// pointer and reads them when it's called to draw.
ShopItemView::ShopItemView() : TileButton({}, [this](engine::Painter& p, engine::Rect box) { drawCard(p, box); }) {
    corner = 52;
    onTapped = [this] { openShopPage(shop.url); };
}

void ShopItemView::start() {
    background = MenuController::GetBackSprite();
    shop.Init();
    setData(ShopUser::Data() ? *ShopUser::Data() : shop);
    fetch();
    whenServersDayBegins(*this, [this] { fetch(); });
    look::Button& adopt = look::button(object(), {818, 290}, 268,
                                       {.kind = look::Kind::Go, .size = look::Size::Small, .text = "免费领"}, {});
    // Set afterwards because the handler needs the finished button itself, as the anchor for the
    // promotion's tip.
    adopt.onTapped = [&adopt] { enterPromotion(Promotion::adoption, adopt.object()); };
}

void ShopItemView::fetch() {
    ShopUser::Register([self = engine::Ref(*this)](const ShopUser* today) {
        // The card may be gone when the answer comes, and a refused answer arrives with an error;
        // in both cases, as with null, what's shown stays.
        if (self && today && today->error == 0) self->setData(*today);
    });
}

void ShopItemView::setData(const ShopUser& card) {
    shop = card;
    const std::string title = engine::trimmed(card.title);
    // Six letters stay whole; a title of seven becomes its first five and two dots.
    const bool fits = engine::firstLetters(title, 6) == title;
    text = fits ? title : std::string(engine::firstLetters(title, 5)) + "..";
    sub = engine::firstLetters(engine::trimmed(card.sub), 10);
}

void ShopItemView::drawCard(engine::Painter& p, engine::Rect box) {
    const engine::Rect shelf{box.x + 20, box.y + 20, 330, box.h - 40}, place = shelf.grown(-44);
    p.roundBox(shelf, 36, background);
    // The order matters: the loaded picture wins, then the drawing that stands for the built-in
    // card's picture, then a spinner while web pictures are loading, and a faint package when none
    // are.
    if (const engine::Picture picture = webPicture(shop.pic, BuildSettings::pictureCorners64)) {
        p.picture(picture, place);
    } else if (shop.pic.ends_with("day/p03.png")) {
        p.picture("hiking-boot", place);
    } else if (webPicturesUnderWay()) {
        // One turn a second: a fraction of 0.25 gives -90 degrees. The remainder is taken in
        // double, before a large time would lose precision as a float.
        const float turned = static_cast<float>(std::fmod(engine::Time::real, 1.0)) * -360;
        p.arc(shelf.centre(), 48, 14, turned, turned + 270, look::white);
    } else {
        p.picture("package", place, look::white.alpha(0.6f));
    }
    // y counts downwards from the card's top. The style is taken by value so that width and line
    // limit can be set on a copy.
    const auto line = [&](const std::string& words, float y, look::TextStyle style, float width) {
        style.width = width, style.lines = 1;
        p.text(words, {shelf.right() + 36, box.top() - y}, style);
    };
    line(text, 86, look::round(look::bigButtonSize, look::ink, look::Align::Left), 560);
    line(sub, 168, look::body(look::noteSize, look::ink2, look::Align::Left), 560);
    // Narrower than the lines above: on a card 984 wide it ends at 670, short of the button's left
    // edge at 684.
    line(shop.price, 292, look::round(look::sectionSize, look::berry, look::Align::Left), 284);
}

}  // namespace Tovani
