/*
 * Shows a page of the web shop and keeps it in step with the account. show and the retry button go
 * through begin, which refreshes the cookies, waits for ChallengeUser::TellUnheard, and then
 * loads. The web view is made at first use and stays invisible until its page has finished and
 * been painted; meanwhile draw shows waiting or trouble. A check twice a second compares the
 * account with knownAs and knownBy, which refreshCookies sets.
 */
#include "platform/shop/shop_page.h"

#include "engine/core/time.h"
#include "platform/account/base_user.h"
#include "platform/account/build_settings.h"
#include "platform/account/challenge.h"
#include "platform/account/endpoints.h"
#include "platform/account/notices.h"
#include "platform/look/motion.h"
#include "platform/look/waiting.h"
#include "platform/shop/page_messages.h"
#include "platform/shop/shop_cookies.h"

namespace Tovani {

namespace {

constexpr float patience = 0.3f;  // before the player sees that something is under way
// Seconds after which the page loads even if the telling hasn't ended.
constexpr double longestTelling = 3;
constexpr const char* trouble = "网络出了点小状况：）";

/// Over a page from which the player has moved on, until the next one comes.
class UnderWay : public engine::Behaviour {
public:
    explicit UnderWay(engine::WebView& web) : web(web) {}
    void update() override { waited = web && web->loading() ? waited + engine::Time::realDelta : 0; }
    void draw(engine::Painter& p) override {
        if (waited < patience) return;
        auto box = object().rect();
        // A bar of 0.4 of the width crosses in 1.25 s, cut off at both edges. In a box 1000 wide
        // at x = 0, t = 0.5 draws it from 300 to 700, and t = 0.1 from 0 to 140.
        float t = std::fmod(waited * 0.8f, 1.0f), length = 0.4f * box.w;
        float from = std::max(box.x, box.x - length + t * (box.w + length));
        float to = std::min(box.right(), box.x + t * (box.w + length));
        p.roundBox({from, box.top() - 10, to - from, 10}, 5, look::sun);
    }

private:
    engine::Ref<engine::WebView> web;
    float waited = 0;
};

}  // namespace

engine::WebView& ShopPage::web() {
    if (!view) {
        view = &object().child("Web").stretched().add<engine::WebView>(BuildSettings::pageMessages);
        view->object().setAlpha(0);
        object().child("UnderWay").stretched().add<UnderWay>(*view);
        listen();
    }
    return *view;
}

void ShopPage::listen() {
    view->onFinished = [this] {
        setBroken(false);
        finished = true;
        view->restoreCookies(shopCookies());  // the process that keeps them may have ended and begun anew
    };
    view->onFailed = [this](const std::string&) { setBroken(true); };
    view->onAlert = [](const std::string& text) { toast(text); };
    view->onMessage = [this](const engine::WebMessage& message) { handlePageMessage(message, *this); };
}

void ShopPage::onEnable() {  // as the call ends when a tab is left
    every(0, 0.5f, [this, held = BaseUser::IsSignedIn()]() mutable {
        // True only when a guest has become a player since the last check. It is worked out before
        // the return below, so that held stays current.
        const bool again = !std::exchange(held, BaseUser::IsSignedIn()) && held;
        // After a sign-in by the page's own message, refreshCookies has already taken the new
        // token. The check then stops here and doesn't reload over the move to index.aspx.
        if (!view || knownBy == BaseUser::GetAccessToken()) return;
        if (isAnothers()) return restart();
        refreshCookies();
        if (again) view->run("location.replace(location)");
    });
}

void ShopPage::update() {
    // Does nothing once the page has been loaded, as load empties toLoad.
    if (engine::Time::real - since > longestTelling) load();
    if (shown || !finished || !view->painted()) return;
    shown = true;
    view->object().fadeTo(1, 0.4f).realTime();
}

void ShopPage::show(const std::string& address) {
    if (isAnothers()) {  // nothing is left of it
        // The web view and the retry button go too; the next web() makes a new, invisible view.
        for (auto* child : object().children()) child->destroy();
        shown = finished = false;
    }
    std::string base = Constant::BaseShop.address();
    // A whole address stays as it is, so restart can pass wanted through here again without
    // doubling the base.
    wanted = address.starts_with("https://") || address.starts_with(base) ? address : base + address;
    begin([this] { web().open(wanted); });
}

/// The shop hears first of what was won, or it would sell it to its winner.
void ShopPage::begin(std::function<void()> load) {
    setBroken(false);
    since = engine::Time::real;
    refreshCookies();
    // Must be set before the telling, which may end at once. A newer request replaces one still
    // waiting, and whichever telling ends first loads the newer.
    toLoad = std::move(load);
    ChallengeUser::TellUnheard([self = engine::Ref(*this)] {
        if (self) self->load();
    });
}

/// A guest who signs in stays where he is.
bool ShopPage::isAnothers() const { return !knownAs.empty() && knownAs != BaseUser::GetUCode(); }

void ShopPage::load() {
    // Emptied before it runs: if the telling ends after 1 s, the call from update at 3 s finds
    // nothing left.
    if (const auto next = std::exchange(toLoad, {})) next();
}

void ShopPage::restart() {
    if (!wanted.empty()) show(wanted);
}

void ShopPage::refreshCookies() {
    // One for all pages, as they share their cookies. It starts as the present player, so the
    // first call sees no change.
    static std::string owner = BaseUser::GetUCode();  // of all cookies
    knownBy = BaseUser::GetAccessToken();
    knownAs = BaseUser::GetUCode();
    const std::string former = std::exchange(owner, knownAs);
    // The flag is true from player A to B or to nobody, and false from guest to A. A second page
    // refreshing after the change passes false, since owner is already up to date.
    web().setCookies(shopCookies(), !former.empty() && former != knownAs);  // a guest who signs in keeps his basket
}

void ShopPage::setBroken(bool now) {
    broken = now;
    if (now) {
        // Lets the next page that finishes fade in from nothing again.
        shown = finished = false;
        web().object().setAlpha(0);
    }
    // Made at the first failure, then only switched on and off.
    if (now && !retry) {
        auto& button =
            look::button(object(), object().size() / 2 + engine::Vec2{0, 230}, 420,
                         {.kind = look::Kind::Go, .size = look::Size::Medium, .text = "再试一次", .icon = "ui/refresh"},
                         [this] { begin([this] { web().retry(); }); });
        retry = &button.object();
    }
    if (retry) retry->setActive(now);
}

void ShopPage::draw(engine::Painter& p) {
    auto box = object().rect();
    p.rect(box, look::paper);
    if (shown && view->object().alpha() == 1) return;
    auto middle = box.centre();
    float waited = static_cast<float>(engine::Time::real - since);
    if (broken) {
        static const engine::Picture snail("snail");
        p.picture(snail, middle + engine::Vec2{0, 130}, 260);
        p.text(trouble, middle - engine::Vec2{0, 70}, look::body());
    } else if (waited > patience) {
        // Fades in over 0.2 s and out as the page appears: after 0.4 s, with the page at 0.25, it
        // is 0.5 * 0.75 = 0.375.
        p.pushAlpha(std::min(1.0f, (waited - patience) * 5) * (view ? 1 - view->object().alpha() : 1));
        look::drawHoppingFruits(p, middle + engine::Vec2{0, 60}, waited);
        p.text("...加载页面中...", middle - engine::Vec2{0, 90}, look::body(look::bodySize, look::ink2));
        p.popAlpha();
    }
}

std::string ShopPage::shownText() const { return broken ? trouble : view ? view->title() : ""; }

}  // namespace Tovani
