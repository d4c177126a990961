/*
 * Holds the links, banners, slides and wobble that the hub's shop sections share. Taps end in a
 * web page, the login page, the farm scene or an explaining tip, and openShopPage() is where shop
 * addresses come together. The drawing helpers keep copies of their texts in closures, since they
 * paint long after the call that made them has returned.
 */
#include "platform/shell/goods/shop_pieces.h"

#include "engine/core/concat.h"
#include "platform/account/base_user.h"
#include "platform/account/scene_loading.h"
#include "platform/account/web_picture.h"
#include "platform/shop/tip.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

struct MoreLink : engine::Button, engine::ShowsText {
    std::string shownText() const override { return "全部"; }
    engine::Rect shownBox() const override { return object().rect(); }
    void draw(engine::Painter& p) override {
        static const engine::Picture arrow("ui/right");
        const engine::Rect box = object().rect();
        p.text("全部", {box.right() - 76, box.centre().y}, look::body(look::noteSize, look::ink2, look::Align::Right));
        p.picture(arrow, engine::Vec2{box.right() - 48, box.centre().y}, 40, look::ink2);
    }
};

}  // namespace

void addMoreLink(engine::Object& parent, float y, std::string address) {
    look::place(parent, 960, y, {200, 112}, "All").add<MoreLink>().onTapped = [address] { openShopPage(address); };
}

void openShopPage(const std::string& address) { CanvasWebView::Show(address.empty() ? ShopPage::index : address); }

// The guest test comes first, so even "farm" leads a guest to the login page.
void OnClickItem1(const std::string& address) {
    if (!BaseUser::User()) openShopPage("kupola/public/login.aspx?parent=farm");
    else if (address == "farm") Sences::LoadScene("Farm");
    else openShopPage(address);
}

void enterPromotion(Promotion promotion, const engine::Object& anchor) {
    if (!Category::Entered(promotion)) TipController::Get()->Show(promotion, anchor);
    else if (promotion == Promotion::adoption) Sences::LoadScene("Farm");
    else openShopPage({});
}

std::string productListPage(int category, int subcategory) {
    return engine::fill("kupola/public/pro_list.aspx?category1={0}&category2={1}", category, subcategory);
}

void drawWebPicture(engine::Painter& p, engine::Rect box, const std::string& address, const char* suffix,
                    engine::Picture meanwhile) {
    const engine::Picture picture = webPicture(address, suffix);
    p.picture(picture ? picture : meanwhile, box);
}

look::TileButton& addBanner(engine::Object& box, Game::Palette palette, std::string title, std::string line) {
    const look::Palette& c = look::palette(palette);
    // The palette is held by reference and must outlive the card; title and line are copied.
    auto& card = box.add<look::TileButton>(title, [&c, title, line](engine::Painter& p, engine::Rect face) {
        const bool large = face.h > 240;
        const float x = face.x + (large ? 52 : 36), y = face.centre().y;
        p.roundBox(face, 52, engine::Paint::linear({face.x, 0}, c.sky, {face.right(), 0}, c.field));
        p.pushClip(face, 52);
        // The circle's radius is 0.6 of the height, more than the half that fits, so it would
        // spill over the top and bottom without the clip.
        p.circle({face.right() - 0.62f * face.h, y - 10}, 0.6f * face.h, look::white.alpha(0.35f));
        p.popClip();
        p.text(title, {x, y + (large ? 38 : 30)},
               look::round(large ? look::panelTitleSize : look::rowTitleSize, c.deep, look::Align::Left));
        p.text(line, {x, y - (large ? 52 : 34)}, look::body(look::noteSize, c.deep, look::Align::Left));
    });
    card.corner = 52;
    card.lip = engine::mix(c.field, c.main, 0.5f);
    return card;
}

void Slides::start() {
    const auto showOne = [this] {
        // index only grows, and the modulo wraps it: with 3 slides, index 4 shows child 1. Without
        // children the body never runs, so nothing is divided by zero.
        for (int i = 0; i < object().childCount(); ++i)
            object().childAt(i)->setActive(i == index % object().childCount());
    };
    showOne();
    // The 2 added to hold leaves room for both fades, 1 and 0.95, before the next change begins.
    // The slide is swapped while the object is fully faded out.
    every(hold, 2 + hold, [this, showOne] {
        object().fadeTo(0, 1, engine::ease::inCubic).then([this, showOne] {
            ++index;
            showOne();
            object().fadeTo(1, 0.95f, engine::ease::outCubic);
        });
    });
}

void shakeForEver(engine::Object& button) {
    const auto shake = [&button](float t) {
        // Two full swings that die away: at t = 0.125 the sine is 1, so swing is 0.3 * 0.875 =
        // 0.26 and the button is 1.26 wide and 0.74 high. It is zero at both ends, so the repeats
        // join without a jump.
        const float swing = 0.3f * std::sin(t * engine::toRadians(4 * 180)) * (1 - t);
        button.setScale({1 + swing, 1 - swing, 1});
    };
    engine::Tween::start(&button, 1, shake, engine::ease::linear).loop(-1, true);
}

}  // namespace Tovani
