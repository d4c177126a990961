
/*
 * Builds and runs the hub: a landscape at the back, a scrolling list with the player's cards over
 * it, and the shop's web pages above the tab bar. awake() builds the layers, start() begins to
 * watch for a signed-in player, and choose() switches the tabs, with sign-in first where an
 * account is needed. update() hides covered layers and fits the page to its bar on each frame.
 * Static functions that touch the view look the hub up at each call and cope with there being
 * none.
 */
#include "platform/hub/shop_controller.h"

#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/account_owned.h"
#include "platform/account/base_user.h"
#include "platform/front/scene_loading.h"
#include "platform/front/signed_in_again.h"
#include "platform/gameframework/challenge/challenge_dialog.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/fruit/king_user.h"
#include "platform/gameframework/reward/earnings.h"
#include "platform/hub/app_controller.h"
#include "platform/hub/goods/shop_list.h"
#include "platform/hub/login_controller.h"
#include "platform/hub/orchard.h"
#include "platform/hub/page/hero_card.h"
#include "platform/hub/page/meters.h"
#include "platform/hub/page/player_card.h"
#include "platform/hub/page/red_packet.h"
#include "platform/hub/page/tab_bar.h"
#include "platform/hub/page/ways.h"
#include "platform/hub/page/wealth.h"
#include "platform/hub/update/app_version.h"
#include "platform/hub/user/about_controller.h"
#include "platform/hub/user/classes_controller.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/backdrop.h"
#include "platform/look/hud.h"
#include "platform/shop/page_bar.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

using engine::Object;
using engine::Vec2;

constexpr float world = 1040 + hubWaysHeight;  // how much of the landscape shows
// With the ways' 204 this is 1036, counted from top in awake() and not from the screen's edge.
constexpr float sheetTop = 832 + hubWaysHeight;

/// Whether the servers have told since the app's start: one that was killed has missed their last answers.
bool isUpToDate = false;
// Once the flag is reset, the next player met gets a full Refresh() instead of GetUserData().
const AccountOwned ownedState([] { isUpToDate = false; });

}  // namespace

void ShopController::awake() {
    Object& canvas = object();
    const Vec2 screen = canvas.size();
    const float top = look::Hud::topInset() - 64;

    landscape = look::place(canvas, 540, world / 2, {1080, world}, "World")
                    .with<look::Backdrop>(orchard(), look::Backdrop::Outdoors);
    // Fills the screen from the landscape's lower edge down. On a screen 1920 high the centre is
    // (1244 + 1920) / 2 = 1582 and the height 676, which spans 1244 to 1920.
    const auto addGround = [screen](Object& parent, engine::Color colour) -> Object& {
        return look::place(parent, 540, (world + screen.y) / 2, {1080, screen.y - world})
            .with<look::Card>(0.0f, colour);
    };
    // This ground belongs to the canvas and stays in place, while paper hangs in the view and
    // slides away with it.
    ground = addGround(canvas, orchard().shaded());

    behind = canvas.child("Behind").stretched();
    view = canvas.child("View").stretched();
    paper = addGround(*view, look::paper);
    Object& page = view->child("Home").stretched().add<ShopListViewController>(top + sheetTop).content();
    // A guest's tap goes to choose(), which asks for sign-in and then opens the player's own page.
    look::place(page, 48 + 272, top + 130, {544, 116}, "Player").add<PlayerCard>().onTapped = [this] {
        BaseUser::User() ? OnAbout() : choose(mine);
    };
    addHubMeters(page, {1032, top + 126});
    look::place(page, 540, top + 258, {984, 104}, "Wealth").add<UIWealth>();
    look::place(page, 540, top + 572, {984, 452}, "Hero").add<HeroCard>();
    // Counted up from the sheet: the row starts at 1036 - 204 - 6 = 826, and the hero card above
    // ends at 572 + 226 = 798.
    addHubWays(page, top + sheetTop - hubWaysHeight - 6);
    addFlyingRedPacket(page, {978, top + 716});  // beside the hero's friend, where it covers nothing
    // Outside debug mode message stays empty, which Show() has to check for.
    if (Game::debugMode()) message = look::label(page, {540, top + 44}, "", look::body(look::noteSize));
    CanvasWebView::onClosedByPage = Show;

    pageBox = view->child("Page").stretched();
    pageBox->setActive(false);
    fitPage(false);
    const float below = TabBar::height + engine::stage().bottomInset;
    tabs = look::place(*view, 540, screen.y - below / 2, {1080, below}, "Tabs").add<TabBar>();
    tabs->onChosen = [this](int tab) { choose(tab); };
}

void ShopController::start() {
    engine::sounds().stopMusic();
    if (ProductChallengeInfo::Validity()) {
        // A page of the shop has handed a product over, to be won in a game.
        Game::ChallengeController::Get()->Show();
        ProductChallengeInfo::SetValidity();
    }
    AppVersion::CheckAppVersion();
    // Polling also catches somebody who signed in before the hub was built; meetPlayer() returns
    // early as long as the player is the same.
    every(0, 1, [this] { meetPlayer(); });
    whenSignedInAgain(*this, tellUnheard);
}

/// Somebody has signed in, now or before the start: fetches what the hub shows of them.
void ShopController::meetPlayer() {
    const std::string player = BaseUser::GetUCode();
    // The exchange remembers the new player in the same step as the comparison. An empty code
    // returns before it, so signing out and in again as the same player doesn't count as a new
    // one.
    if (player.empty() || player == std::exchange(met, player)) return;
    const bool first = !isUpToDate;
    // A null answer leaves the flag as it was, so after a failed first refresh the next player met
    // is refreshed in full again.
    const auto heard = [](const BaseUser* account) { isUpToDate |= account != nullptr; };
    first ? BaseUser::Refresh(heard) : BaseUser::GetUserData(heard);
    KingUser::GetKing([](const KingUser*) {});  // whose day's red packet is another
    tellUnheard();
    if (first || !FarmTreeUser::Data()) fetchTree();
}

void ShopController::tellUnheard() {
    FarmTreeUser::TellUnheard();
    ChallengeUser::TellUnheard();
    Game::earnings::tellKept();
}

/// Asks until a server has told which fruit the player is at.
void ShopController::fetchTree() {
    // The hub may be gone when the answer comes, hence the Ref. Asking goes on until there is tree
    // data: after 5 seconds while the place is unknown, and after 60 once it's known.
    FarmTreeUser::Register([self = engine::Ref(*this)](const FarmTreeUser*) {
        const float pause = FarmTreeUser::IsKnown() ? 60 : 5;
        if (self && !FarmTreeUser::Data()) self->after(pause, [self] { self->fetchTree(); });
    });
}

ShopController* ShopController::Get() { return engine::stage().find<ShopController>(); }

void ShopController::Show() {
    static int count = 0;
    // The counter goes up just when the label is there, because it's advanced inside the
    // condition.
    if (auto hub = Get(); hub && hub->message) hub->message->text = engine::fill(" 刷新：{0}", count++);
}

void ShopController::MoveViewLeft() { slide(-1800, 1.5f); }
void ShopController::ResetView() { slide(0, 0.5f); }

void ShopController::OnAbout() {
    if (auto hub = Get()) hub->MoveViewLeft();
    ClassesController::Show();
}

void ShopController::OnInfo() {
    if (auto hub = Get()) hub->MoveViewLeft();
    AboutController::Show();
}

void ShopController::OnMap() {
    LoginController::afterSignIn([] { Sences::LoadScene("Map"); });
}

void ShopController::OnLoading() {
    LoginController::afterSignIn([] { Sences::LoadScene("Loading2"); });
}

void ShopController::slide(float x, float seconds) {
    // A slide still under way would otherwise go on pulling the view towards its old place.
    view->stopTweens();
    view->moveTo({x, 0, 0}, seconds, engine::ease::outQuart);
}

engine::Picture ShopController::GetSaleSprite(int sale) {
    static const engine::Picture sale_sources[] = {"sale-berry", "sale-orange", "sale-grape"};
    // A number outside 0 to 2 gives an empty picture.
    return sale >= 0 && sale < std::ssize(sale_sources) ? sale_sources[sale] : engine::Picture();
}

/// Pages lie over the tabs and under the status bar, or under a bar that leads back and names a stranger.
void ShopController::fitPage(bool withBar) {
    const float above = withBar ? PageBar::height() : engine::stage().topInset,
                below = TabBar::height + engine::stage().bottomInset;
    // The size is relative to the stretched parent, so the height is the screen's less both bars.
    // The centre moves by half their difference: 100 above and 194 below shift it up by 47.
    pageBox->sized(0, -above - below).at(0, (below - above) / 2);
    if (pageBar) pageBar->setActive(withBar);
}

/// Each of these fills much of the screen, which a scrolling list can't afford.
void ShopController::hideWhatIsCovered() {
    const float scrolled = view->find("Home")->find<ShopListViewController>()->scrolled();
    // As soon as the view is left of its resting place, the landscape shows whatever the scroll
    // position, and the ground with it. At rest the ground stays hidden.
    const bool aside = view->position().x < 0;
    landscape->setHidden(!aside && scrolled > sheetTop + look::Hud::topInset() + 100);
    ground->setHidden(!aside);
    paper->setHidden(scrolled > look::Hud::topInset());
}

void ShopController::update() {
    hideWhatIsCovered();
    // choose() makes the bar together with the page, so once there is a bar, the page is there to
    // be found below.
    if (!pageBar) return;
    const engine::WebView& web = pageBox->find<ShopPage>()->web();
    // A bar is needed when there is a page to go back to, or when the address belongs to a
    // stranger whose name has to be shown.
    const bool withBar = pageBox->active() && (web.canGoBack() || !PageBar::strangerAt(web.address()).empty());
    // This runs on each frame, so the page is fitted again just when the bar comes or goes.
    if (withBar != pageBar->active()) fitPage(withBar);
}

bool ShopController::onBack() {
    // On the home tab the key isn't used up, which leaves it to the next one asked.
    if (tabs->chosen == home) return false;
    choose(home);
    return true;
}

void ShopController::choose(int tab) {
    // All tabs but home need an account. After sign-in the same choice is made again, if the hub
    // still stands.
    if (tab != home && !BaseUser::IsSignedIn())
        return LoginController::Show([self = engine::Ref(*this), tab] {
            if (self) self->choose(tab);
        });
    // The farm is a scene of its own, so chosen and the page stay as they were.
    if (tab == farm) return void(Sences::LoadScene("Farm"));
    if (tab == home && tabs->chosen != home && BaseUser::IsSignedIn())
        BaseUser::Refresh([](const BaseUser*) {});  // the page may have shown another balance
    tabs->chosen = tab;
    pageBox->setActive(tab != home);
    if (tab == home) return;
    tellUnheard();
    ShopPage* page = pageBox->find<ShopPage>();
    if (!page) {  // the web view isn't started before it's needed
        page = &pageBox->add<ShopPage>();
        pageBar = PageBar::onto(object(), *page, [this] { choose(home); }).object();
    }
    // Set anew at each choice, because the page is kept and reopen has to remember the tab chosen
    // last.
    page->onClose = [this] { choose(home); };
    page->reopen = [tab] {
        // Looks the hub up when called instead of holding on to this one, which may be gone by
        // then.
        if (auto hub = Get()) hub->choose(tab);
    };
    // Home and farm have returned above, so what is neither shop nor games is the player's own
    // page.
    page->show(tab == shop    ? ShopPage::index
               : tab == games ? "kupola/public/game_list.aspx?parent=farm"
                              : "kupola/public/mine.aspx?parent=farm");
}

namespace {

// Registers the scene while the program's static data is set up, so it can be loaded by name from
// then on.
const bool added =
    (engine::scenes::add({"", "Shop",
                          [] {
                              AppController::Show();  // first: the youngest is asked first for the back key
                              engine::Canvas::onto().add<ShopController>();
                          }}),
     true);

}  // namespace

}  // namespace Tovani
