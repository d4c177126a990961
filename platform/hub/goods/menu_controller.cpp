
/*
 * Shows one top category's parts as tiles that slide in from the right and settle along a bow.
 * Show sets the category and starts load, which puts up a waiting picture and asks for the
 * category tree; the answer ends in layOut or, when there is nothing to lay out, in say. These
 * three share the scroll view's content, and each round begins by emptying it through layOut.
 * shownCategory ties it together: 0 means closed, and an answer for a category that's no longer
 * shown is dropped.
 */
#include "platform/hub/goods/menu_controller.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "engine/scene/stage.h"
#include "platform/account/build_settings.h"
#include "platform/account/notices.h"
#include "platform/front/web_image.h"
#include "platform/hub/goods/shop_links.h"
#include "platform/hub/shop_controller.h"
#include "platform/look/backdrop.h"
#include "platform/look/hud.h"
#include "platform/look/tile_button.h"
#include "platform/look/waiting.h"
#include "platform/shop/tip.h"

namespace Tovani {

namespace {

constexpr engine::Vec2 tileSize{500, 128};
constexpr float bowMiddle = 540 + 140, bowTop = 580;
constexpr const char* menuPicture = "menu/shopping-bags.png";

void CatItemView(engine::Object& tile, const Category& category) {
    const std::string name = engine::trimmed(category.name);
    // The background is picked once, when the tile is built, and kept in the closure; picking it
    // while painting would change the colour with every draw.
    const auto face = [category, name, background = MenuController::GetBackSprite()](engine::Painter& p,
                                                                                     engine::Rect box) {
        const engine::Rect stand{box.x + 12, box.y + 12, 112, box.h - 24};
        p.roundBox(stand, 32, background);
        drawWebPicture(p, stand.grown(-10), category.pic, BuildSettings::pictureCorners44, "package");
        auto style = look::round(look::rowTitleSize, look::ink, look::Align::Left);
        style.width = 260, style.lines = 1;
        p.text(name, {box.x + 148, box.centre().y}, style);
        const engine::Vec2 end{box.right() - 52, box.centre().y};
        if (category.type > 0) p.picture("fire", end, 60);
        else p.picture("ui/right", end, 44, look::ink2);
    };
    tile.add<look::TileButton>(name, face).onTapped = [category] {
        // An address of up to 11 UTF-16 units counts as none, and the tile then leads to the
        // product list made from its two category numbers.
        const bool ownPage = engine::toUtf16(category.url).size() > 11;
        openShopPage(ownPage ? std::string(category.url) : productListPage(category.cat1_id, category.cat2_id));
    };
}

}  // namespace

// Makes the menu on the first call and finds it again later, so there's one below the hub. isShown
// looks without making one.
MenuController* MenuController::Get() {
    ShopController* hub = ShopController::Get();
    if (!hub) return nullptr;
    auto* menu = hub->object().findBelow<MenuController>();
    return menu ? menu : &hub->behindView().child("Menu").stretched().add<MenuController>();
}

bool MenuController::isShown() {
    ShopController* hub = ShopController::Get();
    auto* menu = hub ? hub->object().findBelow<MenuController>() : nullptr;
    return menu && menu->shownCategory != 0;
}

engine::Color MenuController::GetBackSprite() { return engine::dice().pick(backs); }

// Each step goes down 144, the tile's height and a gap of 16, with y growing upwards. x moves
// right by 50 up to index 2, stays for 3 and 4, then moves left by 50 until it reaches -350. Fewer
// than five tiles enter the bow at index 2: three come to rest at (100, 240), (100, 96) and (100,
// -48). Five begin at (0, 496) and end at (100, -80). A count of 0 gives an empty list.
std::vector<engine::Vec2> MenuController::bow(int count) {
    const bool few = count < 5;
    engine::Vec2 at = few ? engine::Vec2{50, 384} : engine::Vec2{-50, 640};
    std::vector<engine::Vec2> places;
    for (int index = few ? 2 : 0; std::ssize(places) < count; ++index) {
        at += {index < 3 ? 50.0f : index >= 5 && at.x > -350 ? -50.0f : 0.0f, -tileSize.y - 16};
        places.push_back(at);
    }
    return places;
}

void MenuController::awake() {
    engine::Object& screen = object().with<look::Backdrop>(look::palette(Game::Palette::tangerine));
    const float top = look::Hud::topInset(), foot = screen.size().y - std::max(48.0f, engine::stage().bottomInset);
    const float middle = (top + foot) / 2 + 20;
    const engine::Color deep = look::palette(Game::Palette::tangerine).deep;
    title = &look::label(screen, {540, top + 120}, {}, look::round(look::gameTitleSize, deep));
    close = &look::iconButton(screen, {976, top + 60}, "ui/close", [this] { OnClose(); }).object();
    look::place(screen, 230, middle - 64, {360, 360}, "Picture")
        .add<look::Drawing>([](engine::Painter& p, engine::Rect box) {
            p.circle({}, box.w / 2, look::white.alpha(0.6f));
            drawWebPicture(p, box.grown(-62), menuPicture, BuildSettings::pictureCorners64, "shopping-bags");
        });
    tiles = &look::place(screen, 540, middle + 10, {1080, 2 * bowTop + 20}, "Tiles").add<engine::ScrollView>();
    look::iconButton(screen, {340, foot - 140}, "ui/home", [this] { OnClose(); }, 128, "首页", deep);
    look::iconButton(
        screen, {540, foot - 140}, "ui/user", [] { openShopPage("kupola/public/mine.aspx?parent=farm"); }, 128, "我的",
        deep);
    const auto onInfo = [this] {
        OnClose();
        ShopController::OnInfo();
    };
    look::iconButton(screen, {740, foot - 140}, "ui/information", onInfo, 128, "关于", deep);
}

void MenuController::Show(int cat) {
    TipController::Get()->OnClose();
    shownCategory = cat;
    const auto known = std::ranges::find(topCategories, cat, &TopCategory::number);
    title->text = known == std::end(topCategories) ? "" : known->name;
    // A closing fade may still be running, and its end would switch the menu off again, so it's
    // stopped before the menu is made visible.
    object().stopTweens();
    object().setActive(true);
    object().setAlpha(1);
    close->setActive(false);
    // The close button stays away for the first second and then pops up.
    after(1, [this] { close->setActive(true), look::pop(*close); });
    load();
}

void MenuController::load() {
    // Clears the old tiles first. The waiting picture then goes into the same content, so the next
    // layOut removes it too.
    layOut({});
    look::place(tiles->content(), bowMiddle + 40, bowTop - 40, {}, "Waiting")
        .add<look::Drawing>([](engine::Painter& p, engine::Rect) {
            look::drawHoppingFruits(p, {}, static_cast<float>(engine::Time::real));
        });
    ProductCategory::Register([self = engine::Ref(*this), cat = shownCategory](const ProductCategory* tree) {
        // The menu may be gone by now, or closed, or showing another category; a late answer must
        // not overwrite that.
        if (!self || self->shownCategory != cat) return;
        if (!tree) {
            toast("网络出了点小状况：）");
            // say empties the content, so the button has to be added after it.
            self->say("网络开小差了");
            look::button(self->tiles->content(), {bowMiddle + 40, bowTop + 200}, 400,
                         {.kind = look::Kind::Go, .text = "再试一次", .icon = "ui/refresh"}, [self] { self->load(); });
            return;
        }
        const auto found = tree->lists.find(cat);
        if (found == tree->lists.end() || found->second.empty()) self->say("好物还在路上");
        else self->layOut(found->second);
    });
}

void MenuController::layOut(const std::vector<Category>& categories) {
    engine::Object& content = tiles->content();
    for (engine::Object* old : content.children()) old->destroy();
    const auto places = bow(static_cast<int>(categories.size()));
    // Ends 80 below the last tile's centre, which leaves 16 under its lower edge. Five tiles end
    // at y -80, so the height is 580 + 80 + 80 = 740.
    content.sized(1080, places.empty() ? 0 : bowTop - places.back().y + 80);
    tiles->scrollTo({}, false);
    for (std::size_t i = 0; i < places.size(); ++i) {
        // Tiles start 1100 to the right of their places, beyond the 1080 wide content even at the
        // bow's leftmost x, and their random durations make them arrive one by one.
        engine::Object& tile =
            look::place(content, bowMiddle + places[i].x + 1100, bowTop - places[i].y, tileSize, "Tile");
        CatItemView(tile, categories[i]);
        tile.moveBy({-1100, 0, 0}, engine::dice().range(0.3f, 0.9f));
    }
}

void MenuController::say(const char* sentence) {
    layOut({});
    look::sprite(tiles->content(), {bowMiddle + 40, bowTop - 130}, "snail", 240);
    look::label(tiles->content(), {bowMiddle + 40, bowTop + 60}, sentence, look::body());
}

void MenuController::OnClose() {
    // Cleared before the fade ends, so isShown is false and pending answers are dropped from here
    // on.
    shownCategory = 0;
    ShopController::Get()->ResetView();
    object().fadeTo(0, 0.3f).then([this] { object().setActive(false); });
}

bool MenuController::onBack() {
    // False leaves the back press unused when no category is open.
    if (shownCategory == 0) return false;
    OnClose();
    return true;
}

}  // namespace Tovani
