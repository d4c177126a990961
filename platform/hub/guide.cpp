/*
 * Registers the scene "Guide" and builds it: a backdrop above, a sheet of paper below, and three
 * pages of picture and text that slide over both. The big button turns the pages through Forward,
 * which also renames it on the last page; that button and the small one that skips the guide both
 * load "Shop". Vertical places are worked out from the canvas height and the inset at the bottom,
 * so the layout fits screens of different heights.
 */
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/scene_loading.h"
#include "platform/hub/orchard.h"
#include "platform/look/backdrop.h"
#include "platform/look/friend.h"
#include "platform/look/fruit.h"
#include "platform/look/hud.h"
#include "platform/look/page_dots.h"

/// Three pages that tell a new player what this is.
namespace Tovani {

namespace {

using engine::Object;
using engine::Painter;
using engine::Vec2;

struct FruitPicture : engine::Behaviour {
    FruitPicture(const Game::GameSpec& game, float height) : fruit(game), height(height) {}
    look::Fruit fruit;
    float height;
    void draw(Painter& p) override { fruit.draw(p, {}, height); }
};

struct Sprite {
    const char* picture;
    Vec2 at;
    float height;
    float angle = 0;
};

// Each picture starts to bob 0.17 seconds after the one before, the first at 0.17, so that they
// don't move in step.
void addSprites(Object& stand, std::initializer_list<Sprite> sprites) {
    float delay = 0;
    for (const Sprite& s : sprites) {
        Object& o = stand.child(s.picture).at(s.at).turned(s.angle);
        o.add<look::Friend>(s.picture, s.height);
        look::bob(o, 8).delay(delay += 0.17f);
    }
}

void addFruits(Object& stand) {
    // `order` counts from 1, so 26 takes farmOrder()[25]. A 0 would turn into a huge index with
    // the cast.
    constexpr struct {
        int order;
        Vec2 at;
        float height;
    } fruits[] = {
        {3, {-330, 60}, 210}, {26, {325, 110}, 200}, {14, {-205, 330}, 170}, {11, {215, 360}, 165}, {2, {0, 120}, 400}};
    float delay = 0;
    for (const auto& f : fruits) {
        Object& o = stand.child().at(f.at);
        o.add<FruitPicture>(Game::farmOrder()[static_cast<std::size_t>(f.order - 1)], f.height);
        look::bob(o, 8).delay(delay += 0.21f);
    }
}

void addGains(Object& stand) {
    addSprites(stand, {{"red-envelope", {-290, 210}, 190, -8},
                       {"candy", {0, 330}, 180},
                       {"droplet", {290, 215}, 185, 8},
                       {"chest", {0, -190}, 440}});
}

void addGoods(Object& stand) {
    addSprites(stand, {{"teapot", {-310, 150}, 190, -6},
                       {"running-shoe", {300, 130}, 200, 6},
                       {"strawberry", {-150, 330}, 150, -6},
                       {"headphone", {165, 335}, 160, 6},
                       {"package", {0, -190}, 420}});
}

struct GuideSheet : engine::Behaviour {
    // Only two corners are round, because the sheet runs down to the edge of the screen.
    void draw(Painter& p) override { p.roundBox(object().rect(), {72, 72, 0, 0}, look::paper); }
};

/// Turns the page, or leads into the orchard from the last one.
class Forward : public engine::Behaviour {
public:
    Forward(engine::PageView& pages, look::Button& button) : pages(pages), button(button) {}
    void awake() override {
        // Swipes come through here as well as the button's turns, so the button's words follow the
        // page however it was reached.
        pages.onPageChanged = [this](int page) { show(page); };
        button.onTapped = [this] {
            // A quick second tap counts while the page still turns.
            const bool turning = pages.moving() && goal == pages.page() + 1;
            // page() can still name the old page while the pager moves. From page 0 the first tap
            // sets goal 1; a second one during the turn finds goal == 0 + 1 and goes for 2. On the
            // way to the last page, a second tap makes goal 3, which is no page, and loads the
            // scene. Swipes leave `goal` as it was, so a tap at rest starts from page().
            goal = turning ? goal + 1 : pages.page() + 1;
            if (goal < pages.pages()) pages.goTo(goal);
            else Sences::LoadScene("Shop");
        };
        show(0);
    }

private:
    void show(int page) {
        const bool last = page + 1 == pages.pages();
        button.look.text = last ? "进入果园" : "下一页";
        button.look.icon = last ? "ui/play" : nullptr;
    }
    engine::PageView& pages;
    look::Button& button;
    int goal = 0;
};

void build() {
    constexpr struct {
        const char *title, *text;
        void (*picture)(Object&);
    } contents[] = {{"一颗果子，一个游戏", "九十个小游戏长在一棵树上\n闯过一个，摘下一个", addFruits},
                    {"刷新纪录，就有收获", "红包、水滴和超级积分\n都存在游戏的钱包里", addGains},
                    {"攒够了，换成真的", "用水滴种出喜欢的好物\n成熟了免费送到家", addGoods}};

    // Only the part of the inset beyond 48 makes the sheet higher: an inset of 100 gives 52 and a
    // sheet of 852, one of 30 changes nothing. The dots and the big button move up by the same
    // amount.
    const float covered = std::max(0.0f, engine::stage().bottomInset - 48), sheet = 800 + covered;  // high
    Object& canvas = engine::Canvas::onto();
    const float height = canvas.size().y, sky = height - sheet;
    // The backdrop goes on for 80 below the sheet's upper edge, so that it shows behind the
    // corners, which are rounded by 72.
    look::place(canvas, 540, sky / 2 + 40, {1080, sky + 80}, "World")
        .add<look::Backdrop>(orchard(), look::Backdrop::Outdoors);
    look::place(canvas, 540, height - sheet / 2, {1080, sheet}, "Sheet").add<GuideSheet>();
    auto& pages = canvas.child("Pages").stretched().add<engine::PageView>();
    for (const auto& content : contents) {
        Object& page = pages.addPage();
        // The groups reach up to 360 above their origin but only 190 below it, so the origin is
        // set 170 beneath the middle of the sky.
        content.picture(page.child("Picture").anchored({0.5f, 1}).at(0, -sky / 2 - 170).scaled(1.12f));
        look::label(page, {540, sky + 120}, content.title, look::round(look::panelTitleSize), 984);
        look::label(page, {540, sky + 260}, content.text, look::body(look::bodySize, look::ink2), 984);
    }
    look::addPageDots(canvas.child("Dots").sized(400, 40).anchored({0.5f, 0}).at(0, 370 + covered), pages);
    auto& button = look::button(canvas, {540, height - 210 - covered}, 788,
                                {.kind = look::Kind::Go, .size = look::Size::Large}, {});
    // The button is made without an action; Forward sets it in awake.
    button.object().add<Forward>(pages, button);
    look::button(canvas, {1080 - 48 - 90, look::Hud::topInset() + 46}, 180, {.size = look::Size::Small, .text = "跳过"},
                 [] { Sences::LoadScene("Shop"); });
}

// Nothing calls build() by name: the initialiser adds it to the scenes at program start, and the
// comma turns that call into a value for the constant.
const bool guideAdded = (engine::scenes::add({"", "Guide", build}), true);

}  // namespace

}  // namespace Tovani
