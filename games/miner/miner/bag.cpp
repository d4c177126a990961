/*
 * Shows the bag's contents and the shop for larger bags. A tap on a held prop opens its tip, whose
 * button closes the panel and uses the prop in the game. Buying happens on a web page, so the
 * shop's panel carries a small watcher that registers the player's record again once that page has
 * closed.
 */
#include "games/miner/miner/bag.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "games/miner/miner/shop.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/kit/padlock.h"
#include "platform/shop/web_host.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

// Indexed by `BackpackType`, so the order must follow that enum.
constexpr const char* bagTitles[]{"普通背包（10）", "高级背包（30）", "超级背包"};

/// The shop's page may have sold a bag, which the server knows of.
class BagDelivery : public Behaviour {
public:
    void update() override {
        const bool open = stage().find<CanvasWebView>();
        // `exchange` stores the new state and returns the old one, so the record is registered
        // once, in the first update after the page has gone, and not while it is open.
        if (std::exchange(shopping, open) && !open) minerRecord().Register([](const GameUser*) {});
    }

private:
    bool shopping = false;
};

void OnBuy(BackpackType wanted) {
    const BackpackType current = GetBackpackType();
    if (current == wanted) return toast(" 您已经是高级背包！ ");
    // Whoever has the largest bag is turned away here when asking for the middle one.
    if (current == BackpackType::super) return toast(" 您已经是超级背包了！ ");
    toast(" 购买背包中... ");
    // Nothing is bought yet; the player picks a bag in the shop's panel.
    showBagShop();
}

void ShowTip(Object& box, const ShopProduct& prop, std::function<void()> use) {
    // Only the children go, so tips don't pile up. The hint is a component of the box itself and
    // is still there after the tip is closed.
    for (Object* old : box.children()) old->destroy();
    Object& tip = box.child("Tip").stretched().with<look::Card>(44.0f);
    look::label(tip, {300, 54}, prop.tipTitle, look::round(look::rowTitleSize));
    look::label(tip, {300, 114}, prop.tipInfo, look::body(look::noteSize, look::ink2));
    look::iconButton(tip, {68, 78}, "ui/close", [&tip] { tip.destroy(); }, 80);
    look::button(tip, {658, 78}, 210, {.kind = look::Kind::Go, .size = look::Size::Small, .text = "使用"},
                 std::move(use));
    look::pop(tip);
}

}  // namespace

void drawBagOfSize(Painter& p, BackpackType size, Vec2 centre, float height) {
    p.picture("backpack", centre, height);
    if (size != BackpackType::normal)
        p.picture(size == BackpackType::plus ? "star" : "crown", centre - Vec2{0.26f, 0.26f} * height, height * 0.46f);
}

look::Panel& showBag(GameControl& game) {
    auto& panel = minePanel().medal("backpack");
    if (game.ListPropsItems.empty()) panel.text("目前背包是空的，请先去商店购买。");
    else panel.title(bagTitles[int(GetBackpackType())], look::sectionSize);
    panel.text(BaseUser::GetLuckyGems().toFixed(2) + "幸运宝石", look::body(look::noteSize, look::ink2));

    Object& container = panel.space(368, 32);
    Object& tipBox = panel.space(164);
    tipBox.add<Label>(game.ListPropsItems.empty() ? "挖到的宝石也会放进来" : "点一颗宝石，看看它的用处",
                      look::body(look::noteSize, look::ink2));
    // Eight places are laid out in two rows of four, whatever is held; number 5 stands at x = 296,
    // y = 282. Those beyond the list get an empty item and a lock.
    for (int i = 0; i < 8; ++i) {
        const bool held = i < std::ssize(game.ListPropsItems);
        const PropsItem item = held ? game.ListPropsItems[i] : PropsItem{BlockType::empty};
        Object& place = look::place(container, 100 + 196.0f * float(i % 4), 86 + 196.0f * float(i / 4), {164, 164});
        // The item is captured by value, so the button means the same prop even if the list
        // changes while the panel is open.
        const auto use = [&panel, &game, item] {
            panel.close();
            game.UsePropsItem(item.propsType);
        };
        addPropButton(
            place, [item] { return item; }, [&tipBox, item, use] { ShowTip(tipBox, productOf(item.propsType), use); });
        if (!held) showLock(place, true);
    }
    panel.pair({"star", "高级背包", [] { OnBuy(BackpackType::plus); }},
               {"crown", "超级背包", [] { OnBuy(BackpackType::super); }});
    return panel.open();
}

void showBagShop() {
    auto& panel = minePanel().medal("backpack").title("背包商店");
    for (BackpackType size : {BackpackType::plus, BackpackType::super}) {
        Object& row = panel.space(164, 20).with<look::Card>(44.0f);
        look::place(row, 88, 82, {}).add<look::Drawing>([size](Painter& p, Rect) { drawBagOfSize(p, size, {}, 112); });
        look::label(row, {350, 82}, bagTitles[int(size)], look::round(look::rowTitleSize));
        look::button(row, {663, 82}, 210, {.kind = look::Kind::Go, .size = look::Size::Small, .text = "购买"}, [size] {
            // The page gets the enum's number, 1 for plus and 2 for super, so renumbering
            // `BackpackType` would change what is asked for.
            CanvasWebView::Show(concat(Constant::BagShop.address(), "&backpack_type=", int(size)));
        });
    }
    // The watcher lives on the panel's object and therefore works only as long as that exists.
    panel.object().add<BagDelivery>();
    panel.open();
}

}  // namespace Tovani::Game::Miner
