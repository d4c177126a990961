/*
 * Explains a promotion in a speech bubble that points at an object on the screen, and leads the
 * player there. Show builds the bubble with built-in words at once, then rebuilds it if the shop's
 * record has a text of its own. The button calls OnEnter, while a tap outside or the back key
 * calls OnClose. tipType, place and bubble carry the state between these, and an empty bubble
 * means that nothing is open.
 */
#include "platform/shop/tip.h"

#include "platform/account/base_user.h"
#include "platform/front/popup.h"
#include "platform/front/scene_loading.h"
#include "platform/look/motion.h"
#include "platform/shop/web_host.h"

namespace Tovani {

using engine::Object, engine::Rect, engine::Vec2;

namespace {

constexpr float width = 760, inset = 48;
constexpr Vec2 beside{-200, 112};

struct Words {
    const char *title, *text;
};
Words wordsOf(Promotion promotion) {
    if (promotion == Promotion::challenge)
        return {"【0元挑战】", "0元挑战活动，活动范围，全场所有商品，参与方式，进入产品详细页面，点【我要挑战】。"};
    return {"【免费领养宝贝】",
            "进入任何一个您喜欢的产品，点击【我就喜欢它】，参与浇水种树活动，完成种植后，即可拿走产品。"};
}

struct Bubble : engine::Blocker {
    float pointsAt;  ///< from its middle
    explicit Bubble(float pointsAt) : pointsAt(pointsAt) {}
    void draw(engine::Painter& p) override {
        Rect box = object().rect();
        look::panelShadow(p, box, 52);
        // The tail's base lies 2 inside the box, so no gap shows between them.
        p.polygon({{pointsAt - 40, box.y + 2}, {pointsAt + 40, box.y + 2}, {pointsAt + 10, box.y - 48}}, look::paper);
        p.roundBox(box, 52, look::paper);
    }
};

/// A tap beside the bubble closes it.
struct Outside : engine::Control {
    void onClick(const engine::Touch&) override { object().parent()->find<TipController>()->OnClose(); }
};

}  // namespace

TipController* TipController::Get() { return popup<TipController>(Layer::dialog, "Tip"); }

void TipController::Show(Promotion promotion, const Object& anchor) {
    // Type and place must be set before build, which reads both.
    tipType = promotion;
    place = anchor.worldPosition().xy() + beside - object().size() / 2;
    build(wordsOf(promotion).text, true);
    // The answer may come at once, so the first bubble must already stand. One that comes after
    // that bubble has been destroyed is dropped.
    ProductCategory::Register([self = engine::Ref(*this), asked = bubble](const ProductCategory* shop) {
        if (!self || !asked) return;
        // Without a record the player is taken on as if he had tapped the button.
        if (!shop) return self->OnEnter();
        const engine::Text& text = self->tipType == Promotion::challenge ? shop->challenge : shop->farm;
        if (!text.empty()) self->build(std::string(std::string_view(text)), false);
    });
}

void TipController::build(std::string text, bool appears) {
    if (bubble) bubble->parent()->destroy();
    Object& screen = object().child("Outside").stretched().with<Outside>();
    look::TextStyle style = look::body(look::bodySize, look::ink2, look::Align::Left);
    style.width = width - 2 * inset;
    // The 300 are 136 above the text and 164 below it, for title and button.
    const float words = engine::measureText(text, style).y, height = words + 300;
    // On a screen 1080 wide, room is 540 - 380 - 48 = 112. The screen must be at least 856 wide,
    // as std::clamp needs its lower bound not above the upper.
    const float room = object().size().x / 2 - width / 2 - 48;
    const Vec2 at{std::clamp(place.x, -room, room), std::min(place.y, object().size().y / 2 - height - 60)};

    bubble = screen.child("Bubble").sized(width, height).at(at.x, at.y + height / 2);
    // Where the anchor lies from the bubble's middle. The limit of 270 keeps the tail, 40 to each
    // side, off the rounded corners: 310 is less than 380 - 52 = 328.
    const float anchorX = place.x - beside.x - at.x;
    bubble->add<Bubble>(std::clamp(anchorX, -width / 2 + 110, width / 2 - 110));
    look::label(*bubble, {width / 2, 78}, wordsOf(tipType).title, look::round(look::sectionSize));
    bubble->child("Text")
        .sized(style.width, words)
        .anchored({0.5f, 1})
        .at(0, -136 - words / 2)
        .add<engine::Label>(std::move(text), style);
    look::button(*bubble, {width / 2, height - 84}, 360,
                 {.kind = look::Kind::Go, .size = look::Size::Small, .text = "去看看"}, [this] { OnEnter(); });
    // A bubble that only changes its words doesn't pop up again.
    if (!appears) return;
    bubble->setScale(0.01f);
    bubble->scaleTo(1, 0.2f, engine::ease::outBack);
}

void TipController::OnEnter() {
    if (!BaseUser::User())
        return CanvasWebView::AskToSignIn([self = engine::Ref(*this)] {
            if (self) self->OnEnter();
        });
    // Reached only by a signed-in player, so a guest who turns back isn't marked.
    Category::SetEntered(tipType);
    OnClose();
    if (tipType == Promotion::adoption) Sences::LoadScene("Farm");
    else CanvasWebView::Show(ShopPage::index);
}

void TipController::OnClose() {
    if (!bubble) return;
    Object* screen = bubble->parent();
    bubble->scaleTo(0.01f, 0.2f, engine::ease::inCubic).then([screen] { screen->destroy(); });
    // Emptied at once, so a second tap during the 0.2 s of shrinking does nothing; the animation
    // holds the screen by its own pointer.
    bubble = nullptr;
}

bool TipController::onBack() {
    // Read before OnClose empties it. The result tells whether there was a bubble to close.
    const bool open = static_cast<bool>(bubble);
    OnClose();
    return open;
}

}  // namespace Tovani
