/*
 * Shows a web page as a texture within the app's scene and passes touches, wheel and typed text on
 * to it. The view lives on the app's thread and the page on the web engine's, so orders go out as
 * posted tasks and come back through a shared link, whose queue of events update() empties.
 * Pictures take a path of their own: the link copies the changed rows, and upload() brings them to
 * the texture and then asks for the next picture. Taps are counted until the page has had time to
 * react, so that a hasty second tap can be held back and judged later.
 */
#include "engine/web/web_view.h"

#include <SDL.h>

#include <atomic>
#include <cstring>
#include <mutex>

#include "engine/core/time.h"
#include "engine/data/encoding.h"
#include "engine/device/phone.h"
#include "engine/draw/device.h"
#include "engine/draw/painter.h"
#include "engine/input/touch_system.h"
#include "engine/net/http.h"
#include "engine/net/url.h"
#include "engine/scene/stage.h"
#include "engine/ui/hit.h"
#include "engine/web/web_thread.h"

namespace engine {

namespace {

constexpr float screenWidth = 360;  // of a page, in its own units
// A page that gives more alerts without being tapped is heard only every two seconds.
constexpr float alertsAtOnce = 3, alertTime = 2;
constexpr size_t mostOfAlert = 2000;  // bytes, more than a toast shows
// A touch becomes a click in four steps between the engine's processes. Each script's answer comes after one of them.
constexpr int stepsToClick = 5;

// Splits before it unescapes, so an escaped "&" or "=" stays within its value. "app:go?a=1&b#c"
// gives a with "1" and b with an empty text; what follows the "#" is dropped, and a text without
// "?" has no arguments.
WebMessage readMessage(const std::string& text, const std::string& page) {
    WebMessage message{.page = page};
    auto at = text.find('?');
    while (at != text.npos) {
        auto end = text.find_first_of("&#", at + 1);
        // Without a further "&" or "#" the end is npos, and substr cuts the huge length down to
        // the rest of the text.
        auto part = std::string_view(text).substr(at + 1, end - at - 1);
        auto equals = part.find('=');
        message.arguments.emplace_back(percentUnescaped(part.substr(0, equals)),
                                       equals == part.npos ? "" : percentUnescaped(part.substr(equals + 1)));
        at = end != text.npos && text[end] == '&' ? end : text.npos;
    }
    return message;
}

}  // namespace

// With a name given twice the first one counts. The pointer leads into the arguments and lasts
// only as long as they stay unchanged.
const std::string* WebMessage::find(std::string_view name) const {
    for (auto& [key, value] : arguments)
        if (key == name) return &value;
    return nullptr;
}

/// What the view and its page on the web engine's thread share.
struct WebView::Link : web::Listener {
    std::unique_ptr<web::Page> page;  // the web thread's

    // Guards the news, the alert and all that belongs to the picture, up to "seen". The page and
    // the standing address need no lock, as only the web thread uses them.
    std::mutex mutex;
    std::vector<std::function<void(WebView&)>> news;
    std::optional<std::string> said;  ///< the last alert that waits to be heard: a page may give them for ever
    std::vector<uint8_t> pixels;
    int width = 0, height = 0, stride = 0;
    int changedFrom = 0, changedTo = 0;  // rows
    bool fresh = false;
    bool seen = false;                 // of the page that stands there
    std::atomic<bool> leaves = false;  // since the last tap
    std::string standing;              // the page's address, as the web's thread knows it

    // Callable from both threads. The event runs in a later update() on the app's thread, so it
    // may use the view freely, and it never runs if the view goes first.
    void add(std::function<void(WebView&)> event) {
        std::lock_guard lock(mutex);
        news.push_back(std::move(event));
    }
    // Must run on the web thread. Every answer starts the next script, so with 5 steps the event
    // is queued after five trips to the page and back, one after the other.
    static void addAfterSteps(int steps, std::shared_ptr<Link> link, std::function<void(WebView&)> event) {
        if (!link->page) return;
        if (steps == 0) return link->add(std::move(event));
        link->page->run("0", [=](const std::string&) { addAfterSteps(steps - 1, link, event); });
    }

    bool mayVisit(const std::string& address) override {
        if (!address.starts_with(standing + '#')) leaves = true;  // buttons with scripts often are links to "#"
        for (auto local : {"about:", "data:", "blob:"})
            if (address.starts_with(local)) return true;
        return isAllowedUrl(address);
    }

    // Keeps a copy, as the rows are compared with the ones before and the app's thread uploads
    // them later. Unchanged rows at the top and bottom are left out, so a blinking cursor costs
    // only the rows it covers.
    void painted(const web::Pixels& p) override {
        std::lock_guard lock(mutex);
        fresh = seen = true;
        auto row = [&](int y) { return p.data + size_t(y) * size_t(p.stride); };
        auto kept = [&](int y) { return pixels.data() + size_t(y) * size_t(stride); };
        int from = 0, to = p.height;
        if (width == p.width && height == p.height && stride == p.stride) {
            auto same = [&](int y) { return !std::memcmp(row(y), kept(y), size_t(stride)); };
            while (from < to && same(from)) ++from;
            while (to > from && same(to - 1)) --to;
        } else {
            width = p.width, height = p.height, stride = p.stride;
            pixels.resize(size_t(stride) * size_t(height));
            // Rows still waiting were counted in the old size. They are forgotten, and the whole
            // new picture takes their place.
            changedFrom = changedTo = 0;
        }
        if (from == to) return;
        std::memcpy(kept(from), row(from), size_t(to - from) * size_t(stride));
        // The app may not have fetched the last change yet, so the ranges are joined: rows 10 to
        // 20 and then 15 to 30 become 10 to 30.
        bool had = changedTo > changedFrom;
        changedFrom = had ? std::min(changedFrom, from) : from;
        changedTo = had ? std::max(changedTo, to) : to;
    }

    void arrived(const std::string& address, bool canGoBack) override {
        {
            std::lock_guard lock(mutex);
            // The last picture still shows the page before, so painted() must say no until this
            // one has drawn.
            seen = false;
        }
        standing = address.substr(0, address.find('#'));
        add([=](WebView& v) {
            v.current = address, v.backPossible = canGoBack, v.underWay = v.arrived = true;
            v.opening = v.missing = false;
        });
    }
    void titled(const std::string& title) override {
        add([=](WebView& v) { v.heading = title; });
    }
    void finished() override {
        add([](WebView& v) {
            v.underWay = false;
            if (v.onFinished) v.onFinished();
        });
    }
    void failed(const std::string& why, const std::string& address, bool another = true) override {
        add([=](WebView& v) {
            v.underWay = false;
            // While the first page is still opening, no page stands behind the failure that
            // onBack() could return to.
            v.missing = another && !v.opening;
            // A link within the page may be what failed, and retry() must load that address
            // instead of the one the app opened.
            if (!address.empty()) v.wanted = address;
            if (v.onFailed) v.onFailed(why);
        });
    }
    void noWayBack() override {
        add([](WebView& v) {
            // Cleared before the press is repeated, so that onBack() doesn't ask the page for the
            // same step again.
            v.backPossible = false;
            stage().pressBack();
        });
    }
    void message(const std::string& text, const std::string& from) override {
        add([=](WebView& v) {
            if (v.onMessage) v.onMessage(readMessage(text, from));
        });
    }
    void alert(const std::string& text) override {
        std::string start = text.substr(0, mostOfAlert);
        std::lock_guard lock(mutex);
        // A newer alert replaces one that is still waiting, so the store can't grow however many
        // the page gives.
        said = std::move(start);
    }
    void typing(bool on) override {
        add([=](WebView& v) { v.setTyping(on); });
    }
};

// The task holds the link itself and not the view, which may be gone before the engine has
// started. The page begins as a square and gets its real size from fit().
WebView::WebView(const std::string& messageScheme) : link(std::make_shared<Link>()) {
    ++openViews;
    web::onWebThread([link = link, messageScheme](web::Engine* engine) {
        if (engine) link->page = engine->open(*link, messageScheme, int(screenWidth), int(screenWidth));
    });
}

WebView::~WebView() {
    --openViews;
    dropTexture();
    // The page may only be ended on its own thread. The task's share of the link keeps the page's
    // listener alive until then.
    web::onWebThread([link = link](web::Engine*) { link->page.reset(); });
}

// The order runs later on the web thread, so it must carry copies and not touch the view. Without
// a page it is dropped silently.
void WebView::tell(std::function<void(web::Page&)> order) {
    web::onWebThread([link = link, order = std::move(order)](web::Engine*) {
        if (link->page) order(*link->page);
    });
}

void WebView::setCookies(std::vector<web::Cookie> cookies, bool anew) {
    tell([cookies = std::move(cookies), anew](web::Page& p) { anew ? p.keepOnly(cookies) : p.keep(cookies); });
}

void WebView::restoreCookies(std::vector<web::Cookie> cookies) {
    tell([cookies = std::move(cookies)](web::Page& p) { p.restore(cookies); });
}

void WebView::open(const std::string& address) {
    wanted = address;
    // Stays set until a page arrives, so a retry after a failure still loads it as the first page,
    // from which nothing leads back.
    opening = true;
    retry();
}

void WebView::retry() {
    underWay = true;
    // Read before it is cleared: if an older page still stands there, a second failure must leave
    // the way back to it open.
    const bool another = std::exchange(missing, false);
    // Even this failure goes through the link's queue, so onFailed comes from update() and never
    // from within open().
    if (http().offline || !isWithinReach(wanted)) return link->failed("no network", wanted, another);
    web::onWebThread([link = link, address = wanted, first = opening](web::Engine*) {
        if (link->page) link->page->load(address, first);
        else link->failed("no web engine", address);
    });
}

void WebView::goBack() {
    tell([](web::Page& p) { p.back(); });
}

void WebView::run(const std::string& script, std::function<void(const std::string&)> answer) {
    tell([=, link = link](web::Page& p) {
        p.run(script, [=](const std::string& json) {
            // The answer comes on the web thread and is queued, so the caller hears it on the
            // app's thread, and not at all once the view is gone.
            if (answer) link->add([=](WebView&) { answer(json); });
        });
    });
}

// Takes a box in the page's units, measured down from its top left, and gives one whose corner is
// at the bottom left. On a stage 720 wide a unit is 2, so a box at 10, 20 of 100 by 30 begins 20
// from the left, has its bottom 100 below the view's top and measures 200 by 60.
Rect WebView::onScreen(Rect box) const {
    float units = stage().screen().x / screenWidth;
    Rect view = object().rect();
    Vec3 corner = object().world() * Vec3{view.x + box.x * units, view.top() - (box.y + box.h) * units, 0};
    return {corner.x, corner.y, box.w * units, box.h * units};
}

void WebView::onEnable() {
    tell([](web::Page& p) { p.show(true); });
}

void WebView::onDisable() {
    setTyping(false);
    tell([](web::Page& p) { p.show(false); });
}

void WebView::onAppPause(bool paused) {
    tell([=](web::Page& p) { p.show(!paused); });
}

/// As many pixels as the box has on this screen.
void WebView::fit() {
    // On a stage of 720 by 1280 a unit is 2, so a view of 720 by 1000 makes a page of 360 by 500.
    // If 1920 pixels are drawn down the screen, each of the page's units gets 2 * 1920 / 1280 = 3
    // pixels.
    float units = stage().screen().x / screenWidth;
    int w = std::max(1, int(std::lround(object().size().x / units)));
    int h = std::max(1, int(std::lround(object().size().y / units)));
    int across = 0, down = 0;
    if (auto device = Device::current()) device->drawableSize(across, down);
    float size = down ? units * float(down) / stage().screen().y : 1.5f;
    if (w == width && h == height && size == pixelSize) return;
    width = w, height = h, pixelSize = size;
    tell([=](web::Page& p) { p.resize(w, h, size); });
}

void WebView::update() {
    fit();
    upload();
    std::vector<std::function<void(WebView&)>> news;
    std::optional<std::string> said;
    {
        std::lock_guard lock(link->mutex);
        // Taken out under the lock but run without it, since the handlers may use the link again
        // and the mutex can't be locked twice by one thread.
        news.swap(link->news);
        alertsHeard = std::max(0.0f, alertsHeard - Time::realDelta / alertTime);
        // From 0, three alerts pass in as many updates, as the count before them is 0, 1 and 2. At
        // 3 the next must wait until it has sunk to 2 again, which takes two seconds.
        if (alertsHeard <= alertsAtOnce - 1) said.swap(link->said);
    }
    // A handler may let go of this view, so every further event first checks that it is still
    // there.
    Ref<WebView> self = this;
    if (said) {
        ++alertsHeard;
        if (onAlert) onAlert(*said);
    }
    for (auto& event : news)
        if (self) event(*this);
}

bool WebView::painted() const {
    std::lock_guard lock(link->mutex);
    return link->seen;
}

bool WebView::hasTexture() const { return texture && textureContext == Device::context(); }

void WebView::dropTexture() {
    if (hasTexture()) Device::current()->destroyTexture(texture);
    texture = 0;
}

void WebView::upload() {
    std::lock_guard lock(link->mutex);
    // Asked for even without a device or a changed row, because the page gives no further picture
    // until it is told to.
    if (std::exchange(link->fresh, false)) tell([](web::Page& p) { p.next(); });
    auto device = Device::current();
    // The texture belonged to a former context. Its content must be sent again in full, though the
    // page itself hasn't changed.
    const bool lost = texture && !hasTexture();
    if (!device || (link->changedFrom == link->changedTo && !lost)) return;
    if (lost || textureWidth != link->width || textureHeight != link->height) {
        dropTexture();
        textureWidth = link->width, textureHeight = link->height;
        texture = device->createTexture(textureWidth, textureHeight, true);
        textureContext = Device::context();
        // A new texture holds nothing yet, so all rows go up and not only those that changed.
        link->changedFrom = 0, link->changedTo = textureHeight;
    }
    device->updateTexture(texture, link->pixels.data(), link->stride, 0, link->changedFrom, textureWidth,
                          link->changedTo - link->changedFrom);
    link->changedFrom = link->changedTo = 0;
}

void WebView::draw(Painter& p) {
    if (!hasTexture()) upload();  // the first frame of all opens the device
    if (hasTexture()) p.texture(texture, object().rect());
}

// Turns a place on the stage into the page's pixels, counted down from the top left. With 3 pixels
// to a unit and a stage 720 wide the factor is 3 * 360 / 720 = 1.5.
Vec2 WebView::inPixels(Vec2 position) const {
    Rect box = object().rect();
    Vec2 at = toLocal(object(), position) - Vec2{box.x, box.top()};
    return Vec2{at.x, -at.y} * (pixelSize * screenWidth / stage().screen().x);
}

void WebView::touch(web::Page::Finger what, Vec2 position) {
    tell([=, at = inPixels(position)](web::Page& page) { page.touch(what, int(at.x), int(at.y)); });
}

bool WebView::onWheel(float notches) {
    tell([=, at = inPixels(Input::position())](web::Page& page) { page.wheel(notches, int(at.x), int(at.y)); });
    return true;
}

void WebView::askForButton(Vec2 position, std::function<void(const std::string&)> answer) {
    // The document measures in its own units and not in pixels, unlike the touches sent to the
    // page.
    const Vec2 at = inPixels(position) / pixelSize;
    run(concat("(b => b ? b.className + b.innerHTML + (b.value || '') : '')(document.elementFromPoint(", at.x, ", ",
               at.y, ")?.closest('a, button, [type=submit], [type=button], [onclick]'))"),
        std::move(answer));
}

void WebView::onPress(const Touch& t) {
    // Each held tap prolongs the wait, but only up to longestEcho after the real one. Were
    // echoTime 0.5 and longestEcho 2, a tap at 10 with an echo at 10.4 would hold taps back until
    // 10.9, and further echoes until 12 at the latest.
    const double echoes = std::min(lastTap.echo, lastTap.time + TouchSystem::longestEcho - TouchSystem::echoTime);
    const bool soon = Time::real < std::max(lastTap.time, echoes) + TouchSystem::echoTime;
    // Near the last tap, a press is held back while that click is still under way, or for a short
    // time if it has led to another page.
    echo = distance(t.position, lastTap.place) < TouchSystem::echoReach && (unanswered > 0 || (link->leaves && soon));
    if (echo) return;
    // Asked before the finger goes down, so that the look is the one from before the page reacts.
    askForButton(t.position, [this](const std::string& look) { tapped = look; });
    touch(web::Page::Finger::Down, t.position);
}
void WebView::onDrag(const Touch& t) {
    if (echo && distance(t.position, t.start) < TouchSystem::swipeStart) return;
    // The held press has become a drag. The page hasn't heard of it yet, so it first gets the
    // finger down where the press began.
    if (std::exchange(echo, false)) touch(web::Page::Finger::Down, t.start);
    touch(web::Page::Finger::Move, t.position);
}
void WebView::onRelease(const Touch& t) {
    if (!echo) return tap(t.position);
    lastTap.echo = Time::real;
    held.push_back(t.position);
    // Otherwise the last answer still under way decides, in tap().
    if (unanswered == 0) decideOnEcho();
}

void WebView::tap(Vec2 position) {
    // Cleared before the finger goes up, so that whatever sets them afterwards can be put down to
    // this tap.
    link->leaves = arrived = false;
    alertsHeard = 0;
    lastTap = {.place = position, .time = Time::real};
    touch(web::Page::Finger::Up, position);
    ++unanswered;
    web::onWebThread([link = link](web::Engine*) {
        Link::addAfterSteps(stepsToClick, link, [](WebView& v) {
            if (--v.unanswered == 0) v.decideOnEcho();
        });
    });
}

/// A second tap counts where the first has left the page as it was, or the next page has the same button there.
void WebView::decideOnEcho() {
    if (held.empty()) return;
    const auto again = [this, at = held.front()] {
        touch(web::Page::Finger::Down, at);
        tap(at);
    };
    // One at a time: again() counts as a new tap, and its answer leads back here for the next one
    // held.
    held.erase(held.begin());
    if (!link->leaves) return again();
    held.clear();
    if (arrived)
        askForButton(lastTap.place, [this, again](const std::string& look) {
            // The look comes as JSON, in which an empty text is still two quotation marks. Where
            // no button was hit, nothing is tapped again.
            if (look == tapped && look.size() > 2) again();
        });
}
void WebView::onCancel(const Touch& t) {
    if (!echo) touch(web::Page::Finger::Up, t.position);
}

bool WebView::onBack() {
    if (std::exchange(missing, false)) {  // before it comes the page that still stands there
        if (onFinished) onFinished();
        return true;
    }
    if (backPossible) goBack();
    return backPossible;
}

void WebView::setTyping(bool on) {
    // A view that isn't being typed into may turn typing off without taking it from another one.
    if (on == (Input::typing() == this)) return;
    Input::setTyping(on ? this : nullptr);
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    if (on) SDL_StartTextInput();
    else SDL_StopTextInput();
}

void WebView::onTyped(std::string_view text) {
    tell([text = std::string(text)](web::Page& p) { p.type(text); });
}

bool WebView::onTypingKey(Key::Code key) {
    if (Input::held(Key::Control)) {
        if (key == 'a') run("document.execCommand('selectAll')");
        if (key == 'v') onTyped(phone().copiedText());
        // With Control held, other keys count as handled even if they do nothing here.
        return key != Key::Control;
    }
    static constexpr std::pair<Key::Code, uint32_t> symbols[] = {
        {Key::Backspace, 0xff08}, {Key::Tab, 0xff09}, {Key::Enter, 0xff0d}, {Key::Delete, 0xffff},
        {Key::Left, 0xff51},      {Key::Up, 0xff52},  {Key::Right, 0xff53}, {Key::Down, 0xff54},
        {Key::Home, 0xff50},      {Key::End, 0xff57}};
    for (auto [ours, theirs] : symbols)
        if (ours == key) return tell([symbol = theirs](web::Page& p) { p.key(symbol); }), true;
    return false;
}

}  // namespace engine
