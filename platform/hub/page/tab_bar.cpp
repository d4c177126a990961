/*
 * Builds a row of equal buttons from a table and reports a tap by its index through onChosen. The
 * bar doesn't change chosen itself: the listener sets it, and the buttons look at it whenever they
 * draw. A tap can therefore be refused or put off without the bar showing a wrong tab.
 */
#include "platform/hub/page/tab_bar.h"

#include "engine/sound/sound.h"
#include "platform/look/pieces.h"

namespace Tovani {

using engine::Color;
using engine::Paint;
using engine::Painter;
using engine::Rect;
using engine::rgb;
using engine::Vec2;

namespace {

struct Tab {
    const char *icon, *text;
};

// The position in this table is the number that onChosen reports, so a new order has to be matched
// by farm below and by whoever listens.
constexpr Tab tabs[] = {
    {"ui/home", "首页"}, {"ui/store", "商城"}, {"deciduous-tree", "农场"}, {"ui/game", "游戏"}, {"ui/user", "我的"}};
constexpr int farm = 2;

class TabButton : public engine::Button, public engine::ShowsText {
public:
    TabButton(TabBar& bar, int index) : bar(bar), index(index), icon(tabs[index].icon) {}
    // The sound comes as the finger goes down, before it's certain that a tap will follow.
    void onPress(const engine::Touch& t) override {
        engine::sounds().play("tap");
        engine::Button::onPress(t);
    }
    std::string shownText() const override { return tabs[index].text; }
    Rect shownBox() const override { return object().rect(); }
    void draw(Painter& p) override {
        const Vec2 centre = object().rect().centre();
        const float grow = 1 - 0.08f * depth();
        if (index == farm) {
            // Under a press of depth 1 the hill sinks from 96 to 86, while the darker disc behind
            // stays at 84, so its rim nearly disappears.
            const Vec2 hill = centre + Vec2{0, 96 - 10 * depth()};
            p.glow(hill - Vec2{0, 30}, {126, 126}, look::ink.alpha(0.25f));
            p.circle(centre + Vec2{0, 84}, 98, look::leaf);
            p.circle(hill, 98, Paint::vertical({0, hill.y - 98, 0, 196}, rgb(0xE3F6B8), rgb(0xA7E07C)));
            p.picture(icon, hill + Vec2{0, 14}, 156);
            p.text(tabs[index].text, centre - Vec2{0, 44}, look::body(look::noteSize, look::leafLip));
            // The farm leaves before chosen is looked at, so it looks the same whether chosen or
            // not.
            return;
        }
        const Color colour = bar.chosen == index ? look::ink : look::ink2;
        p.picture(icon, centre + Vec2{0, 26}, 68 * grow, colour);
        p.text(tabs[index].text, centre - Vec2{0, 44}, look::body(look::noteSize, colour));
    }

private:
    TabBar& bar;
    int index;
    engine::Picture icon;
};

}  // namespace

void TabBar::awake() {
    object().add<engine::Blocker>();
    for (int i = 0; i < static_cast<int>(std::size(tabs)); ++i) {
        // Centres lie at 108, 324, 540, 756 and 972, so five buttons of 216 fill a width of 1080.
        auto& tab = look::place(object(), 108 + 216 * static_cast<float>(i), height / 2, {216, height}, tabs[i].text)
                        .add<TabButton>(*this, i);
        tab.onTapped = [this, i] {
            // Looked up at the tap, since the listener is assigned after awake() has built the
            // buttons; with no listener the tap does nothing.
            if (onChosen) onChosen(i);
        };
    }
}

void TabBar::draw(Painter& p) {
    const Rect box = object().rect();
    p.shadow(box, 52, 40, look::ink.alpha(0.16f));
    p.roundBox(box, {52, 52, 0, 0}, look::white);
}

}  // namespace Tovani
