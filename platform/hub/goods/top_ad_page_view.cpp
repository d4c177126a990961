/*
 * Fills a pager with three banners, each leading somewhere else: the farm, a list of shoes and the
 * map. Building them needs only awake; turning them on a timer is a separate call, which has to
 * come after awake because it uses the pager made there.
 */
#include "platform/hub/goods/top_ad_page_view.h"

#include "platform/hub/goods/ad_motion.h"
#include "platform/hub/goods/banner.h"
#include "platform/hub/goods/shop_links.h"
#include "platform/hub/shop_controller.h"
#include "platform/look/page_dots.h"

namespace Tovani {

namespace {

void FarmRow(engine::Object& card) {
    addBanner(card, Game::Palette::apple, "果园领好物", "浇水长大，免费送到家").onTapped = [] { OnClickItem1("farm"); };
    look::sprite(card, {810, 142}, "deciduous-tree", 230);
    look::sprite(card, {700, 212}, "wrapped-gift", 110);
}

void ItemShopShoeView(engine::Object& card) {
    // Category 7 with 701 is the list that the running-shoe tile of the shop's shelves leads to as
    // well.
    addBanner(card, Game::Palette::strawberry, "换季穿新鞋", "轻一点，跑远一点").onTapped = [] {
        openShopPage(productListPage(7, 701));
    };
    engine::Object& ad = look::place(card, 800, 146, {220, 220}, "Products");
    for (const char* product : {"running-shoe", "sports-medal"}) look::sprite(ad, {110, 110}, product, 220);
    ad.add<Slides>();
    shakeForEver(look::sprite(card, {650, 76}, "sale-berry", 88));
}

void addMapCard(engine::Object& card) {
    addBanner(card, Game::Palette::blueberry, "出海逛群岛", "每座岛上都有小游戏").onTapped = ShopController::OnMap;
    look::sprite(card, {836, 136}, "palm-tree", 210);
    look::sprite(card, {700, 184}, "sailboat", 160);
}

}  // namespace

void TopAdPageView::awake() {
    listView = &look::place(object(), 540, 150, {1080, 300}, "Pages").add<engine::PageView>();
    // The card leaves 48 free on either side of a page 1080 wide. The dots below end at 334 + 22 =
    // 356, which is `height`.
    for (const auto build : {FarmRow, ItemShopShoeView, addMapCard})
        build(listView->addPage().child("Card").sized(984, 300));
    look::addPageDots(look::place(object(), 540, 334, {200, 44}, "Dots"), *listView);
}

void TopAdPageView::advanceByItself() {
    // The remainder leads from the last page back to the first: (2 + 1) % 3 = 0.
    every(5, 5, [this] { listView->goTo((listView->page() + 1) % listView->pages()); });
}

}  // namespace Tovani
