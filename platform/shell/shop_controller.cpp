/*
 * Runs the hub: a scrolling home page with the player, the meters and today's goods, and a row of
 * tabs that opens pages of the shop over it. All changes of tab go through choose, which asks for
 * a sign-in first where one is needed. Awake builds the layout with an empty sheet, and start
 * fills it by showGoods, again whenever fresh goods arrive. The shop page and its bar are made on
 * the first visit to a web tab and then kept. Update shows the bar only while that page can go
 * back.
 */
#include "platform/shell/shop_controller.h"

#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "platform/account/base_user.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/challenge_dialog.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/look/backdrop.h"
#include "platform/look/hud.h"
#include "platform/shell/app_entry.h"
#include "platform/shell/hub_meters.h"
#include "platform/shell/hub_pieces.h"
#include "platform/shell/login_controller.h"
#include "platform/shell/orchard.h"
#include "platform/shop/page_bar.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

using engine::Object;
using engine::Vec2;

constexpr float world = 1040;  // how much of the landscape shows
// The first is the way from the page's `top` down to the sheet, the second from the sheet's upper
// edge down to the cards.
constexpr float sheetTop = 832, goodsTop = 148;

struct MoreLink : engine::Button, engine::ShowsText {
    std::string shownText() const override { return "全部"; }
    engine::Rect shownBox() const override { return object().rect(); }
    void draw(engine::Painter& p) override {
        // Static, so that all links share one picture instead of making one for each frame.
        static const engine::Picture arrow("ui/right");
        const engine::Rect box = object().rect();
        p.text("全部", {box.right() - 76, box.centre().y}, look::body(look::noteSize, look::ink2, look::Align::Right));
        p.picture(arrow, Vec2{box.right() - 48, box.centre().y}, 40, look::ink2);
    }
};

struct Sheet : engine::Behaviour {
    void draw(engine::Painter& p) override { p.roundBox(object().rect(), {72, 72, 0, 0}, look::paper); }
};

}  // namespace

void ShopController::awake() {
    Object& canvas = object();
    const Vec2 screen = canvas.size();
    const float top = look::Hud::topInset() - 64;

    // Landscape and paper lie on the canvas, not in the scroll view, so they stay in place while
    // the page moves over them. On a screen 1920 high the paper is 880 high around 1480.
    look::place(canvas, 540, world / 2, {1080, world}, "World")
        .add<look::Backdrop>(orchard(), look::Backdrop::Outdoors);
    look::place(canvas, 540, (world + screen.y) / 2, {1080, screen.y - world}).add<look::Card>(0.0f, look::paper);

    auto& scroll = canvas.child("Home").stretched().add<engine::ScrollView>();
    Object& page = scroll.content();
    look::place(page, 48 + 272, top + 130, {544, 116}, "Player").add<PlayerCard>().onTapped = [this] { choose(mine); };
    addHubMeters(page, {1032, top + 126});
    look::place(page, 540, top + 258, {984, 104}, "Wealth").add<UIWealth>();
    look::place(page, 540, top + 572, {984, 452}, "Hero").add<HeroCard>();
    // Hung by its upper edge, so that showGoods can change its height and the sheet grows
    // downwards only.
    sheet = look::place(page, 540, top + sheetTop, {1080, 100}, "Sheet").pivoted({0.5f, 1});
    sheet->add<Sheet>();
    look::label(*sheet, {48, 82}, "今日好物", look::round(look::sectionSize, look::ink, look::Align::Left));
    look::place(*sheet, 960, 82, {200, 112}, "All").add<MoreLink>().onTapped = [] {
        CanvasWebView::Show("kupola/public/index_discover.aspx?parent=farm");
    };

    pageBox = canvas.child("Page").stretched();
    pageBox->setActive(false);
    // Needs pageBox to exist already. The bar doesn't yet, so this only sets the size.
    fitPage(false);
    Object& bar = canvas.child("Tabs")
                      .sized(1080, TabBar::height)
                      .anchored({0.5f, 0})
                      .at(0, TabBar::height / 2 + engine::stage().bottomInset);
    tabs = bar.add<TabBar>();
    tabs->onChosen = [this](int tab) { choose(tab); };
}

void ShopController::start() {
    engine::sounds().stopMusic();
    ShopUser card;
    card.Init();
    // Goods fetched earlier are shown at once; without them, what Init puts into the card fills
    // the sheet until an answer comes.
    showGoods(ShopUser::Data() ? *ShopUser::Data() : card);
    // The answer may come after the scene has gone, hence the Ref and its check. An answer with an
    // error leaves the goods on the screen as they are.
    ShopUser::Register([self = engine::Ref(*this)](const ShopUser* today) {
        if (self && today && today->error == 0) self->showGoods(*today);
    });
    if (ProductChallengeInfo::Validity()) {
        // A page of the shop has handed a product over, to be won in a game.
        Game::ChallengeController::Get()->Show();
        ProductChallengeInfo::SetValidity();
    }
    // Asked again and again because a sign-in can happen while the hub is open; meetPlayer returns
    // early unless the player is a new one.
    every(0, 1, [this] { meetPlayer(); });
}

/// Somebody has signed in, now or before the start: fetches what the hub shows of them.
void ShopController::meetPlayer() {
    const std::string player = BaseUser::GetUCode();
    // The exchange remembers the player in the same step as it compares. With "A" signed in, the
    // first call goes on and the next ones return, until "B" comes. While nobody is signed in,
    // `met` isn't touched.
    if (player.empty() || player == std::exchange(met, player)) return;
    BaseUser::GetUserData([](const BaseUser*) {});
    if (!FarmTreeUser::Data()) FarmTreeUser::Register([](const FarmTreeUser*) {});
}

// Builds the cards anew and then fits sheet and page to them. The old "Goods" go first, or both
// sets would lie on each other.
void ShopController::showGoods(const ShopUser& today) {
    if (Object* old = sheet->find("Goods")) old->destroy();
    std::vector<ShopCard> cards = today.lists;
    // The product of the day leads, before the list that came with it.
    cards.insert(cards.begin(), {today.title, today.sub, today.pic, today.price, today.url});
    // Cards stand in pairs, so the last of an odd number is dropped: four from the list and the
    // leading one make five, of which four stay. A single card is kept, with the penguin beside
    // it.
    if (cards.size() > 1 && cards.size() % 2 == 1) cards.pop_back();

    constexpr Vec2 card = GoodsCard::measure;
    const float rows = std::ceil(static_cast<float>(cards.size()) / 2), height = rows * (card.y + 24);
    Object& goods = look::place(*sheet, 540, goodsTop, {1080, height}, "Goods").pivoted({0.5f, 1});
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // Even indexes go to the left column, odd ones to the right, each 48 from its edge. Index
        // 3 is on the right in the second row, as 3 / 2 is 1.
        const float x = i % 2 == 0 ? 48 + card.x / 2 : 1080 - 48 - card.x / 2;
        const float y = static_cast<float>(i / 2) * (card.y + 24) + card.y / 2;
        // The address is copied into the handler, because `cards` is gone when the card is tapped.
        look::place(goods, x, y, card, cards[i].title).add<GoodsCard>(cards[i], static_cast<int>(i)).onTapped =
            [url = std::string(cards[i].url)] { CanvasWebView::Show(url); };
    }
    if (cards.size() == 1) {
        // No server has answered yet.
        look::sprite(goods, {1080 - 48 - card.x / 2, 240}, "penguin", 200);
        look::label(goods, {1080 - 48 - card.x / 2, 400}, "联网以后\n更多好物马上到",
                    look::body(look::noteSize, look::ink2), 420);
    }
    // Room at the end of the sheet, so that the last row can be scrolled clear of the tabs.
    const float end = TabBar::height + engine::stage().bottomInset + 60;
    // With few goods the sheet still reaches the lower edge of the screen.
    sheet->sized(1080, std::max(goodsTop + height + end, object().size().y - sheetTop));
    Object& page = *sheet->parent();
    // The sheet's position counts downwards as negative, so this is its distance from the top plus
    // its height: the page ends where the sheet does.
    page.sized(1080, -sheet->position().y + sheet->size().y);
}

/// Pages lie over the tabs and under the status bar, or under a bar that leads back to the page before.
void ShopController::fitPage(bool withBar) {
    // The box is stretched, so its size is a difference to the canvas. With 100 above and 200
    // below it is 300 lower than the canvas and its centre moves up by 50.
    const float above = withBar ? PageBar::height() : engine::stage().topInset,
                below = TabBar::height + engine::stage().bottomInset;
    pageBox->sized(0, -above - below).at(0, (below - above) / 2);
    if (pageBar) pageBar->setActive(withBar);
}

void ShopController::update() {
    if (!pageBar) return;
    // The bar is made only after a ShopPage was added, so `find` has one to return here. A hidden
    // page counts as not deep, which hides the bar with it.
    const bool deep = pageBox->active() && pageBox->find<ShopPage>()->web().canGoBack();
    if (deep != pageBar->active()) fitPage(deep);
}

bool ShopController::onBack() {
    // On the home tab the key isn't used up and others may take it; on any other tab it leads home
    // first.
    if (tabs->chosen == home) return false;
    choose(home);
    return true;
}

void ShopController::choose(int tab) {
    // Nothing changes until the player has signed in. Then the same choice is made once more, if
    // the hub still exists.
    if (tab != home && !BaseUser::User())
        return LoginController::Show([self = engine::Ref(*this), tab] {
            if (self) self->choose(tab);
        });
    // A scene of its own, not a page: the chosen tab stays as it was.
    if (tab == farm) return void(Sences::LoadScene("Farm"));
    tabs->chosen = tab;
    pageBox->setActive(tab != home);
    if (tab == home) return;
    // The page is reused, so its web view outlives a change of tab.
    ShopPage* page = pageBox->find<ShopPage>();
    if (!page) {  // the web view isn't started before it's needed
        page = &pageBox->add<ShopPage>();
        pageBar = PageBar::onto(object(), *page, [this] { choose(home); }).object();
    }
    page->onClose = [this] { choose(home); };
    // The last address is for `mine`, the one tab left over after home and farm were dealt with
    // above.
    page->show(tab == shop    ? ShopPage::index
               : tab == games ? "kupola/public/game_list.aspx?parent=farm"
                              : "kupola/public/mine.aspx?parent=farm");
}

namespace {

const bool added =
    (engine::scenes::add({"", "Shop",
                          [] {
                              AppController::Get();  // first: the youngest is asked first for the back key
                              engine::Canvas::onto().add<ShopController>();
                          }}),
     true);

}  // namespace

}  // namespace Tovani
