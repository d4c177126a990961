
/*
 * Lays out the hub's scrolling page: a heading with two links and a stack of cards scroll with the
 * list, and recycled shop rows follow below them. awake builds the cards first, because the height
 * they take is the list's lead, the room kept above row 0. The paper sheet behind it all is drawn
 * from the scroll offset, so it moves with the content.
 */
#include "platform/hub/goods/shop_list.h"

#include "engine/scene/stage.h"
#include "platform/hub/goods/shop_item_view.h"
#include "platform/hub/goods/shop_links.h"
#include "platform/hub/goods/shop_rows.h"
#include "platform/hub/goods/top_ad_page_view.h"
#include "platform/hub/page/tab_bar.h"
#include "platform/kit/debug_mode.h"

namespace Tovani {

void ShopListViewController::awake() {
    listView = &object().child("List").stretched().add<engine::RecyclingList>();
    look::label(content(), {48, sheetTop + 82}, "今日好物",
                look::round(look::sectionSize, look::ink, look::Align::Left));
    addMoreLink(content(), sheetTop + 82, productListPage(0));
    addMoreLink(content(), sheetTop + 82, "kupola/public/index_discover.aspx?parent=farm", "发现", 900);
    listView->lead = stackCards(sheetTop + 148);
    listView->rows(0, lowestShopRow, 24, {}, [](engine::Object& row, int index) {
        // A row object is used again for other indices, so what it held for the last one is
        // cleared before the new row is built.
        for (engine::Object* old : row.children()) old->destroy();
        buildShopRow(row.child("Item").stretched(), index);
    });
    OnRefreshCount();
    const float foot = object().size().y - TabBar::height - engine::stage().bottomInset;
    upButton = &look::iconButton(object(), {976, foot - 104}, "ui/arrow-up", [this] { OnJumpToStart(); }).object();
    // The two buttons below are for debug mode only.
    if (!Game::debugMode()) return;
    look::iconButton(object(), {976, foot - 244}, "ui/refresh", [this] { OnRefreshCount(); });
    look::iconButton(object(), {976, foot - 384}, "ui/close", [this] { OnSetItemCount(); });
}

// Places cards downwards from top and returns the lower edge of the last one, without the gap
// after it. The first card, 380 high, has its centre at top + 190, and the next one starts at top
// + 404.
float ShopListViewController::stackCards(float top) {
    const auto next = [&](float width, float height) -> engine::Object& {
        // Moves the shared top past this card and its gap of 24 first; the line below counts back
        // from there to the centre.
        top += height + 24;
        return look::place(content(), 540, top - 24 - height / 2, {width, height}, "Card");
    };
    next(984, ShopItemView::height).add<ShopItemView>();
    auto& ads = next(1080, TopAdPageView::height).add<TopAdPageView>();
    if (Game::debugMode()) ads.advanceByItself();
    return top - 24;
}

// The list learns its length from the heights, one for each row, so a count of 0 leaves it with no
// rows.
void ShopListViewController::setItemCount(int count) {
    std::vector<float> heights;
    for (int index = 0; index < count; ++index) heights.push_back(heightOfShopRow(index));
    listView->setHeights(heights);
}

void ShopListViewController::update() { upButton->setActive(listView->offset().y > 3600); }

void ShopListViewController::draw(engine::Painter& p) {
    const engine::Rect box = object().rect();
    // The sheet's upper edge rises as the list is scrolled. It stops 100 above the screen, more
    // than the corner radius of 72, so the rounded corners are out of sight by then.
    const float height = std::min(box.h - sheetTop + listView->offset().y, box.h + 100);
    if (height > 0) p.roundBox({box.x, box.y, box.w, height}, {72, 72, 0, 0}, look::paper);
}

}  // namespace Tovani
