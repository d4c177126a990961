/*
 * Fills a panel with a tab of props and a tab of gem packs, and sells the props for lucky gems.
 * Tapping a prop opens a second panel for the count; its button checks kind, room and balance in
 * that order, then asks for payment, and only a paid answer puts props into a backpack. Too few
 * gems lead to the pack tab instead. The product, its limit and the chosen counts are kept on the
 * ShopManager, so buyProps() has to run before onClickBuy() can read them.
 */
#include "games/miner/miner/shop.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/miner/miner/play.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/front/open_panel.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/kit/radio_group.h"
#include "platform/kit/up_down_number.h"
#include "platform/look/live_label.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

constexpr float pageHeight = 852;

// The line is drawn from the measured width, half to each side of `at`, so it fits a price of any
// length.
void drawStruck(Painter& p, const std::string& price, Vec2 at) {
    const TextStyle style = look::body(look::noteSize, look::ink2);
    const Vec2 half{measureText(price, style).x / 2, 0};
    p.text(price, at, style);
    p.line(at - half, at + half, 3, look::ink2);
}

// Three to a row; `face` draws round the tile's middle.
void addTile(Object& page, int index, std::string name, std::function<void(Painter&)> face,
             std::function<void()> tapped) {
    // Holds its own copy of `face`, because the tile is painted long after addTile() has returned.
    const auto centred = [face](Painter& p, Rect box) {
        p.push(box.centre());
        face(p);
        p.pop();
    };
    // Index 4 is column 1 of row 1 and lands at 124 + 270 = 394, 132 + 288 = 420.
    Object& tile = look::place(page, 124 + 270.0f * float(index % 3), 132 + 288.0f * float(index / 3), {248, 260});
    tile.add<look::TileButton>(std::move(name), centred).onTapped = std::move(tapped);
}

// To the game that is being played by now, else to the next one.
void deliver(MinerPropsType kind, int number) {
    // Looked up on delivery, because a game may have begun or ended while the payment was under
    // way.
    Play* play = stage().find<Play>();
    Backpack backpack = play ? play->game.backpack : carriedBackpack();
    // This is a copy, made before take() adds to the running game, so the number is counted once
    // in each.
    backpack.BackpackList[kind] += number;
    if (play) play->game.take(kind, number);
    // A game whose digger has died can't use the props any more and is treated like no game.
    if (!play || play->game.player.died) keepBackpackForNextGame();
    carry(backpack);
}

void fillGemPacks(Object& page) {
    constexpr struct {
        // `number` is both the gems of the pack and its price in yuan; a `send` of 0 leaves the
        // bonus out of the text.
        int number, send;
    } packs[]{{6, 0}, {18, 2}, {30, 5}, {68, 12}, {128, 28}, {328, 88}};
    for (int i = 0; i < std::ssize(packs); ++i) {
        // The pack is captured by value, since `packs` is gone when the tile is painted.
        const auto face = [i, pack = packs[i]](Painter& p) {
            // Draws i / 2 + 1 gems about the middle, larger for odd packs: pack 4 has three of
            // size 84 at x = 44, 0 and -44, pack 5 the same three at size 100.
            for (int gem = i / 2; gem >= 0; --gem)
                p.picture("gem-stone", Vec2{44.0f * (float(gem) - float(i / 2) / 2), 66}, 84 + 16.0f * float(i % 2));
            p.text(pack.send ? concat(pack.number, " 送 ", pack.send) : concat(pack.number), {0, -20}, look::round(44));
            p.text("¥  " + Decimal(pack.number).toFixed(2), {0, -82}, look::round(44, look::berry));
        };
        addTile(page, i, concat(packs[i].number), face, [] { toast("宝石礼包暂未开售"); });
    }
    look::label(page, {394, 680}, "礼包暂未开售\n矿洞里也能挖到幸运宝石", look::body(look::bodySize, look::ink2));
}

}  // namespace

look::Panel& minePanel() { return *newPanel("Mine", Palette::avocado); }

look::Panel& ShopManager::show(Shell& shell, GameControl* game, Page page) {
    auto& panel = minePanel().title("矿洞商店");
    // The shop lives on the object of its panel, so the handlers below may refer to it as long as
    // the panel is there.
    auto& shop = panel.object().add<ShopManager>(shell, game);
    panel.space(52, 8).add<look::LiveLabel>([] { return BaseUser::GetLuckyGems().toFixed(2) + " 幸运宝石"; },
                                            look::body());
    shop.segment = panel.space(96).add<RadioGroup>(shell.palette, std::vector<std::string>{"道具", "宝石礼包"});
    Object& pages = panel.space(pageHeight, 36);
    // Must keep the order of Page, whose values are used as indices into this list.
    shop.segment->tabContents = {pages.child("Props").stretched(), pages.child("GemPacks").stretched()};
    shop.fillProps(*shop.segment->tabContents[props]);
    fillGemPacks(*shop.segment->tabContents[gemPack]);
    // Chosen before onChanged is set, so that the page shown first doesn't slide in.
    shop.segment->setCurrentTab(page);
    shop.segment->onChanged = [&shop](int tab) {
        Object& shown = *shop.segment->tabContents[tab];
        // Ends a slide that is still running, or quick switching would have two tweens moving one
        // page.
        shown.stopTweens();
        // Each page comes from the side of its own tab: props from the left, gem packs from the
        // right.
        shown.at(tab == props ? -56 : 56, 0).moveTo({0, 0}, 0.5f, ease::outCubic);
    };
    return panel.button({.text = "金币仓库", .icon = "coin"}, showGoldStorage).open();
}

void ShopManager::fillProps(Object& page) {
    int index = 0;
    // Faces, taps and ShopProps keep references to these products, so the list has to outlive the
    // shop.
    for (const ShopProduct& product : listProducts()) {
        const auto face = [&product](Painter& p) {
            const std::string price = Decimal(product.TextPrice).toFixed(2);
            const TextStyle style = look::round(44, look::berry);
            drawPickUp(p, product.PropType, {0, 56}, 120);
            drawStruck(p, Decimal(product.TextOriginalPrice).toFixed(2), {0, -36});
            p.picture("gem-stone", Vec2{-measureText(price, style).x / 2 - 4, -88}, 44);
            p.text(price, {24, -88}, style);
        };
        addTile(page, index++, product.PropsName, face, [this, &product] { buyProps(product); });
    }
}

void ShopManager::buyProps(const ShopProduct& product) {
    const bool isBag = product.PropType == BlockType::bagPlus;
    ShopProps = &product;
    limitBalance = isBag ? 1 : backpack().getPropsBalance(GetBackpackType());
    // A std::map keeps references to its elements valid while others are added, so the handlers
    // below can hold on to `number`.
    int& number = TextNumber[product.PropType];
    // A new kind starts at 0 and becomes 1; a remembered 8 with room for 5 becomes 5. The inner
    // max keeps the upper bound from falling below 1 when the bag is full; onClickBuy() then
    // refuses the purchase.
    number = std::clamp(number, 1, std::max(1, limitBalance));

    dialog = minePanel().title(product.PropsName);
    dialog->space(220).add<look::Drawing>([&product](Painter& p, Rect) {
        p.glow({}, {190, 150}, colourOf(product.PropType).alpha(0.5f));
        drawPickUp(p, product.PropType, {}, 200);
    });
    // An empty description falls back to the short tip.
    dialog->text(*product.detailed ? product.detailed : product.tipInfo);
    auto& steps =
        dialog->space(124, 32).child().sized(472, 116).add<UpDownNumber>(number, 1, std::max(1, limitBalance));
    steps.showsMax = false;
    steps.onNumberChanged = [&number](int chosen) { number = chosen; };
    // limitText is set only below, but this reads it through `this` when the maximum is reached,
    // and by then it exists.
    if (!isBag) steps.onMaxReached = [this] { limitText->text = concat("已达最大限购数量，", limitBalance, "个"); };
    limitText = dialog->space(44).add<Label>(isBag ? "升级背包" : concat("限购", limitBalance, "个"),
                                             look::body(look::noteSize, look::ink2));
    // Reads `number` by reference at each painting, so both totals follow the stepper without
    // being told.
    dialog->space(80).add<look::Drawing>([&product, &number](Painter& p, Rect) {
        const std::string price = concat(product.TextPrice * number);
        const TextStyle style = look::round(look::bigButtonSize, look::berry);
        const float half = measureText(price, style).x / 2;
        p.picture("gem-stone", Vec2{-half - 56, 0}, 68);
        p.text(price, {}, style);
        drawStruck(p, concat(product.TextOriginalPrice * number), {half + 64, -8});
    });
    dialog->go("ui/cart", "购买", [this] { onClickBuy(); }).open();
}

void ShopManager::onClickBuy() {
    const MinerPropsType kind = ShopProps->PropType;
    const int number = TextNumber[kind], cost = number * ShopProps->TextPrice;
    // Refused ahead of the room and gem checks, so the bag upgrade can be looked at but never
    // charged.
    if (kind == BlockType::bagPlus) return toast("该产品缺货，正在加紧生产中！");
    // In a game the live backpack is asked again; at home the limit found when the dialog opened
    // decides.
    if (game ? !backpack().hasRoom(GetBackpackType()) : limitBalance < 1) return toast("背包已满！");
    if (BaseUser::GetLuckyGems() < cost) return offerGemPack();
    Loading::Show();
    // The shop may be closed before the answer comes. Kind and number are therefore copied, and
    // the shop itself is held by a Ref that can turn empty.
    buy(shell.spec, "Gem", cost, GemExchangeType::buyProps,
        [self = Ref(*this), kind, number](bool paid, std::string_view reason) {
            Loading::Hide();
            tellBought(paid, reason);
            if (!paid) return;
            // Comes before the test of `self`: what was paid for is delivered even when the shop
            // is gone, and only the closing and the shout are left out.
            deliver(kind, number);
            if (!self) return;
            if (self->dialog) self->dialog->close();
            look::shoutOut(self->object(), {}, concat(productOf(kind).PropsName, " +", number), self->shell.palette);
            sounds().play("diamond");
        });
}

// Closes the popup and the purchase dialog, if that is still open, because both lie over the tab
// that it switches to.
void ShopManager::offerGemPack() {
    auto& popup = minePanel().medal("gem-stone");
    popup.title("幸运宝石不足", look::sectionSize).go("ui/right", "看看礼包", [this, &popup] {
        popup.close();
        if (dialog) dialog->close();
        segment->setCurrentTab(gemPack);
    });
    popup.open();
}

}  // namespace Tovani::Game::Miner
