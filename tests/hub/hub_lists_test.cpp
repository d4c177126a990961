/*
 * Plays the shop's lists from the outside: categories, the featured card, tips, web pages and the
 * balance in the hub. The fixture opens the shop for each test, scrolls with slow drags and reads
 * the address of a page that a tap has opened. Some tests go round the finger and call the page
 * messages, the list data source or the layout of the category tiles directly. Since requests and
 * pages take time, most results are waited for and not read at once.
 */
#include "engine/data/settings.h"
#include "engine/ui/recycling_list.h"
#include "platform/hub/goods/menu_controller.h"
#include "platform/hub/goods/shop_item_view.h"
#include "platform/hub/goods/top_ad_page_view.h"
#include "platform/look/list_data_source.h"
#include "platform/shop/page_messages.h"
#include "platform/shop/web_host.h"
#include "tests/games/play_test.h"

namespace Tovani::test {

class HubListsTest : public PlayTest {
protected:
    HubListsTest() {
        // The setting outlives a scene, so it is removed before the shop opens; otherwise the tip
        // of the first test below might count as shown already.
        engine::settings().remove("Tip1");
        open("Shop");
        player.wait(0.5);
    }
    // Gives up after 12 nudges, so a missing text fails at the caller's tap and not in an endless
    // loop. The extra nudge moves a row that has only just come into sight further in, where it
    // can be tapped.
    void scrollTo(std::string_view text) {
        for (int i = 0; i < 12 && !player.sees(text); ++i) nudge();
        nudge();
    }
    void nudge() {
        // The last point is given twice, so the finger stands still before it lifts and the list
        // gets no swing from it.
        player.drag({{540, 1500}, {540, 1100}, {540, 1100}}, 0.8);
        player.wait(0.5);
    }
    // Waits until the web view has an address, closes it and returns the part after the last slash
    // for a page of the shop, such as "index.aspx?parent=farm". An address elsewhere comes back
    // whole, and an empty string means that no page came in time. A slash inside the arguments
    // would cut them, too.
    std::string pageOpened() {
        std::string address;
        constexpr double patience = 30;  // a busy machine takes its time over a page
        const auto stands = [&] {
            if (auto* host = engine::stage().find<CanvasWebView>()) address = host->page().web().address();
            return !address.empty();
        };
        player.waitFor(stands, patience);
        CanvasWebView::Hide();
        player.frame();
        return address.starts_with(Constant::BaseShop.address()) ? address.substr(address.rfind('/') + 1) : address;
    }
};

TEST_F(HubListsTest, ACategoryLeadsToItsProductsAndATipIsShownOnce) {
    scrollTo("箱包");
    ASSERT_TRUE(player.tap("箱包"));
    player.wait(1.6);
    ASSERT_TRUE(player.tap("双肩包"));
    EXPECT_EQ(pageOpened(), "pro_list.aspx?category1=2&category2=202");
    player.key("escape");
    player.wait(0.6);

    scrollTo("0元挑战");
    ASSERT_TRUE(player.tap("0元挑战"));
    player.wait(0.5);
    // The first tap on the card brings the tip, and only its button leads on. After that the same
    // card opens the page at once, which the second half shows by not tapping the button.
    ASSERT_TRUE(player.tap("去看看"));
    EXPECT_EQ(pageOpened(), "index.aspx?parent=farm");
    player.wait(0.5);
    ASSERT_TRUE(player.tap("0元挑战"));
    EXPECT_EQ(pageOpened(), "index.aspx?parent=farm");
}

TEST_F(HubListsTest, AGameThatAPageHasStartedLeadsBackToThePage) {
    const auto pageOfHub = [] {
        auto* page = engine::stage().find<ShopPage>();
        // A page whose object is inactive doesn't count, so the wait at the end is met only when
        // the page is in front again.
        return page && page->object().active() ? page : nullptr;
    };
    ASSERT_TRUE(player.tap("游戏"));
    player.wait(0.5);
    ASSERT_TRUE(pageOfHub());
    // Stands in for the page's own script. The message asks for 2048Home, and the game that runs
    // in the end is 2048Classic.
    handlePageMessage({.page = Constant::BaseShop.address(), .arguments = {{"user-game", "2048Home"}}}, *pageOfHub());
    ASSERT_TRUE(player.waitFor([&] { return player.sees("开始"); }));
    EXPECT_EQ(engine::scenes::current().game, "2048Classic");
    player.key("escape");
    EXPECT_TRUE(player.waitFor(pageOfHub));
}

TEST_F(HubListsTest, WhoComesBackFromAPageSeesTheBalanceThatItHasShown) {
    answers();
    // Changes the balance on the server alone, so the app can show the new figure only after
    // asking again. The test goes three ways back to the hub: another tab, a closed web page and a
    // game started by a page.
    const auto spendElsewhere = [this](int left) { control("account", server::Json().set("cash_voucher", left)); };
    spendElsewhere(55);
    ASSERT_TRUE(player.tap("我的"));
    player.wait(0.5);
    ASSERT_TRUE(player.tap("首页"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("55.00"); })) << player.texts();

    spendElsewhere(0);
    CanvasWebView::Show(ShopPage::index);
    CanvasWebView::Hide();
    EXPECT_TRUE(player.waitFor([&] { return !player.sees("55.00"); })) << player.texts();

    spendElsewhere(44);
    ASSERT_TRUE(player.tap("我的"));
    player.wait(0.5);
    handlePageMessage({.page = Constant::BaseShop.address(), .arguments = {{"user-game", "2048Home"}}},
                      the<ShopPage>());
    ASSERT_TRUE(player.waitFor([&] { return player.sees("开始"); }));
    open("Shop");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("44.00"); })) << player.texts();
}

TEST_F(HubListsTest, AStrangersPageIsNamedAlsoWhereNothingLeadsBack) {
    ASSERT_TRUE(player.tap("游戏"));
    player.wait(0.5);
    engine::stage().find<ShopPage>()->web().open("data:text/html,<title>果园商城</title>");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("data:"); }, 30));
}

TEST_F(HubListsTest, TheFeaturedCardCutsLongTextsAndOpensBelowTheShop) {
    ShopUser card;
    card.url = "kupola/public/pro_detail_t.aspx?pid=1001";
    // Six characters fit once the spaces around them are gone. Seven are cut to five and two dots,
    // so the result is never longer than seven signs here.
    for (const auto& [title, shown] :
         {std::pair{" 一二三四五六 ", "一二三四五六"}, {"一二三四五六七", "一二三四五.."}}) {
        card.title = title;
        the<ShopItemView>().setData(card);
        EXPECT_EQ(the<ShopItemView>().shownText(), shown);
    }
    // The card still holds the last title of the loop, and its address was set before.
    ASSERT_TRUE(player.tap("一二三四五.."));
    EXPECT_EQ(pageOpened(), "pro_detail_t.aspx?pid=1001");
}

TEST_F(HubListsTest, ASourceGrowsAfterASecondAndARebuildBringsDeletedItemsBack) {
    auto& source = engine::stage().create().add<look::ListDataSource>(3);
    source.RequestMore(2, {});
    player.wait(0.8);
    // The two new items are not there after 0.8 seconds but are after 1.2.
    EXPECT_EQ(source.TotalItemCount(), 3);
    player.wait(0.4);
    source.GetItemDataById(1)->mChecked = true;
    EXPECT_TRUE(source.DeleteAllCheckedItem());
    // Of the items 0 to 4, number 1 has gone, so number 2 moves up to index 1. Four are left, and
    // the rebuild makes them five again.
    EXPECT_EQ(source.GetItemDataByIndex(1)->mId, 2);
    source.RequestRebuild({});
    player.wait(1.2);
    EXPECT_EQ(source.TotalItemCount(), 5);
}

TEST_F(HubListsTest, FarDownTheListHoldsFewRowsAndLeadsBackUp) {
    auto& list = the<engine::RecyclingList>();
    list.reveal(9999, false);
    player.wait(0.2);
    // The row at 9999 is in sight, yet the content has fewer than 30 children: rows are reused and
    // not created for each index.
    EXPECT_LT(list.content().childCount(), 30);
    player.tapAt({976, 1622});
    EXPECT_TRUE(player.waitFor([&] { return player.sees("今日好物"); }));
}

TEST(CategoryBow, FewTilesStandInItsMiddle) {
    using Places = std::vector<engine::Vec2>;
    // Neighbours stand 144 apart in height, as 240, 96, -48 and -192 do. Four tiles take the same
    // sideways places as the last four of six: 100, 100, 100, 50.
    EXPECT_EQ(MenuController::bow(4), (Places{{100, 240}, {100, 96}, {100, -48}, {50, -192}}));
    EXPECT_EQ(MenuController::bow(6), (Places{{0, 496}, {50, 352}, {100, 208}, {100, 64}, {100, -80}, {50, -224}}));
}

}  // namespace Tovani::test
